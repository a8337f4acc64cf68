#pragma once

#include "game/layout/laid_board.h"

#include <vector>

namespace Tessaron {

// A possible next move, for which the board makes room in advance.
struct UpcomingMove {
    TileModel* tile;
    AttachmentPoint* target;
    Arm arm;
};

// The place of a tile indicator. Indicators cover no cells, so the places of several moves may overlap.
struct IndicatorPlacement {
    TilePosition position;
    bool isValid = false;  // does not collide with other tiles; may be outside the bounds
};

struct UpcomingMovesPlacementResult {
    bool success = true;                       // every move has a valid place
    std::vector<Arm> armsRequiringAdjustment;  // the arms of moves without a valid place
    ZoomAndPan room;                           // the zoom and pan that bring all places into the bounds
};

// Returns one double and one other tile for every open end, if argHand has them. They represent all tiles that can be
// played there.
std::vector<UpcomingMove> GetUpcomingMovesForPreAdjust(const Board& argBoard, const std::vector<TileModel*>& argHand);

IndicatorPlacement AddTileIndicatorVirtually(const LaidBoard& argBoard, TileModel& argTile,
                                             const AttachmentPoint& argTarget);
UpcomingMovesPlacementResult AttemptToVirtuallyPlaceAllUpcomingMoves(const LaidBoard& argBoard,
                                                                     const std::vector<UpcomingMove>& argMoves);

}  // namespace Tessaron
