#pragma once

#include "game/model/tile_model.h"

#include <optional>
#include <span>
#include <string>

namespace Tessaron {

// A tile to be played, and the point to which it is joined. Both belong to the game.
struct Move {
    explicit Move(TileModel* argTile) : tileToPlace(argTile) {}  // the first move of a round
    Move(TileModel* argTile, AttachmentPoint* argTarget);

    std::string ToString() const;
    bool operator==(const Move&) const = default;

    void SaveData(Json& argData) const;
    static std::optional<Move> LoadMoveFromData(const Json& argData, std::span<TileModel* const> argGameTiles);

    TileModel* tileToPlace;
    AttachmentPoint* targetAttachment = nullptr;
    bool isInitialPlacement = true;
};

}  // namespace Tessaron
