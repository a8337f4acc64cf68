#pragma once

#include "game/model/game_model.h"

#include <optional>
#include <string>

namespace Tessaron {

// Base class of the bots. A bot plays one seat of one game at a time.
class BotBase {
public:
    BotBase(int argUniqueID, std::string argBotName) : uniqueID(argUniqueID), botName(std::move(argBotName)) {}
    virtual ~BotBase() = default;

    // Returns one of the player's possible moves, or nullopt if there is none.
    virtual std::optional<Move> DecideMove(const GameModel& argGameModel, const Player& argPlayer) = 0;

    const int uniqueID;  // for an opponent, the ID of its league participant
    const std::string botName;
};

}  // namespace Tessaron
