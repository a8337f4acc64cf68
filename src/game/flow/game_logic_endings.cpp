#include "game/flow/game_hint_manager.h"
#include "game/flow/game_logic.h"
#include "game/flow/player_record.h"
#include "game/flow/presentation.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/game_statistics.h"
#include "game/managers/user_settings.h"
#include "localization/loc_string.h"

#include <utility>

namespace Tessaron {

namespace {

constexpr int ANDROID_NOTIFICATION_PROMPT_NUM_WINS = 10;

}  // namespace

void GameLogic::HandleRoundComplete() {
    if (hasRoundBeenCompleted || endOfRoundSequenceQueue.IsSequencePlaying()) return;
    hasRoundBeenCompleted = true;
    activeTurnState = TurnState::None;
    hintManager->EndAllHints();
    presentation::SettleTable(*activeGameModel);
    // They begin once the table is still.
    endOfRoundSequenceQueue.Enqueue(presentation::SayInLargeWords(GetVictoryTextHeaderForRoundComplete()));
    endOfRoundSequenceQueue.Enqueue(presentation::CountTilesLeft(*activeGameModel));
    endOfRoundSequenceQueue.Enqueue(presentation::ShowExperience(CountRoundOver()));
    PlayRoundWinSound(activeGameModel->GetRoundWinner());
    SaveGame();
}

QDZGameWonExpResult GameLogic::CountRoundOver() {
    hasEndBeenCounted = true;
    const Player* winner = activeGameModel->GetRoundWinner();
    UpdateConsecutiveLossesAdTiming(winner && winner->IsHumanPlayer());
    return player_record::CountRoundOver(*activeGameModel);
}

// Who loses again and again sees an ad only before every other round.
void GameLogic::UpdateConsecutiveLossesAdTiming(bool argUserWon) {
    consecutiveLosses = argUserWon ? 0 : consecutiveLosses + 1;
    canShowAd = argUserWon || consecutiveLosses % 2 == 1;
}

void GameLogic::HandleEndOfRoundSequenceCompleted() {
    player_record::SettleExperience();
    if (!activeGameModel) return KRTLogger::LogError("Unable to find active game model!");
    presentation::ShowRoundResults(*activeGameModel, true);
}

std::string GameLogic::GetVictoryTextHeaderForRoundComplete() const {
    if (!activeGameModel) return "";
    const Player* winner = activeGameModel->GetRoundWinner();
    if (!winner) return LocStringExtentions::Get(LocKey::TESSARON_ROUND_END_TIE);
    if (winner->IsAIPlayer()) return LocStringExtentions::Get(LocKey::TESSARON_ROUND_END_LOSE);
    return LocStringExtentions::Get(winner->hand.IsHandEmpty() ? LocKey::TESSARON_ROUND_END_DOMINO_VICTORY
                                                               : LocKey::TESSARON_ROUND_END_BLOCK_VICTORY);
}

std::string GameLogic::GetVictoryTextHeaderForGameComplete() const {
    if (!activeGameModel) return "";
    const Player* winner = activeGameModel->GetGameWinner();
    return LocStringExtentions::Get(winner && winner->IsHumanPlayer() ? LocKey::TESSARON_GAME_END_WIN
                                                                      : LocKey::TESSARON_GAME_END_LOSE);
}

bool GameLogic::ShouldPlayEndOfRoundAnimationBeforeGameEnd() const {
    if (!activeGameModel || !activeGameModel->IsRoundOver()) return false;
    const GameConfig& config = activeGameModel->GetConfig();
    if (config.gameType == GameType::Draw) return true;
    std::vector<const Hand*> hands;
    for (const Player* player : activeGameModel->GetPlayers()) hands.push_back(&player->hand);
    const int points = activeGameModel->GetScorer().CalculatePointsForEndOfRound(hands);
    const Player* winner = activeGameModel->GetGameWinner();
    return winner && winner == activeGameModel->GetRoundWinner() && winner->totalScore - points < config.scoreToWin;
}

void GameLogic::HandleGameComplete() {
    activeTurnState = TurnState::None;
    hintManager->EndAllHints();
    presentation::SettleTable(*activeGameModel);
    const bool areTilesCounted = ShouldPlayEndOfRoundAnimationBeforeGameEnd();
    endOfGameSequenceQueue.Enqueue(presentation::SayInLargeWords(
        areTilesCounted ? GetVictoryTextHeaderForRoundComplete() : GetVictoryTextHeaderForGameComplete()));
    if (areTilesCounted) {
        endOfGameSequenceQueue.Enqueue(presentation::CountTilesLeft(*activeGameModel));
    } else {
        presentation::ShowFinalScores(*activeGameModel);  // a touch may have cut the last points short
    }
    endOfGameSequenceQueue.Enqueue(presentation::ShowExperience(CountGameOver()));
    PlayGameWinSound(activeGameModel->GetGameWinner());
    SaveGame();
    if (TessaronAppManager::gameInstance) TessaronAppManager::gameInstance->PrepareAppRater();
    endOfGameSequenceQueue.BeginSequences({this, &GameLogic::HandleEndOfGameSequenceCompleted});
}

QDZGameWonExpResult GameLogic::CountGameOver() {
    hasEndBeenCounted = true;
    const GameType type = activeGameModel->GetConfig().gameType;
    if (!IsTutorialCompleteForGameType(type)) {
        KRTIEventLog::Log<TessaronAnalyticsEvents::TutorialRoundComplete>(activeGameModel->GetCurrentRoundNumber());
        IncrementTutorialIndexForGameType(type);
    }
    AwardLeaguesPoints();
    lastGameScoreInfo = activeGameModel->GetPlayersScoreInfo();
    return player_record::CountGameOver(*activeGameModel, hintManager->NumTimesHintsRequested());
}

void GameLogic::AwardLeaguesPoints() {
    if (std::exchange(hasLeaguesPointsBeenAwardedFromLastGame, true)) return;
    if (TessaronLeaguesManager::gameInstance) TessaronLeaguesManager::gameInstance->HandleGameComplete();
}

void GameLogic::HandleEndOfGameSequenceCompleted() {
    player_record::SettleExperience();
    if (!activeGameModel) return KRTLogger::LogError("Unable to find active game model!");
    // The winner's moment is over, and the results wait for the answer.
    const GameType type = activeGameModel->GetConfig().gameType;
    if (TessaronStatistics::instance.GetTotalWinsByGameType(type) >= ANDROID_NOTIFICATION_PROMPT_NUM_WINS) {
        presentation::OfferReminders();
    }
    presentation::ShowGameResults(*activeGameModel);
}

bool GameLogic::AttemptToSkipLastPoints() {
    const bool isShown = activeTurnState == TurnState::PlayerAnimation || activeTurnState == TurnState::BotsAnimation;
    if (!isShown || !isTileAtRest || IsRoundRunning()) return false;
    presentation::SettleMotions();
    return true;
}

void GameLogic::AttemptToSkipEndOfRoundSequence() {
    if (endOfRoundSequenceQueue.IsSequencePlaying()) endOfRoundSequenceQueue.SkipSequence();
}

void GameLogic::AttemptToSkipEndOfGameSequence() {
    if (endOfGameSequenceQueue.IsSequencePlaying()) endOfGameSequenceQueue.SkipSequence();
}

void GameLogic::CountEndIfDue() {
    if (!activeGameModel || hasEndBeenCounted) return;
    if (activeGameModel->IsGameComplete()) {
        CountGameOver();
    } else if (activeGameModel->IsRoundOver()) {
        CountRoundOver();
    }
}

bool GameLogic::ForfeitGame() {
    if (!IsGameInProgress()) {
        if (!activeGameModel || hasEndBeenCounted) return false;
        LetGoOfGame();  // and count it
        SaveGame();
        return false;
    }
    // Whoever only tries the other game and leaves it before the first move hasn't lost it.
    const bool isOwnGame = activeGameModel->GetConfig().gameType == TessaronUserSettings::instance.gameType;
    if (isOwnGame || activeGameModel->DidHumanPlayerMakeAnyMoveThisGame()) {
        player_record::CountGameGivenUp(*activeGameModel);
    }
    player_record::LogGameLeft(*activeGameModel, hintManager->NumTimesHintsRequested());
    LetGoOfGame();
    if (TessaronLeaguesManager::gameInstance) TessaronLeaguesManager::gameInstance->ForfeitLeaguesGame();
    return true;
}

}  // namespace Tessaron
