#include "game/layout/segment.h"
#include "game/layout/laid_round.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

using Id = Segment::Id;

TEST(Segment, JointDeterminesThePositionOfTheNextTile) {
    struct Case {
        TileRotation predecessor;  // its lower left corner is at -1, -2
        TileJoint joint;
        TileUnits corner;
        TileRotation rotation;
    };
    const Case cases[] = {
        {TileRotation::Vertical, {Id::Stern, Id::Bow}, {-1, 2}, TileRotation::Vertical},
        {TileRotation::Vertical, {Id::Port, Id::Bow}, {-2, 2}, TileRotation::Horizontal},
        {TileRotation::Vertical, {Id::BowPort, Id::SternStarboard}, {1, -4}, TileRotation::Vertical},
        {TileRotation::Horizontal, {Id::Bow, Id::Bow}, {-5, -2}, TileRotation::ReverseHorizontal},
        {TileRotation::ReverseHorizontal, {Id::Stern, Id::BowPort}, {1, 0}, TileRotation::Vertical},
    };
    for (const Case& row : cases) {
        const TilePosition predecessor = TilePosition::BasedOnBottomLeft({-1, -2}, row.predecessor);
        EXPECT_EQ(joint::GetPlacementPosition(row.joint, predecessor),
                  TilePosition::BasedOnBottomLeft(row.corner, row.rotation))
            << &row - cases;
    }
}

TEST(Segment, FindsTheJointOfAttachedTiles) {
    LaidRound round(GameType::AllFives);
    round.Play("6|4, 4|4 left, 4|1 left, 4|2 top");
    const auto tile = [&](std::string_view argName) {
        return *round.layout.GetTileViewModel(table::Tile(round.game, argName));
    };
    const TileViewModel spinner = tile("4|4");
    EXPECT_EQ(joint::GetAttachedSegments(spinner, tile("6|4")), (TileJoint{Id::Port, Id::Bow}));
    EXPECT_EQ(joint::GetAttachedSegments(tile("4|1"), spinner), (TileJoint{Id::Stern, Id::Starboard}));
    EXPECT_EQ(joint::GetAttachedSegments(tile("4|2"), spinner)->tileToPlaceSegment, Segment(Id::Stern));
    EXPECT_FALSE(joint::GetAttachedSegments(tile("4|1"), tile("6|4")));
}

}  // namespace

}  // namespace Tessaron
