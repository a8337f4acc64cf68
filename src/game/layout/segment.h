#pragma once

#include "game/layout/tile_view_model.h"

#include <optional>
#include <utility>

namespace Tessaron {

// Eight points on a tile's outline through which it can touch its neighbour, named as on a ship seen from above: the
// bow is the end with the smaller value, port is left of it. The corner points make a turn.
class Segment {
public:
    enum class Id { Port, Starboard, Bow, BowPort, BowStarboard, Stern, SternPort, SternStarboard };
    enum class Direction { Port, Starboard, Forward, Aft };
    using List = ShortList<Segment, 3>;

    constexpr Segment(Id argId = Id::Port) : id(argId) {}

    // Through which a tile can join at this point, the straight joint first.
    static List GetAllSegmentsForAttachment(const AttachmentPoint& argPoint);

    bool IsPrimarySegment() const;
    Direction GetDirection() const;
    int GetSegmentScore(const TileModel& argTile) const;  // 3 for a straight joint, 1 for a corner
    TileUnits GetLocalPositionAtRotationRelativeToBottomLeft(TileRotation argRotation) const;

    constexpr bool operator==(const Segment&) const = default;

    Id id;
};

// Two tiles side by side in the line of play, and through which points they touch.
struct TileJoint {
    Segment tileToPlaceSegment, predecessorSegment;
    constexpr bool operator==(const TileJoint&) const = default;
};

namespace joint {

// Where a direction of a turned tile points on the board.
Direction GetPlacementDirection(Segment::Direction argDirection, TileRotation argRotation);

// The turn that makes the new tile's point look back at the tile it is placed against.
TileRotation GetRotationForNewTile(Segment argSegment, Direction argPlacementDirection);

TilePosition GetPlacementPosition(const TileJoint& argJoint, const TilePosition& argPredecessor);

// The joint of two tiles on the board. None when they do not touch as neighbours do.
std::optional<TileJoint> GetAttachedSegments(const TileViewModel& argTile, const TileViewModel& argPredecessor);

}  // namespace joint

}  // namespace Tessaron
