#include "game/animations/tile_dimming_animation.h"

#include "game/view/game_view.h"
#include "game/view/tile_view.h"
#include "tween/value_tweeners.h"

namespace Tessaron {

TileDimmingAnimation::TileDimmingAnimation(TileViews argTiles, bool argDimPips, float argDelay,
                                           const TileDimAnimationConfig& argConfig)
    : tiles(std::move(argTiles)),
      shouldDimPips(argDimPips),
      delay(argDelay),
      config(argConfig),
      startingBodyColor(GameView::instance->GetTileBodyBaseColor()),
      startingPipsColor(GameView::instance->GetTilePipsBaseColor()) {}

void TileDimmingAnimation::Play(Action argOnComplete) {
    GameViewAnimation::Play(std::move(argOnComplete));
    if (tiles.empty()) return SetAnimationComplete();
    const TweenerSharedConfig& timing = config.tileDimmingConfig;
    tweener = KRTFloatValueTweener::GetPooledTween(
        0.0f, 1.0f, KRTFloatValueTweener::OnValueChanged(this, &TileDimmingAnimation::Dim), timing.duration,
        delay + timing.delay, timing.tweenEasing, Action(this, &TileDimmingAnimation::SetAnimationComplete));
    tweener->Start();
}

float TileDimmingAnimation::GetAnimationDuration() const {
    return tweener ? config.tileDimmingConfig.duration : 0.0f;
}

void TileDimmingAnimation::Dim(float argFactor) {
    for (const Ref<TileView>& tile : tiles) {
        if (!tile) continue;
        tile->SetTileBodyVertexColor(Lerp(startingBodyColor, config.tileBaseDimmingColor, argFactor));
        if (!shouldDimPips) continue;
        tile->SetAllTilePipsVertexColor(Lerp(startingPipsColor, config.tilePipsDimmingColor, argFactor));
    }
}

void TileDimmingAnimation::MoveToEnd() {
    if (!tweener) return;
    std::exchange(tweener, nullptr)->Remove(false, false);
    Dim(1.0f);
}

}  // namespace Tessaron
