#include "game/flow/player_record.h"

#include "app/conversion_events.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_progression_manager.h"
#include "game/managers/game_statistics.h"

namespace Tessaron::player_record {

namespace {

using Events = TessaronAnalyticsEvents;

TessaronStatistics& Statistics() {
    return TessaronStatistics::instance;
}

// Called before the end of a round or game is reported, because the reports contain the player's level and experience.
QDZGameWonExpResult AddExperience() {
    if (!TessaronProgressionManager::gameInstance) return {};
    return TessaronProgressionManager::gameInstance->AddExpForGameWon(false);
}

void LogRoundEnd(const GameModel& argGame, bool argIsGameComplete) {
    const Player* winner = argGame.GetRoundWinner();
    const Player &human = *argGame.GetHumanPlayer(), &opponent = *argGame.GetAIPlayers().front();
    const bool hasWon = winner && winner->IsHumanPlayer();
    KRTIEventLog::Log<Events::RoundEnd>(
        Events::RoundEndEventData{.didHumanPlayerWin = hasWon,
                                  .isDominoVictory = argGame.IsDominoVictory(),
                                  .isGameComplete = argIsGameComplete,
                                  .playerRank = hasWon ? 1 : 2,
                                  .playerTotalRank = human.totalScore < opponent.totalScore ? 2 : 1,
                                  .humanPlayerBoneyardTilesDrawn = argGame.GetHumanPlayerBoneyardTileDrawn(),
                                  .aiPlayerBoneyardTilesDrawn = argGame.GetAiPlayerBoneyardTileDrawn(),
                                  .humanPlayerAllFivesPointsEarnedThisRound = human.allFivesMidRoundScore,
                                  .aiPlayerAllFivesPointsEarnedThisRound = opponent.allFivesMidRoundScore,
                                  .numDragToPlay = argGame.GetNumDragToPlay(),
                                  .numTapToPlay = argGame.GetNumTapToPlay()});
}

void LogMilestone(int argGamesWon) {
    for (const int milestone : {1, 25, 50, 100, 250, 500, 1000}) {
        if (argGamesWon == milestone) KRTIEventLog::Log<Events::GamesWon>(milestone);
    }
}

}  // namespace

void RecordGameDealt(const GameModel& argGame, bool argIsFromPlayMenu) {
    const GameType type = argGame.GetConfig().gameType;
    Statistics().UpdateGameStartStatistics(type);
    QDZIConversionEventLog::Log(QDZConversionEventType::GamesDealt, Statistics().numGamesEverDealt);
    if (!argGame.IsTutorialDeal()) KRTIEventLog::Log<Events::GameDealt>(argIsFromPlayMenu, type);
}

void RecordRoundDealt(const GameModel& argGame) {
    const int round = argGame.GetCurrentRoundNumber();
    if (argGame.IsTutorialDeal()) KRTIEventLog::Log<Events::TutorialRoundDealt>(round);
    KRTIEventLog::Log<Events::RoundDealt>(round);
}

void RecordForfeit(const GameModel& argGame) {
    if (!argGame.IsTutorialDeal()) Statistics().UpdateGameLostStatistics(argGame);
}

void LogGameLeft(const GameModel& argGame, int argHintsRequested) {
    if (argGame.IsTutorialDeal()) KRTIEventLog::Log<Events::TutorialSkipped>();
    KRTIEventLog::Log<Events::GameLost>(argGame.GetConfig().gameType, argHintsRequested);
}

void RecordMove(const GameModel& argGame) {
    if (argGame.GetNumberOfMoves() == 1) KRTIEventLog::Log<Events::GameFirstMove>();
}

void RecordDraw(const GameModel& argGame, const Player& argPlayer) {
    if (argGame.GetNumTilesInBoneyard() == 0) {
        Statistics().UpdateNumRoundsOutOfTiles(argGame);
        KRTIEventLog::Log<Events::OutOfTiles>(Statistics().GetNumberOfRoundsOutOfTilesByGameType(GameType::AllFives),
                                              Statistics().GetNumberOfRoundsOutOfTilesByGameType(GameType::Draw));
    }
    Statistics().UpdateBoneyardDraws(argGame, argPlayer);
    if (argPlayer.IsHumanPlayer()) KRTIEventLog::Log<Events::BoneyardDraw>();
}

void RecordScoringMove(const Player& argPlayer) {
    Statistics().UpdateActivePlayerGetsAllFivesPointCount(argPlayer);
    if (argPlayer.IsHumanPlayer()) KRTIEventLog::Log<Events::AllFivesPoint>();
}

QDZGameWonExpResult RecordRoundEnd(const GameModel& argGame) {
    const QDZGameWonExpResult earned = AddExperience();
    const Player* winner = argGame.GetRoundWinner();
    winner && winner->IsHumanPlayer() ? Statistics().UpdateNumberOfRoundsWon(argGame)
                                      : Statistics().UpdateNumberOfRoundsLost(argGame);
    LogRoundEnd(argGame, false);
    if (argGame.IsTutorialDeal())
        KRTIEventLog::Log<Events::TutorialRoundComplete>(argGame.GetCurrentRoundNumber());
    else
        Statistics().UpdateRoundCompleteStatistics(argGame);
    return earned;
}

QDZGameWonExpResult RecordGameEnd(const GameModel& argGame, int argHintsRequested) {
    const QDZGameWonExpResult earned = AddExperience();
    const Player* winner = argGame.GetGameWinner();
    if (!winner) {
        KRTLogger::LogError("Winner is null at the end of a game: this should never happen");
        return earned;
    }
    const bool hasWon = winner->IsHumanPlayer();
    if (!argGame.IsTutorialDeal()) {
        Statistics().UpdateRoundCompleteStatistics(argGame);
        hasWon ? Statistics().UpdateGameWonStatistics({argGame, argHintsRequested})
               : Statistics().UpdateGameLostStatistics(argGame);
    }
    if (hasWon) {
        KRTIEventLog::Log<Events::GameWon>(argHintsRequested);
        if (!argGame.IsTutorialDeal()) LogMilestone(Statistics().numGamesEverWon);
    } else {
        KRTIEventLog::Log<Events::GameLost>(argGame.GetConfig().gameType, argHintsRequested);
    }
    if (argGame.IsRoundOver()) LogRoundEnd(argGame, true);
    return earned;
}

void ClearExperienceQueue() {
    QDZProgressionManager* progression = QDZProgressionManager::instance.Get();
    while (progression && progression->DequeueProgressionDeltaQueue()) {
    }
}

}  // namespace Tessaron::player_record
