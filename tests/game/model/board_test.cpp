#include "game/model/attachment_utils.h"
#include "game/model/scorer.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <sstream>

namespace Tessaron {

namespace {

class Line : public testing::Test {
protected:
    TileModel* Tile(const std::string& argName) {
        for (const auto& tile : tiles) {
            if (tile->ToString() == argName) return tile.get();
        }
        return nullptr;
    }

    // Plays moves such as "6|3, 6|2 right". The first one has no end.
    void Play(GameType argType, const std::string& argMoves) {
        for (const auto& tile : tiles) tile->Reset();
        board = Board(argType == GameType::AllFives);
        std::istringstream moves(argMoves);
        for (std::string move; std::getline(moves >> std::ws, move, ',');) {
            TileModel* tile = Tile(move.substr(0, 3));
            const std::string end = move.size() > 4 ? move.substr(4) : "";
            const bool placed = end == "left"     ? board.TryPlaceOnLeft(tile)
                                : end == "right"  ? board.TryPlaceOnRight(tile)
                                : end == "top"    ? board.TryPlaceOnTop(tile)
                                : end == "bottom" ? board.TryPlaceOnBottom(tile)
                                                  : board.TryPlaceInitialTile(tile);
            ASSERT_TRUE(placed) << argMoves << ": " << move;
        }
    }

    std::string OpenValues() const {
        std::string values;
        for (const AttachmentPoint* point : board.OpenAttachments()) values += std::to_string(point->attachmentValue);
        return values;
    }

    std::vector<std::unique_ptr<TileModel>> tiles = TileSet::CreateTilesForTileSet(TileSet::doubleSix);
    Board board{true};
};

TEST_F(Line, UpdatesItsOpenEndsAndScoreWithEachMove) {
    struct Case {
        GameType type;
        std::string moves;
        std::string openValues;  // left, right, top, bottom
        int score;
    };
    const Case cases[] = {
        {GameType::AllFives, "6|4", "46", 10},
        {GameType::AllFives, "6|3, 6|2 right", "32", 5},
        {GameType::AllFives, "5|5", "55", 10},
        {GameType::AllFives, "5|5, 5|2 right", "52", 12},
        {GameType::AllFives, "5|5, 5|2 right, 5|0 left", "0255", 2},
        {GameType::AllFives, "5|5, 5|2 right, 5|0 left, 5|1 top", "0215", 3},
        {GameType::AllFives, "5|5, 5|2 right, 5|0 left, 5|1 top, 5|4 bottom", "0214", 7},
        {GameType::AllFives, "6|4, 4|4 left", "46", 14},
        {GameType::AllFives, "6|4, 4|4 left, 4|3 left", "3644", 9},
        {GameType::AllFives, "6|4, 4|4 left, 4|3 left, 3|3 left", "3644", 12},
        {GameType::AllFives, "4|4, 6|4 right, 6|6 right, 5|4 left, 5|5 left, 4|3 top", "5634", 25},
        {GameType::Draw, "4|4, 4|3 left, 4|2 right", "32", 5},
    };
    for (const Case& row : cases) {
        Play(row.type, row.moves);
        EXPECT_EQ(OpenValues(), row.openValues) << row.moves;
        const Scorer scorer(GameConfig(row.type, PlayerCount::Two, 100));
        EXPECT_EQ(scorer.GetBoardScore(board), row.score) << row.moves;
        const bool scores = row.type == GameType::AllFives && row.score % 5 == 0;
        EXPECT_EQ(scorer.CalculatePointsForBoard(board), scores ? row.score : 0) << row.moves;
    }
}

TEST_F(Line, StaysUnchangedWhenItRefusesATile) {
    Play(GameType::AllFives, "5|5, 5|2 right, 2|1 right");
    expected_log::Expect("TryPlaceAtEnd is missing an open attachment at the target position");
    EXPECT_FALSE(board.TryPlaceTile(Tile("5|1"), board.TopAttachment()));
    expected_log::Expect("TryPlaceAtEnd can't attach the provided tile");
    EXPECT_FALSE(board.TryPlaceTile(Tile("6|4"), board.RightAttachment()));
    expected_log::Expect("Attempt to place tile against non-end-attachment");
    EXPECT_FALSE(board.TryPlaceTile(Tile("5|1"), &Tile("5|2")->majorValueAttachment));
    expected_log::Expect("Attempt to place initial tile when one already exists");
    EXPECT_FALSE(board.TryPlaceInitialTile(Tile("6|4")));
    expected_log::Expect("Attempt to place tile against non-end-tile");
    EXPECT_FALSE(board.TryPlaceTile(Tile("2|0"), Tile("5|2")));

    EXPECT_EQ(board.NumTiles(), 3);
    EXPECT_EQ(OpenValues(), "51");
    EXPECT_FALSE(Tile("5|1")->majorValueAttachment.IsFilled());
}

TEST_F(Line, NextTileInLineContinuesThroughTheSpinner) {
    Play(GameType::AllFives, "6|5, 5|5 left, 5|4 left, 5|3 top, 5|2 bottom, 6|6 right");
    const auto walk = [&](const std::string& argFrom) {
        std::string line;
        TileModel* previous = nullptr;
        for (TileModel* tile = Tile(argFrom); tile;) {
            line += tile->ToString() + " ";
            previous = std::exchange(tile, board.NextTileInLine(tile, previous));
        }
        return line;
    };
    EXPECT_EQ(walk("6|6"), "6|6 6|5 5|5 5|4 ");
    EXPECT_EQ(walk("5|4"), "5|4 5|5 6|5 6|6 ");
    EXPECT_EQ(walk("5|2"), "5|2 5|5 5|3 ");
}

TEST_F(Line, SidesOfTheSpinnerHaveAFixedPriority) {
    Play(GameType::AllFives, "5|5");
    const std::string taken[] = {"5|0", "5|1", "5|2", "5|3"};
    const AttachmentID order[] = {AttachmentID::Minor, AttachmentID::Major, AttachmentID::Bonus1, AttachmentID::Bonus2};
    for (int i = 0; i < 4; ++i) {
        AttachmentPoint* point = AttachmentUtils::GetPriorityAttachmentPointForSpinnerTile(Tile("5|5"));
        ASSERT_TRUE(point);
        EXPECT_EQ(point->attachmentId, order[i]);
        ASSERT_TRUE(board.TryPlaceTile(Tile(taken[i]), point));
    }
    EXPECT_FALSE(AttachmentUtils::GetPriorityAttachmentPointForSpinnerTile(Tile("5|5")));
    EXPECT_FALSE(AttachmentUtils::GetPriorityAttachmentPointForSpinnerTile(Tile("6|6")));
}

TEST_F(Line, FindsPlayableTilesAndTheirTargets) {
    Play(GameType::Draw, "6|3, 3|1 left");
    const std::vector<TileModel*> hand = {Tile("5|4"), Tile("6|1"), Tile("2|1"), Tile("6|6")};
    EXPECT_EQ(AttachmentUtils::GetTargetableAttachmentsOnBoard(hand[1], board).size(), 2u);
    EXPECT_EQ(AttachmentUtils::GetPlayableTilesFromCollection(hand, board), std::vector({hand[1], hand[2], hand[3]}));
    EXPECT_EQ(AttachmentUtils::GetTargetableTilesOnBoard(hand, board), std::vector({Tile("3|1"), Tile("6|3")}));
    EXPECT_EQ(AttachmentUtils::GetAttachableTiles(board.LeftAttachment(), hand), std::vector({hand[1], hand[2]}));
    EXPECT_EQ(AttachmentUtils::GetAttachedPoint(Tile("6|3"), Tile("3|1")), &Tile("6|3")->minorValueAttachment);
    EXPECT_FALSE(AttachmentUtils::CanAttach(Tile("6|3"), Tile("3|1")));
}

}  // namespace

}  // namespace Tessaron
