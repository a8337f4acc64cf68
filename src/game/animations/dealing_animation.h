#pragma once

#include "game/animations/game_view_animation.h"
#include "game/model/player.h"
#include "tween/tween_tracker.h"

#include <vector>

namespace Tessaron {

// Deals all hands at the same time, tile by tile, from beside the screen to the tiles' places in the hands.
class DealingAnimation final : public GameViewAnimation {
public:
    explicit DealingAnimation(const std::vector<Player*>& argPlayers, float argDelay = 0.0f)
        : players(argPlayers), startDelay(argDelay) {}

    void Play(Action argOnComplete = nullptr) override;  // does not keep the pointers to the players

protected:
    void MoveToEnd() override;  // also updates which of the human player's tiles are dimmed

private:
    void DealHand(const Player& argPlayer, Vec2 argFrom);

    std::vector<Player*> players;
    float startDelay;  // in seconds
    KRTTweenTracker tweenTracker;
};

}  // namespace Tessaron
