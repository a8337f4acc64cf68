#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "tween/tweener_base.h"

#include <vector>

namespace Tessaron {

class HUDScoreText;

// Fades a number above the table in or out.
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
    // Does not include argDelay.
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

// Moves a number above the table, and can fade it in and out.
class ScoreTextPositionAnimation final : public GameViewAnimation {
public:
    // Positions are in the interface's world space.
    ScoreTextPositionAnimation(Ref<HUDScoreText> argText, Vec2 argFrom, Vec2 argTo,
                               const ScoreTextPositionAnimationConfig& argConfig, float argDelay)
        : scoreText(std::move(argText)),
          startingPosition(argFrom),
          targetPosition(argTo),
          posAnimConfig(argConfig),
          animationDelay(argDelay) {}

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // the sum of the movement and of the enabled fades

    Action onTweenerBegan;   // called when the movement begins
    Action onTweenComplete;  // called when the movement ends, but not if it is cancelled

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
