#include "game/bots/random_bot.h"

namespace Tessaron {

std::optional<Move> RandomBot::DecideMove(const GameModel& argGameModel, const Player& argPlayer) {
    const std::vector<Move> moves = argGameModel.GetPossibleMovesForPlayer(argPlayer);
    if (moves.empty()) return std::nullopt;
    return moves.size() == 1 ? moves.front() : moves[random.NextInt(static_cast<int>(moves.size()))];
}

}  // namespace Tessaron
