#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "tween/transform_tweeners.h"

#include <vector>

namespace KRT {
class KRTAudioHook;
}

namespace Tessaron {

class TileView;
class TileVisualPip;

// Something grows and shrinks back to its size.
class PulseAnimation final : public GameViewAnimation {
public:
    PulseAnimation(Node* argTarget, float argDelay, const PulseAnimationConfig& argConfig)
        : pulseTarget(argTarget), animationDelay(argDelay), pulseConfig(argConfig) {}

    void Play(Action argOnComplete = nullptr) override;
    // Without the delay before it.
    float GetAnimationDuration() const override { return pulseConfig.GetTotalDuration(); }

    Action onTweenStart;  // it begins to grow
    Action onScaleUP;     // it is as large as it gets

protected:
    void MoveToEnd() override;

private:
    Ref<Node> pulseTarget;
    const float animationDelay;
    const PulseAnimationConfig pulseConfig;
    Vec3 originalScale;
    std::shared_ptr<KRTScaleTweener> scaleUpTweener, scaleDownTweener;
};

struct TilePipPulseAnimationData {
    Ref<TileView> tileView;
    std::vector<Ref<TileVisualPip>> tileViewPipsToAnimate;
};

// Counts pips: one after the other grows, wears its bright overlay and shrinks back. Whoever plays it takes the
// overlays off again.
class TilePipsPulseAnimation final : public GameViewAnimation {
public:
    TilePipsPulseAnimation(std::vector<TilePipPulseAnimationData> argTiles, float argDelay,
                           const PipsPulseAnimationConfig& argConfig);

    void Play(Action argOnComplete = nullptr) override;
    void Cancel() override;                       // silent at once
    float GetAnimationDuration() const override;  // without the delays before it

    Action onFirstTweenBegan;  // also without a pip
    Action onTweenerScaleUp;   // one pip more is as large as it gets, or won't be any more
    int GetScaledUpPipCount() const { return scaledUpPips; }

    // A sound that goes with the counting from the first pip on, and fades when the last one has shrunk back.
    void SetUpAudioLoopForFadeOutForPipsPulse(const KRTAudioHook& argSound, int argTimes,
                                              const TweenerSharedConfig& argFadeOut);
    void ResetOutlinedPips();  // takes the overlays off

protected:
    void MoveToEnd() override;

private:
    void PulsePip(const Ref<TileVisualPip>& argPip, float argDelay);

    std::vector<Ref<TileVisualPip>> pips;
    const float animationDelay;
    const PipsPulseAnimationConfig pipsPulseConfig;
    const float startingScale;
    std::vector<std::shared_ptr<KRTScaleTweener>> pulseTweens;
    int scaledUpPips = 0;  // that have grown
    KRTTweenerPtr volumeTweener;
};

}  // namespace Tessaron
