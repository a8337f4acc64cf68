#pragma once

#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"
#include "game/layout/tile_position.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

class TileView;

// The tile that the human draws flies from the picker into the hand, and turns face up on the way.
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
        TweenerSharedConfig position, flipPart1, flipPart2;
    };

    // Puts the tile at its start.
    BoneyardToHandTileAnimation(const BoneyardToHandAnimationConfigData& argConfig,
                                const BoneyardToHandTweenData& argTweens, bool argIsTilePlayable);

    void Play(Action argOnComplete = nullptr) override;

protected:
    void MoveToEnd() override;

private:
    void HandleHalfTurned();

    const BoneyardToHandAnimationConfigData config;
    const BoneyardToHandTweenData tweens;
    const bool isTilePlayable;
    std::shared_ptr<KRTPositionTweener> positionTweener;  // all from Play to the end
    std::shared_ptr<KRTScaleTweener> scaleToHandTweener, flipPart1Tweener, flipPart2Tweener;
};

}  // namespace Tessaron
