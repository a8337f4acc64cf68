#pragma once

#include "game/model/game_model.h"
#include "support/loop_limit.h"

#include <algorithm>
#include <string>
#include <string_view>

// Helpers for tests that name tiles as "6|3".
namespace Tessaron::table {

inline TileModel* Tile(const GameModel& argModel, std::string_view argName) {
    return *std::ranges::find(argModel.GetAllTiles(), argName, &TileModel::ToString);
}

inline std::string Names(std::span<TileModel* const> argTiles) {
    std::string names;
    for (const TileModel* tile : argTiles) names += (names.empty() ? "" : " ") + tile->ToString();
    return names;
}

inline std::vector<TutorialDealScriptableObject::SerializableTile> Script(std::string_view argNames) {
    std::vector<TutorialDealScriptableObject::SerializableTile> tiles;
    for (std::size_t at = 0; at < argNames.size(); at += 4)
        tiles.push_back({argNames[at] - '0', argNames[at + 2] - '0'});
    return tiles;
}

// Draws while the active player must, then plays the move that argChoose returns, or passes.
template <typename Choose>
void TakeTurn(GameModel& argModel, Choose argChoose) {
    Player& player = *argModel.GetActivePlayer();
    std::vector<Move> moves = argModel.GetPossibleMovesForPlayer(player);
    for (LoopLimit limit; moves.empty() && argModel.GetNumTilesInBoneyard() > 0; limit.Count()) {
        argModel.DrawRandomTileFromBoneyard(player);
        if (argModel.IsRoundOver()) return;
        moves = argModel.GetPossibleMovesForPlayer(player);
    }
    if (!moves.empty()) argModel.PerformMove(player, argChoose(moves));
    argModel.CycleToNextPlayer();
}

}  // namespace Tessaron::table
