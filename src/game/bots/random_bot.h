#pragma once

#include "game/bots/bot_base.h"

namespace Tessaron {

class RandomBot : public BotBase {
public:
    RandomBot(int argUniqueID, std::string argBotName, Random argRandom)
        : BotBase(argUniqueID, std::move(argBotName)), random(argRandom) {}

    std::optional<Move> DecideMove(const GameModel& argGameModel, const Player& argPlayer) override;

private:
    Random random;
};

}  // namespace Tessaron
