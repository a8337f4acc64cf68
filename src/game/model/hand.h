#pragma once

#include "game/model/tile_model.h"

#include <vector>

namespace Tessaron {

// The tiles of a player. A new tile takes the position that was freed last, if any. Legal moves are listed in this
// order, which decides the bots' choice between equal moves.
class Hand {
public:
    bool AddToHand(TileModel* argTile);       // false if it is already there
    bool RemoveFromHand(TileModel* argTile);  // false if it is not there
    void ClearHand();

    const std::vector<TileModel*>& GetTiles() const { return tiles; }
    bool IsHandEmpty() const { return tiles.empty(); }
    bool Contains(const TileModel* argTile) const;
    int GetHandPipValue() const;

    TileModel* GetHighestValueDoubleInHand() const;            // null if there is none
    std::vector<TileModel*> GetTilesInAscendingOrder() const;  // by pips
    std::vector<TileModel*> GetTilesInSortingOrder() const;    // as shown on the table: by minor, then by major value

private:
    std::vector<TileModel*> tiles;
    std::vector<int> slots;  // position of the tile at the same index, in ascending order
    std::vector<int> freedSlots;
};

}  // namespace Tessaron
