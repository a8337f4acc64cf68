#include "game/model/attachment_utils.h"
#include "game/model/table.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <set>

namespace Tessaron {

namespace {

using table::Tile;

std::size_t CountTilesInPlay(const GameModel& argModel) {
    std::vector<TileModel*> tiles = argModel.GetTilesInBoneyard();
    const auto add = [&](const std::vector<TileModel*>& more) { tiles.insert(tiles.end(), more.begin(), more.end()); };
    add(argModel.GetBoard().AllTiles());
    for (const Player* player : argModel.GetPlayers()) add(player->hand.GetTiles());
    const bool eachOnce = std::set(tiles.begin(), tiles.end()).size() == tiles.size();
    return eachOnce ? tiles.size() : 0;
}

// Returns the points that each player must get at the end of the round, calculated from the hands.
std::vector<int> ExpectedAwards(const GameModel& argModel) {
    std::vector<int> pips;
    std::vector<int> awards;
    int sum = 0;
    for (const Player* player : argModel.GetPlayers()) {
        pips.push_back(player->hand.GetHandPipValue());
        sum += pips.back();
    }
    const bool hasEmptyHand = argModel.IsDominoVictory();
    const int lowest = *std::ranges::min_element(pips);
    const bool isTied = !hasEmptyHand && std::ranges::count(pips, lowest) > 1;
    for (std::size_t i = 0; i < pips.size(); ++i) {
        const bool wins = hasEmptyHand ? argModel.GetPlayers()[i]->hand.IsHandEmpty() : pips[i] == lowest && !isTied;
        awards.push_back(wins ? sum - 2 * pips[i] : 0);
    }
    return awards;
}

TEST(Round, PredictsScoresKeepsAllTilesAndAwardsTheWinner) {
    int blocked = 0;
    int tied = 0;
    for (int seed = 0; seed < 1500; ++seed) {
        const GameType type = seed % 2 ? GameType::AllFives : GameType::Draw;
        const PlayerCount seats = seed % 5 ? PlayerCount::Two : PlayerCount::Four;
        GameModel model(GameConfig(type, seats, 100, seed));
        Random random(seed);
        model.StartNewRound();
        for (LoopLimit limit; !model.IsRoundOver(); limit.Count()) {
            int foreseen = model.GetScorer().GetBoardScore(model.GetBoard());
            table::TakeTurn(model, [&](const std::vector<Move>& argMoves) {
                const Move& move = argMoves[random.NextInt(static_cast<int>(argMoves.size()))];
                foreseen = model.GetScorer().GetBoardScoreAfterMove(model.GetBoard(), move);
                return move;
            });
            ASSERT_EQ(foreseen, model.GetScorer().GetBoardScore(model.GetBoard())) << "seed " << seed;
            ASSERT_EQ(CountTilesInPlay(model), 28u) << "seed " << seed;
        }
        std::vector<int> awards;
        for (const Player* player : model.GetPlayers())
            awards.push_back(player->roundScore - player->allFivesMidRoundScore);
        ASSERT_EQ(awards, ExpectedAwards(model)) << "seed " << seed;
        if (!model.IsDominoVictory()) ++(model.GetRoundWinner() ? blocked : tied);
    }
    EXPECT_GT(blocked, 20);
    EXPECT_GT(tied, 0);
}

// The probability of help grows with the number of tiles in the hand and with each draw in vain. The opponent gets no
// help.
TEST(Draw, HelpsTheHumanToDrawATileThatFits) {
    struct Draws {
        int all = 0, fitting = 0;
        double expected = 0.0;
    };
    std::map<std::pair<bool, int>, Draws> draws;  // by isHuman and the chance of help in fifths
    for (int seed = 0; seed < 3000; ++seed) {
        GameModel model(GameConfig(GameType::Draw, PlayerCount::Two, 100, seed));
        model.StartNewRound();
        int inVain = 0;
        for (LoopLimit limit; !model.IsRoundOver(); limit.Count()) {
            Player& player = *model.GetActivePlayer();
            const auto moves = [&] { return model.GetPossibleMovesForPlayer(player); };
            const auto fits = [&](TileModel* tile) {
                return !AttachmentUtils::GetTargetableAttachmentsOnBoard(tile, model.GetBoard()).empty();
            };
            for (LoopLimit limit; moves().empty() && model.GetNumTilesInBoneyard() > 0; limit.Count()) {
                const std::vector<TileModel*>& pile = model.GetTilesInBoneyard();
                const double luck = static_cast<double>(std::ranges::count_if(pile, fits)) / std::ssize(pile);
                const double due = std::min(0.04 * std::ssize(player.hand.GetTiles()) + 0.06 * inVain, 1.0);
                const double help = player.IsHumanPlayer() && luck > 0.0 ? due : 0.0;
                Draws& row = draws[{player.IsHumanPlayer(), static_cast<int>(due * 5.0)}];
                row.expected += help + (1.0 - help) * luck;
                model.DrawRandomTileFromBoneyard(player);
                inVain = moves().empty() ? inVain + 1 : 0;
                row.fitting += inVain == 0;
                ++row.all;
            }
            if (!moves().empty()) model.PerformMove(player, moves().front());
            model.CycleToNextPlayer();
        }
    }
    for (const auto& [who, row] : draws) {
        EXPECT_NEAR(row.fitting, row.expected, 2.0 * std::sqrt(row.all))
            << (who.first ? "human, " : "opponent, ") << who.second << " fifths, " << row.all << " draws";
    }
}

// Fixture with two given hands; the other tiles are in the boneyard. The human player leads with the highest double.
class ScriptedRound : public testing::Test {
protected:
    GameModel& Deal(GameType argType, const std::string& argHuman, const std::string& argOpponent) {
        TutorialDealScriptableObject::SerializableRound round;
        round.playerHand = table::Script(argHuman);
        round.opponentHand = table::Script(argOpponent);
        deal = TutorialDealScriptableObject(argType, 150, {round});
        model = std::make_unique<GameModel>(0, deal);
        model->StartNewRound();
        return *model;
    }

    Player& Human() { return *model->GetPlayers()[0]; }
    Player& Opponent() { return *model->GetPlayers()[1]; }

    TutorialDealScriptableObject deal;
    std::unique_ptr<GameModel> model;
};

TEST_F(ScriptedRound, GoingOutScoresThePipsOfTheOtherHand) {
    Deal(GameType::Draw, "6|6", "6|5 2|0");
    ASSERT_TRUE(model->PerformMove(Human(), Move(Tile(*model, "6|6"))));
    EXPECT_TRUE(model->IsRoundOver());
    EXPECT_EQ(model->GetRoundWinner(), &Human());
    EXPECT_EQ(Human().totalScore, 13);
    expected_log::Expect("Attempting to draw from the boneyard while the round is over.");
    EXPECT_FALSE(model->DrawRandomTileFromBoneyard(Opponent()));
}

TEST_F(ScriptedRound, MovesScoreAtOnceInAllFives) {
    Deal(GameType::AllFives, "5|5 5|0 4|3", "3|2 5|2");
    ASSERT_TRUE(model->PerformMove(Human(), Move(Tile(*model, "5|5"))));
    EXPECT_EQ(Human().totalScore, 10);
    EXPECT_EQ(Human().roundScore, 10);
    EXPECT_EQ(Human().allFivesMidRoundScore, 10);
    EXPECT_FALSE(model->IsRoundOver());
    model->StartNewRound();
    EXPECT_EQ(Human().totalScore, 10);
    EXPECT_EQ(Human().roundScore, 0);
}

TEST_F(ScriptedRound, BlockThatWinsTheGameGivesTheOpponentNoPoints) {
    Deal(GameType::AllFives, "5|5", "1|0");
    for (LoopLimit limit; model->GetNumTilesInBoneyard() > 0; limit.Count()) model->DrawRandomTileFromBoneyard(Human());
    Human().hand.ClearHand();
    for (const char* tile : {"5|5", "6|6"}) Human().hand.AddToHand(Tile(*model, tile));
    Human().totalScore = 140;
    Opponent().totalScore = 145;
    ASSERT_TRUE(model->PerformMove(Human(), Move(Tile(*model, "5|5"))));
    EXPECT_EQ(model->GetRoundWinner(), &Opponent());
    EXPECT_EQ(Opponent().totalScore, 145);
    EXPECT_EQ(model->GetGameWinner(), &Human());
}

TEST_F(ScriptedRound, RefusedMoveLeavesTheTileInTheHand) {
    Deal(GameType::Draw, "6|6 4|3 2|1", "6|5 2|0");
    ASSERT_TRUE(model->PerformMove(Human(), Move(Tile(*model, "6|6"))));
    const std::string before = table::Names(Human().hand.GetTiles());
    expected_log::Expect("TryPlaceAtEnd can't attach the provided tile");
    expected_log::Expect("Unable to place tile on board.");
    EXPECT_FALSE(model->PerformMove(Human(), Move(Tile(*model, "4|3"), model->GetBoard().LeftAttachment())));
    EXPECT_EQ(table::Names(Human().hand.GetTiles()), before);
    expected_log::Expect("Unable to remove tile from player's hand.");
    EXPECT_FALSE(model->PerformMove(Human(), Move(Tile(*model, "6|5"), model->GetBoard().LeftAttachment())));
}

TEST(Award, IsTheOthersPipsMinusTheWinners) {
    const auto tiles = TileSet::CreateTilesForTileSet(TileSet::doubleSix);
    struct Case {
        std::vector<int> pips;
        int award;
    };
    for (const Case& row : {Case{{4, 10, 7, 12}, 25}, Case{{9, 12}, 3}, Case{{0, 11}, 11}, Case{{9, 9}, 0}}) {
        std::vector<Hand> hands(row.pips.size());
        std::vector<const Hand*> seats;
        for (std::size_t i = 0; i < hands.size(); ++i) {
            const auto tile = std::ranges::find(tiles, row.pips[i], [](const auto& any) { return any->TotalPips(); });
            hands[i].AddToHand(tile->get());
            seats.push_back(&hands[i]);
        }
        const Scorer scorer(GameConfig(GameType::AllFives, PlayerCount::Two, 100));
        EXPECT_EQ(scorer.CalculatePointsForEndOfRound(seats), row.award);
    }
}

}  // namespace

}  // namespace Tessaron
