#pragma once

#include "app/singleton.h"
#include "tween/tween_group.h"

#include <vector>

namespace KRT {

// Moves every started tweener once a frame. Updated after timers, screen and input, before the views.
class KRTTweenManager : public KRTStatelessManagerBehaviour<KRTTweenManager> {
public:
    // Taken in at the next update; without a delay its start value shows at once.
    void StartTween(const KRTTweenerPtr& argTweener);
    // Ends it now, with the end value and the completion callbacks only if asked; let go at the next update.
    void RemoveTweener(const KRTTweenerPtr& argTweener, bool argTweenValueToEnd, bool argCallOnComplete);
    void ResetTweener(const KRTTweenerPtr& argTweener);
    bool IsTweenerWaitingToStart(const KRTTweenerPtr& argTweener) const;

    // Lets go at once of a tweener that its group has ended; it is not told.
    void ForgetTweener(KRTTweenerBase& argTweener);

    // A target is found by whichever of its types somebody knows it.
    template <typename T>
    static bool IsTweenerForTarget(const KRTTweenerBase* argTweener, const T* argTarget) {
        const auto* aimed = dynamic_cast<const KRTIAimedTweener*>(argTweener);
        return aimed && argTarget && aimed->TargetObject() == WholeObject(argTarget);
    }
    template <typename T>
    std::vector<KRTTweenerPtr> GetTweenersForTarget(const T* argTarget) const {
        std::vector<KRTTweenerPtr> found;
        for (const auto* list : {&managedTweeners, &tweenersToAdd}) {
            for (const KRTTweenerPtr& tweener : *list) {
                if (IsTweenerForTarget(tweener.get(), argTarget)) found.push_back(tweener);
            }
        }
        return found;
    }
    template <typename T>
    bool HasTweenersForTarget(const T* argTarget) const {
        return !GetTweenersForTarget(argTarget).empty();
    }
    template <typename T>
    void RemoveTweenersForTarget(const T* argTarget, bool argTweenValueToEnd, bool argCallOnComplete) {
        for (const KRTTweenerPtr& tweener : GetTweenersForTarget(argTarget)) {
            RemoveTweener(tweener, argTweenValueToEnd, argCallOnComplete);
        }
    }

    void KeepWhileRunning(std::shared_ptr<const KRTTweenGroup> argGroup);

    // Did anything move that wants the full frame rate?
    bool AreBlockFrameRateTweenersActive() { return blockFrameRateTweenerActive; }

    void DoUpdate(KRTTimeVals argTimeVals) override;

private:
    void TakeIn();
    void LetGo();

    std::vector<KRTTweenerPtr> managedTweeners;  // empty entries are closed up once an update
    std::vector<KRTTweenerPtr> tweenersToAdd;
    std::vector<KRTTweenerPtr> tweenersToRemove;
    std::vector<KRTTweenerPtr> leaving;
    std::vector<std::shared_ptr<const KRTTweenGroup>> runningGroups;
    bool blockFrameRateTweenerActive = false;
};

}  // namespace KRT
