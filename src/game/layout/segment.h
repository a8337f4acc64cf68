#pragma once

#include "game/layout/tile_view_model.h"

#include <optional>
#include <utility>

namespace Tessaron {

// One of eight points on the outline of a tile where a neighbour can touch it. The names are those of a ship seen from
// above: the bow is the end with the smaller value, and port is on its left. Corner points are for turns of the line.
class Segment {
public:
    enum class Id { Port, Starboard, Bow, BowPort, BowStarboard, Stern, SternPort, SternStarboard };
    enum class Direction { Port, Starboard, Forward, Aft };
    using List = ShortList<Segment, 3>;

    constexpr Segment(Id argId = Id::Port) : id(argId) {}

    // Returns the segments that belong to an attachment point, beginning with the one for a straight joint.
    static List GetAllSegmentsForAttachment(const AttachmentPoint& argPoint);

    bool IsPrimarySegment() const;
    Direction GetDirection() const;
    int GetSegmentScore(const TileModel& argTile) const;  // 3 for a straight joint, 1 for a corner
    TileUnits GetLocalPositionAtRotationRelativeToBottomLeft(TileRotation argRotation) const;

    constexpr bool operator==(const Segment&) const = default;

    Id id;
};

// The segments through which two neighbours in the line of play touch.
struct TileJoint {
    Segment tileToPlaceSegment, predecessorSegment;
    constexpr bool operator==(const TileJoint&) const = default;
};

namespace joint {

// Converts a direction on a rotated tile to a direction on the board.
Direction GetPlacementDirection(Segment::Direction argDirection, TileRotation argRotation);

// Returns the rotation with which argSegment of a new tile faces its neighbour. argPlacementDirection is the direction
// from the neighbour to the new tile.
TileRotation GetRotationForNewTile(Segment argSegment, Direction argPlacementDirection);

TilePosition GetPlacementPosition(const TileJoint& argJoint, const TilePosition& argPredecessor);

// Returns the joint of two tiles on the board, or nullopt if they are not attached or do not touch.
std::optional<TileJoint> GetAttachedSegments(const TileViewModel& argTile, const TileViewModel& argPredecessor);

}  // namespace joint

}  // namespace Tessaron
