#include "game/layout/board_view_model_grid.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

using Touch = BoardViewModelGrid::TouchCollisionType;

class Grid : public testing::Test {
protected:
    void Lay(TileViewModel& argTile, TileUnits argCorner, TileRotation argRotation = TileRotation::Vertical) {
        argTile.position = TilePosition::BasedOnBottomLeft(argCorner, argRotation);
        grid.AddTile(argTile);
    }

    TileModel fiveThree{5, 3, TileSet::doubleSix}, sixFive{6, 5, TileSet::doubleSix};
    TileViewModel lower{fiveThree}, upper{sixFive};
    BoardViewModelGrid grid;
};

TEST_F(Grid, HasAnEvenCapacityOfAtLeastFourByFour) {
    EXPECT_EQ(BoardViewModelGrid::ValidateCapacity({7, 3}), (TileUnits{6, 4}));
    EXPECT_EQ(BoardViewModelGrid::ValidateCapacity({-9, 5}), (TileUnits{4, 4}));
    grid.SetCapacity({7, 3});
    EXPECT_TRUE(grid.IsInBounds(-3, 1));
    EXPECT_FALSE(grid.IsInBounds(3, 1));
}

TEST_F(Grid, CountsTouchesOfAttachedAndOtherTilesSeparately) {
    grid.SetCapacity({16, 16});
    Lay(lower, {0, 0});
    const Rect above = {0, 4, 2, 4}, beside = {2, 2, 2, 4}, atTheCorner = {2, 4, 2, 4};
    EXPECT_EQ(grid.CountTouchCollisionPoints(upper, above, Touch::StandardTouchCollision), 2);
    EXPECT_EQ(grid.CountTouchCollisionPoints(upper, beside, Touch::StandardTouchCollision), 2);
    EXPECT_EQ(grid.CountTouchCollisionPoints(upper, atTheCorner, Touch::StandardTouchCollision), 0);

    const TileIndicatorViewModel indicator(sixFive, lower);
    EXPECT_EQ(grid.CountTouchCollisionPoints(indicator, above, Touch::SoftTouchCollision), 2);
    fiveThree.majorValueAttachment.AttachTo(&sixFive.minorValueAttachment);
    EXPECT_EQ(grid.CountTouchCollisionPoints(upper, above, Touch::StandardTouchCollision), 0);
    EXPECT_EQ(grid.CountTouchCollisionPoints(upper, above, Touch::SoftTouchCollision), 2);
}

TEST_F(Grid, PansWithItsTilesAndClearsRemovedOnes) {
    grid.SetCapacity({16, 16});
    Lay(lower, {4, 0});
    Lay(upper, {-4, 0}, TileRotation::Horizontal);
    for (TileViewModel* tile : {&lower, &upper}) tile->Move({2, 1});
    grid.Pan({2, 1});
    EXPECT_EQ(grid.TileAt(7, 4), &lower);
    EXPECT_EQ(grid.TileAt(4, 0), nullptr);
    EXPECT_EQ(grid.LogContents(),
              "- - - - - - - - - - - - \n"
              "- - - - - - - - - X X - \n"
              "- - - - - - - - - X X - \n"
              "- X X X X - - - - X X - \n"
              "- X X X X - - - - X X - \n"
              "- - - - - - - - - - - - \n");

    // Removed while the capacity is too small for it.
    grid.SetCapacity({8, 8});
    grid.RemoveTile(lower);
    grid.SetCapacity({16, 16});
    EXPECT_FALSE(grid.CausesOverlapCollision({2, -8, 6, 16}));
    EXPECT_EQ(grid.MaxXInUse(), 1);
}

TEST_F(Grid, IgnoresCellsBeyondItsCapacity) {
    grid.SetCapacity({4, 4});
    for (int cell = 0; cell < 6; ++cell)
        expected_log::Expect("[LL] BoardViewModelGrid.AddTile adding a tile that extends");
    Lay(lower, {1, 0}, TileRotation::Horizontal);
    EXPECT_EQ(grid.CountFilledCells({-100, -100, 100, 100}), 2);
}

}  // namespace

}  // namespace Tessaron
