#pragma once

#include "game/bots/bot_base.h"

namespace Tessaron {

// Plays what the lesson says, or the first possible move where the lesson says nothing or cannot be followed.
class TutorialBot : public BotBase {
public:
    using BotBase::BotBase;

    std::optional<Move> DecideMove(const GameModel& argGameModel, const Player& argPlayer) override;
};

}  // namespace Tessaron
