#include "game/animations/score_text_animations.h"

#include "game/view/hud_score_text.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"

namespace Tessaron {

void ScoreTextAlphaAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!scoreText) return SetAnimationComplete();
    alphaTweener = KRTCanvasGroupAlphaTweener::GetPooledTween(
        startingAlpha, targetAlpha, &scoreText->GetTextCanvasGroup(), alphaTweenerConfig.duration,
        animationDelay + alphaTweenerConfig.delay, alphaTweenerConfig.tweenEasing,
        Action(this, &ScoreTextAlphaAnimation::SetAnimationComplete));
    alphaTweener->onTweenBegan.Add(onTweenerBegan);
    alphaTweener->Start();
}

void ScoreTextAlphaAnimation::MoveToEnd() {
    if (!alphaTweener) return;
    std::exchange(alphaTweener, nullptr)->Remove(false, false);
    if (scoreText) scoreText->SetTextCanvasGroupAlpha(targetAlpha);
}

// --- Flight ---

float ScoreTextPositionAnimation::GetAnimationDuration() const {
    const auto length = [](const TweenerSharedConfig& argTiming) { return argTiming.duration + argTiming.delay; };
    float seconds = length(posAnimConfig.positionTweenConfig);
    if (posAnimConfig.shouldAnimateFadeIn) seconds += length(posAnimConfig.fadeInTweenConfig);
    if (posAnimConfig.shouldAnimateFadeOut) seconds += length(posAnimConfig.fadeOutTweenConfig);
    return seconds;
}

KRTTweenerPtr ScoreTextPositionAnimation::Fade(float argFrom, float argTo, const TweenerSharedConfig& argTiming) const {
    return KRTCanvasGroupAlphaTweener::GetPooledTween(argFrom, argTo, &scoreText->GetTextCanvasGroup(),
                                                      argTiming.duration, animationDelay + argTiming.delay,
                                                      argTiming.tweenEasing);
}

void ScoreTextPositionAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!scoreText) return SetAnimationComplete();

    Node& node = scoreText->GetNode();
    const float depth = node.Position().z;
    const TweenerSharedConfig& timing = posAnimConfig.positionTweenConfig;
    const KRTTweenerPtr flight =
        KRTPositionTweener::GetPooledTween(Vec3(startingPosition, depth), Vec3(targetPosition, depth), &node, true,
                                           timing.duration, animationDelay + timing.delay, timing.tweenEasing);
    flight->onTweenBegan.Add(onTweenerBegan);
    flight->onTweenBegan.Add({this, [this] { scoreText->SetTextVisibility(true); }});
    if (posAnimConfig.shouldAnimateFadeIn) tweeners.push_back(Fade(0.0f, 1.0f, posAnimConfig.fadeInTweenConfig));
    tweeners.push_back(flight);
    if (posAnimConfig.shouldAnimateFadeOut) tweeners.push_back(Fade(1.0f, 0.0f, posAnimConfig.fadeOutTweenConfig));
    tweeners.back()->onTweenCompleted.Add({this, &ScoreTextPositionAnimation::SetAnimationComplete});
    flight->onTweenCompleted.Add(onTweenComplete);  // added last, so that it can change the text's visibility
    const std::vector<KRTTweenerPtr> starting = tweeners;
    for (const KRTTweenerPtr& tweener : starting) tweener->Start();
}

void ScoreTextPositionAnimation::MoveToEnd() {
    if (tweeners.empty()) return;
    for (const KRTTweenerPtr& tweener : std::exchange(tweeners, {})) tweener->Remove(true, false);
    if (scoreText) scoreText->SetTextVisibility(!posAnimConfig.shouldAnimateFadeOut);
}

}  // namespace Tessaron
