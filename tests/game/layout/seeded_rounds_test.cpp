#include "game/layout/laid_round.h"
#include "game/layout/segment.h"
#include "game/model/attachment_utils.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

struct Table {
    GameType type;
    bool hasHuman;
    TileUnits boardSize;
};

const std::vector<Table> kTables = [] {
    std::vector<Table> tables;
    for (const TileUnits size : {TileUnits{16, 18}, {34, 12}, {16, 12}, {8, 8}, {12, 6}}) {
        for (const GameType type : {GameType::Draw, GameType::AllFives}) {
            for (const bool hasHuman : {false, true}) tables.push_back({type, hasHuman, size});
        }
    }
    return tables;
}();

// Checks that no tiles overlap, that attached tiles meet at a joint, and that other tiles do not touch.
testing::AssertionResult IsWhole(const BoardViewModel& argLayout, const Board& argBoard) {
    for (TileModel* model : argBoard.AllTiles()) {
        const TileViewModel& tile = *argLayout.GetTileViewModel(model);
        const Rect& bounds = tile.position.bounds;
        if (!argLayout.IsOnBoard(model) || !argLayout.SpacialGrid().IsInBounds(bounds)) {
            return testing::AssertionFailure() << PlaceOf(tile) << " is not on the board";
        }
        for (TileModel* otherModel : argBoard.AllTiles()) {
            if (otherModel == model) break;
            const TileViewModel& other = *argLayout.GetTileViewModel(otherModel);
            const bool meets =
                AttachmentUtils::IsAttached(model, otherModel)
                    ? joint::GetAttachedSegments(tile, other) || joint::GetAttachedSegments(other, tile)
                    : !Rect{bounds.x - 1, bounds.y, bounds.width + 2, bounds.height}.Overlaps(other.position.bounds) &&
                          !Rect{bounds.x, bounds.y - 1, bounds.width, bounds.height + 2}.Overlaps(
                              other.position.bounds);
            if (!meets || bounds.Overlaps(other.position.bounds)) {
                return testing::AssertionFailure() << PlaceOf(tile) << " is placed wrongly beside " << PlaceOf(other);
            }
        }
    }
    return testing::AssertionSuccess();
}

// Plays a random round like the table does, and calls argLay after each move.
template <typename Lay>
void PlayRound(GameModel& argGame, BoardViewModel& argLayout, int argSeed, Lay argLay) {
    Random random(static_cast<std::uint64_t>(argSeed));
    argGame.StartNewRound();
    for (LoopLimit limit; !argGame.IsRoundOver(); limit.Count()) {
        Player& player = *argGame.GetActivePlayer();
        std::vector<Move> moves = argGame.GetPossibleMovesForPlayer(player);
        for (LoopLimit limit; moves.empty() && !argGame.IsRoundOver() && argGame.GetNumTilesInBoneyard() > 0;
             limit.Count()) {
            argGame.DrawRandomTileFromBoneyard(player);
            moves = argGame.GetPossibleMovesForPlayer(player);
            if (player.IsHumanPlayer() && !moves.empty()) argLayout.PreAdjustForHumanPlayer();
        }
        if (argGame.IsRoundOver()) return;
        if (!moves.empty()) {
            const Move move = moves[static_cast<std::size_t>(random.NextInt(static_cast<int>(moves.size())))];
            argGame.PerformMove(player, move);
            argLay(move);
        }
        argGame.CycleToNextPlayer();
    }
}

TEST(SeededRounds, HaveValidLayoutsThatCanBeReplayed) {
    for (const Table& table : kTables) {
        for (int seed = 0; seed < 20; ++seed) {
            GameModel game(GameConfig(table.type, PlayerCount::Two, 100, seed, table.hasHuman));
            BoardViewModel layout(game, table.boardSize);
            SCOPED_TRACE(testing::Message() << "seed " << seed << " table " << &table - kTables.data());
            PlayRound(game, layout, seed, [&](const Move& argMove) {
                const TileUnits before = layout.GetCapacity();
                const TilePlacementResult result = layout.AddTile(argMove);
                ASSERT_TRUE(result.Success());
                EXPECT_EQ(layout.GetCapacity(), before + result.zoomSize);  // otherwise the table's scale is wrong
                ASSERT_TRUE(IsWhole(layout, game.GetBoard())) << argMove.ToString();
            });

            for (int seat = 0; seat < 2; ++seat, game.CycleToNextPlayer()) {
                BoardViewModel again(game, table.boardSize);
                for (const Move& move : game.GetMovesStack()) ASSERT_TRUE(again.ReplayMove(move).Success());
                ASSERT_TRUE(IsWhole(again, game.GetBoard()));
                if (table.hasHuman) continue;  // the played board made room for replies as well
                EXPECT_EQ(PlacesOf(again, game.GetBoard()), PlacesOf(layout, game.GetBoard()));
            }
        }
    }
}

TEST(SeededRounds, LeaveRoomForTheHumansReplies) {
    for (const Table& table : kTables) {
        if (!table.hasHuman || table.boardSize.x < 16) continue;
        for (int seed = 0; seed < 20; ++seed) {
            GameModel game(GameConfig(table.type, PlayerCount::Two, 100, seed));
            BoardViewModel layout(game, table.boardSize);
            PlayRound(game, layout, seed, [&](const Move& argMove) {
                layout.AddTile(argMove);
                if (!game.GetNextPlayer()->IsHumanPlayer() || game.IsRoundOver() || game.GetBoard().NumTiles() < 2)
                    return;
                for (const Move& reply : game.GetPossibleMovesForPlayer(*game.GetHumanPlayer())) {
                    const Rect bounds = layout.GetTileIndicatorPosition(reply)->bounds;
                    EXPECT_FALSE(layout.SpacialGrid().CausesOverlapCollision(bounds)) << reply.ToString();
                    EXPECT_TRUE(layout.SpacialGrid().IsInBounds(bounds)) << reply.ToString();
                }
            });
        }
    }
}

}  // namespace

}  // namespace Tessaron
