#include "shown_game.h"

#include "transcript.h"

namespace Tessaron {

namespace {

constexpr TileUnits kBoardSize = {16, 18};  // as on a phone

// Returns the rows of a tile from the top, with its values in the order in which they lie on the table.
std::vector<std::string> DrawTile(const TileViewModel& argTile) {
    const TileRotation rotation = argTile.position.rotation;
    const bool minorFirst = rotation == TileRotation::Vertical || rotation == TileRotation::Horizontal;
    std::string first = std::to_string(argTile.model->minorValue), second = std::to_string(argTile.model->majorValue);
    if (!minorFirst) std::swap(first, second);
    if (TileRotationExtensions::IsVertical(rotation)) return {"┌──┐", "│" + first + " │", "│" + second + " │", "└──┘"};
    return {"┌──────┐", "└─" + first + "──" + second + "─┘"};
}

std::string Totals(const GameModel& argGame) {
    std::string totals;
    for (const Player* player : argGame.GetPlayers()) totals += ' ' + std::to_string(player->totalScore);
    return totals;
}

}  // namespace

std::string DrawBoard(const BoardViewModel& argLayout) {
    const BoardViewModelGrid& grid = argLayout.SpacialGrid();
    std::string picture;
    for (int y = grid.MaxYInUse(); y >= grid.MinYInUse(); --y) {
        for (int x = grid.MinXInUse(); x <= grid.MaxXInUse();) {
            const TileViewModel* tile = grid.TileAt(x, y);
            if (tile) {
                const CellRange cells = CellRange::Of(tile->position.bounds);
                picture += DrawTile(*tile)[static_cast<std::size_t>(cells.yMax - 1 - y)];
                x = cells.xMax;
            } else {
                picture += "  ";
                ++x;
            }
        }
        picture.erase(picture.find_last_not_of(' ') + 1);
        picture += '\n';
    }
    return picture;
}

void ShownGame::HandleRoundStarted(const GameModel& argGame) {
    layout = std::make_unique<BoardViewModel>(argGame, kBoardSize);
    out << "Round " << argGame.GetCurrentRoundNumber() << '\n';
    for (const Player* player : argGame.GetPlayers()) {
        out << "Seat " << SeatOf(argGame, *player) << " holds";
        for (const TileModel* tile : player->hand.GetTiles()) out << ' ' << tile->ToString();
        out << '\n';
    }
}

void ShownGame::HandleMove(const GameModel& argGame, int argSeat, const Move& argMove) {
    layout->AddTile(argMove);
    out << "\nSeat " << argSeat << " plays " << argMove.tileToPlace->ToString() << ' ' << EndOfMove(argGame, argMove);
    const int points = argGame.GetScorer().CalculatePointsForBoard(argGame.GetBoard());
    if (points > 0) out << " for " << points << " points";
    out << '\n' << DrawBoard(*layout);
}

void ShownGame::HandleDraw(const GameModel&, int argSeat, const TileModel& argTile) {
    out << "\nSeat " << argSeat << " draws " << argTile.ToString() << '\n';
}

void ShownGame::HandlePass(const GameModel&, int argSeat) {
    out << "\nSeat " << argSeat << " passes\n";
}

void ShownGame::HandleRoundOver(const GameModel& argGame) {
    const Player* winner = argGame.GetRoundWinner();
    out << (winner ? "\nSeat " + std::to_string(SeatOf(argGame, *winner)) + " wins the round;"
                   : "\nNobody wins the round;")
        << " totals" << Totals(argGame) << "\n\n";
}

void ShownGame::HandleGameOver(const GameModel& argGame) {
    out << "Seat " << SeatOf(argGame, *argGame.GetGameWinner()) << " wins the game; totals" << Totals(argGame) << '\n';
}

}  // namespace Tessaron
