#pragma once

#include "game/model/game_model.h"
#include "meta/progression/game_won_exp_result.h"

namespace Tessaron {

// Records events of the game in the player's statistics and experience, and reports them to analytics. Called when an
// event happens, before the game is saved. Lessons earn experience, but do not affect averages.
namespace player_record {

void RecordGameDealt(const GameModel& argGame, bool argIsFromPlayMenu);
void RecordRoundDealt(const GameModel& argGame);
void RecordForfeit(const GameModel& argGame);  // counts as lost, except in a lesson
void LogGameLeft(const GameModel& argGame, int argHintsRequested);
void RecordMove(const GameModel& argGame);
void RecordDraw(const GameModel& argGame, const Player& argPlayer);
void RecordScoringMove(const Player& argPlayer);
// Both return the earned experience. RecordGameEnd also records the last round of the game.
QDZGameWonExpResult RecordRoundEnd(const GameModel& argGame);
QDZGameWonExpResult RecordGameEnd(const GameModel& argGame, int argHintsRequested);

// Called when the end of a round or game has been shown or skipped, so that the next one shows only its own experience.
void ClearExperienceQueue();

}  // namespace player_record

}  // namespace Tessaron
