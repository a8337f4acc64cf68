#include "game/model/boneyard.h"

#include <algorithm>

namespace Tessaron {

void Boneyard::AddTiles(std::span<TileModel* const> argTiles) {
    boneyardTiles.insert(boneyardTiles.end(), argTiles.begin(), argTiles.end());
}

TileModel* Boneyard::DrawRandomTile() {
    if (boneyardTiles.empty()) return nullptr;
    const auto place = boneyardTiles.begin() + random->NextInt(GetNumTiles());
    TileModel* tile = *place;
    boneyardTiles.erase(place);
    return tile;
}

TileModel* Boneyard::DrawFirstTile() {
    if (boneyardTiles.empty()) return nullptr;
    TileModel* tile = boneyardTiles.front();
    boneyardTiles.erase(boneyardTiles.begin());
    return tile;
}

bool Boneyard::RemoveTile(TileModel* argTile) { return std::erase(boneyardTiles, argTile) > 0; }

}  // namespace Tessaron
