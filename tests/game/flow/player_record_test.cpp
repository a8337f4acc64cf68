#include "game/flow/player_record.h"
#include "game/flow/game_without_table.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_progression_manager.h"
#include "game/managers/game_statistics.h"
#include "game/written_events.h"

#include <map>

namespace Tessaron {
namespace {

class PlayerRecord : public GameWithoutTable {
protected:
    PlayerRecord() {
        KRTDictionaryStorage nothing;
        Statistics().LoadMyData(nothing);
        managers.Add<TessaronProgressionManager>().LoadMyData(nothing);
    }

    static TessaronStatistics& Statistics() { return TessaronStatistics::instance; }
    static int Losses(GameType argType) { return Statistics().GetTotalLossesByGameType(argType); }
};

TEST_F(PlayerRecord, CountsRoundsDrawsAndPoints) {
    StartWithoutLessons();
    std::uint32_t experience = 0;
    for (const GameType type : {GameType::AllFives, GameType::Draw, GameType::AllFives}) {
        TessaronUserSettings::instance.gameType = type;
        const int dealt = Statistics().numGamesEverDealt,
                  rounds = Statistics().GetNumberOfRoundsCompletedByGameType(type);
        const int byHuman = Statistics().GetBoneyardDrawsPlayerByGameType(type);
        const int byBot = Statistics().GetBoneyardDrawsBotByGameType(type);
        Logic().DealNextGame();
        std::map<int, std::pair<int, int>> draws;  // by round; updated until the round has ended
        do {
            draws[Game().GetCurrentRoundNumber()] = {Game().GetHumanPlayerBoneyardTileDrawn(),
                                                     Game().GetAiPlayerBoneyardTileDrawn()};
        } while (PlayStep());
        int human = 0, bot = 0;
        for (const auto& [round, drawn] : draws) {
            human += drawn.first;
            bot += drawn.second;
        }
        EXPECT_EQ(Statistics().numGamesEverDealt - dealt, 1);
        EXPECT_EQ(Statistics().GetNumberOfRoundsCompletedByGameType(type) - rounds, Game().GetCurrentRoundNumber());
        EXPECT_EQ(Statistics().GetBoneyardDrawsPlayerByGameType(type) - byHuman, human);
        EXPECT_EQ(Statistics().GetBoneyardDrawsBotByGameType(type) - byBot, bot);
        const int exp = 40 * (Game().GetCurrentRoundNumber() - 1) + Game().GetConfig().scoreToWin;
        experience += static_cast<std::uint32_t>(exp);
        EXPECT_EQ(QDZProgressionManager::instance->GetTotalPlayerExp(), experience) << "won or lost";
    }
    const int wins = Statistics().GetTotalWinsByGameType(GameType::AllFives);
    EXPECT_EQ(wins + Losses(GameType::AllFives), 2);
    EXPECT_GT(Statistics().GetPlayersCountOfAllFivesPoint(), 0);
    EXPECT_GT(Statistics().GetBotsCountOfAllFivesPoint(), 0);
    Wait(10.0f);
    EXPECT_EQ(QDZProgressionManager::instance->PeekProgressionDeltaQueue(), nullptr) << "all experience has been shown";
}

TEST_F(PlayerRecord, EarnsTheWinningScoreAsExperience) {
    StartWithoutLessons();
    const auto expectEarned = [](GameType argType, const auto& argScores) {
        for (const int score : argScores) {
            Logic().DealGame(GameConfig(argType, PlayerCount::Two, score));
            Game().GetHumanPlayer()->totalScore = score;
            const auto earned = TessaronProgressionManager::gameInstance->AddExpForGameWon(false);
            EXPECT_EQ(earned.GetTotalExpApplied(), static_cast<std::uint32_t>(score));
        }
    };
    expectEarned(GameType::AllFives, TessaronUserSettings::winningScoreOptionsAllFives);
    expectEarned(GameType::Draw, TessaronUserSettings::winningScoreOptionsDraw);
}

TEST_F(PlayerRecord, CountsAForfeitedGameAsLostUnlessTheTypeChangedBeforeAMove) {
    struct Case {
        const char* what;
        bool isMoveMade, isTypeChanged, isDealtOver;
        int losses;
    };
    for (const Case& row :
         {Case{"forfeited", false, false, false, 1}, Case{"game type changed", false, true, false, 0},
          Case{"after a move", true, true, false, 1}, Case{"next game dealt", false, true, true, 1}}) {
        SCOPED_TRACE(row.what);
        TessaronUserSettings::instance.gameType = GameType::AllFives;
        StartWithoutLessons();
        Logic().DealNextGame();
        while (!Game().GetActivePlayer()->IsHumanPlayer()) PlayStep();
        while (row.isMoveMade && Game().GetHumanPlayer()->hand.GetTiles().size() > 6) PlayStep();
        const int before = Losses(GameType::AllFives);
        if (row.isTypeChanged) TessaronUserSettings::instance.gameType = GameType::Draw;
        row.isDealtOver ? Logic().DealNextGame() : static_cast<void>(Logic().ForfeitGame());
        EXPECT_EQ(Losses(GameType::AllFives) - before, row.losses);
    }
}

TEST_F(PlayerRecord, ReportsTheGameInWhichAnEventHappened) {
    StartWithoutLessons();
    Logic().DealNextGame();
    TessaronUserSettings::instance.gameType = GameType::Draw;
    const TessaronAnalyticsEvents::GameWon event(0);
    Logic().DealNextGame();  // before a service has read the event
    AnalyticsParameters parameters;
    event.FillFlurryParameters(parameters);
    EXPECT_EQ(parameters["parameter_gamemode"], "All Fives");
}

TEST_F(PlayerRecord, EarnsExperienceInLessonsButCountsNoGames) {
    Start();
    ASSERT_TRUE(Game().IsTutorialDeal());
    const int rounds = Game().GetCurrentRoundNumber();
    while (PlayStep()) {
    }
    EXPECT_EQ(Statistics().GetNumberOfGamesCompletedByGameType(GameType::AllFives), 0);
    EXPECT_EQ(QDZProgressionManager::instance->GetTotalPlayerExp(),
              75u + 40u * static_cast<unsigned>(Game().GetCurrentRoundNumber() - rounds));

    Logic().DealNextGame();
    ASSERT_TRUE(Game().IsTutorialDeal());
    while (!Game().DidHumanPlayerMakeAnyMoveThisGame()) PlayStep();
    Logic().ForfeitGame();
    EXPECT_EQ(Losses(GameType::AllFives), 0) << "a skipped lesson is no loss";
}

TEST_F(PlayerRecord, AddsLeaguePointsOnceDespiteRestarts) {
    StartWithoutLessons();
    Logic().DealNextGame();
    Game().GetHumanPlayer()->totalScore = Game().GetConfig().scoreToWin - 1;  // so that the human player wins
    while (PlayStep()) {
    }
    const int points = QDZLeaguesManager::instance->GetPlayerCurrentPoints();
    EXPECT_GT(points, 0);
    Restart();
    Restart();
    EXPECT_EQ(QDZLeaguesManager::instance->GetPlayerCurrentPoints(), points) << "restarted while the result is shown";
    Logic().DealNextGame();
    Game().GetHumanPlayer()->totalScore = Game().GetConfig().scoreToWin - 1;
    while (PlayStep()) {
    }
    EXPECT_GT(QDZLeaguesManager::instance->GetPlayerCurrentPoints(), points) << "the next game must count, too";
}

TEST_F(PlayerRecord, ReportsTheEndWithTheExperienceForIt) {
    struct : Tracked, KRTIEventLog {
        void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override {
            if (dynamic_cast<const TessaronAnalyticsEvents::RoundEnd*>(argEvent.get()))
                experience.push_back(QDZProgressionManager::instance->GetTotalPlayerExp());
        }
        void PopulateAllTreasureDataParameters(Json&) const override {}
        std::vector<std::uint32_t> experience;
    } events;
    KRTIEventLog::instance = &events;
    StartWithoutLessons();
    TessaronUserSettings::instance.gameType = GameType::Draw;
    Logic().DealNextGame();
    while (PlayStep()) {
    }
    const int lastRound = Game().GetCurrentRoundNumber();
    std::vector<std::uint32_t> expected;
    for (int round = 1; round < lastRound; ++round) expected.push_back(40 * static_cast<std::uint32_t>(round));
    expected.push_back(static_cast<std::uint32_t>(40 * (lastRound - 1) + Game().GetConfig().scoreToWin));
    EXPECT_EQ(events.experience, expected);
}

TEST_F(PlayerRecord, ReportsTheFirstVictoryButNoneInALesson) {
    WrittenEvents events;
    KRTIEventLog::instance = &events;
    const auto win = [&] {
        events.lines.clear();
        Game().GetHumanPlayer()->totalScore = 1000;
        player_record::RecordGameEnd(Game(), 0);
        return std::ranges::count(events.lines, "Games Won: 1");
    };
    StartWithoutLessons();
    Logic().DealNextGame();
    EXPECT_EQ(win(), 1);
    Start();
    ASSERT_TRUE(Game().IsTutorialDeal());
    EXPECT_EQ(win(), 0);
}

}  // namespace
}  // namespace Tessaron
