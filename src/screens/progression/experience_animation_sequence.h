#pragma once

#include "app/sequence.h"
#include "screens/progression/experience_animation.h"
#include "screens/progression/progression_controller.h"
#include "tween/tweener_base.h"

#include <cstdint>

namespace QDZ {

// The step that shows the experience earned in a round or a game: a banner, coins that fly to the experience bar, and
// the bar filling up. It removes the oldest award from the queue, however it ends. A touch ends it early.
class QDZExperienceAnimationSequence final : public KRTISequence, public Tracked {
public:
    struct Parts {
        Ref<QDZExperienceAnimation> view;
        Ref<QDZProgressionController> bar;
        std::uint32_t xpEarned = 0;
        QDZExperienceAnimation::ClipType clipType = QDZExperienceAnimation::ClipType::Standard;
        bool shouldHideProgressionUIAtEnd = true;
        QDZGameWonExpResult result = {};
        KRTIntTuple standardFontSize{200, 100};
    };

    explicit QDZExperienceAnimationSequence(Parts argParts) : parts(std::move(argParts)) {}

    bool CanBeSkipped() const override { return true; }
    bool CanBeAutoSkipped() const override { return false; }
    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool argPerformCallback, bool argImmediate) override;
    void SkipSequence() override;
    float GetDuration() const override { return parts.view->GetClip(parts.clipType)->Length(); }

private:
    void End(bool argPerformCallback);

    const Parts parts;
    Action onComplete;
    KRTTweenerPtr animationTweener;
    bool isStopping = false;
};

}  // namespace QDZ
