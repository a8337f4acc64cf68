#pragma once

#include "game/layout/board_view_model_grid.h"
#include "game/layout/segment.h"

namespace Tessaron {

// A possible place of a tile next to its neighbour, and its collisions there.
struct PotentialTilePlacement {
    TileJoint joint;
    Segment outwardFacingSegment;  // the middle of the free end, where the arm continues
    Direction facingDirection = Direction::Up;
    TilePosition tilePosition;
    TilePosition predecessorPosition;

    int segmentScore = 0;  // 2 to 6, highest for a straight joint
    bool isInBounds = false;
    bool causesOverlapCollision = false;
    bool causesTouchCollision = false;                // with a tile that is not its neighbour
    bool causesRestrictedSoftTouchCollision = false;  // the tile lies along its neighbour
};

enum class PlacementLimits { InBounds, AllowZoomAndPan, AllowOverlap };

namespace placement {

using List = ShortList<PotentialTilePlacement, 9>;

// Returns all places in which the tile can join argTarget with argPoint. If several are equally good, GetBestPlacement
// returns the first one.
List GetAllPossiblePlacements(const BoardViewModelGrid& argGrid, const TileViewModel& argTile,
                              const AttachmentPoint& argPoint, const TileViewModel& argPredecessor,
                              const AttachmentPoint& argTarget);

bool IsPlacementValidIgnoringBounds(const PotentialTilePlacement& argPlacement);
bool IsPlacementValid(const PotentialTilePlacement& argPlacement);

// Prefers places within the bounds to others, and places without collisions to those with collisions. Returns null if
// argLimits allows none of them.
const PotentialTilePlacement* GetBestPlacement(const BoardViewModelGrid& argGrid, const List& argPlacements,
                                               PlacementLimits argLimits);

}  // namespace placement

}  // namespace Tessaron
