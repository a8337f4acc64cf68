#pragma once

#include "game/layout/tile_view_model.h"

#include <optional>
#include <vector>

namespace Tessaron {

// Room made on the board.
struct ZoomAndPan {
    TileUnits zoomSize;   // by which its capacity grew
    TileUnits panAmount;  // by which all its tiles moved

    ZoomAndPan& operator+=(const ZoomAndPan& argOther) {
        zoomSize += argOther.zoomSize;
        panAmount += argOther.panAmount;
        return *this;
    }
    bool RequiredZoom() const { return zoomSize != TileUnits{}; }
    bool RequiredPan() const { return panAmount != TileUnits{}; }
};

// Tiles that were taken up and laid again.
struct BoardAdjustment : ZoomAndPan {
    std::vector<const TileViewModel*> adjustedTiles;
    bool success = false;
};
using ArmAdjustmentData = BoardAdjustment;
using FullBoardReLayoutData = BoardAdjustment;

// What placing a tile, or making room for the next one, did to the board.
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

    const TileViewModel* tile = nullptr;        // null when only the board was adjusted, and for a tile of another game
    TilePosition position;                      // of the tile when it was placed; a later adjustment moves the tile on
    TilePosition preAdjustPosition;             // where it belongs on the board as it was before any adjustment
    bool failedToCreateValidPlacement = false;  // the tile lies on or along others
    bool hadError = false;                      // the move made no sense; nothing was placed

    std::optional<ArmAdjustmentData> armAdjustmentData;  // set when an arm was laid again
    std::optional<FullBoardReLayoutData> reLayoutData;   // set when the board was laid again
};

}  // namespace Tessaron
