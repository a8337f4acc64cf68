#pragma once

#include "app/singleton.h"
#include "tween/tween_group.h"

#include <vector>

namespace KRT {

// Updates all started tweeners once per frame: after timers, screen and input, before the views.
class KRTTweenManager : public KRTStatelessManagerBehaviour<KRTTweenManager> {
public:
    // The tweener starts at the next update. Without a delay, its start value is applied at once.
    void StartTween(const KRTTweenerPtr& argTweener);
    // Ends the tweener at once and releases it at the next update. The flags choose whether its end value is applied
    // and whether its completion callbacks are called.
    void RemoveTweener(const KRTTweenerPtr& argTweener, bool argTweenValueToEnd, bool argCallOnComplete);
    void ResetTweener(const KRTTweenerPtr& argTweener);
    bool IsTweenerWaitingToStart(const KRTTweenerPtr& argTweener) const;

    // Removes a tweener at once, without calling any callbacks. The caller has to clean it up.
    void ForgetTweener(KRTTweenerBase& argTweener);

    // argTarget may point to any base class of the target.
    template <typename T>
    static bool IsTweenerForTarget(const KRTTweenerBase* argTweener, const T* argTarget) {
        const auto* withTarget = dynamic_cast<const KRTITargetTweenerBase*>(argTweener);
        return withTarget && argTarget && withTarget->TargetObject() == MostDerivedObject(argTarget);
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

    void KeepAliveWhileRunning(std::shared_ptr<const KRTTweenGroup> argGroup);

    // True if an active tweener needs the full frame rate.
    bool AreBlockFrameRateTweenersActive() { return blockFrameRateTweenerActive; }

    void DoUpdate(KRTTimeVals argTimeVals) override;

private:
    void AddStartedTweeners();
    void ReleaseEndedTweeners();

    std::vector<KRTTweenerPtr> managedTweeners;  // null entries are removed at the next update
    std::vector<KRTTweenerPtr> tweenersToAdd;
    std::vector<KRTTweenerPtr> tweenersToRemove;
    std::vector<KRTTweenerPtr> leaving;
    std::vector<std::shared_ptr<const KRTTweenGroup>> runningGroups;
    bool blockFrameRateTweenerActive = false;
};

}  // namespace KRT
