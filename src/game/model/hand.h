#pragma once

#include "game/model/tile_model.h"

#include <vector>

namespace Tessaron {

// A player's tiles. A tile added after one was removed takes the place freed last; legal moves, and with them the
// bots' choice between equal moves, follow this order.
class Hand {
public:
    bool AddToHand(TileModel* argTile);       // false when it is there already
    bool RemoveFromHand(TileModel* argTile);  // false when it is not there
    void ClearHand();

    const std::vector<TileModel*>& GetTiles() const { return tiles; }
    bool IsHandEmpty() const { return tiles.empty(); }
    bool Contains(const TileModel* argTile) const;
    int GetHandPipValue() const;

    TileModel* GetHighestValueDoubleInHand() const;            // null without a double
    std::vector<TileModel*> GetTilesInAscendingOrder() const;  // by pips
    std::vector<TileModel*> GetTilesInSortingOrder() const;    // as a hand is laid out: by smaller, then larger value

private:
    std::vector<TileModel*> tiles;
    std::vector<int> slots;  // of the tile at the same index; ascending
    std::vector<int> freedSlots;
};

}  // namespace Tessaron
