#include "game/model/table.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

using table::Names;

TEST(Hand, GivesTheSlotFreedLastToTheNextTile) {
    const auto tiles = TileSet::CreateTilesForTileSet(TileSet::doubleSix);
    EXPECT_EQ(tiles[1]->ToString() + " " + tiles[7]->ToString(), "1|0 1|1");
    Hand hand;
    for (int i = 0; i < 4; ++i) hand.AddToHand(tiles[i].get());  // 0|0 1|0 2|0 3|0
    hand.RemoveFromHand(tiles[1].get());
    hand.RemoveFromHand(tiles[2].get());
    hand.AddToHand(tiles[4].get());
    EXPECT_EQ(Names(hand.GetTiles()), "0|0 4|0 3|0");
    hand.AddToHand(tiles[5].get());
    hand.AddToHand(tiles[6].get());
    EXPECT_EQ(Names(hand.GetTiles()), "0|0 5|0 4|0 3|0 6|0");
}

TEST(Deal, GivesTheHumanAnAnswerToTheOpponentsFirstDouble) {
    int corrected = 0;
    for (int seed = 0; seed < 2000; ++seed) {
        GameModel model(GameConfig(GameType::Draw, PlayerCount::Two, 100, seed));
        model.StartNewRound();
        const std::vector<TileModel*>& shuffled = model.GetAllTiles();
        std::vector<TileModel*> human(shuffled.begin(), shuffled.begin() + 7);
        std::vector<TileModel*> pile(shuffled.begin() + 14, shuffled.end());

        const Player& leader = *model.GetActivePlayer();
        const TileModel* lead = leader.hand.GetHighestValueDoubleInHand();
        const auto answers = [&](const TileModel* tile) { return lead && tile->HasValue(lead->majorValue); };
        if (leader.IsAIPlayer() && lead && std::ranges::none_of(human, answers)) {
            const auto answer = std::ranges::find_if(pile, answers);
            ASSERT_NE(answer, pile.end());
            std::swap(human.front(), *answer);
            std::rotate(answer, answer + 1, pile.end());
            ++corrected;
        }
        ASSERT_EQ(Names(model.GetHumanPlayer()->hand.GetTiles()), Names(human)) << "seed " << seed;
        ASSERT_EQ(Names(model.GetTilesInBoneyard()), Names(pile)) << "seed " << seed;
        const std::vector<Move> leads = model.GetPossibleMovesForPlayer(leader);
        ASSERT_TRUE(!lead || (leads.size() == 1 && leads[0].tileToPlace == lead)) << "seed " << seed;
    }
    EXPECT_GT(corrected, 20);
}

// With tiles up to double-five, each suit has only six tiles. A hand of seven then contains a whole suit often enough
// for this test.
TEST(Deal, NeverGivesAnOpponentAWholeSuit) {
    int corrected = 0;
    GameModel model(GameConfig(GameType::Draw, PlayerCount::Two, 100, 1, false, TileSet(5)));
    for (int round = 0; round < 10000; ++round) {
        model.StartNewRound();
        const std::vector<TileModel*>& shuffled = model.GetAllTiles();
        std::vector<TileModel*> hand(shuffled.begin(), shuffled.begin() + 7);
        for (int value = 0; value <= 5; ++value) {
            const auto shows = [=](const TileModel* tile) { return tile->HasValue(value); };
            if (std::ranges::count_if(hand, shows) < 6) continue;
            // Tiles are replaced from the front until one of the suit is replaced.
            const int leaving = shows(hand[0]) ? 1 : 2;
            hand.erase(hand.begin(), hand.begin() + leaving);
            hand.insert(hand.end(), shuffled.begin() + 14, shuffled.begin() + 14 + leaving);
            ++corrected;
        }
        ASSERT_EQ(Names(model.GetPlayers()[0]->hand.GetTiles()), Names(hand)) << "round " << round;
    }
    EXPECT_GT(corrected, 3);
}

TEST(Deal, LetsTheHighestDoubleLeadAndThenAlternates) {
    struct Case {
        std::string human, opponent;
        bool humanLeads;
        std::size_t leads;
    };
    const Case cases[] = {
        {"4|4 6|5 1|0 2|0 3|0 4|0 5|0", "5|5 2|1 3|1 4|1 5|1 6|1 3|2", false, 1},
        {"6|6 5|5 1|0 2|0 3|0 4|0 5|0", "4|4 2|1 3|1 4|1 5|1 6|1 3|2", true, 1},
        {"6|3 1|0 2|0 3|0 4|0 5|0 6|0", "5|4 2|1 3|1 4|1 5|1 6|1 3|2", true, 7},
        {"6|2 1|0 2|0 3|0 4|0 5|0 6|0", "5|4 2|1 3|1 4|1 5|1 6|1 3|2", false, 7},
    };
    for (const Case& row : cases) {
        TutorialDealScriptableObject::SerializableRound round;
        round.playerHand = table::Script(row.human);
        round.opponentHand = table::Script(row.opponent);
        const TutorialDealScriptableObject deal(GameType::Draw, 100, {round, round});
        GameModel model(0, deal);
        model.StartNewRound();
        EXPECT_EQ(model.GetActivePlayer()->IsHumanPlayer(), row.humanLeads) << row.human;
        EXPECT_EQ(model.GetPossibleMovesForPlayer(*model.GetActivePlayer()).size(), row.leads) << row.human;
        model.StartNewRound();
        EXPECT_EQ(model.GetActivePlayer()->IsHumanPlayer(), !row.humanLeads) << row.human;
        EXPECT_EQ(model.GetPossibleMovesForPlayer(*model.GetActivePlayer()).size(), 7u) << row.human;
    }
}

TEST(Deal, AllowsOnlyTheFirstTileForcedByTheLesson) {
    TutorialDealScriptableObject::SerializableRound round;
    round.playerHand = table::Script("6|6 6|4");
    round.forcedPlayerTileOnFirstMove = {6, 4};
    round.shouldShowScoringAssistance = false;
    const TutorialDealScriptableObject deal(GameType::AllFives, 100, {round});
    GameModel model(0, deal);
    model.StartNewRound();
    const std::vector<Move> moves = model.GetPossibleMovesForPlayer(*model.GetPlayers()[0]);
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_EQ(moves[0].tileToPlace->ToString(), "6|4");
    EXPECT_FALSE(model.GetScoringAssistanceEnabledForTutorialDealRound()) << "switched off by the lesson";
}

TEST(Deal, LetsTheOpponentDrawAsOftenAsTheLessonSays) {
    TutorialDealScriptableObject::SerializableRound round;
    round.boneyardDrawsPerTurn = {{.turn = 2, .tilesToDraw = 2}};
    const TutorialDealScriptableObject deal(GameType::Draw, 100, {round});
    GameModel model(0, deal);
    model.StartNewRound();
    std::string draws;
    for (int turn = 1; turn <= 3; ++turn) {
        for (LoopLimit limit; model.ShouldTutorialBotSpecialDraw(turn); limit.Count()) draws += std::to_string(turn);
    }
    EXPECT_EQ(draws, "22");
}

}  // namespace

}  // namespace Tessaron
