#pragma once

#include "game/model/tile_model.h"

#include <optional>
#include <span>
#include <string>

namespace Tessaron {

// One tile put on the board. It points to the game's own tile and end point.
struct Move {
    explicit Move(TileModel* argTile) : tileToPlace(argTile) {}  // opens the round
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
