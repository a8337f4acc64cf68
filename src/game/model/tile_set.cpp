#include "game/model/tile_set.h"

#include "game/model/tile_model.h"

namespace Tessaron {

constinit const TileSet TileSet::doubleSix(6);

std::vector<std::unique_ptr<TileModel>> TileSet::CreateTilesForTileSet(const TileSet& argTileSet) {
    std::vector<std::unique_ptr<TileModel>> tiles;
    tiles.reserve(static_cast<std::size_t>(argTileSet.totalTiles));
    for (int first = argTileSet.minTileValue; first <= argTileSet.maxTileValue; ++first) {
        for (int second = first; second <= argTileSet.maxTileValue; ++second) {
            tiles.push_back(std::make_unique<TileModel>(first, second, argTileSet));
        }
    }
    return tiles;
}

}  // namespace Tessaron
