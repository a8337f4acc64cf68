#pragma once

#include "game/bots/bot_base.h"

namespace Tessaron {

// Plays the moves that the lesson prescribes. If there is none, or it is not possible, plays the first possible move.
class TutorialBot : public BotBase {
public:
    using BotBase::BotBase;

    std::optional<Move> DecideMove(const GameModel& argGameModel, const Player& argPlayer) override;
};

}  // namespace Tessaron
