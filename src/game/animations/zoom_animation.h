#pragma once

#include "game/animations/game_view_animation.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

// The whole board grows or shrinks, away from its parent; whoever plays it hangs it back. It cannot be cut short.
class ZoomAnimation final : public GameViewAnimation {
public:
    ZoomAnimation(float argPrevTileScale, float argTargetTileScale)
        : prevTileScale(argPrevTileScale), targetTileScale(argTargetTileScale) {}

    bool CanBeCancelled() const override { return false; }
    void Play(Action argOnComplete = nullptr) override;

private:
    const float prevTileScale, targetTileScale;
    std::shared_ptr<KRTScaleTweener> boardZoomTweener;
};

}  // namespace Tessaron
