#pragma once

#include "foundation/json.h"
#include "game/layout/tile_position.h"
#include "game/model/tile_model.h"

namespace Tessaron {

// Where one tile of the game lies on the board. A layout owns one for every tile.
class TileViewModel {
public:
    explicit TileViewModel(TileModel& argModel) : model(&argModel) {}
    virtual ~TileViewModel() = default;

    void Move(TileUnits argTranslation) { position = position.MovedBy(argTranslation); }

    // The tile on the board that an indicator would join; null for any other tile.
    virtual const TileViewModel* PredecessorTile() const { return nullptr; }
    bool IsTileIndicator() const { return PredecessorTile() != nullptr; }

    void SaveData(Json& argData) const;
    bool LoadData(const Json& argData);  // false, with a line in the log, for another tile or an impossible place

    TileModel* model;
    TilePosition position;
};

// A ghost that shows where a tile can be played. It gets a position but covers no cells.
class TileIndicatorViewModel : public TileViewModel {
public:
    TileIndicatorViewModel(TileModel& argModel, const TileViewModel& argPredecessor)
        : TileViewModel(argModel), predecessorTile(&argPredecessor) {}

    const TileViewModel* PredecessorTile() const override { return predecessorTile; }

private:
    const TileViewModel* predecessorTile;
};

}  // namespace Tessaron
