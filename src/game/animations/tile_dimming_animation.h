#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "game/view/hand_view.h"
#include "tween/tweener_base.h"

namespace Tessaron {

// Dims tiles, so that others stand out while they are counted. The tiles remain dimmed.
class TileDimmingAnimation final : public GameViewAnimation {
public:
    TileDimmingAnimation(TileViews argTiles, bool argDimPips, float argDelay, const TileDimAnimationConfig& argConfig);

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // without delays; 0 unless playing

protected:
    void MoveToEnd() override;

private:
    void Dim(float argFactor);

    const TileViews tileViewsToDim;
    const bool shouldDimPips;
    const float animationDelay;
    const TileDimAnimationConfig tileDimConfig;
    const Color startingTileBaseColor, startingTilePipsColor;
    KRTTweenerPtr tweener;
};

}  // namespace Tessaron
