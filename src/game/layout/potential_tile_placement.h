#pragma once

#include "game/layout/board_view_model_grid.h"
#include "game/layout/segment.h"

namespace Tessaron {

// One way to lay a tile against its neighbour, and what it would meet there.
struct PotentialTilePlacement {
    TileJoint joint;
    Segment outwardFacingSegment;  // the middle of the free end, where the arm will go on
    Direction facingDirection = Direction::Up;
    TilePosition tilePosition;
    TilePosition predecessorPosition;

    int segmentScore = 0;  // 2 to 6, highest for a straight joint
    bool isInBounds = false;
    bool causesOverlapCollision = false;
    bool causesTouchCollision = false;                // with a tile that is not its neighbour
    bool causesRestrictedSoftTouchCollision = false;  // lies along its neighbour
};

enum class PlacementLimits { InBounds, AllowZoomAndPan, AllowOverlap };

namespace placement {

using List = ShortList<PotentialTilePlacement, 9>;

// Every way in which the tile can join the target with this point of its own. Among equals the first one is taken.
List GetAllPossiblePlacements(const BoardViewModelGrid& argGrid, const TileViewModel& argTile,
                              const AttachmentPoint& argPoint, const TileViewModel& argPredecessor,
                              const AttachmentPoint& argTarget);

bool IsPlacementValidIgnoringBounds(const PotentialTilePlacement& argPlacement);
bool IsPlacementValid(const PotentialTilePlacement& argPlacement);

// A place in bounds wins over any other, one that keeps clear of other tiles over one that does not. Null when the
// limits leave none.
const PotentialTilePlacement* GetBestPlacement(const BoardViewModelGrid& argGrid, const List& argPlacements,
                                               PlacementLimits argLimits);

}  // namespace placement

}  // namespace Tessaron
