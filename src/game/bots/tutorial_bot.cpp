#include "game/bots/tutorial_bot.h"

#include "game/model/model_logger.h"

namespace Tessaron {

namespace {

std::string Name(const TileModel* argTile) {
    return argTile ? argTile->ToString() : "none";
}

}  // namespace

std::optional<Move> TutorialBot::DecideMove(const GameModel& argGameModel, const Player& argPlayer) {
    const std::vector<Move> moves = argGameModel.GetPossibleMovesForPlayer(argPlayer);
    if (moves.empty()) return std::nullopt;

    const auto script = argGameModel.GetTutorialOpponentMovesForCurrentRound();
    const auto turn = static_cast<std::size_t>(argGameModel.GetTutorialOpponentMoveIndex());
    if (turn >= script.size()) return moves.front();

    const auto& [tile, attachTo] = script[turn];
    for (const Move& move : moves) {
        const TileModel* target = move.targetAttachment ? move.targetAttachment->tile : nullptr;
        if (move.tileToPlace == tile && (!attachTo || target == attachTo)) return move;
    }
    if (attachTo) {
        ModelLogger::LogErrorFormat("Unable to find move: {0} -> {1}", Name(tile), Name(attachTo));
    } else {
        ModelLogger::LogErrorFormat("Unable to find initial move with tile {0}", Name(tile));
    }
    return moves.front();
}

}  // namespace Tessaron
