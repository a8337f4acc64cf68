#include "game/flow/presentation.h"

namespace Tessaron::presentation {

void Prepare() {}
void ChangeScreenSize(int, int, bool) {}
bool IsTableAtRest() {
    return true;
}
void ExplainGame(Action argOnRead) {
    argOnRead();
}
void ShowNewGame(GameModel&) {}
void ShowSavedGame(GameModel&, GameStateSerializer&) {}
void PrepareRound(const GameModel&) {}
void Deal(const GameModel&, Action argOnDealt) {
    argOnDealt();
}
void ShowNoGame() {}
void ClearTable() {}
void UpdatePlayButton() {}
void ShowActivePlayer(const GameModel&) {}
void ShowHumanHand(const GameModel&) {}
void OfferPass(Action) {}
void OfferBoneyard() {}
void EndOfferOfBoneyard() {}
float SecondsBeforeBotMoves() {
    return 0.0f;
}
bool Play(Player&, const Move&) {
    return false;
}
bool ShowPoints(const GameModel&, Player&, const Move&, int) {
    return false;
}
void Draw(Player&, TileModel&, Action argOnDrawn) {
    argOnDrawn();
}
void MakeRoomForHuman(const GameModel&) {}
void Select(const GameModel&, TileModel&, const AttachmentPoints&, bool) {}
void ProjectMove(TileModel&, const Move&) {}
void Refuse(TileModel&) {}
void SettleTable(const GameModel&) {}
void ShowRoundResults(const GameModel&, bool) {}
void ShowGameResults(bool) {}

}  // namespace Tessaron::presentation
