#include "game/layout/potential_tile_placement.h"

#include "game/layout/spacial_awareness.h"

#include <limits>

namespace Tessaron::placement {

namespace {

constexpr int SoftTouchLimit = 2;  // number of cells that touch at a joint
constexpr float SegmentWeight = 100.0f;
constexpr float AreaAwarenessWeight = 1.0f;

Segment GetOutwardFacingSegment(const TileModel& argTile, const AttachmentPoint& argPoint, Segment argJoined) {
    if (argTile.IsDouble()) return argJoined == Segment::Id::Port ? Segment::Id::Starboard : Segment::Id::Port;
    return argPoint.attachmentId == AttachmentID::Major ? Segment::Id::Bow : Segment::Id::Stern;
}

PotentialTilePlacement CreatePotentialTilePlacement(const BoardViewModelGrid& argGrid, const TileViewModel& argTile,
                                                    const AttachmentPoint& argPoint,
                                                    const TileViewModel& argPredecessor, const TileJoint& argJoint) {
    PotentialTilePlacement placement;
    placement.joint = argJoint;
    placement.predecessorPosition = argPredecessor.position;
    placement.tilePosition = joint::GetPlacementPosition(argJoint, argPredecessor.position);
    placement.outwardFacingSegment = GetOutwardFacingSegment(*argTile.model, argPoint, argJoint.tileToPlaceSegment);
    placement.facingDirection =
        joint::GetPlacementDirection(placement.outwardFacingSegment.GetDirection(), placement.tilePosition.rotation);
    placement.segmentScore = argJoint.predecessorSegment.GetSegmentScore(*argPredecessor.model) +
                             argJoint.tileToPlaceSegment.GetSegmentScore(*argTile.model);

    const Rect& bounds = placement.tilePosition.bounds;
    placement.isInBounds = argGrid.IsInBounds(bounds);
    placement.causesOverlapCollision = argGrid.CausesOverlapCollision(bounds);
    placement.causesTouchCollision = argGrid.CausesTouchCollision(argTile, bounds);
    placement.causesRestrictedSoftTouchCollision =
        argGrid.CountTouchCollisionPoints(argTile, bounds, BoardViewModelGrid::TouchCollisionType::SoftTouchCollision) >
        SoftTouchLimit;
    return placement;
}

template <typename Validator>
const PotentialTilePlacement* GetBest(const BoardViewModelGrid& argGrid, const List& argPlacements,
                                      Validator argIsValid) {
    // One point of segmentScore outweighs any difference in free space. Free space therefore matters only if several
    // placements share the best segmentScore.
    int bestJoint = 0, rivals = 0;
    const PotentialTilePlacement* best = nullptr;
    for (const PotentialTilePlacement& placement : argPlacements) {
        if (!argIsValid(placement) || placement.segmentScore < bestJoint) continue;
        if (placement.segmentScore > bestJoint) {
            bestJoint = placement.segmentScore;
            best = &placement;
            rivals = 0;
        }
        ++rivals;
    }
    if (rivals < 2) return best;

    // Very small differences are lost in single precision. The earlier placement wins such ties.
    float bestScore = std::numeric_limits<float>::lowest();
    for (const PotentialTilePlacement& placement : argPlacements) {
        if (!argIsValid(placement) || placement.segmentScore < bestJoint) continue;
        const float score = AreaAwarenessWeight * GetSpacialAwarenessScore(argGrid, placement) +
                            SegmentWeight * static_cast<float>(placement.segmentScore);
        if (score <= bestScore) continue;
        bestScore = score;
        best = &placement;
    }
    return best;
}

}  // namespace

List GetAllPossiblePlacements(const BoardViewModelGrid& argGrid, const TileViewModel& argTile,
                              const AttachmentPoint& argPoint, const TileViewModel& argPredecessor,
                              const AttachmentPoint& argTarget) {
    List placements;
    for (const Segment predecessor : Segment::GetAllSegmentsForAttachment(argTarget)) {
        for (const Segment segment : Segment::GetAllSegmentsForAttachment(argPoint)) {
            placements.Add(
                CreatePotentialTilePlacement(argGrid, argTile, argPoint, argPredecessor, {segment, predecessor}));
        }
    }
    return placements;
}

bool IsPlacementValidIgnoringBounds(const PotentialTilePlacement& argPlacement) {
    return !argPlacement.causesOverlapCollision && !argPlacement.causesTouchCollision &&
           !argPlacement.causesRestrictedSoftTouchCollision;
}

bool IsPlacementValid(const PotentialTilePlacement& argPlacement) {
    return argPlacement.isInBounds && IsPlacementValidIgnoringBounds(argPlacement);
}

const PotentialTilePlacement* GetBestPlacement(const BoardViewModelGrid& argGrid, const List& argPlacements,
                                               PlacementLimits argLimits) {
    const PotentialTilePlacement* best = GetBest(argGrid, argPlacements, IsPlacementValid);
    if (!best && argLimits != PlacementLimits::InBounds) {
        best = GetBest(argGrid, argPlacements, IsPlacementValidIgnoringBounds);
    }
    if (!best && argLimits == PlacementLimits::AllowOverlap) {
        best = GetBest(argGrid, argPlacements, [](const PotentialTilePlacement&) { return true; });
    }
    return best;
}

}  // namespace Tessaron::placement
