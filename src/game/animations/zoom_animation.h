#pragma once

#include "game/animations/game_view_animation.h"
#include "tween/transform_tweeners.h"

#include <memory>

namespace Tessaron {

// Scales the whole board. This detaches it from its parent, and the caller has to attach it again. Cannot be cancelled.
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
