#pragma once

#include "game/layout/tile_view_model.h"

#include <optional>
#include <vector>

namespace Tessaron {

// The zoom and pan by which the board made room for tiles.
struct ZoomAndPan {
    TileUnits zoomSize;   // growth of the board's capacity
    TileUnits panAmount;  // movement of all tiles

    ZoomAndPan& operator+=(const ZoomAndPan& argOther) {
        zoomSize += argOther.zoomSize;
        panAmount += argOther.panAmount;
        return *this;
    }
    bool RequiredZoom() const { return zoomSize != TileUnits{}; }
    bool RequiredPan() const { return panAmount != TileUnits{}; }
};

// The result of laying tiles again.
struct BoardAdjustment : ZoomAndPan {
    std::vector<const TileViewModel*> adjustedTiles;
    bool success = false;
};
using ArmAdjustmentData = BoardAdjustment;
using FullBoardReLayoutData = BoardAdjustment;

// The changes made to the board by placing a tile, or by making room for the next one.
struct TilePlacementResult : ZoomAndPan {
    static TilePlacementResult CreateSuccessResult(const TileViewModel& argTile,
                                                   const TilePosition& argPreAdjustPosition);
    static TilePlacementResult CreateErrorResult(const TileViewModel* argTile);

    bool Success() const { return !hadError && !failedToCreateValidPlacement; }
    bool RequiredArmAdjustment() const { return armAdjustmentData.has_value(); }
    bool RequiredReLayout() const { return reLayoutData.has_value(); }
    bool RequiredAdjustment() const {
        return RequiredZoom() || RequiredPan() || RequiredArmAdjustment() || RequiredReLayout();
    }

    void MarkAsArmAdjustmentRequired(ArmAdjustmentData argData);
    void MarkAsReLayoutRequired(FullBoardReLayoutData argData);

    const TileViewModel* tile = nullptr;        // null if only the board was adjusted, or for a tile of another game
    TilePosition position;                      // of the tile when it was placed, before later adjustments
    TilePosition preAdjustPosition;             // its place on the board before any adjustment
    bool failedToCreateValidPlacement = false;  // the tile collides with others
    bool hadError = false;                      // the move was invalid, and nothing was placed

    std::optional<ArmAdjustmentData> armAdjustmentData;  // set if an arm was laid again
    std::optional<FullBoardReLayoutData> reLayoutData;   // set if several arms or the whole board were laid again
};

}  // namespace Tessaron
