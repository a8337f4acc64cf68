#pragma once

#include "app/singleton.h"
#include "game/bots/bot_base.h"
#include "game/managers/bot_definitions.h"

#include <memory>
#include <unordered_map>

namespace Tessaron {

// Who plays the opponents' seats of the current game, and under which name and picture. Asked anew at every deal, and
// when a saved game goes on. Keeps nothing.
class BotManager : public KRTStatelessManagerBehaviour<BotManager> {
public:
    // The leagues say who is next. A saved game knows whom it was played against, and the leagues may have moved on.
    void HandleNewGameStarted(const GameModel& argGameModel, int argOpponentId = 0);
    int GetOpponentId() const;  // 0 for none

    // Null, and logged, for a seat without a bot.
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
