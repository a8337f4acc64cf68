#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "game/layout/tile_position.h"
#include "tween/transform_tweeners.h"
#include "tween/value_tweeners.h"

#include <memory>

namespace Tessaron {

class TileView;

// Moves the tile drawn by the human player from the picker to the hand, and turns it face up on the way.
class BoneyardToHandTileAnimation final : public GameViewAnimation {
public:
    struct BoneyardToHandAnimationConfigData {
        Ref<TileView> tileView;
        Vec3 startPosition, startScale;
        Vec3 targetPosition;
        TileRotation targetRotation = TileRotation::Vertical;
        Vec3 targetScale;
    };
    struct BoneyardToHandTweenData {
        TweenerSharedConfig positionTweenData, flipPart1TweenData, flipPart2TweenData;
    };

    // Moves the tile to its start position.
    BoneyardToHandTileAnimation(const BoneyardToHandAnimationConfigData& argConfig,
                                const BoneyardToHandTweenData& argTweens, bool argIsTilePlayable);

    void Play(Action argOnComplete = nullptr) override;

protected:
    void MoveToEnd() override;

private:
    void SetWidth(float argFraction);
    void HandleHalfTurned();

    const BoneyardToHandAnimationConfigData config;
    const BoneyardToHandTweenData tweenData;
    const bool isTilePlayable;
    std::shared_ptr<KRTPositionTweener> tilePositionTweener;  // this and the next three are null unless playing
    std::shared_ptr<KRTScaleTweener> tileScaleToHandTweener;
    std::shared_ptr<KRTFloatValueTweener> tileFlipPart1Tweener, tileFlipPart2Tweener;
};

}  // namespace Tessaron
