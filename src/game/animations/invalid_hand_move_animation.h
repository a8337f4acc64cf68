#pragma once

#include "game/animations/game_view_animation.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

class TileView;

// A hand tile that cannot be played shakes its head.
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
