#include "game/flow/player_record.h"

#include "game/managers/progression_manager.h"
#include "game/managers/statistics.h"

namespace Tessaron::player_record {

namespace {

TessaronStatistics& Statistics() {
    return TessaronStatistics::instance;
}

void AddExperience() {
    if (TessaronProgressionManager::gameInstance) TessaronProgressionManager::gameInstance->AddExpForGameWon(false);
}

}  // namespace

void CountGameDealt(const GameModel& argGame) {
    Statistics().UpdateGameStartStatistics(argGame.GetConfig().gameType);
}

void CountGameGivenUp(const GameModel& argGame) {
    if (!argGame.IsTutorialDeal()) Statistics().UpdateGameLostStatistics(argGame);
}

void CountDraw(const GameModel& argGame, const Player& argPlayer) {
    if (argGame.GetNumTilesInBoneyard() == 0) Statistics().UpdateNumRoundsOutOfTiles(argGame);
    Statistics().UpdateBoneyardDraws(argGame, argPlayer);
}

void CountScoringMove(const Player& argPlayer) {
    Statistics().UpdateActivePlayerGetsAllFivesPointCount(argPlayer);
}

void CountRoundOver(const GameModel& argGame) {
    AddExperience();
    const Player* winner = argGame.GetRoundWinner();
    winner && winner->IsHumanPlayer() ? Statistics().UpdateNumberOfRoundsWon(argGame)
                                      : Statistics().UpdateNumberOfRoundsLost(argGame);
    if (!argGame.IsTutorialDeal()) Statistics().UpdateRoundCompleteStatistics(argGame);
}

void CountGameOver(const GameModel& argGame, int argHintsRequested) {
    AddExperience();
    if (argGame.IsTutorialDeal()) return;
    const Player* winner = argGame.GetGameWinner();
    if (!winner) return KRTLogger::LogError("Winner is null at the end of a game: this should never happen");
    Statistics().UpdateRoundCompleteStatistics(argGame);
    winner->IsHumanPlayer() ? Statistics().UpdateGameWonStatistics({argGame, argHintsRequested})
                            : Statistics().UpdateGameLostStatistics(argGame);
}

void SettleExperience() {
    QDZProgressionManager* progression = QDZProgressionManager::instance.Get();
    while (progression && progression->DequeueProgressionDeltaQueue()) {
    }
}

}  // namespace Tessaron::player_record
