#include "game/model/boneyard.h"

#include "game/model/model_logger.h"
#include "game/model/serialization_extensions.h"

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

bool Boneyard::RemoveTile(TileModel* argTile) {
    return std::erase(boneyardTiles, argTile) > 0;
}

void Boneyard::SaveData(Json& argData) const {
    argData.Set("BoneyardTiles", SerializationExtensions::SaveTileModelCollectionData(boneyardTiles));
}

std::optional<Boneyard> Boneyard::LoadBoneyardFromData(const Json& argData, Random& argRandom,
                                                       std::span<TileModel* const> argGameTiles) {
    if (!argData.IsObject()) {
        ModelLogger::LogError("Null data dictionary.");
        return std::nullopt;
    }
    const Json& saved = SerializationExtensions::GetDictionaryValue(argData, "BoneyardTiles");
    if (!saved.IsObject()) {
        ModelLogger::LogError("Failed to load Boneyard tile data.");
        return std::nullopt;
    }
    const auto tiles = SerializationExtensions::LoadTileModelCollectionData(saved, argGameTiles);
    if (!tiles) {
        ModelLogger::LogError("Failed to load Boneyard tiles.");
        return std::nullopt;
    }
    Boneyard boneyard(argRandom);
    boneyard.AddTiles(*tiles);
    return boneyard;
}

}  // namespace Tessaron
