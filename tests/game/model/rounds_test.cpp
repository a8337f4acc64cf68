#include "game/model/game_model.h"

#include <gtest/gtest.h>

#include <set>

namespace Tessaron {

namespace {

// Plays random legal moves until the round ends, calling back before and after each one.
template <typename Before, typename After>
void PlayRound(GameModel& argModel, Random& argRandom, Before argBefore, After argAfter) {
    argModel.StartNewRound();
    while (!argModel.IsRoundOver()) {
        Player& player = *argModel.GetActivePlayer();
        const std::vector<Move> moves = argModel.GetPossibleMovesForPlayer(player);
        if (!moves.empty()) {
            const Move& move = moves[argRandom.NextInt(static_cast<int>(moves.size()))];
            argBefore(moves);
            ASSERT_TRUE(argModel.PerformMove(player, move));
            argAfter(move);
        } else if (argModel.GetNumTilesInBoneyard() > 0) {
            ASSERT_TRUE(argModel.DrawRandomTileFromBoneyard(player));
            continue;
        }
        argModel.CycleToNextPlayer();
    }
}

std::size_t TilesInPlay(const GameModel& argModel) {
    std::set<const TileModel*> tiles(argModel.GetTilesInBoneyard().begin(), argModel.GetTilesInBoneyard().end());
    std::size_t count = tiles.size();
    const auto add = [&](const std::vector<TileModel*>& argTiles) {
        tiles.insert(argTiles.begin(), argTiles.end());
        count += argTiles.size();
    };
    add(argModel.GetBoard().AllTiles());
    for (const Player* player : argModel.GetPlayers()) add(player->hand.GetTiles());
    return count == tiles.size() ? count : 0;
}

TEST(Rounds, PredictEveryScoreAndKeepEveryTile) {
    for (int seed = 0; seed < 500; ++seed) {
        const GameType type = seed % 2 ? GameType::AllFives : GameType::Draw;
        const PlayerCount seats = seed % 5 ? PlayerCount::Two : PlayerCount::Four;
        GameModel model(GameConfig(type, seats, 100, seed));
        Random random(seed);
        std::map<const AttachmentPoint*, std::map<const TileModel*, int>> predicted;
        for (int round = 0; round < 3; ++round) {
            PlayRound(
                model, random,
                [&](const std::vector<Move>& argMoves) {
                    predicted.clear();
                    for (const Move& move : argMoves) {
                        predicted[move.targetAttachment][move.tileToPlace] =
                            model.GetScorer().GetBoardScoreAfterMove(model.GetBoard(), move);
                    }
                },
                [&](const Move& argMove) {
                    const int score = predicted[argMove.targetAttachment][argMove.tileToPlace];
                    ASSERT_EQ(score, model.GetScorer().GetBoardScore(model.GetBoard())) << "seed " << seed;
                    ASSERT_EQ(TilesInPlay(model), 28u) << "seed " << seed;
                });
        }
    }
}

}  // namespace

}  // namespace Tessaron
