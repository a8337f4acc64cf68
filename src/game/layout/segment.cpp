#include "game/layout/segment.h"

#include "game/model/attachment_utils.h"

namespace Tessaron {

namespace {

// These return directions and rotations as numbers of quarter turns, counter-clockwise from "up" or from the bow.
int QuarterTurns(Segment::Direction argDirection) {
    static constexpr int kTurns[] = {1, 3, 0, 2};
    return kTurns[static_cast<int>(argDirection)];
}

int QuarterTurns(Direction argDirection) {
    static constexpr int kTurns[] = {0, 2, 1, 3};
    return kTurns[static_cast<int>(argDirection)];
}

int QuarterTurns(TileRotation argRotation) {
    return static_cast<int>(argRotation) / 90;
}

}  // namespace

Segment::List Segment::GetAllSegmentsForAttachment(const AttachmentPoint& argPoint) {
    const auto list = [](std::initializer_list<Segment> argSegments) {
        List segments;
        for (const Segment segment : argSegments) segments.Add(segment);
        return segments;
    };
    const bool bonus = argPoint.attachmentId == AttachmentID::Bonus1 || argPoint.attachmentId == AttachmentID::Bonus2;
    if (argPoint.tile->IsDouble()) return bonus ? list({Id::Bow, Id::Stern}) : list({Id::Port, Id::Starboard});
    return argPoint.attachmentId == AttachmentID::Major ? list({Id::Stern, Id::SternPort, Id::SternStarboard})
                                                        : list({Id::Bow, Id::BowPort, Id::BowStarboard});
}

bool Segment::IsPrimarySegment() const {
    return id == Id::Port || id == Id::Starboard || id == Id::Bow || id == Id::Stern;
}

Segment::Direction Segment::GetDirection() const {
    if (id == Id::Bow) return Direction::Forward;
    if (id == Id::Stern) return Direction::Aft;
    const bool isPort = id == Id::Port || id == Id::BowPort || id == Id::SternPort;
    return isPort ? Direction::Port : Direction::Starboard;
}

int Segment::GetSegmentScore(const TileModel& argTile) const {
    if (!IsPrimarySegment()) return 1;
    const bool end = id == Id::Bow || id == Id::Stern;
    return end == argTile.IsDouble() ? 2 : 3;  // a double lies across the line
}

TileUnits Segment::GetLocalPositionAtRotationRelativeToBottomLeft(TileRotation argRotation) const {
    static constexpr TileUnits kFromCenter[] = {{-1, 0}, {1, 0}, {0, 2}, {-1, 1}, {1, 1}, {0, -2}, {-1, -1}, {1, -1}};
    const TileUnits upright = kFromCenter[static_cast<int>(id)];
    switch (argRotation) {
        case TileRotation::Vertical:
            return TileUnits{1, 2} + upright;
        case TileRotation::Horizontal:
            return TileUnits{2, 1} + TileUnits{-upright.y, upright.x};
        case TileRotation::ReverseVertical:
            return TileUnits{1, 2} - upright;
        case TileRotation::ReverseHorizontal:
            return TileUnits{2, 1} + TileUnits{upright.y, -upright.x};
    }
    return {};
}

namespace joint {

Direction GetPlacementDirection(Segment::Direction argDirection, TileRotation argRotation) {
    static constexpr Direction kCounterClockwise[] = {Direction::Up, Direction::Left, Direction::Down,
                                                      Direction::Right};
    return kCounterClockwise[(QuarterTurns(argDirection) + QuarterTurns(argRotation)) % 4];
}

TileRotation GetRotationForNewTile(Segment argSegment, Direction argPlacementDirection) {
    const int back = QuarterTurns(argPlacementDirection) + 2;
    return static_cast<TileRotation>((back + 4 - QuarterTurns(argSegment.GetDirection())) % 4 * 90);
}

TilePosition GetPlacementPosition(const TileJoint& argJoint, const TilePosition& argPredecessor) {
    const Direction direction =
        GetPlacementDirection(argJoint.predecessorSegment.GetDirection(), argPredecessor.rotation);
    const TileRotation rotation = GetRotationForNewTile(argJoint.tileToPlaceSegment, direction);
    const TileUnits corner = {static_cast<int>(argPredecessor.bounds.x), static_cast<int>(argPredecessor.bounds.y)};
    return TilePosition::BasedOnBottomLeft(
        corner + argJoint.predecessorSegment.GetLocalPositionAtRotationRelativeToBottomLeft(argPredecessor.rotation) -
            argJoint.tileToPlaceSegment.GetLocalPositionAtRotationRelativeToBottomLeft(rotation),
        rotation);
}

std::optional<TileJoint> GetAttachedSegments(const TileViewModel& argTile, const TileViewModel& argPredecessor) {
    const AttachmentPoint* point = AttachmentUtils::GetAttachedPoint(argTile.model, argPredecessor.model);
    if (!point) return std::nullopt;
    for (const Segment predecessor : Segment::GetAllSegmentsForAttachment(*point->Attached())) {
        for (const Segment segment : Segment::GetAllSegmentsForAttachment(*point)) {
            const TileJoint joint{segment, predecessor};
            if (GetPlacementPosition(joint, argPredecessor.position) == argTile.position) return joint;
        }
    }
    return std::nullopt;
}

}  // namespace joint

}  // namespace Tessaron
