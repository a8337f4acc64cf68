#pragma once

#include "game/model/game_model.h"

namespace Tessaron {

// What a game leaves behind: the player's statistics and experience. Told right when it happens, before the save that
// follows. Lessons earn experience, but count in no average.
namespace player_record {

void CountGameDealt(const GameModel& argGame);
void CountGameGivenUp(const GameModel& argGame);
void CountDraw(const GameModel& argGame, const Player& argPlayer);
void CountScoringMove(const Player& argPlayer);
void CountRoundOver(const GameModel& argGame);  // but not the last round of a game
void CountGameOver(const GameModel& argGame, int argHintsRequested);

// The end has been shown, or was cut short: the next one shows only what it has earned itself.
void SettleExperience();

}  // namespace player_record

}  // namespace Tessaron
