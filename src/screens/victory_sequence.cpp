#include "screens/victory_sequence.h"

#include <utility>

namespace QDZ {

void QDZVictoryAnimationSequence::StartSequence(Action argOnComplete) {
    onSequenceComplete = std::move(argOnComplete);
    ShowVictoryUI();
    StartAnimation();
}

void QDZVictoryAnimationSequence::ShowVictoryUI() {
    using Color = QDZVictoryAnimation::VictoryColor;
    const Color color = parts.gotNewRecord ? Color::Blue : Color::Golden;
    parts.victoryUI->SetHeaderText(parts.headerText, color, parts.standardFontSize);
    parts.victoryUI->SetSubheaderText(parts.subheaderText, color, parts.smallFontSize);
    parts.victoryUI->GetNode().SetActive(true);
    parts.victoryUI->GetNode().SetAsLastSibling();
}

void QDZVictoryAnimationSequence::StartAnimation() {
    const Action end{this, &QDZVictoryAnimationSequence::OnAnimationComplete};
    if (parts.useReducedAnimMode) {
        parts.victoryUI->ShowForReducedAnimations();
        reduceAnimTimer = std::make_shared<KRTCountdownTimer>(GetDuration(), [end](KRTTimerBase&) { end(); });
        reduceAnimTimer->Start();
    } else {
        parts.victoryUI->ShowForFullAnimations(parts.isCelebrated);
        const QDZVictoryAnimation::Parts& overlay = parts.victoryUI->parts;
        sequenceTweener = KRTEngineAnimationTweener::GetPooledTween(
            overlay.victoryAnimation.Get(), overlay.victoryAnimationClip, 0.0f, KRTTweenEasing::Linear, end);
        sequenceTweener->Start();
    }
}

void QDZVictoryAnimationSequence::OnAnimationComplete() {
    CancelSequence(true, true);
}

void QDZVictoryAnimationSequence::CancelSequence(bool argPerformCallback, bool) {
    if (sequenceTweener) std::exchange(sequenceTweener, nullptr)->EndTween(true, false);
    if (reduceAnimTimer) std::exchange(reduceAnimTimer, nullptr)->Stop();
    if (parts.victoryUI) parts.victoryUI->GetNode().SetActive(false);
    const Action complete = std::exchange(onSequenceComplete, nullptr);
    if (argPerformCallback) complete();
}

}  // namespace QDZ
