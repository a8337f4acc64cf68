#include "game/model/hand.h"

#include <algorithm>
#include <tuple>

namespace Tessaron {

bool Hand::AddToHand(TileModel* argTile) {
    if (Contains(argTile)) return false;
    int slot = static_cast<int>(tiles.size());
    if (!freedSlots.empty()) {
        slot = freedSlots.back();
        freedSlots.pop_back();
    }
    const auto place = std::lower_bound(slots.begin(), slots.end(), slot);
    tiles.insert(tiles.begin() + (place - slots.begin()), argTile);
    slots.insert(place, slot);
    return true;
}

bool Hand::RemoveFromHand(TileModel* argTile) {
    const auto tile = std::find(tiles.begin(), tiles.end(), argTile);
    if (tile == tiles.end()) return false;
    const auto slot = slots.begin() + (tile - tiles.begin());
    freedSlots.push_back(*slot);
    slots.erase(slot);
    tiles.erase(tile);
    return true;
}

void Hand::ClearHand() {
    tiles.clear();
    slots.clear();
    freedSlots.clear();
}

bool Hand::Contains(const TileModel* argTile) const {
    return std::find(tiles.begin(), tiles.end(), argTile) != tiles.end();
}

int Hand::GetHandPipValue() const {
    int pips = 0;
    for (const TileModel* tile : tiles) pips += tile->TotalPips();
    return pips;
}

TileModel* Hand::GetHighestValueDoubleInHand() const {
    TileModel* highest = nullptr;
    for (TileModel* tile : tiles) {
        if (tile->IsDouble() && (!highest || tile->TotalPips() > highest->TotalPips())) highest = tile;
    }
    return highest;
}

std::vector<TileModel*> Hand::GetTilesInAscendingOrder() const {
    std::vector<TileModel*> sorted = tiles;
    std::ranges::sort(sorted, {}, &TileModel::TotalPips);
    return sorted;
}

std::vector<TileModel*> Hand::GetTilesInSortingOrder() const {
    std::vector<TileModel*> sorted = tiles;
    std::ranges::sort(sorted, {}, [](const TileModel* tile) { return std::tuple(tile->minorValue, tile->majorValue); });
    return sorted;
}

}  // namespace Tessaron
