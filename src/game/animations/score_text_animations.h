#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "tween/tweener_base.h"

#include <vector>

namespace Tessaron {

class HUDScoreText;

// A number over the table appears or fades.
class ScoreTextAlphaAnimation final : public GameViewAnimation {
public:
    ScoreTextAlphaAnimation(Ref<HUDScoreText> argText, float argFrom, float argTo, const TweenerSharedConfig& argTiming,
                            float argDelay)
        : scoreText(std::move(argText)),
          startingAlpha(argFrom),
          targetAlpha(argTo),
          timing(argTiming),
          delay(argDelay) {}

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override {
        return timing.duration + timing.delay;
    }  // without the delay before it

    Action onTweenBegan;

protected:
    void MoveToEnd() override;

private:
    Ref<HUDScoreText> scoreText;
    const float startingAlpha, targetAlpha;
    const TweenerSharedConfig timing;
    const float delay;
    KRTTweenerPtr alphaTweener;
};

// A number flies somewhere else, and may fade in before and out after.
class ScoreTextPositionAnimation final : public GameViewAnimation {
public:
    // Positions are those of the interface's world.
    ScoreTextPositionAnimation(Ref<HUDScoreText> argText, Vec2 argFrom, Vec2 argTo,
                               const ScoreTextPositionAnimationConfig& argConfig, float argDelay)
        : scoreText(std::move(argText)), from(argFrom), to(argTo), config(argConfig), delay(argDelay) {}

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // of the three steps one after another

    Action onTweenBegan;     // it leaves
    Action onTweenComplete;  // it has arrived by itself

protected:
    void MoveToEnd() override;

private:
    KRTTweenerPtr Fade(float argFrom, float argTo, const TweenerSharedConfig& argTiming) const;

    Ref<HUDScoreText> scoreText;
    const Vec2 from, to;
    const ScoreTextPositionAnimationConfig config;
    const float delay;
    std::vector<KRTTweenerPtr> tweeners;
};

}  // namespace Tessaron
