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
          alphaTweenerConfig(argTiming),
          animationDelay(argDelay) {}

    void Play(Action argOnComplete = nullptr) override;
    // Without the delay before it.
    float GetAnimationDuration() const override { return alphaTweenerConfig.duration + alphaTweenerConfig.delay; }

    Action onTweenerBegan;

protected:
    void MoveToEnd() override;

private:
    Ref<HUDScoreText> scoreText;
    const float startingAlpha, targetAlpha;
    const TweenerSharedConfig alphaTweenerConfig;
    const float animationDelay;
    KRTTweenerPtr alphaTweener;
};

// A number flies somewhere else, and may fade in before and out after.
class ScoreTextPositionAnimation final : public GameViewAnimation {
public:
    // Positions are those of the interface's world.
    ScoreTextPositionAnimation(Ref<HUDScoreText> argText, Vec2 argFrom, Vec2 argTo,
                               const ScoreTextPositionAnimationConfig& argConfig, float argDelay)
        : scoreText(std::move(argText)),
          startingPosition(argFrom),
          targetPosition(argTo),
          posAnimConfig(argConfig),
          animationDelay(argDelay) {}

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // of the three steps one after another

    Action onTweenerBegan;   // it leaves
    Action onTweenComplete;  // it has arrived by itself

protected:
    void MoveToEnd() override;

private:
    KRTTweenerPtr Fade(float argFrom, float argTo, const TweenerSharedConfig& argTiming) const;

    Ref<HUDScoreText> scoreText;
    const Vec2 startingPosition, targetPosition;
    const ScoreTextPositionAnimationConfig posAnimConfig;
    const float animationDelay;
    std::vector<KRTTweenerPtr> tweeners;
};

}  // namespace Tessaron
