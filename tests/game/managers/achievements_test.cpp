#include "app/dictionary_storage.h"
#include "game/league_place.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/game_progression_manager.h"
#include "game/managers/game_statistics.h"
#include "game/managers/user_settings.h"
#include "localization/loc_key.h"
#include "support/fresh_stage.h"

#include <set>

namespace Tessaron {
namespace {

class Achievements : public FreshStage {
protected:
    Achievements()
        : leagues(root.AddChild("leagues").Add<TessaronLeaguesManager>()),
          progression(root.AddChild("progression").Add<TessaronProgressionManager>()) {
        KRTDictionaryStorage nothing;
        TessaronStatistics::instance.LoadMyData(nothing);
        leagues.LoadMyData(nothing);
        progression.LoadMyData(nothing);
    }

    TessaronLeaguesManager& leagues;
    TessaronProgressionManager& progression;
};

// A missing text or picture is logged as an error, which fails the test.
TEST_F(Achievements, LeaguesHaveAllTextsAndPictures) {
    const QDZLeaguesConfiguration& tables = leagues.Configuration();
    EXPECT_EQ(tables.tierDefinitions.size(), 20u);
    EXPECT_EQ(tables.participantDefinitions.size(), 207u);
    std::set<std::string> names;
    for (const QDZLeaguesParticipantDefinition& participant : tables.participantDefinitions) {
        EXPECT_TRUE(participant.GetAvatar());
        names.insert(LocStringExtentions::Get(participant.GetName()));
    }
    EXPECT_EQ(names.size(), 207u);
    for (const QDZLeaguesTierDefinition& tier : tables.tierDefinitions) {
        for (const std::string& picture : tier.GetBadgeSprites()) EXPECT_TRUE(pictures::Find(picture));
        EXPECT_TRUE(pictures::Find(tier.pointsBadgeSprite));
    }
    EXPECT_EQ(progression.GetPlayerTitle(), LocString(LocKey::TESSARON_TITLE_001));
}

TEST_F(Achievements, LeaguesChangeTheOpponentForEveryGame) {
    for (int game = 0; game < 100; ++game) {
        const LeaguesParticipants last = leagues.GetActiveOpponentParticipants();
        leagues.ForfeitLeaguesGame();
        EXPECT_NE(leagues.GetActiveOpponentParticipants(), last);
        EXPECT_TRUE(leagues.GetBotsForNewGame().front());
    }
}

TEST_F(Achievements, HigherLeaguesHaveStrongerOpponents) {
    const auto habits = [](const QDZILeaguesBotParameters& bot) {
        std::vector<std::pair<bool, int>> habits;
        for (const BotRule* rule : dynamic_cast<const RulesBotParameters&>(bot).GetRules()) {
            habits.emplace_back(rule->IsRuleEnabled(), rule->GetRuleWeight());
        }
        return habits;
    };
    BotLevels levels;
    ASSERT_EQ(levels.ReadFile("assets/config/bots.json"), "");
    for (const GameType type : {GameType::Draw, GameType::AllFives}) {
        TessaronUserSettings::instance.gameType = type;
        std::vector<std::ptrdiff_t> met;  // index of the opponents' level in each league; 0 is the weakest
        for (int tier = 0; tier < std::ssize(leagues.Configuration().tierDefinitions); ++tier) {
            JoinLeague(leagues, tier, 5);
            const auto level = std::ranges::find(levels.opponents, habits(*leagues.GetBotsForNewGame().front()),
                                                 [&](const BotLevels::Level& each) { return habits(*each.For(type)); });
            met.push_back(level - levels.opponents.begin());
        }
        EXPECT_TRUE(std::ranges::is_sorted(met)) << testing::PrintToString(met);
        EXPECT_EQ(std::set(met.begin(), met.end()).size(), levels.opponents.size() - 1)
            << "all but the Champion: " << testing::PrintToString(met);
    }
}

TEST_F(Achievements, LoadTheNumberOfGamesFromAnEarlierVersion) {
    KRTDictionaryStorage saved;
    saved.SetInt("Statistics_GamesDealtEver", 12);
    TessaronStatistics::instance.LoadMyData(saved);
    EXPECT_EQ(TessaronStatistics::instance.numGamesEverDealt, 12);
    EXPECT_EQ(TessaronStatistics::instance.GetTotalWinsByGameType(GameType::AllFives), 0);
}

TEST_F(Achievements, KeepTheNumberOfGamesIfAnotherDeviceHasBeenReset) {
    TessaronStatistics statistics;
    statistics.UpdateGameStartStatistics(GameType::Draw);
    KRTDictionaryStorage cloud;
    cloud.SetInt("latestResetRequestCounter", 1);
    statistics.MergeNewDataFromCloud(cloud, nullptr);
    EXPECT_FALSE(statistics.GetRecord("gamesDealt")->HasValidData());
    EXPECT_EQ(statistics.numGamesEverDealt, 1);
}

TEST_F(Achievements, ShowStatisticsThatThePlayerCanReset) {
    TessaronStatistics& statistics = TessaronStatistics::instance;
    GameModel game(GameConfig(GameType::Draw, PlayerCount::Two, 75));
    game.StartNewRound();
    game.GetHumanPlayer()->totalScore = 80;
    game.GetHumanPlayer()->roundScore = 30;
    statistics.UpdateRoundCompleteStatistics(game);
    for (const int hints : {0, 1, 0}) statistics.UpdateGameWonStatistics({game, hints});
    statistics.UpdateGameLostStatistics(game);
    statistics.UpdateGameWonStatistics({game, 2});
    EXPECT_EQ(statistics.GetCurrentWinStreakByGameType(GameType::Draw), 1);
    EXPECT_EQ(statistics.GetLongestWinStreakByGameType(GameType::Draw), 3);
    EXPECT_EQ(statistics.GetNumberOfGamesWonNoHintByGameType(GameType::Draw), 2);
    progression.AddExpToPlayer(250, true);

    std::map<std::string, std::string> rows;
    std::string sections;
    for (const auto& entry : statistics.GetListViewEntriesForStatisticsMenu()) {
        if (const auto* row = dynamic_cast<const QDZListViewEntryModelStat*>(entry.get())) {
            rows[row->ID] = row->name + ": " + row->stat(Culture::Invariant());
        } else {
            sections += entry->ID + " ";
        }
    }
    EXPECT_EQ(sections, "Header_AllFives Header_Draw Header_Leagues LEVELING ");
    EXPECT_EQ(rows["Wins_Draw"], "Games won: 4 (80%)");
    EXPECT_EQ(rows["Wins_AllFives"], "Games won: 0 (0%)");
    EXPECT_EQ(rows["GameHighScore_Draw"], "Best score in a game: 80");
    EXPECT_EQ(rows["RoundAverageScore_Draw"], "Average score in a round: 30.00");
    EXPECT_EQ(rows["RoundHighScore_Draw"], "Best score in a round: 30");
    EXPECT_EQ(rows["MostRoundsPerGame_Draw"], "Most rounds in a game: 1");
    EXPECT_EQ(rows["GameAverageScore_AllFives"], "Average score in a game: 0.00");
    EXPECT_EQ(rows["LeaguesHighestRating"], "Best league (points): Novice (0)");
    EXPECT_EQ(rows["TOTAL_XP"], "Total XP: 250");

    statistics.ResetAllRecords();
    EXPECT_EQ(statistics.GetTotalWinsByGameType(GameType::Draw), 0);
    EXPECT_EQ(statistics.numGamesEverWon, 4) << "the player cannot reset this number";

    KRTDictionaryStorage saved, again;
    saved.SetBool("StatisticsHeaderLeaguesCollapsed", true);
    statistics.LoadMyData(saved);
    statistics.SaveMyData(again);
    EXPECT_TRUE(again.GetBool("StatisticsHeaderLeaguesCollapsed", false));
}

}  // namespace
}  // namespace Tessaron
