#pragma once

#include "app/sequence.h"
#include "app/timer.h"
#include "screens/victory_animation.h"
#include "tween/widget_tweeners.h"

#include <memory>
#include <string>

namespace QDZ {

// The step that shows who has won a round or a game, and how. A touch ends it early.
class QDZVictoryAnimationSequence final : public KRTISequence, public Tracked {
public:
    struct Parts {
        Ref<QDZVictoryAnimation> victoryUI;
        std::string headerText, subheaderText;
        bool gotNewRecord = false;  // blue instead of gold
        bool useReducedAnimMode = false;
        bool isCelebrated = true;  // false if another player has won; then there are no light effects
        KRTIntTuple standardFontSize{200, 100}, smallFontSize{150, 100};
    };

    explicit QDZVictoryAnimationSequence(Parts argParts) : parts(std::move(argParts)) {}

    bool CanBeSkipped() const override { return true; }
    bool CanBeAutoSkipped() const override { return true; }
    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool argPerformCallback, bool argImmediate) override;
    float GetDuration() const override { return parts.victoryUI->parts.victoryAnimationClip->Length(); }

private:
    void ShowVictoryUI();
    void StartAnimation();
    void OnAnimationComplete();

    const Parts parts;
    Action onSequenceComplete;
    std::shared_ptr<KRTEngineAnimationTweener> sequenceTweener;
    std::shared_ptr<KRTTimerBase> reduceAnimTimer;
};

}  // namespace QDZ
