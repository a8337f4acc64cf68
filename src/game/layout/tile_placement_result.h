#pragma once

#include "game/layout/tile_view_model.h"

#include <optional>
#include <vector>

namespace Tessaron {

// Tiles that were taken up and laid again, and what that did to the rest of the board.
struct BoardAdjustment {
    std::vector<const TileViewModel*> adjustedTiles;
    TileUnits zoomSize;   // by which the capacity grew
    TileUnits panAmount;  // by which every tile of the board moved
    bool success = false;
};
using ArmAdjustmentData = BoardAdjustment;
using FullBoardReLayoutData = BoardAdjustment;

// What placing a tile, or making room for the next one, did to the board.
struct TilePlacementResult {
    static TilePlacementResult CreateSuccessResult(const TileViewModel& argTile, const TilePosition& argPreAdjustPosition);
    static TilePlacementResult CreateFailureResult(const TileViewModel& argTile, const TilePosition& argPreAdjustPosition);
    static TilePlacementResult CreateErrorResult(const TileViewModel* argTile);
    static TilePlacementResult CreateEmptyResult() { return {}; }

    bool Success() const { return !hadError && !failedToCreateValidPlacement; }
    bool RequiredZoom() const { return zoomSize != TileUnits{}; }
    bool RequiredPan() const { return panAmount != TileUnits{}; }
    bool RequiredArmAdjustment() const { return armAdjustmentData.has_value(); }
    bool RequiredReLayout() const { return reLayoutData.has_value(); }
    bool RequiredAdjustment() const {
        return RequiredZoom() || RequiredPan() || RequiredArmAdjustment() || RequiredReLayout();
    }

    void MarkAsZoomRequired(TileUnits argAmount) { zoomSize += argAmount; }
    void MarkAsPanRequired(TileUnits argAmount) { panAmount += argAmount; }
    void MarkAsArmAdjustmentRequired(ArmAdjustmentData argData);
    void MarkAsReLayoutRequired(FullBoardReLayoutData argData);

    const TileViewModel* tile = nullptr;  // null when only the board was adjusted, and for a tile of another game
    TilePosition position;                // of the tile when it was placed; a later adjustment moves the tile on
    TilePosition preAdjustPosition;       // where it belongs on the board as it was before any adjustment
    bool failedToCreateValidPlacement = false;  // the tile lies on or along others
    bool hadError = false;                      // the move made no sense; nothing was placed

    TileUnits zoomSize;   // by which the board's capacity grew
    TileUnits panAmount;  // by which the board's tiles moved
    std::optional<ArmAdjustmentData> armAdjustmentData;  // set when an arm was laid again
    std::optional<FullBoardReLayoutData> reLayoutData;   // set when the board was laid again
};

}  // namespace Tessaron
