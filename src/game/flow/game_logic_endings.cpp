#include "game/flow/game_hint_manager.h"
#include "game/flow/game_logic.h"
#include "game/flow/player_record.h"
#include "game/flow/presentation.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/game_statistics.h"
#include "game/managers/user_settings.h"
#include "localization/loc_key.h"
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
    presentation::PrepareForResults(*activeGameModel);
    // DoUpdate starts this queue when the table's animations have ended.
    endOfRoundSequenceQueue.Enqueue(presentation::VictoryTextSteps(GetVictoryTextHeaderForRoundComplete()));
    endOfRoundSequenceQueue.Enqueue(presentation::TileCountSteps(*activeGameModel));
    endOfRoundSequenceQueue.Enqueue(presentation::ExperienceSteps(RecordRoundEnd()));
    PlayRoundWinSound(activeGameModel->GetRoundWinner());
    SaveGame();
}

QDZGameWonExpResult GameLogic::RecordRoundEnd() {
    hasEndBeenRecorded = true;
    const Player* winner = activeGameModel->GetRoundWinner();
    UpdateConsecutiveLossesAdTiming(winner && winner->IsHumanPlayer());
    return player_record::RecordRoundEnd(*activeGameModel);
}

// While the player keeps losing, an ad is shown only before every other round.
void GameLogic::UpdateConsecutiveLossesAdTiming(bool argUserWon) {
    consecutiveLosses = argUserWon ? 0 : consecutiveLosses + 1;
    canShowAd = argUserWon || consecutiveLosses % 2 == 1;
}

void GameLogic::HandleEndOfRoundSequenceCompleted() {
    player_record::ClearExperienceQueue();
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
    if (!HasScoringMoves(config.gameType)) return true;
    std::vector<const Hand*> hands;
    for (const Player* player : activeGameModel->GetPlayers()) hands.push_back(&player->hand);
    const int points = activeGameModel->GetScorer().CalculatePointsForEndOfRound(hands);
    const Player* winner = activeGameModel->GetGameWinner();
    return winner && winner == activeGameModel->GetRoundWinner() && winner->totalScore - points < config.scoreToWin;
}

void GameLogic::HandleGameComplete() {
    activeTurnState = TurnState::None;
    hintManager->EndAllHints();
    presentation::PrepareForResults(*activeGameModel);
    const bool areTilesCounted = ShouldPlayEndOfRoundAnimationBeforeGameEnd();
    endOfGameSequenceQueue.Enqueue(presentation::VictoryTextSteps(
        areTilesCounted ? GetVictoryTextHeaderForRoundComplete() : GetVictoryTextHeaderForGameComplete()));
    if (areTilesCounted) {
        endOfGameSequenceQueue.Enqueue(presentation::TileCountSteps(*activeGameModel));
    } else {
        presentation::ShowFinalScores(*activeGameModel);  // the animation of the last points may have been skipped
    }
    endOfGameSequenceQueue.Enqueue(presentation::ExperienceSteps(RecordGameEnd()));
    PlayGameWinSound(activeGameModel->GetGameWinner());
    SaveGame();
    if (TessaronAppManager::gameInstance) TessaronAppManager::gameInstance->PrepareAppRater();
    endOfGameSequenceQueue.BeginSequences({this, &GameLogic::HandleEndOfGameSequenceCompleted});
}

QDZGameWonExpResult GameLogic::RecordGameEnd() {
    hasEndBeenRecorded = true;
    const GameType type = activeGameModel->GetConfig().gameType;
    if (!IsTutorialCompleteForGameType(type)) {
        KRTIEventLog::Log<TessaronAnalyticsEvents::TutorialRoundComplete>(activeGameModel->GetCurrentRoundNumber());
        IncrementTutorialIndexForGameType(type);
    }
    AwardLeaguesPoints();
    lastGameScoreInfo = activeGameModel->GetPlayersScoreInfo();
    return player_record::RecordGameEnd(*activeGameModel, hintManager->NumTimesHintsRequested());
}

void GameLogic::AwardLeaguesPoints() {
    if (std::exchange(hasLeaguesPointsBeenAwardedFromLastGame, true)) return;
    if (TessaronLeaguesManager::gameInstance) TessaronLeaguesManager::gameInstance->HandleGameComplete();
}

void GameLogic::HandleEndOfGameSequenceCompleted() {
    player_record::ClearExperienceQueue();
    if (!activeGameModel) return KRTLogger::LogError("Unable to find active game model!");
    // This prompt is shown between the animations for the end of the game and the results, which wait until it is
    // closed.
    const GameType type = activeGameModel->GetConfig().gameType;
    if (TessaronStatistics::instance.GetTotalWinsByGameType(type) >= ANDROID_NOTIFICATION_PROMPT_NUM_WINS) {
        presentation::OfferReminders();
    }
    presentation::ShowGameResults(*activeGameModel);
}

bool GameLogic::AttemptToSkipLastPoints() {
    const bool isShown = activeTurnState == TurnState::PlayerAnimation || activeTurnState == TurnState::BotsAnimation;
    if (!isShown || !isTileAtRest || IsRoundRunning()) return false;
    presentation::CompleteAnimations();
    return true;
}

void GameLogic::AttemptToSkipEndOfRoundSequence() {
    if (endOfRoundSequenceQueue.IsSequencePlaying()) endOfRoundSequenceQueue.SkipSequence();
}

void GameLogic::AttemptToSkipEndOfGameSequence() {
    if (endOfGameSequenceQueue.IsSequencePlaying()) endOfGameSequenceQueue.SkipSequence();
}

void GameLogic::RecordEndIfDue() {
    if (!activeGameModel || hasEndBeenRecorded) return;
    if (activeGameModel->IsGameComplete()) {
        RecordGameEnd();
    } else if (activeGameModel->IsRoundOver()) {
        RecordRoundEnd();
    }
}

bool GameLogic::ForfeitGame() {
    if (!IsGameInProgress()) {
        if (!activeGameModel || hasEndBeenRecorded) return false;
        RemoveActiveGame();  // also records its end
        SaveGame();
        return false;
    }
    // A game that is left for one of the other type before the player's first move does not count as lost.
    const bool isOwnGame = activeGameModel->GetConfig().gameType == TessaronUserSettings::instance.gameType;
    if (isOwnGame || activeGameModel->DidHumanPlayerMakeAnyMoveThisGame()) {
        player_record::RecordForfeit(*activeGameModel);
    }
    player_record::LogGameLeft(*activeGameModel, hintManager->NumTimesHintsRequested());
    RemoveActiveGame();
    if (TessaronLeaguesManager::gameInstance) TessaronLeaguesManager::gameInstance->ForfeitLeaguesGame();
    return true;
}

}  // namespace Tessaron
