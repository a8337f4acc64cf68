#pragma once

#include "app/singleton.h"
#include "game/bots/bot_base.h"
#include "game/managers/bot_definitions.h"

#include <memory>
#include <unordered_map>

namespace Tessaron {

// The bots of the current game, with their names and avatars. They are created for every new game, and when a saved
// game is resumed. Nothing is saved.
class BotManager : public KRTStatelessManagerBehaviour<BotManager> {
public:
    // Creates bots for the opponents chosen by the leagues. For a saved game, argOpponentId is its opponent, since the
    // leagues may have chosen another one in the meantime.
    void HandleNewGameStarted(const GameModel& argGameModel, int argOpponentId = 0);
    int GetOpponentId() const;  // 0 if there is none

    // Both log an error and return null if argPlayer has no bot.
    BotBase* GetBotForAIPlayer(const Player& argPlayer) const;
    const BotAttributes* GetBotAttributesForAIPlayer(const Player& argPlayer) const;

private:
    struct Seat {
        std::unique_ptr<BotBase> bot;
        BotAttributes attributes;
    };
    std::unordered_map<const Player*, Seat> seats;
};

}  // namespace Tessaron
