#include "game/flow/game_logic.h"
#include "game/flow/hint_manager.h"
#include "game/flow/player_record.h"
#include "game/flow/presentation.h"
#include "game/managers/app_manager.h"
#include "game/managers/leagues_manager.h"
#include "game/managers/user_settings.h"
#include "localization/loc_string.h"

namespace Tessaron {

namespace {

constexpr float kSecondsForLastTile = 1.0f;  // to see how it ended, before the results cover it

// A touch cuts it short.
std::shared_ptr<KRTISequence> LookAtTable() {
    const auto timer = std::make_shared<std::shared_ptr<KRTTimerBase>>();
    return std::make_shared<KRTSequenceableAction>(
        [timer](Action argOnComplete) {
            *timer = std::make_shared<KRTCountdownTimer>(kSecondsForLastTile,
                                                         [argOnComplete](KRTTimerBase&) { argOnComplete(); });
            (*timer)->Start();
        },
        [timer](bool) {
            if (*timer) (*timer)->Stop();
        },
        true, true);
}

std::shared_ptr<KRTISequence> ShowEnd(bool argAreHandsCounted) {
    const auto counting = argAreHandsCounted ? presentation::CountTilesLeft(*GameLogic::ActiveGame()) : nullptr;
    return counting ? counting : LookAtTable();
}

}  // namespace

void GameLogic::HandleRoundComplete() {
    if (hasRoundBeenCompleted || endOfRoundSequenceQueue.IsSequencePlaying()) return;
    hasRoundBeenCompleted = true;
    activeTurnState = TurnState::None;
    hintManager->EndAllHints();
    presentation::SettleTable(*activeGameModel);
    player_record::CountRoundOver(*activeGameModel);
    endOfRoundSequenceQueue.Enqueue({ShowEnd(true)});
    const Player* winner = activeGameModel->GetRoundWinner();
    PlayRoundWinSound(winner);
    UpdateConsecutiveLossesAdTiming(winner && winner->IsHumanPlayer());
    SaveGame();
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
    return winner && winner->totalScore - points < config.scoreToWin;
}

void GameLogic::HandleGameComplete() {
    activeTurnState = TurnState::None;
    hintManager->EndAllHints();
    const GameType type = activeGameModel->GetConfig().gameType;
    if (!IsTutorialCompleteForGameType(type)) IncrementTutorialIndexForGameType(type);
    if (TessaronLeaguesManager::gameInstance) TessaronLeaguesManager::gameInstance->HandleGameComplete();
    hasLeaguesPointsBeenAwardedFromLastGame = true;
    presentation::SettleTable(*activeGameModel);
    player_record::CountGameOver(*activeGameModel, hintManager->NumTimesHintsRequested());
    endOfGameSequenceQueue.Enqueue({ShowEnd(ShouldPlayEndOfRoundAnimationBeforeGameEnd())});
    endOfGameSequenceQueue.BeginSequences({this, &GameLogic::HandleEndOfGameSequenceCompleted});
    PlayGameWinSound(activeGameModel->GetGameWinner());
    lastGameScoreInfo = activeGameModel->GetPlayersScoreInfo();
    SaveGame();
    if (TessaronAppManager::gameInstance) TessaronAppManager::gameInstance->PrepareAppRater();
}

void GameLogic::HandleEndOfGameSequenceCompleted() {
    player_record::SettleExperience();
    if (!activeGameModel) return KRTLogger::LogError("Unable to find active game model!");
    presentation::ShowGameResults(*activeGameModel);
}

void GameLogic::AttemptToSkipEndOfRoundSequence() {
    if (endOfRoundSequenceQueue.IsSequencePlaying()) endOfRoundSequenceQueue.SkipSequence();
}

void GameLogic::AttemptToSkipEndOfGameSequence() {
    if (endOfGameSequenceQueue.IsSequencePlaying()) endOfGameSequenceQueue.SkipSequence();
}

bool GameLogic::ForfeitGame() {
    if (!IsGameInProgress()) return false;
    // Whoever only tries the other game and leaves it before the first move hasn't lost it.
    const bool isOwnGame = activeGameModel->GetConfig().gameType == TessaronUserSettings::instance.gameType;
    if (isOwnGame || activeGameModel->DidHumanPlayerMakeAnyMoveThisGame()) {
        player_record::CountGameGivenUp(*activeGameModel);
    }
    LetGoOfGame();
    presentation::ShowNoGame();
    if (TessaronLeaguesManager::gameInstance) TessaronLeaguesManager::gameInstance->ForfeitLeaguesGame();
    return true;
}

}  // namespace Tessaron
