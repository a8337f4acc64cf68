#include "game/layout/laid_board.h"
#include "game/model/game_model.h"
#include "game/model/table.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

// Fixture with a board of 16 by 12 cells. Its tiles begin and end at given columns, in the rows -1 and 0.
class RoomOnTheBoard : public testing::Test {
protected:
    static std::string Text(const ZoomAndPan& argRoom) {
        std::ostringstream text;
        text << "zoom " << argRoom.zoomSize.x << ',' << argRoom.zoomSize.y << " pan " << argRoom.panAmount.x << ','
             << argRoom.panAmount.y;
        return text.str();
    }
    void FillColumns(int argFirst, int argLast) {
        board.RemoveAllTiles();
        board.AddTileInPosition(*board.GetTileViewModel(table::Tile(game, "6|3")), HorizontalAt({argFirst, -1}));
        board.AddTileInPosition(*board.GetTileViewModel(table::Tile(game, "6|2")), HorizontalAt({argLast - 3, -1}));
    }
    static TilePosition HorizontalAt(TileUnits argCorner) {
        return TilePosition::BasedOnBottomLeft(argCorner, TileRotation::Horizontal);
    }

    GameModel game{GameConfig(GameType::Draw, PlayerCount::Two, 100, 1)};
    LaidBoard board{game, {16, 12}};
};

TEST_F(RoomOnTheBoard, PansFirstAndZoomsOnlyIfNecessary) {
    struct Case {
        int first, last;  // columns in use
        TileUnits place;
        std::string room;
    };
    const Case cases[] = {
        {-6, 5, {4, 3}, "zoom 0,0 pan 0,0"},   {-6, 5, {6, 3}, "zoom 0,0 pan -2,0"},
        {-8, 5, {6, 3}, "zoom 2,0 pan -1,0"},  {-8, 5, {7, 3}, "zoom 4,0 pan -1,0"},
        {-6, 7, {-10, 3}, "zoom 2,0 pan 1,0"}, {-6, 5, {0, -7}, "zoom 0,0 pan 0,1"},
    };
    for (const Case& row : cases) {
        FillColumns(row.first, row.last);
        EXPECT_EQ(Text(board.GetZoomAndPanForPlacementWithMinimalZoom(HorizontalAt(row.place))), row.room)
            << row.place.x;
        EXPECT_EQ(Text(board.GetZoomAndPanForAllPlacementsWithMinimalZoom({HorizontalAt(row.place)})), row.room)
            << row.place.x;
    }
}

TEST_F(RoomOnTheBoard, MakesRoomForSeveralPlacesAtOnce) {
    FillColumns(-8, 7);
    EXPECT_EQ(Text(board.GetZoomAndPanForAllPlacementsWithMinimalZoom({HorizontalAt({-11, 3}), HorizontalAt({6, 3})})),
              "zoom 6,0 pan 0,0");
    EXPECT_EQ(Text(board.GetZoomAndPanForAllPlacementsWithMinimalZoom({HorizontalAt({-9, 3}), HorizontalAt({6, 3})})),
              "zoom 4,0 pan 0,0");
}

TEST_F(RoomOnTheBoard, ZoomsAndPansToFitAnAddedTile) {
    FillColumns(-8, 5);
    TileViewModel& tile = *board.GetTileViewModel(table::Tile(game, "5|5"));
    EXPECT_EQ(Text(board.AddTileWithZoomOrPan(tile, HorizontalAt({6, -1}))), "zoom 2,0 pan -1,0");
    EXPECT_EQ(board.SpacialGrid().CapacityWidth(), 18);
    EXPECT_EQ(board.SpacialGrid().CapacityHeight(), 12);
    EXPECT_EQ(tile.position, HorizontalAt({5, -1}));
    EXPECT_EQ(board.GetTileViewModel(table::Tile(game, "6|3"))->position, HorizontalAt({-9, -1}));
    EXPECT_EQ(board.SpacialGrid().TileAt(-9, 0), board.GetTileViewModel(table::Tile(game, "6|3")));
}

}  // namespace

}  // namespace Tessaron
