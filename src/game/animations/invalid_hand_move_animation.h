#pragma once

#include "game/animations/game_view_animation.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

class TileView;

// Shakes a tile in the hand that cannot be played.
class InvalidHandMoveAnimation final : public GameViewAnimation {
public:
    explicit InvalidHandMoveAnimation(Ref<TileView> argTileView) : tileView(std::move(argTileView)) {}

    void Play(Action argOnComplete = nullptr) override;

protected:
    void MoveToEnd() override;

private:
    Ref<TileView> tileView;
    std::shared_ptr<KRTShakeTween> shakeTween;
};

}  // namespace Tessaron
