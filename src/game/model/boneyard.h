#pragma once

#include "game/model/tile_model.h"
#include "platform/base/random.h"

#include <optional>
#include <span>
#include <vector>

namespace Tessaron {

// The draw pile.
class Boneyard {
public:
    explicit Boneyard(Random& argRandom) : random(&argRandom) {}  // the game's own source; it must outlive the pile

    void AddTiles(std::span<TileModel* const> argTiles);
    void Clear() { boneyardTiles.clear(); }
    int GetNumTiles() const { return static_cast<int>(boneyardTiles.size()); }
    const std::vector<TileModel*>& GetTiles() const { return boneyardTiles; }

    // Null from an empty pile, which also leaves the random source alone.
    TileModel* DrawRandomTile();
    TileModel* DrawFirstTile();
    bool RemoveTile(TileModel* argTile);

    void SaveData(Json& argData) const;
    static std::optional<Boneyard> LoadBoneyardFromData(const Json& argData, Random& argRandom,
                                                        std::span<TileModel* const> argGameTiles);

private:
    std::vector<TileModel*> boneyardTiles;
    Random* random;
};

}  // namespace Tessaron
