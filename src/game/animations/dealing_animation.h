#pragma once

#include "game/animations/game_view_animation.h"
#include "game/model/player.h"
#include "tween/tween_tracker.h"

#include <vector>

namespace Tessaron {

// All hands come at once, tile by tile, from beside the screen to where they have been laid out.
class DealingAnimation : public GameViewAnimation {
public:
    explicit DealingAnimation(std::vector<Player*> argPlayers);  // they must outlive it

    void Play(Action argOnComplete = nullptr) override;

protected:
    void SetAnimationComplete() override;  // the human's hand shows what can be played, then the callback

private:
    std::vector<Player*> players;
    Vec2 offScreenPosition;
    KRTTweenTracker tweenTracker;
};

}  // namespace Tessaron
