#include "game/bots/bot_factory.h"
#include "game/bots/bot_levels.h"
#include "game/bots/tournament_game_logic.h"
#include "game/bots/tournament_runner.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <future>

namespace Tessaron {

namespace {

std::vector<std::unique_ptr<BotBase>> Bots(int argCount) {
    std::vector<std::unique_ptr<BotBase>> bots;
    for (int id = 0; id < argCount; ++id) {
        bots.push_back(BotFactory::CreateRulesBot(id, std::string(1, static_cast<char>('A' + id)),
                                                  std::make_shared<RulesBotParameters>()));
    }
    return bots;
}

std::optional<TournamentResults> Play(const std::vector<std::unique_ptr<BotBase>>& argBots,
                                      const TournamentConfig& argConfig) {
    std::promise<std::optional<TournamentResults>> finished;
    const auto runner =
        TournamentRunner::Run(argBots, argConfig, [&](const auto& results) { finished.set_value(results); });
    return finished.get_future().get();
}

TEST(Tournament, PlaysTheSameNumberOfGamesInEveryMatch) {
    struct Case {
        int bots;
        PlayerCount seats;
        int games, gamesPerBot;
    };
    for (const Case& row :
         {Case{2, PlayerCount::Two, 20, 20}, Case{4, PlayerCount::Two, 120, 60}, Case{5, PlayerCount::Four, 100, 80}}) {
        const auto results = Play(Bots(row.bots), {.botsPerGame = row.seats, .numGamesToPlayPerMatch = 20, .seed = 5});
        ASSERT_TRUE(results);
        int wins = 0;
        for (const TournamentResultsPerBot& bot : results->resultsPerBot) {
            wins += bot.totalWins;
            EXPECT_FLOAT_EQ(bot.winPercentage, static_cast<float>(bot.totalWins) / static_cast<float>(row.gamesPerBot));
        }
        EXPECT_EQ(wins, row.games);
    }
    EXPECT_EQ(Play(Bots(2), {.numGamesToPlayPerMatch = 0})->resultsPerBot[0].winPercentage, 0.0f);
    EXPECT_EQ(TournamentRunner::GetNumberOfMatchesInTournament(6, 4), 15);
    EXPECT_EQ(TournamentRunner::GetNumberOfMatchesInTournament(100, 50), std::numeric_limits<int>::max());
    EXPECT_EQ(TournamentRunner::GetUniqueCombinations(std::vector{1, 2, 3, 4}, 2),
              (std::vector<std::vector<int>>{{1, 2}, {1, 3}, {1, 4}, {2, 3}, {2, 4}, {3, 4}}));
}

TEST(Tournament, CountsNoGamesOfACancelledTournament) {
    constexpr int kEndless = 100'000;
    TournamentRunner runner;
    const auto bots = Bots(2);
    std::promise<bool> cancelled;
    ASSERT_TRUE(runner.RunTournament(bots, {.numGamesToPlayPerMatch = kEndless},
                                     [&](const auto& results) { cancelled.set_value(!results); }));
    expected_log::Expect("Tournament is already running.");
    EXPECT_FALSE(runner.RunTournament(bots, {}, nullptr));
    EXPECT_TRUE(runner.Cancel());
    EXPECT_TRUE(runner.GetStatus().WasTournamentCancelled());

    std::promise<TournamentResults> finished;
    ASSERT_TRUE(runner.RunTournament(bots, {.numGamesToPlayPerMatch = 30},
                                     [&](const auto& results) { finished.set_value(*results); }));
    const TournamentResults results = finished.get_future().get();
    EXPECT_EQ(results.resultsPerBot[0].totalWins + results.resultsPerBot[1].totalWins, 30);
    EXPECT_TRUE(cancelled.get_future().get());
    EXPECT_FALSE(runner.Cancel());
}

// Returns a tile of its opponent, or no move at all.
class FaultyBot : public BotBase {
public:
    explicit FaultyBot(bool argReturnsMove) : BotBase(0, "Faulty"), returnsMove(argReturnsMove) {}
    std::optional<Move> DecideMove(const GameModel& argGame, const Player&) override {
        if (!returnsMove) return std::nullopt;
        return Move(argGame.GetNextPlayer()->hand.GetTiles().front());
    }

private:
    bool returnsMove;
};

class GameOfFaultyBots : public TournamentGameLogic {
public:
    explicit GameOfFaultyBots(bool argReturnsMove)
        : TournamentGameLogic(GameConfig(GameType::Draw, PlayerCount::Two, 100, 1, false), {}) {
        for (int seat = 0; seat < 2; ++seat) bots.push_back(std::make_unique<FaultyBot>(argReturnsMove));
    }
};

TEST(Tournament, EndsAGameWithAnErrorIfABotReturnsAnImpossibleMove) {
    TournamentStatus status;
    status.Start();
    expected_log::Expect("Unable to remove tile from player's hand");
    expected_log::Expect("bot Faulty returned an impossible move: ");
    EXPECT_FALSE(GameOfFaultyBots(true).Play(status));
    expected_log::Expect("bot Faulty returned an impossible move: none");
    EXPECT_FALSE(GameOfFaultyBots(false).Play(status));
}

TEST(BotLevels, WinClearlyMoreGamesTheHigherTheyAre) {
    BotLevels levels;
    ASSERT_EQ(levels.ReadFile("assets/config/bots.json"), "");
    for (const GameType type : {GameType::Draw, GameType::AllFives}) {
        std::vector<std::unique_ptr<BotBase>> bots;
        bots.push_back(BotFactory::CreateRulesBot(0, "Novice", levels.opponents.front().For(type)));
        bots.push_back(BotFactory::CreateRulesBot(1, "Middle", levels.opponents[4].For(type)));
        bots.push_back(BotFactory::CreateRulesBot(2, "Champion", levels.opponents.back().For(type)));
        const auto results =
            Play(bots, {.gameType = type, .scoreToWin = 100, .numGamesToPlayPerMatch = 60, .seed = 1})->resultsPerBot;
        EXPECT_GT(results[1].totalWins, results[0].totalWins + 20);
        EXPECT_GT(results[2].totalWins, results[1].totalWins + 20);
    }
}

TEST(Tournament, RefusesASingleBot) {
    TournamentRunner runner;
    expected_log::Expect("There must be at least 2 bots in the tournament.");
    EXPECT_FALSE(runner.RunTournament(Bots(1), {}, nullptr));
}

TEST(Tournament, SortsAndFormatsItsResults) {
    TournamentResults results{
        {{.botUniqueID = 1, .botName = "Ann", .totalWins = 1, .winPercentage = 1.0f / 3.0f, .totalScore = 90},
         {.botUniqueID = 2, .botName = "bob", .totalWins = 2, .winPercentage = 0.15f, .totalScore = 80}}};
    results.GetSortedResults(ResultsSortingProperty::Name, ResultsOrder::Descending);
    EXPECT_EQ(results.ToCSV(), "Name,ID,Win Rate,Total Wins,Total Score\nbob,2,15,2,80\nAnn,1,33.33334,1,90\n");
    results.GetSortedResults(ResultsSortingProperty::Wins, ResultsOrder::Ascending);
    EXPECT_EQ(results.ToString(),
              "Name: Ann, ID: 1, Win Rate: 33.33%, Total Wins: 1, Total Score: 90\n"
              "Name: bob, ID: 2, Win Rate: 15%, Total Wins: 2, Total Score: 80\n");
}

}  // namespace

}  // namespace Tessaron
