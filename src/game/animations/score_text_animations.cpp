#include "game/animations/score_text_animations.h"

#include "game/hud/hud_score_text.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"

namespace Tessaron {

void ScoreTextAlphaAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!scoreText) return SetAnimationComplete();
    alphaTweener = KRTCanvasGroupAlphaTweener::GetPooledTween(
        startingAlpha, targetAlpha, &scoreText->GetTextCanvasGroup(), timing.duration, delay + timing.delay,
        timing.tweenEasing, Action(this, &ScoreTextAlphaAnimation::SetAnimationComplete));
    alphaTweener->onTweenBegan.Add(onTweenBegan);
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
    float seconds = length(config.positionTweenConfig);
    if (config.shouldAnimateFadeIn) seconds += length(config.fadeInTweenConfig);
    if (config.shouldAnimateFadeOut) seconds += length(config.fadeOutTweenConfig);
    return seconds;
}

KRTTweenerPtr ScoreTextPositionAnimation::Fade(float argFrom, float argTo, const TweenerSharedConfig& argTiming) const {
    return KRTCanvasGroupAlphaTweener::GetPooledTween(argFrom, argTo, &scoreText->GetTextCanvasGroup(),
                                                      argTiming.duration, delay + argTiming.delay,
                                                      argTiming.tweenEasing);
}

void ScoreTextPositionAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!scoreText) return SetAnimationComplete();

    Node& node = scoreText->GetNode();
    const float depth = node.Position().z;
    const TweenerSharedConfig& timing = config.positionTweenConfig;
    const KRTTweenerPtr flight = KRTPositionTweener::GetPooledTween(
        Vec3(from, depth), Vec3(to, depth), &node, true, timing.duration, delay + timing.delay, timing.tweenEasing);
    flight->onTweenBegan.Add(onTweenBegan);
    flight->onTweenBegan.Add({this, [this] { scoreText->SetTextVisibility(true); }});
    if (config.shouldAnimateFadeIn) tweeners.push_back(Fade(0.0f, 1.0f, config.fadeInTweenConfig));
    tweeners.push_back(flight);
    if (config.shouldAnimateFadeOut) tweeners.push_back(Fade(1.0f, 0.0f, config.fadeOutTweenConfig));
    tweeners.back()->onTweenCompleted.Add({this, &ScoreTextPositionAnimation::SetAnimationComplete});
    flight->onTweenCompleted.Add(onTweenComplete);  // has the last word on what shows
    const std::vector<KRTTweenerPtr> starting = tweeners;
    for (const KRTTweenerPtr& tweener : starting) tweener->Start();
}

void ScoreTextPositionAnimation::MoveToEnd() {
    if (tweeners.empty()) return;
    for (const KRTTweenerPtr& tweener : std::exchange(tweeners, {})) tweener->Remove(true, false);
    if (scoreText) scoreText->SetTextVisibility(!config.shouldAnimateFadeOut);
}

}  // namespace Tessaron
