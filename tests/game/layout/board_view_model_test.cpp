#include "game/layout/laid_round.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

TEST(BoardViewModel, PlacesTilesInLineAndTurnsAtTheEdge) {
    struct Case {
        std::string moves;
        std::string place;  // of the last tile
    };
    const Case cases[] = {
        {"5|3", "5|3 -2,-1 90"},
        {"6|6", "6|6 -1,-2 0"},
        {"6|3, 3|1 left", "3|1 -6,-1 90"},
        {"6|3, 6|2 right", "6|2 2,-1 270"},
        {"6|3, 3|3 left", "3|3 -4,-2 180"},            // doubles are placed across the line
        {"6|3, 3|1 left, 1|0 left", "1|0 -8,-3 180"},  // the line turns at the edge
    };
    for (const Case& row : cases) {
        LaidRound round(GameType::Draw);
        const TilePlacementResult result = round.Play(row.moves);
        EXPECT_EQ(PlaceOf(*result.tile), row.place) << row.moves;
        EXPECT_TRUE(result.Success() && !result.RequiredAdjustment()) << row.moves;
    }
}

TEST(BoardViewModel, BendsAnArmBeforeItRearrangesTheBoardOrZooms) {
    struct Case {
        GameType type;
        std::string moves;
        bool bends, laysAgain;
        TileUnits zoom;
    };
    const Case cases[] = {
        {GameType::Draw,
         "6|6, 6|3 right, 3|2 right, 2|2 right, 6|1 left, 5|1 left, 5|2 right, 5|3 left",
         true,
         false,
         {}},
        {GameType::AllFives, "5|5, 5|0 left, 6|5 right, 5|4 top, 4|0 top, 6|0 top, 0|0 left", false, true, {}},
        {GameType::Draw,
         "6|6, 6|0 right, 1|0 right, 2|1 right, 2|2 right, 5|2 right, 5|4 right, 4|0 right, 6|3 left",
         false,
         true,
         {2, 2}},
    };
    for (const Case& row : cases) {
        LaidRound round(row.type, {16, 12}, "1|1");
        const TilePlacementResult result = round.Play(row.moves);
        EXPECT_TRUE(result.Success()) << row.moves;
        EXPECT_EQ(result.RequiredArmAdjustment(), row.bends) << row.moves;
        EXPECT_EQ(result.RequiredReLayout(), row.laysAgain) << row.moves;
        EXPECT_EQ(result.zoomSize, row.zoom) << row.moves;
    }
}

TEST(BoardViewModel, MakesRoomForRepliesOnlyWhenTheHumanIsNext) {
    for (const PlayerType next : {PlayerType::AI, PlayerType::Human}) {
        LaidRound round(GameType::Draw, {8, 8}, "2|2 0|0");
        round.Play("6|3");
        round.LetNextBe(next);
        round.Play("6|2 right");
        const bool isHuman = next == PlayerType::Human;
        const Move reply(table::Tile(round.game, "2|2"), round.game.GetBoard().RightAttachment());
        const auto fits = [&] {
            return round.layout.SpacialGrid().IsInBounds(round.layout.GetTileIndicatorPosition(reply)->bounds);
        };
        EXPECT_EQ(fits(), isHuman);
        EXPECT_EQ(round.layout.PreAdjustForHumanPlayer().RequiredAdjustment(), !isHuman);
        EXPECT_TRUE(fits());
    }
}

TEST(BoardViewModel, RefusesUnknownTilesAndUnplayedMoves) {
    LaidRound round(GameType::Draw);
    round.Play("6|3, 3|1 left");
    const std::string before = PlacesOf(round.layout, round.game.GetBoard());

    TileModel stranger(6, 3, TileSet::doubleSix);
    expected_log::Expect("[LL] Unable to find TileViewModel for TileModel: 6|3");
    EXPECT_TRUE(round.layout.AddTile(Move(&stranger)).hadError);
    expected_log::Expect("[LL] No valid AttachmentPoint found for tile");
    const Move unplayed(table::Tile(round.game, "6|2"), round.game.GetBoard().RightAttachment());
    EXPECT_TRUE(round.layout.AddTile(unplayed).hadError);
    EXPECT_EQ(PlacesOf(round.layout, round.game.GetBoard()), before);
}

}  // namespace

}  // namespace Tessaron
