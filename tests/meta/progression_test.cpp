#include "app/dictionary_storage.h"
#include "foundation/digest.h"
#include "localization/loc_key.h"
#include "meta/progression/progression_manager.h"
#include "platform/files/settings.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/loop_limit.h"

namespace QDZ {
namespace {

class SmallProgression : public QDZProgressionManager {
public:
    SmallProgression() {
        levelData.thresholds = {0, 0, 100, 200};
        const auto title = [](int id, std::uint32_t level, LocKey male, LocKey female) {
            return QDZTitleData{id, level, male, female};
        };
        titles = QDZProgressionTitleData({
            title(0, 1, LocKey::TESSARON_TITLE_001, LocKey::TESSARON_TITLE_001),
            title(1, 5, LocKey::TESSARON_TITLE_002, LocKey::TESSARON_TITLE_003),
            title(2, 10, LocKey::TESSARON_TITLE_004, LocKey::TESSARON_TITLE_004),
            title(3, 20, LocKey::TESSARON_TITLE_005, LocKey::TESSARON_TITLE_005),
        });
    }
};

class ProgressionTest : public FreshStage {
protected:
    ProgressionTest() : player(root.AddChild("progression").Add<SmallProgression>()) {
        TheSettings().Set("restore.progressionSalt", "0123456789abcdef");
        player.DoFirstUpdate();
    }

    SmallProgression& player;
};

TEST_F(ProgressionTest, RaisesTheLevelByTheEarnedExperience) {
    struct Case {
        std::uint32_t exp, level, left;
    };
    for (const Case& award : {Case{350, 3, 50}, {300, 4, 150}, {49, 4, 199}, {1, 5, 0}, {0, 5, 0}}) {
        player.AddExpToPlayer(award.exp, true);
        EXPECT_EQ(player.PlayerLevel(), award.level) << award.exp;
        EXPECT_EQ(player.Exp(), award.left) << award.exp;
    }
    EXPECT_EQ(player.GetTotalPlayerExp(), 700u);
    EXPECT_EQ(player.GetRemainingExpThresholdForNextPlayerLevel(), 200u);

    EXPECT_TRUE(player.GetDeltaWillLevel());
    EXPECT_EQ(player.GetDeltaCurrentLevel(), 1u) << "the bar starts with the oldest award";
    EXPECT_EQ(player.GetDeltaNextLevel(), 3u);
    int shown = 0;
    for (LoopLimit limit; player.DequeueProgressionDeltaQueue(); limit.Count()) ++shown;
    EXPECT_EQ(shown, 5);
    EXPECT_EQ(player.GetDeltaCurrentLevel(), 5u);
}

TEST_F(ProgressionTest, RepeatsTheTitlesAtHigherLevels) {
    struct Case {
        std::uint32_t level;
        int title;
        std::string text;
    };
    for (const Case& row : {Case{4, 0, "Newcomer"},
                            {19, 2, "First Mover"},
                            {20, 3, "Pip Spotter"},
                            {40, 3, "Pip Spotter II"},
                            {41, 0, "Newcomer III"},
                            {45, 1, "Curious Guest III"}}) {
        player.SetPlayerLevel(row.level);
        const QDZTitleData* title = player.GetNewestTitleForLevel(row.level);
        ASSERT_TRUE(title);
        EXPECT_EQ(title->titleId, row.title) << row.level;
        EXPECT_EQ(player.GetPlayerTitleForData(*title), row.text);
    }
    EXPECT_EQ(player.GetNextTitleUnlocked(10)->level, 20u);
    EXPECT_EQ(player.GetRewardTextForPlayerLevel(5), "Your new title: Tile Turner or Curious Guest") << "either gender";
    EXPECT_FALSE(player.GetRewardTextForPlayerLevel(6));
}

TEST_F(ProgressionTest, KeepsAnOlderTitleChosenByThePlayer) {
    player.AddExpToPlayer(700, true);
    EXPECT_TRUE(player.IsTitleNew(1));
    KRTDictionaryStorage saved;
    player.SaveMyData(saved);
    EXPECT_EQ(saved.GetString("PROGRESSION_NEW_TITLES", ""), "1,");
    EXPECT_EQ(player.TitleId(), 0) << "the new level has not been shown yet";
    player.DequeueProgressionDeltaQueue();
    EXPECT_EQ(player.TitleId(), 1);
    player.SetSelectedTitleID(0);
    player.AddExpToPlayer(1000, true);
    player.DequeueProgressionDeltaQueue();
    EXPECT_EQ(player.TitleId(), 0);
}

TEST_F(ProgressionTest, SavesTheTitleOfALevelThatWasNotShown) {
    player.AddExpToPlayer(700, true);
    player.MarkAllTitlesAsSeen();  // otherwise loading would select the newest title by itself
    KRTDictionaryStorage saved;
    player.SaveMyData(saved);
    EXPECT_EQ(player.TitleId(), 0) << "the level can still be shown";
    player.ClearProgressionDeltaQueue();
    player.LoadMyData(saved);
    EXPECT_EQ(player.TitleId(), 1);
}

// Old saves of a level that was never shown do not contain the title of that level.
TEST_F(ProgressionTest, SelectsTheNewestUnseenTitleUnlessOneWasChosen) {
    struct Case {
        std::uint32_t level;
        int title;
        const char* unseen;
        int result;
    };
    for (const Case& row : {Case{5, 0, "1,", 1},
                            {7, 0, "1,", 1},
                            {20, 0, "1,2,3,", 3},
                            {20, 0, "2,3,", 0},
                            {5, 0, "", 0},
                            {21, 3, "0,", 0},
                            {21, 2, "0,", 2}}) {
        KRTDictionaryStorage saved;
        saved.SetUInt("Progression_Level", row.level);
        saved.SetInt("Progression_Title_ID", row.title);
        saved.SetString("PROGRESSION_NEW_TITLES", row.unseen);
        player.MarkAllTitlesAsSeen();
        player.LoadMyData(saved);
        EXPECT_EQ(player.TitleId(), row.result) << row.title << " at level " << row.level << ", unseen " << row.unseen;
    }
}

TEST_F(ProgressionTest, IsOnlyRaisedByASignedLink) {
    const auto link = [](const std::string& level, const std::string& salt) {
        return "tessaron://launch?prgrst=" + level + "&prgrsth=" + KRTUtil::CalcMD5(level + salt);
    };
    const std::string salt = "0123456789abcdef";
    struct Case {
        std::string level, salt, fault;
        std::uint32_t result;
    };
    for (const Case& row : {Case{"7", salt, "", 7},
                            {"3", salt, "", 7},
                            {"9", "guessed", "hash code does not match", 7},
                            {"many", salt, "out of range", 7},
                            {"0", salt, "out of range", 7},
                            {"2147483647", salt, "out of range", 7}}) {
        if (!row.fault.empty()) expected_log::Expect(row.fault);
        player.AttemptRestoreFromUrl(link(row.level, row.salt));
        EXPECT_EQ(player.PlayerLevel(), row.result) << row.level;
        EXPECT_EQ(player.Exp(), 0u);
    }
    EXPECT_EQ(player.TitleId(), 1) << "selected at once";
    EXPECT_EQ(player.GetNumNewTitles(), 0);
    EXPECT_EQ(player.PeekProgressionDeltaQueue(), nullptr);
}

TEST_F(ProgressionTest, RewardsTheFirstAndTheFifthWinOfADay) {
    FixedTime time(DateTime(2026, 3, 1, 12));
    const auto win = [this] { return player.AddExpForGameWon(false).GetPriorityBonusType(); };
    EXPECT_EQ(win(), BonusType::FirstWinOfTheDay);
    for (int i = 2; i <= 4; ++i) EXPECT_EQ(win(), BonusType::None);
    KRTDictionaryStorage saved;
    player.SaveMyData(saved);
    player.ResetAllProgression();
    player.LoadMyData(saved);
    EXPECT_EQ(win(), BonusType::FifthWinOfTheDay);
    time.now = DateTime(2026, 3, 3, 1);
    EXPECT_EQ(win(), BonusType::FirstWinOfTheDay);
    EXPECT_EQ(player.AddExpForGameWon(40, true).GetTotalExpApplied(), 65u) << "with 25 for a perfect game";
}

}  // namespace
}  // namespace QDZ
