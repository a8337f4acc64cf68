#pragma once

#include "game/layout/laid_board.h"

#include <vector>

namespace Tessaron {

// A reply for which the board makes room ahead of time.
struct UpcomingMove {
    TileModel* tile;
    AttachmentPoint* target;
    Arm arm;
};

// Indicators cover no cells, so those of several moves may lie on each other.
struct IndicatorPlacement {
    TilePosition position;
    bool isValid = false;  // clear of the tiles on the board, if maybe beyond the bounds
};

struct UpcomingMovesPlacementResult {
    bool success = true;                       // every move has a valid place
    std::vector<Arm> armsRequiringAdjustment;  // of the moves that have none
    ZoomAndPan room;                           // that brings all places into the bounds
};

// For every open end one plain tile and one double, which stand for all that the hand can play there.
std::vector<UpcomingMove> GetUpcomingMovesForPreAdjust(const Board& argBoard, const std::vector<TileModel*>& argHand);

IndicatorPlacement AddTileIndicatorVirtually(const LaidBoard& argBoard, TileModel& argTile,
                                             const AttachmentPoint& argTarget);
UpcomingMovesPlacementResult AttemptToVirtuallyPlaceAllUpcomingMoves(const LaidBoard& argBoard,
                                                                     const std::vector<UpcomingMove>& argMoves);

}  // namespace Tessaron
