#pragma once

#include "game/model/game_model.h"
#include "meta/progression/game_won_exp_result.h"

namespace Tessaron {

// What a game leaves behind: the player's statistics and experience, and what the makers learn of it. Told right when
// it happens, before the save that follows. Lessons earn experience, but count in no average.
namespace player_record {

void CountGameDealt(const GameModel& argGame, bool argIsFromPlayMenu);
void CountRoundDealt(const GameModel& argGame);
void CountGameGivenUp(const GameModel& argGame);  // and lost
void LogGameLeft(const GameModel& argGame, int argHintsRequested);
void CountMove(const GameModel& argGame);
void CountDraw(const GameModel& argGame, const Player& argPlayer);
void CountScoringMove(const Player& argPlayer);
// Both answer what it has earned. The last round of a game is counted with that.
QDZGameWonExpResult CountRoundOver(const GameModel& argGame);
QDZGameWonExpResult CountGameOver(const GameModel& argGame, int argHintsRequested);

// The end has been shown, or was cut short: the next one shows only what it has earned itself.
void SettleExperience();

}  // namespace player_record

}  // namespace Tessaron
