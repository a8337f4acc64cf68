#pragma once

#include "game/model/game_model.h"

#include <optional>
#include <string>

namespace Tessaron {

// Plays one seat of one game at a time.
class BotBase {
public:
    BotBase(int argUniqueID, std::string argBotName) : uniqueID(argUniqueID), botName(std::move(argBotName)) {}
    virtual ~BotBase() = default;

    // One of the player's possible moves; none when there is none.
    virtual std::optional<Move> DecideMove(const GameModel& argGameModel, const Player& argPlayer) = 0;

    const int uniqueID;  // that of the league participant it plays for
    const std::string botName;
};

}  // namespace Tessaron
