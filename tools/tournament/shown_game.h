#pragma once

#include "game/bots/tournament_game_logic.h"
#include "game/layout/board_view_model.h"

#include <memory>
#include <ostream>

namespace Tessaron {

// Prints a game move by move, with the board as it lies on the table.
class ShownGame : public TournamentGameListener {
public:
    explicit ShownGame(std::ostream& argOut) : out(argOut) {}

    void HandleRoundStarted(const GameModel& argGame) override;
    void HandleMove(const GameModel& argGame, int argSeat, const Move& argMove) override;
    void HandleDraw(const GameModel& argGame, int argSeat, const TileModel& argTile) override;
    void HandlePass(const GameModel& argGame, int argSeat) override;
    void HandleRoundOver(const GameModel& argGame) override;
    void HandleGameOver(const GameModel& argGame) override;

private:
    std::ostream& out;
    std::unique_ptr<BoardViewModel> layout;
};

// Draws the board with two characters for each cell in use.
std::string DrawBoard(const BoardViewModel& argLayout);

}  // namespace Tessaron
