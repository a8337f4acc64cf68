#include "app/dictionary_storage.h"
#include "features/sample_goals.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/time_zone.h"

#include <optional>
#include <random>
#include <set>

namespace QDZ {
namespace {

using Slot = int;

class DailyGoalsTest : public FreshStage {
protected:
    DailyGoalsTest() {
        SampleGame::gamesWon = 0;
        Start(false);
    }
    void Start(bool argHasStarGoal, KRTDictionaryStorage* argSave = nullptr) {
        if (goals) goals->GetNode().Destroy();
        goals = &root.AddChild("goals").Add<SampleGoalsManager>(argHasStarGoal);
        if (argSave) goals->LoadMyData(*argSave);
        goals->DoFirstUpdate();
    }
    void Restart() {
        KRTDictionaryStorage save;
        goals->SaveMyData(save);
        Start(goals->NumGoalSlots() == 4, &save);
    }
    void SkipStarters() {
        for (int day = 0; day < 3; ++day) NextDay();
    }
    void NextDay() {
        time.now = time.now.AddDays(1);
        goals->RefreshGoalsIfNeeded(false);
    }
    QDZGoal& Goal(Slot argSlot) const { return *goals->GetActiveGoalAtIndex(argSlot); }
    void Reach(Slot argSlot) { Goal(argSlot).SetGoalState(QDZGoal::GoalState::Achieved); }

    FixedTime time{DateTime(2026, 3, 3, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime()};
    Ref<SampleGoalsManager> goals;
};

TEST_F(DailyGoalsTest, BeginWithStarterGoalsAndAreReplacedAtMidnight) {
    EXPECT_EQ(Goal(0).name, "FirstWin");
    EXPECT_EQ(Goal(2).name, "FirstWins");
    const int experience = goals->TotalXPEarnedFromGoals();
    goals->Play({}, true);
    EXPECT_EQ(goals->TotalXPEarnedFromGoals(), experience + Goal(0).xpAwarded);

    time.now = DateTime(2026, 3, 3, 23, 59, 55, DateTime::Kind::Local).ToUniversalTime();
    goals->DoUpdate({0.2f, 60.0f});
    EXPECT_EQ(Goal(0).name, "FirstWin");
    time.now = time.now.AddSeconds(6);
    goals->DoUpdate({0.2f, 6.0f});
    EXPECT_EQ(Goal(0).name, "FirstDoubles");
    EXPECT_EQ(goals->GetOldGoalAtIndex(0)->name, "FirstWin");
}

TEST_F(DailyGoalsTest, BecomeEasierWhenSkipped) {
    SkipStarters();
    using enum QDZGoal::GoalDifficulty;
    struct Case {
        Slot slot;
        std::vector<QDZGoal::GoalDifficulty> afterEachSkip;
    };
    for (const Case& row :
         {Case{0, {Easy, Easy}}, Case{1, {Medium, Medium, Easy}}, Case{2, {Medium, Medium, Medium, Easy}}}) {
        for (const auto difficulty : row.afterEachSkip) {
            const int old = Goal(row.slot).goalID;
            goals->SkipGoalAtIndex(row.slot);
            EXPECT_EQ(Goal(row.slot).difficulty, difficulty);
            EXPECT_EQ(Goal(row.slot).isEased, difficulty != SampleGoalsManager::GetDefaultDifficultyForSlot(row.slot));
            EXPECT_NE(Goal(row.slot).goalID, old);
        }
    }
    NextDay();
    EXPECT_EQ(Goal(2).difficulty, Hard);
}

TEST_F(DailyGoalsTest, AwardTheBonusWithTheThirdStandardGoal) {
    Start(true);
    SkipStarters();
    const auto process = [&] {
        const int before = goals->TotalXPEarnedFromGoals();
        goals->ProcessCompletedGoals();
        return goals->TotalXPEarnedFromGoals() - before;
    };
    Reach(0);
    Reach(3);
    EXPECT_EQ(process(), Goal(0).xpAwarded + Goal(3).xpAwarded + Goal(3).starXpBonus);
    Reach(1);
    EXPECT_EQ(process(), Goal(1).xpAwarded);
    Restart();
    Reach(2);
    EXPECT_EQ(process(), Goal(2).xpAwarded + goals->BonusExperience());
    EXPECT_EQ(process(), 0);
    EXPECT_EQ(goals->NumTimesBonusEarned(), 1);
}

// The game in which the goal was achieved continues after midnight, or the player leaves until the next day.
TEST_F(DailyGoalsTest, AreStillRewardedOnTheNextDay) {
    for (const bool isLeft : {false, true}) {
        const int before = goals->TotalXPEarnedFromGoals(), reward = Goal(0).xpAwarded;
        Reach(0);
        if (isLeft) {
            time.now = time.now.AddDays(1);
            Restart();
        } else {
            NextDay();
        }
        goals->ProcessCompletedGoals();
        EXPECT_EQ(goals->TotalXPEarnedFromGoals() - before, reward) << isLeft;
        EXPECT_TRUE(goals->IsAnyOldGoalAwarded()) << "the award has not been shown yet";
    }
}

// Simulates a year in which the player plays, skips goals, pauses, travels, restarts the game and changes the clock.
TEST_F(DailyGoalsTest, AreReplacedDailyAndRewardedOnceInAYearOfPlay) {
    std::mt19937 dice(7);
    const auto chance = [&](unsigned argOneIn) { return dice() % argOneIn == 0; };
    int earned = 0, bonuses = 0, days = 0;
    constexpr std::array kZones{"CET-1CEST,M3.5.0,M10.5.0/3", "PST8PDT,M3.2.0,M11.1.0", "NZST-12NZDT,M9.5.0,M4.1.0/3"};
    std::optional<Zone> zone(kZones[0]);
    for (int hour = 0; hour < 365 * 24; ++hour) {
        const bool isTurnedBack = chance(2000);
        time.now = time.now.AddHours(isTurnedBack ? -50 : 1);
        const bool hasLanded = chance(700);
        if (hasLanded) zone.emplace(kZones[dice() % kZones.size()]);
        if (chance(40)) Restart();
        const DateTime refresh = goals->NextGoalRefreshTime();
        if (isTurnedBack || hasLanded) goals->OnAppResume();
        for (const float seconds : {3600.0f, 0.1f}) goals->DoUpdate({0.1f, seconds});
        if (refresh != goals->NextGoalRefreshTime()) ++days;

        std::set<std::string> names;
        for (Slot slot = 0; slot < 3; ++slot) names.insert(Goal(slot).name);
        ASSERT_EQ(names.size(), 3u) << hour;
        ASSERT_EQ(goals->NextGoalRefreshTime(), KRTDateTime::Today().AddDays(1));

        if (chance(9)) goals->SkipGoalAtIndex(static_cast<Slot>(dice() % 3));
        if (!chance(4)) continue;
        const auto before = [&](Slot argSlot) { return Goal(argSlot).CurrentGoalState(); };
        const std::array states{before(0), before(1), before(2)};
        goals->Play({{"points", static_cast<int>(dice() % 160)}, {"rounds", 2}, {"doubles", 4}, {"draws", 1}},
                    chance(2));
        for (Slot slot = 0; slot < 3; ++slot) {
            const bool isNew = before(slot) == QDZGoal::GoalState::Awarded &&
                               states[static_cast<std::size_t>(slot)] == QDZGoal::GoalState::InProgress;
            earned += isNew ? Goal(slot).xpAwarded : 0;
        }
        ASSERT_LE(goals->NumTimesBonusEarned(), bonuses + 1);
        earned += (goals->NumTimesBonusEarned() - std::exchange(bonuses, goals->NumTimesBonusEarned())) *
                  goals->BonusExperience();
        ASSERT_EQ(goals->TotalXPEarnedFromGoals(), earned) << hour;
    }
    EXPECT_GT(bonuses, 10);
    EXPECT_LE(bonuses, days);
    EXPECT_GE(days, 340);
}

}  // namespace
}  // namespace QDZ
