#include "app/dictionary_storage.h"
#include "foundation/digest.h"
#include "localization/loc_key.h"
#include "meta/leagues/leagues_manager.h"
#include "platform/base/random.h"
#include "platform/files/asset_folder.h"
#include "platform/files/settings.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/scratch_folder.h"

#include <algorithm>
#include <set>

namespace QDZ {
namespace {

struct Seat : QDZILeaguesPlayer {
    Seat(int argScore, bool argIsHuman) : score(argScore), isHuman(argIsHuman) {}
    int GetTotalScore() const override { return score; }
    bool IsHumanPlayer() const override { return isHuman; }
    int score;
    bool isHuman;
};

// Five leagues of 100 points each, with sixty other participants.
class SmallLeagues : public QDZLeaguesManager {
public:
    SmallLeagues() {
        leaguesConfiguration.pointsForGamePlacement = {8, -3};
        for (int i = 1; i <= 5; ++i) {
            QDZLeaguesTierDefinition tier;
            tier.tierTitle = LocKey::TESSARON_LEAGUES_TIER_NONE;
            tier.pointsToCompleteTier = 100 * i;
            tier.botDailyProgressionGamesModifier = 2.0f;
            tier.botDailyProgressionGamesMax = 10;
            leaguesConfiguration.tierDefinitions.push_back(tier);
        }
        for (int i = 0; i < 60; ++i) {
            leaguesConfiguration.participantDefinitions.emplace_back(LocKey::QDZ_LEAGUES_PARTICIPANT_NAME_000, 100 + i,
                                                                     "");
        }
    }

    void Finish(int argHumansScore, int argOpponentsScore) {
        const Seat human(argHumansScore, true), opponent(argOpponentsScore, false);
        const QDZILeaguesPlayer* const seats[]{&human, &opponent};
        UpdateLeaguesPointsForGameResult(seats);
        OnLeaguesGameCompleted();
    }
    QDZLeaguesTierDefinition& Tier(int argTier) {
        return leaguesConfiguration.tierDefinitions[static_cast<std::size_t>(argTier)];
    }
    void GiveUp() { OnLeaguesGameCompleted(); }
    using QDZLeaguesManager::leaguesConfiguration;

    bool IsLeaguesGameActive() const override { return false; }
    bool IsCurrentDealLeaguesGame() const override { return true; }
    void DealNextLeaguesGame() override {}
    std::string GetUsersCurrentName() const override { return "Me"; }
    std::shared_ptr<const Sprite> GetUsersCurrAvatar() const override { return nullptr; }
};

// Stands for the hub, which applies a promotion when it can show it.
struct Hub : QDZILeaguesUI {
    void InitUI() override {}
    void ShowPointsTally(const Image&, int) override {}
    void ShowLeaguesHubUI(bool) override {}
    void RefreshHubUI(bool, bool) override {}
    void ShowLeaguesInfoPopup() override {}
    void ShowLeaguesPromotedPopup() override {}
    void UpdateLeaguesAvatarUINickname(const std::string&) override {}
};

class LeaguesTest : public FreshStage {
protected:
    LeaguesTest() : leagues(root.AddChild("leagues").Add<SmallLeagues>()) {
        TheSettings().Set("restore.leaguesSalt", "0123456789abcd");
        SharedRandom().Seed(7);
        Load({});
        leagues.DoFirstUpdate();
    }

    void Load(KRTDictionaryStorage argSaved) { leagues.LoadMyData(argSaved); }
    KRTDictionaryStorage Save() {
        KRTDictionaryStorage saved;
        leagues.SaveMyData(saved);
        return saved;
    }
    QDZLeaguesParticipantData& Human() { return *leagues.GetHumanPlayerParticipantData(); }

    // Checks the conditions that must always be met.
    void ExpectPlayable() {
        const LeaguesParticipants& all = leagues.GetActiveParticipants();
        EXPECT_EQ(std::ssize(all), leagues.GetNumParticipantsInLeagueTier(leagues.GetCurrentLeagueTier()));
        std::set<int> ids;
        for (std::size_t i = 0; i < all.size(); ++i) {
            ids.insert(all[i]->uniqueId);
            EXPECT_EQ(all[i]->currentRankInTier, static_cast<int>(i) + 1);
            EXPECT_GE(all[i > 0 ? i - 1 : 0]->currentPoints, all[i]->currentPoints);
        }
        EXPECT_EQ(ids.size(), all.size()) << "a participant occurs twice";
        EXPECT_TRUE(ids.contains(1));
        const LeaguesParticipants opponents = leagues.GetActiveOpponentParticipants();
        ASSERT_EQ(opponents.size(), 1u);
        EXPECT_TRUE(ids.contains(opponents.front()->uniqueId));
        EXPECT_EQ(leagues.GetActiveLeaguesPlayer(0), leagues.GetHumanPlayerParticipantData());
    }

    FixedTime time{DateTime(2026, 3, 4, 12)};  // a Wednesday
    SmallLeagues& leagues;
};

TEST_F(LeaguesTest, StartWithThePlayerInLastPlace) {
    ExpectPlayable();
    EXPECT_EQ(Human().currentRankInTier, 10);
    EXPECT_EQ(leagues.GetPlayerCurrentPoints(), 0);
    for (const LeaguesParticipant& other : leagues.GetActiveParticipants()) {
        EXPECT_LE(other->currentPoints, 95) << "nobody can be promoted at the start";
    }
}

TEST_F(LeaguesTest, AwardPointsByThePlaceInEachGame) {
    struct Case {
        int human, opponent, points, received;
    };
    for (const Case& game : {Case{20, 100, 0, -3}, {100, 60, 8, 8}, {100, 100, 16, 8}, {0, 75, 13, -3}}) {
        const LeaguesParticipant opponent = leagues.GetActiveOpponentParticipants().front();
        leagues.Finish(game.human, game.opponent);
        EXPECT_EQ(Human().currentPoints, game.points);
        EXPECT_EQ(Human().pointsReceivedInLastGame, game.received);
        EXPECT_EQ(opponent->pointsReceivedInLastGame, game.received == 8 ? -3 : 8);
        ExpectPlayable();
    }
    EXPECT_EQ(leagues.GetPlayersHighestEarnedRating(), 16);
    for (const LeaguesParticipant& other : leagues.GetActiveParticipants()) {
        if (!other->isHumanPlayer) other->currentPoints = 13;
    }
    leagues.GiveUp();
    EXPECT_EQ(Human().currentPoints, 13);
    EXPECT_EQ(Human().currentRankInTier, 1) << "the player ranks first among equals";
    Load(Save());
    EXPECT_EQ(leagues.GetPlayersHighestEarnedRating(), 16);
}

TEST_F(LeaguesTest, DelayAPromotionUntilItIsShown) {
    leagues.uiManager = std::make_unique<Hub>();
    Human().SetPoints(192);
    const LeaguesParticipants before = leagues.GetActiveParticipants();
    leagues.Finish(100, 0);
    EXPECT_EQ(Human().currentPoints, 200);
    EXPECT_EQ(leagues.GetCurrentLeagueTier(), 0);
    EXPECT_EQ(leagues.GetActiveParticipants().size(), before.size());
    leagues.CheckForMissedPromotionFlow();
    EXPECT_EQ(leagues.GetCurrentLeagueTier(), 2) << "two leagues at once";
    EXPECT_EQ(leagues.GetLastSeenLeagueTier(), 1);
    ExpectPlayable();
    for (const LeaguesParticipant& other : leagues.GetActiveParticipants()) EXPECT_GE(other->currentPoints, 195);
    leagues.RefreshIsPromoting();
    EXPECT_EQ(leagues.GetLastSeenLeagueTier(), 2);
}

TEST_F(LeaguesTest, SimulateOtherParticipantsAfterADayWithGames) {
    struct Case {
        float gamesForEach;
        int most, played, simulated;
    };
    for (const Case& row : {Case{1.9f, 10, 3, 3}, {0.5f, 10, 3, 1}, {2.0f, 5, 4, 5}, {2.0f, 5, 0, 0}}) {
        Load({});
        leagues.Tier(0).botDailyProgressionGamesModifier = row.gamesForEach;
        leagues.Tier(0).botDailyProgressionGamesMax = row.most;
        leagues.Tier(0).pointsToCompleteTier = 1000;  // nobody is promoted
        for (int i = 0; i < row.played; ++i) leagues.GiveUp();
        const auto sum = [this] {
            int points = 0;
            for (const auto& each : leagues.GetActiveParticipants()) points += each->currentPoints;
            return points;
        };
        for (const auto& each : leagues.GetActiveParticipants()) each->SetPoints(each->isHumanPlayer ? 0 : 100);
        const int before = sum();
        KRTDictionaryStorage saved = Save();
        Load(saved);
        EXPECT_EQ(sum(), before) << "it is still the same day";
        time.now = time.now.AddDays(1);
        Load(saved);
        EXPECT_EQ(sum() - before, 5 * row.simulated) << row.gamesForEach << " " << row.played;
        time.now = time.now.AddDays(1);
        Load(Save());
        EXPECT_EQ(sum() - before, 5 * row.simulated) << "the player has not played since";
    }
}

TEST_F(LeaguesTest, ReplaceTheLastPlayerOfTheTopLeagueEveryWeek) {
    Human().SetPoints(450);
    leagues.UpdateLeaguesPromotionDataAndDisplayPopup();
    ASSERT_TRUE(leagues.IsAtMaxLeagueTier());
    EXPECT_EQ(leagues.GetActiveParticipants().size(), 20u);
    struct Case {
        int days;
        bool isReplaced;
    };
    // From a Wednesday to Saturday, to Sunday, to the next Saturday and to Sunday. Then the clock is set back by a
    // year.
    for (const Case& row : {Case{3, false}, {1, true}, {6, false}, {1, true}, {-365, true}}) {
        leagues.GiveUp();
        const LeaguesParticipant opponent = leagues.GetActiveOpponentParticipants().front();
        LeaguesParticipant last;  // neither the player nor the next opponent
        for (const LeaguesParticipant& each : leagues.GetActiveParticipants()) {
            each->SetPoints(500);
            if (!each->isHumanPlayer && each != opponent) last = each;
        }
        last->SetPoints(0);
        const int id = last->uniqueId;
        time.now = time.now.AddDays(row.days);
        Load(Save());
        EXPECT_EQ(leagues.GetActiveParticipants().back()->uniqueId != id, row.isReplaced) << row.days;
        ExpectPlayable();
    }
}

TEST_F(LeaguesTest, StayPlayableOverManyYears) {
    Random random(3);
    int highest = 0;
    for (int day = 0; day < 1500; ++day) {
        for (int game = random.NextInt(6); game > 0; --game) {
            if (random.NextInt(10) == 0) {
                leagues.GiveUp();
            } else {
                leagues.Finish(random.NextInt(100), random.NextInt(60));
            }
        }
        const int jumps[]{1, 1, 1, 2, 30, 365, -1, -400};
        time.now = time.now.AddDays(jumps[random.NextInt(8)]).AddHours(random.NextInt(24));
        Load(Save());
        ExpectPlayable();
        highest = std::max(highest, leagues.GetCurrentLeagueTier());
        if (leagues.IsAtMaxLeagueTier() && random.NextInt(20) == 0) Load({});
        if (HasFailure()) return;
    }
    EXPECT_EQ(highest, 4);
}

// In the lower leagues, opponents are ranked just below the player or well above. In the higher leagues, they can be
// anybody.
TEST_F(LeaguesTest, ChooseOpponentsNearThePlayer) {
    struct Case {
        int tier, rank;
        std::set<int> opponents;
    };
    for (const Case& row : {Case{0, 2, {3, 4, 5, 6, 7}},
                            {0, 7, {2, 3, 4, 8, 9, 10}},
                            {3, 7, {2, 3, 4, 8, 9, 10}},
                            {4, 3, {1, 2, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20}}}) {
        SCOPED_TRACE(testing::Message() << "league " << row.tier << ", rank " << row.rank);
        Load({});
        Human().SetPoints(100 * row.tier);
        if (row.tier > 0) leagues.UpdateLeaguesPromotionDataAndDisplayPopup();
        int points = 100 * row.tier + 80;
        Human().SetPoints(points - 4 * row.rank + 2);  // between two others
        for (const LeaguesParticipant& each : leagues.GetActiveParticipants()) {
            if (!each->isHumanPlayer) each->SetPoints(points -= 4);
        }
        std::set<int> met;
        for (int games = 0; games < 300; ++games) {
            leagues.GiveUp();
            ASSERT_EQ(Human().currentRankInTier, row.rank);
            met.insert(leagues.GetActiveOpponentParticipants().front()->currentRankInTier);
        }
        EXPECT_EQ(met, row.opponents);
    }
}

TEST_F(LeaguesTest, CanHaveGamesOfFourPlayersAndSpecialBots) {
    struct BotDefinition : QDZLeaguesBotParametersScriptableObject {
        std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const override {
            return std::make_shared<QDZILeaguesBotParameters>();
        }
    };
    Json file = *Json::Parse(R"({"playersPerGame": 4, "pointsByPlace": [9, 4, 0, -4], "leagues": [
        {"title": "TESSARON_LEAGUES_TIER_NONE", "points": 40},
        {"title": "TESSARON_LEAGUES_TIER_BRONZE_3", "points": 100, "bots": 2,
         "specialBots": [{"id": 900, "name": "QDZ_LEAGUES_PARTICIPANT_NAME_007"}]}]})");
    Json texts;
    for (const char* text : {"waiting", "ready", "resume", "resumeButton", "top", "next", "reached", "help"}) {
        texts.Set(text, "TESSARON_LEAGUES_GAME_READY");
    }
    file.Set("texts", texts);
    const ScratchFolder folder;
    ASSERT_TRUE(files::Replace(folder / "leagues.json", file.Write()));
    const auto readBots = [](ConfigReader& argReader, QDZLeaguesTierDefinition& argTier) {
        int count = 0;
        argReader.Read("bots", count);
        for (int i = 0; i < count; ++i) argTier.botsParameters.push_back(std::make_shared<BotDefinition>());
    };
    ASSERT_EQ(leagues.leaguesConfiguration.ReadFiles(folder / "leagues.json", Resources().Find("config/participants"),
                                                     readBots),
              "");

    Load({});
    EXPECT_EQ(leagues.GetActiveOpponentParticipants().size(), 3u);
    Human().SetPoints(40);
    leagues.UpdateLeaguesPromotionDataAndDisplayPopup();
    EXPECT_EQ(std::ranges::count(leagues.GetActiveParticipants(), 900, [](auto& each) { return each->uniqueId; }), 1);
    const LeaguesBotParameters bots = leagues.GetBotsForNewGame();
    EXPECT_EQ(bots.size(), 3u);
    EXPECT_EQ(std::ranges::count(bots, nullptr), 0);
}

TEST_F(LeaguesTest, StayPlayableAfterLoadingADamagedSave) {
    leagues.Finish(100, 0);
    leagues.GiveUp();
    const KRTDictionaryStorage good = Save();
    const std::string first = "CurrentTierParticipantData_0", second = "CurrentTierParticipantData_1";
    const std::vector<std::function<void(KRTDictionaryStorage&)>> damages{
        [](auto& saved) { saved.SetInt("CurrentTierIndex", 99); },
        [](auto& saved) { saved.SetInt("CurrentTierIndex", -2); },
        [](auto& saved) { saved.SetInt("BotsSeenByPlayerCount", 2'000'000'000); },
        [&](auto& saved) { saved.SetInt(first + "ParticipantID", saved.GetInt(second + "ParticipantID", 0)); },
        [&](auto& saved) { saved.SetInt(first + "CurrentPoints", -70); },
        [](auto& saved) { saved.SetInt("CurrentLeaguesGamePlayerIDs_1", 1); },
        [](auto& saved) {
            for (int i = 0; i < 10; ++i) {
                saved.SetBool("CurrentTierParticipantData_" + std::to_string(i) + "IsHumanPlayer", false);
            }
        },
        [](auto& saved) {
            for (int i = 0; i < 10; ++i) {
                saved.SetBool("CurrentTierParticipantData_" + std::to_string(i) + "IsHumanPlayer", true);
            }
        },
    };
    expected_log::IgnoreAll();
    for (std::size_t i = 0; i < damages.size(); ++i) {
        SCOPED_TRACE(i);
        KRTDictionaryStorage saved = good;
        damages[i](saved);
        Load(saved);
        ExpectPlayable();
    }
}

TEST_F(LeaguesTest, AreOnlyRaisedByASignedLink) {
    const auto link = [](const std::string& tier, const std::string& salt) {
        return "tessaron://launch?lrst=" + tier + "&lrsth=" + KRTUtil::CalcMD5(tier + salt);
    };
    const std::string salt = "0123456789abcd";
    struct Case {
        std::string tier, salt, fault;
        int result;
    };
    for (const Case& row : {Case{"2", salt, "", 2},
                            {"1", salt, "", 2},
                            {"3", "guessed", "hash code does not match", 2},
                            {"5", salt, "index invalid", 2},
                            {"4", salt, "", 4}}) {
        if (!row.fault.empty()) expected_log::Expect(row.fault);
        leagues.AttemptRestoreFromUrl(link(row.tier, row.salt));
        EXPECT_EQ(leagues.GetCurrentLeagueTier(), row.result) << row.tier;
        EXPECT_EQ(leagues.GetPlayerCurrentPoints(), 100 * row.result);
        ExpectPlayable();
    }
    EXPECT_FALSE(leagues.ShouldShowAdForDeal());
    EXPECT_TRUE(leagues.ShouldShowAdForDeal());
}

}  // namespace
}  // namespace QDZ
