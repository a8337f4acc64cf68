#pragma once

#include "foundation/json.h"
#include "game/layout/tile_position.h"
#include "game/model/tile_model.h"

namespace Tessaron {

// The place of one tile on the board. A layout has one for every tile of the game.
class TileViewModel {
public:
    explicit TileViewModel(TileModel& argModel) : model(&argModel) {}
    virtual ~TileViewModel() = default;

    void Move(TileUnits argTranslation) { position = position.MovedBy(argTranslation); }

    // For an indicator, returns the tile that it would join; otherwise null.
    virtual const TileViewModel* PredecessorTile() const { return nullptr; }
    bool IsTileIndicator() const { return PredecessorTile() != nullptr; }

    void SaveData(Json& argData) const;
    bool LoadData(const Json& argData);  // logs an error and returns false for another tile or an impossible place

    TileModel* model;
    TilePosition position;
};

// A ghost that shows where a tile can be played. It has a position but covers no cells.
class TileIndicatorViewModel : public TileViewModel {
public:
    TileIndicatorViewModel(TileModel& argModel, const TileViewModel& argPredecessor)
        : TileViewModel(argModel), predecessorTile(&argPredecessor) {}

    const TileViewModel* PredecessorTile() const override { return predecessorTile; }

private:
    const TileViewModel* predecessorTile;
};

}  // namespace Tessaron
