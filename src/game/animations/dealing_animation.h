#pragma once

#include "game/animations/game_view_animation.h"
#include "game/model/player.h"
#include "tween/tween_tracker.h"

#include <vector>

namespace Tessaron {

// All hands come at once, tile by tile, from beside the screen to where they have been laid out.
class DealingAnimation final : public GameViewAnimation {
public:
    explicit DealingAnimation(const std::vector<Player*>& argPlayers, float argDelay = 0.0f)
        : players(argPlayers), startDelay(argDelay) {}

    void Play(Action argOnComplete = nullptr) override;  // the players are asked here and not kept

protected:
    void MoveToEnd() override;  // where the human's hand shows what can be played

private:
    void DealHand(const Player& argPlayer, Vec2 argFrom);

    std::vector<Player*> players;
    float startDelay;  // seconds
    KRTTweenTracker tweenTracker;
};

}  // namespace Tessaron
