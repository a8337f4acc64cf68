#pragma once

#include "game/bots/tournament_game_logic.h"

#include <ostream>

namespace Tessaron {

// Writes all events of a game as JSON, one object per line.
class Transcript : public TournamentGameListener {
public:
    explicit Transcript(std::ostream& argOut) : out(argOut) {}

    void HandleRoundStarted(const GameModel& argGame) override;
    void HandleMove(const GameModel& argGame, int argSeat, const Move& argMove) override;
    void HandleDraw(const GameModel& argGame, int argSeat, const TileModel& argTile) override;
    void HandlePass(const GameModel& argGame, int argSeat) override;
    void HandleRoundOver(const GameModel& argGame) override;
    void HandleGameOver(const GameModel& argGame) override;

private:
    std::ostream& out;
};

// Returns the end of the line of play to which the tile was just added: "first", "left", "right", "top" or "bottom".
const char* EndOfMove(const GameModel& argGame, const Move& argMove);

int SeatOf(const GameModel& argGame, const Player& argPlayer);

}  // namespace Tessaron
