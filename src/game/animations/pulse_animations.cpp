#include "game/animations/pulse_animations.h"

#include "audio/audio_hook.h"
#include "audio/audio_request.h"
#include "game/view/game_view.h"
#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_view.h"
#include "tween/widget_tweeners.h"

namespace Tessaron {

namespace {

std::shared_ptr<KRTScaleTweener> ScaleTween(Node& argNode, Vec3 argFrom, Vec3 argTo, float argDelay,
                                            const TweenerSharedConfig& argTiming) {
    return KRTScaleTweener::GetPooledTween(argFrom, argTo, &argNode, false, argTiming.duration, argDelay,
                                           argTiming.tweenEasing);
}

}  // namespace

void PulseAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (!pulseTarget) return SetAnimationComplete();
    originalScale = pulseTarget->LocalScale();
    const TweenerSharedConfig &up = pulseConfig.scaleUpTweenConfig, &down = pulseConfig.scaleDownTweenConfig;
    const float growsAt = animationDelay + 2.0f * up.delay;
    const Vec3 large = originalScale * pulseConfig.pulseScale;
    scaleUpTweener = ScaleTween(*pulseTarget, originalScale, large, growsAt, up);
    scaleDownTweener = ScaleTween(*pulseTarget, large, originalScale, growsAt + up.duration + down.delay, down);
    scaleUpTweener->onTweenBegan.Add(onTweenStart);
    scaleUpTweener->onTweenCompleted.Add(onScaleUP);
    scaleDownTweener->onTweenCompleted.Add({this, &PulseAnimation::SetAnimationComplete});
    scaleUpTweener->Start();
    scaleDownTweener->Start();
}

void PulseAnimation::MoveToEnd() {
    if (!scaleUpTweener) return;
    std::exchange(scaleUpTweener, nullptr)->Remove(false, false);
    std::exchange(scaleDownTweener, nullptr)->Remove(false, false);
    if (pulseTarget) pulseTarget->SetLocalScale(originalScale);
}

// --- Pips ---

TilePipsPulseAnimation::TilePipsPulseAnimation(std::vector<TilePipPulseAnimationData> argTiles, float argDelay,
                                               const PipsPulseAnimationConfig& argConfig)
    : animationDelay(argDelay),
      pipsPulseConfig(argConfig),
      startingScale(GameView::instance->GetTilePipsPositioner().pipScale) {
    for (const TilePipPulseAnimationData& tile : argTiles) {
        pips.insert(pips.end(), tile.tileViewPipsToAnimate.begin(), tile.tileViewPipsToAnimate.end());
    }
}

float TilePipsPulseAnimation::GetAnimationDuration() const {
    if (pips.empty()) return 0.0f;
    return pipsPulseConfig.scaleUpTweenConfig.duration + pipsPulseConfig.scaleDownTweenConfig.duration +
           static_cast<float>(pips.size() - 1) * pipsPulseConfig.delayBetweenPipsPulse;
}

void TilePipsPulseAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (pips.empty()) {
        onFirstTweenBegan();
        return SetAnimationComplete();
    }
    float pipDelay = animationDelay + pipsPulseConfig.firstPipPulseDelay;
    for (const Ref<TileVisualPip>& pip : pips) {
        PulsePip(pip, pipDelay);
        pipDelay += pipsPulseConfig.delayBetweenPipsPulse;
    }
    pulseTweens.front()->onTweenBegan.Add(onFirstTweenBegan);
    pulseTweens.back()->onTweenCompleted.Add({this, &TilePipsPulseAnimation::SetAnimationComplete});
    for (const auto& tween : pulseTweens) tween->Start();
}

void TilePipsPulseAnimation::PulsePip(const Ref<TileVisualPip>& argPip, float argDelay) {
    const TweenerSharedConfig &up = pipsPulseConfig.scaleUpTweenConfig, &down = pipsPulseConfig.scaleDownTweenConfig;
    const Vec3 small(startingScale, startingScale, startingScale);
    const Vec3 large(pipsPulseConfig.pulseScale, pipsPulseConfig.pulseScale, pipsPulseConfig.pulseScale);
    Node& node = argPip->GetNode();
    const auto grow = ScaleTween(node, small, large, argDelay + up.delay, up);
    grow->onTweenBegan.Add({this, [this, pip = argPip] {
                                if (pip) pip->SetOutlinedPipActive(pipsPulseConfig.animatingOutlinedPips);
                            }});
    grow->onTweenCompleted.Add({this, [this] {
                                    ++scaledUpPips;
                                    onTweenerScaleUp();
                                }});
    pulseTweens.push_back(grow);
    pulseTweens.push_back(ScaleTween(node, large, small, argDelay + up.duration + 2.0f * down.delay, down));
}

void TilePipsPulseAnimation::SetUpAudioLoopForFadeOutForPipsPulse(const KRTAudioHook& argSound, int argTimes,
                                                                  const TweenerSharedConfig& argFadeOut) {
    const auto start = [this, sound = Ref(&argSound), argTimes, argFadeOut] {
        const std::shared_ptr<KRTAudioRequest> request = sound ? sound->Play(nullptr, 0.0f, argTimes) : nullptr;
        if (!request) return;
        volumeTweener =
            KRTAudioSourceVolumeTweener::Create(1.0f, 0.0f, request->UsedAudioSource().Get(), argFadeOut.duration,
                                                GetAnimationDuration() + argFadeOut.delay, argFadeOut.tweenEasing);
        volumeTweener->Start();
    };
    onFirstTweenBegan = {this, [first = std::move(onFirstTweenBegan), start] {
                             first();
                             start();
                         }};
}

void TilePipsPulseAnimation::Cancel() {
    GameViewAnimation::Cancel();
    if (volumeTweener) std::exchange(volumeTweener, nullptr)->Remove(true, false);
}

void TilePipsPulseAnimation::ResetOutlinedPips() {
    TileView::SetOutlinedPipsActive(pips, false);
}

void TilePipsPulseAnimation::MoveToEnd() {
    if (pulseTweens.empty()) return;
    // This calls the completion callbacks, so that cancelled pips are counted too.
    for (const auto& tween : std::exchange(pulseTweens, {})) tween->Remove(false, true);
    for (const Ref<TileVisualPip>& pip : pips) {
        if (pip) pip->GetNode().SetLocalScale({startingScale, startingScale, startingScale});
    }
}

}  // namespace Tessaron
