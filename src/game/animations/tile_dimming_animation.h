#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "game/view/hand_view.h"
#include "tween/tweener_base.h"

namespace Tessaron {

// Tiles step back, so that what is counted elsewhere stands out. They stay dimmed.
class TileDimmingAnimation final : public GameViewAnimation {
public:
    TileDimmingAnimation(TileViews argTiles, bool argDimPips, float argDelay, const TileDimAnimationConfig& argConfig);

    void Play(Action argOnComplete = nullptr) override;
    float GetAnimationDuration() const override;  // while it plays, without the delays before it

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
