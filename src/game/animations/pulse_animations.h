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

// Scales a node up and back to its original size.
class PulseAnimation final : public GameViewAnimation {
public:
    PulseAnimation(Node* argTarget, float argDelay, const PulseAnimationConfig& argConfig)
        : pulseTarget(argTarget), animationDelay(argDelay), pulseConfig(argConfig) {}

    void Play(Action argOnComplete = nullptr) override;
    // Does not include argDelay.
    float GetAnimationDuration() const override { return pulseConfig.GetTotalDuration(); }

    Action onTweenStart;  // called when the node begins to grow
    Action onScaleUP;     // called when the node has reached its largest size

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

// Counts pips: one after another grows, gets a bright overlay and shrinks back. The caller has to remove the overlays
// afterwards.
class TilePipsPulseAnimation final : public GameViewAnimation {
public:
    TilePipsPulseAnimation(std::vector<TilePipPulseAnimationData> argTiles, float argDelay,
                           const PipsPulseAnimationConfig& argConfig);

    void Play(Action argOnComplete = nullptr) override;
    void Cancel() override;                       // also mutes the sound
    float GetAnimationDuration() const override;  // without the delays before the first pip

    Action onFirstTweenBegan;  // also called if there are no pips
    Action onTweenerScaleUp;   // called for each pip at its largest size, or when it is cancelled
    int GetScaledUpPipCount() const { return scaledUpPips; }

    // Plays a sound from the first pip on, and fades it out when the last one has shrunk back. Call this before Play.
    void SetUpAudioLoopForFadeOutForPipsPulse(const KRTAudioHook& argSound, int argTimes,
                                              const TweenerSharedConfig& argFadeOut);
    void ResetOutlinedPips();  // removes the overlays

protected:
    void MoveToEnd() override;

private:
    void PulsePip(const Ref<TileVisualPip>& argPip, float argDelay);

    std::vector<Ref<TileVisualPip>> pips;
    const float animationDelay;
    const PipsPulseAnimationConfig pipsPulseConfig;
    const float startingScale;
    std::vector<std::shared_ptr<KRTScaleTweener>> pulseTweens;
    int scaledUpPips = 0;
    KRTTweenerPtr volumeTweener;
};

}  // namespace Tessaron
