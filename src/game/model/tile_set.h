#pragma once

#include "platform/base/families.h"

#include <memory>
#include <vector>

namespace Tessaron {

class TileModel;

// A domino set, defined by its highest value.
class TileSet {
public:
    constexpr explicit TileSet(int argMaxTileValue)
        : maxTileValue(argMaxTileValue < 0 ? 0 : argMaxTileValue),
          totalTiles((maxTileValue + 1) * (maxTileValue + 2) / 2) {}

    static const TileSet doubleSix;

    // Creates the tiles in the order 0|0, 1|0, ... 6|0, 1|1, 2|1, ... 6|6. Seeded games depend on this order.
    static std::vector<std::unique_ptr<TileModel>> CreateTilesForTileSet(const TileSet& argTileSet);

    int NumTileValues() const { return maxTileValue - minTileValue + 1; }

    int minTileValue = 0;
    int maxTileValue;
    int totalTiles;
};

}  // namespace Tessaron
