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
    explicit Boneyard(Random& argRandom) : random(&argRandom) {}  // the game's generator; it must outlive the boneyard

    void AddTiles(std::span<TileModel* const> argTiles);
    void Clear() { boneyardTiles.clear(); }
    int GetNumTiles() const { return static_cast<int>(boneyardTiles.size()); }
    const std::vector<TileModel*>& GetTiles() const { return boneyardTiles; }

    // Both return null if the boneyard is empty, without using the random generator.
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
