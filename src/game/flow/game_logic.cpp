#include "game/flow/game_logic.h"

#include "game/flow/game_state_serializer.h"

namespace Tessaron {

GameLogic::GameLogic() = default;
GameLogic::~GameLogic() = default;

bool GameLogic::IsGameInProgress() const {
    return activeGameModel && !activeGameModel->IsGameComplete();
}

// --- Games and rounds ---

void GameLogic::DealNextGame() {}
void GameLogic::DealGame(const GameConfig& argConfig) {
    activeGameModel = std::make_unique<GameModel>(argConfig);
    StartNewRound();
}
void GameLogic::DealTutorialGame(int argTutorialDealIndex, const TutorialDealScriptableObject& argDeal) {
    activeGameModel = std::make_unique<GameModel>(argTutorialDealIndex, argDeal);
    StartNewRound();
}
void GameLogic::StartNewRound() {
    activeGameModel->StartNewRound();
}
bool GameLogic::ForfeitGame() {
    return false;
}
void GameLogic::SkipTutorialIndex() {}
GameConfig GameLogic::GetGameConfigForCurrentSettings() {
    return GameConfig(GameType::AllFives, PlayerCount::Two, 150);
}
bool GameLogic::IsTutorialCompleteForGameType(GameType) const {
    return true;
}
int GameLogic::GetTutorialDealIndexForGameType(GameType) const {
    return 0;
}

// --- Turns ---

bool GameLogic::PerformMove(Player& argPlayer, const Move& argMove) {
    return activeGameModel->PerformMove(argPlayer, argMove);
}
void GameLogic::DrawRandomTileFromBoneyard(Player&, Action) {}
void GameLogic::ForfeitTurn() {}
bool GameLogic::ShouldBoneyardUIBeShown() const {
    return false;
}
bool GameLogic::ShouldPassButtonBeShown() const {
    return false;
}

// --- Touches on the table ---

bool GameLogic::IsTileTouchable(const TileModel*) const {
    return false;
}
bool GameLogic::CanPlaceTile(const Player*, const TileModel*) const {
    return false;
}
bool GameLogic::CanPlaceInitialTile() const {
    return false;
}
void GameLogic::OnTileSelected(TileModel&, const AttachmentPoints&, bool) {}
void GameLogic::OnProjectedMoveChanged(TileModel&, const Move&) {}
void GameLogic::HandleInvalidMoveMade(TileModel&) {}

// --- End of a round or game ---

void GameLogic::AttemptToSkipEndOfRoundSequence() {}
void GameLogic::AttemptToSkipEndOfGameSequence() {}

// --- Reactions of the opponent ---

void GameLogic::PlayEmoteIfNeeded(const Player&, int) {}
void GameLogic::PlayPlayerPassesEmote(const Player&) {}
void GameLogic::PlayConsecutiveDrawsEmote(const Player&, int) {}

void GameLogic::DoFirstUpdate() {}
void GameLogic::DoUpdate(KRTTimeVals) {}
void GameLogic::LoadMyData(KRTIStorageReader&) {}
void GameLogic::SaveMyData(KRTIStorageWriter&) {}

}  // namespace Tessaron
