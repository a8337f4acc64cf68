#include "transcript.h"

#include <algorithm>

namespace Tessaron {

namespace {

Json Names(const std::vector<TileModel*>& argTiles) {
    Json names = Json::MakeArray();
    for (const TileModel* tile : argTiles) names.Add(tile->ToString());
    return names;
}

Json TotalScores(const GameModel& argGame) {
    Json totals = Json::MakeArray();
    for (const Player* player : argGame.GetPlayers()) totals.Add(player->totalScore);
    return totals;
}

Json SeatOrNull(const GameModel& argGame, const Player* argPlayer) {
    return argPlayer ? Json(SeatOf(argGame, *argPlayer)) : Json();
}

Json Event(const char* argName, Json::Object argMembers) {
    argMembers.insert(argMembers.begin(), {"event", argName});
    return argMembers;
}

}  // namespace

const char* EndOfMove(const GameModel& argGame, const Move& argMove) {
    const Board& board = argGame.GetBoard();
    const TileModel* tile = argMove.tileToPlace;
    if (argMove.isInitialPlacement) return "first";
    if (tile == board.LeftTile()) return "left";
    if (tile == board.RightTile()) return "right";
    return tile == board.TopTile() ? "top" : "bottom";
}

int SeatOf(const GameModel& argGame, const Player& argPlayer) {
    const auto& players = argGame.GetPlayers();
    return static_cast<int>(std::ranges::find(players, &argPlayer) - players.begin());
}

void Transcript::HandleRoundStarted(const GameModel& argGame) {
    const GameConfig& config = argGame.GetConfig();
    if (argGame.IsFirstRound()) {
        out << Event("start", {{"type", GetName(config.gameType)}, {"target", config.scoreToWin}}).Write() << '\n';
    }
    Json hands = Json::MakeArray();
    for (const Player* player : argGame.GetPlayers()) hands.Add(Names(player->hand.GetTiles()));
    out << Event("deal", {{"round", argGame.GetCurrentRoundNumber()},
                          {"hands", hands},
                          {"boneyard", Names(argGame.GetTilesInBoneyard())},
                          {"leader", argGame.GetActivePlayerIndex()}})
               .Write()
        << '\n';
}

void Transcript::HandleMove(const GameModel& argGame, int argSeat, const Move& argMove) {
    out << Event("play", {{"seat", argSeat},
                          {"tile", argMove.tileToPlace->ToString()},
                          {"end", EndOfMove(argGame, argMove)},
                          {"points", argGame.GetScorer().CalculatePointsForBoard(argGame.GetBoard())}})
               .Write()
        << '\n';
}

void Transcript::HandleDraw(const GameModel&, int argSeat, const TileModel& argTile) {
    out << Event("draw", {{"seat", argSeat}, {"tile", argTile.ToString()}}).Write() << '\n';
}

void Transcript::HandlePass(const GameModel&, int argSeat) {
    out << Event("pass", {{"seat", argSeat}}).Write() << '\n';
}

void Transcript::HandleRoundOver(const GameModel& argGame) {
    const Player* winner = argGame.GetRoundWinner();
    const int award = winner ? winner->roundScore - winner->allFivesMidRoundScore : 0;
    out << Event("round", {{"winner", SeatOrNull(argGame, winner)}, {"award", award}, {"totals", TotalScores(argGame)}})
               .Write()
        << '\n';
}

void Transcript::HandleGameOver(const GameModel& argGame) {
    out << Event("game", {{"winner", SeatOrNull(argGame, argGame.GetGameWinner())}, {"totals", TotalScores(argGame)}})
               .Write()
        << '\n';
}

}  // namespace Tessaron
