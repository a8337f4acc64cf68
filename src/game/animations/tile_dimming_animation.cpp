#include "game/animations/tile_dimming_animation.h"

#include "game/view/game_view.h"
#include "game/view/tile_view.h"
#include "tween/value_tweeners.h"

namespace Tessaron {

TileDimmingAnimation::TileDimmingAnimation(TileViews argTiles, bool argDimPips, float argDelay,
                                           const TileDimAnimationConfig& argConfig)
    : tileViewsToDim(std::move(argTiles)),
      shouldDimPips(argDimPips),
      animationDelay(argDelay),
      tileDimConfig(argConfig),
      startingTileBaseColor(GameView::instance->GetTileBodyBaseColor()),
      startingTilePipsColor(GameView::instance->GetTilePipsBaseColor()) {}

void TileDimmingAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (tileViewsToDim.empty()) return SetAnimationComplete();
    const TweenerSharedConfig& timing = tileDimConfig.tileDimmingConfig;
    tweener = KRTFloatValueTweener::GetPooledTween(
        0.0f, 1.0f, KRTFloatValueTweener::OnValueChanged(this, &TileDimmingAnimation::Dim), timing.duration,
        animationDelay + timing.delay, timing.tweenEasing, Action(this, &TileDimmingAnimation::SetAnimationComplete));
    tweener->Start();
}

float TileDimmingAnimation::GetAnimationDuration() const {
    return tweener ? tileDimConfig.tileDimmingConfig.duration : 0.0f;
}

void TileDimmingAnimation::Dim(float argFactor) {
    for (const Ref<TileView>& tile : tileViewsToDim) {
        if (!tile) continue;
        tile->SetTileBodyVertexColor(Lerp(startingTileBaseColor, tileDimConfig.tileBaseDimmingColor, argFactor));
        if (!shouldDimPips) continue;
        tile->SetAllTilePipsVertexColor(Lerp(startingTilePipsColor, tileDimConfig.tilePipsDimmingColor, argFactor));
    }
}

void TileDimmingAnimation::MoveToEnd() {
    if (!tweener) return;
    std::exchange(tweener, nullptr)->Remove(false, false);
    Dim(1.0f);
}

}  // namespace Tessaron
