#include "app/ad_services.h"
#include "app/app_session_info.h"
#include "app/dictionary_storage.h"
#include "features/sample_events.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/loop_limit.h"

#include <random>

namespace QDZ {
namespace {

using Badge = QDZWeeklyEventBadgeStatus;

class WeeklyEventsTest : public FreshStage {
protected:
    WeeklyEventsTest() { Start(); }

    using SetUpEvents = std::function<void(SampleEventsManager&)>;
    void Start(const SetUpEvents& argSetUp = {}, KRTDictionaryStorage argSave = {}) {
        if (events) events->GetNode().Destroy();
        events = &root.AddChild("events").Add<SampleEventsManager>(argSetUp);
        events->LoadMyData(argSave);
        events->DoFirstUpdate();
    }
    KRTDictionaryStorage Save() {
        KRTDictionaryStorage save;
        events->SaveMyData(save);
        return save;
    }
    void Restart() { Start({}, Save()); }
    void GoTo(DateTime argLocalTime) {
        time.now = argLocalTime.WithKind(DateTime::Kind::Local).ToUniversalTime();
        for (int frame = 0; frame < 2; ++frame) events->DoUpdate({0.2f, 0.2f});
    }
    void PlayAll() {
        for (LoopLimit limit; !events->EventCompleted(); limit.Count()) ASSERT_TRUE(events->Play(true));
    }

    FixedTime time{DateTime(2026, 3, 4, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime()};  // a Wednesday
    Ref<SampleEventsManager> events;
};

TEST_F(WeeklyEventsTest, RunFromSundayToSunday) {
    EXPECT_EQ(events->NextEventRefreshTime(), DateTime(2026, 3, 8));
    EXPECT_EQ(events->DealsInCurrentEvent(), 6);  // the deals of the tutorial
    EXPECT_TRUE(events->Play(true));
    GoTo({2026, 3, 7, 23, 59, 59});
    EXPECT_EQ(events->DealsCompleted(), 1);
    GoTo({2026, 3, 8, 0, 0, 1});
    EXPECT_EQ(events->DealsCompleted(), 0);
    EXPECT_EQ(events->DealsInCurrentEvent(), 5);  // the minimum
    EXPECT_EQ(events->NextEventRefreshTime(), DateTime(2026, 3, 15));
    EXPECT_EQ(events->Archives().GetNumDealsCompleted(), 1);
}

TEST_F(WeeklyEventsTest, CountWeeksFromTheFirstFullWeekOfTheYear) {
    struct Case {
        DateTime date;
        int index;
    };
    for (const Case& row :
         {Case{{2022, 1, 1}, 51}, Case{{2022, 1, 2}, 0}, Case{{2023, 3, 12}, 10}, Case{{2023, 12, 31}, 52},
          Case{{2024, 1, 2}, 0}, Case{{2024, 1, 7}, 0}, Case{{2025, 1, 4}, 51}}) {
        EXPECT_EQ(events->GetWeekIndexForDate(row.date), row.index)
            << row.date.Year() << "-" << row.date.Month() << "-" << row.date.Day();
    }
}

TEST_F(WeeklyEventsTest, HaveDealsAccordingToThePaceOfThePlayer) {
    struct Case {
        float last, beforeLast;
        int deals;
    };
    for (const Case& row : {Case{-1, -1, 10}, Case{7, 8, 8}, Case{3, 3, 5}, Case{40, 40, 30}, Case{16.8f, 12, 14}}) {
        KRTDictionaryStorage save = Save();
        save.SetFloat("PaceOfPrevWeeklyEvent", row.last);
        save.SetFloat("PaceOfTwicePrevWeeklyEvent", row.beforeLast);
        save.SetLong("TutorialEndDate", DateTime(2026, 3, 1).Ticks());
        Start({}, std::move(save));
        EXPECT_EQ(events->GetNumDealsForNextEvent(), row.deals) << row.last << ", " << row.beforeLast;
    }
}

TEST_F(WeeklyEventsTest, RecordAHigherPaceForPlayersWhoFinishEarly) {
    struct Case {
        int day;
        float pace;
    };
    for (const Case& row : {Case{8, 6 * 1.4f}, Case{12, 6 * 1.2f}, Case{14, 6.0f}}) {
        Start();
        GoTo({2026, 3, 8, 0, 0, 1});
        GoTo({2026, 3, row.day, 12});
        PlayAll();
        EXPECT_FLOAT_EQ(Save().GetFloat("PaceOfPrevWeeklyEvent", 0), row.pace) << row.day;
        time.now = DateTime(2026, 3, 4, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime();
    }
}

TEST_F(WeeklyEventsTest, UseDifferentDealsEveryWeek) {
    const auto fill = [](SampleEventsManager& argEvents) {
        auto& objectives = argEvents.weeklyEventsData.allEventObjectives.front();
        objectives.tutorialDealObjectives.clear();
        objectives.allDealObjectives.clear();
        for (int i = 0; i < 1590; ++i) objectives.allDealObjectives.emplace_back(i, 1, -1);
    };
    time.now = DateTime(2023, 3, 14, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime();
    expected_log::Expect("tutorialDealObjectives is an empty list");
    Start(fill);
    for (int i = 0; i < 5; ++i) events->Play(true);
    EXPECT_EQ(events->dealtNumbers, (std::vector{300, 301, 302, 303, 304}));
}

TEST_F(WeeklyEventsTest, RepeatAFailedDealOnceThenEaseIt) {
    GoTo({2026, 3, 8, 0, 0, 1});
    events->Play(true);
    GoTo({2026, 3, 15, 0, 0, 1});
    const int deal = events->GetCurrentDealNumber();
    ASSERT_GE(deal, 201);
    EXPECT_FALSE(events->Play(false));
    EXPECT_FALSE(events->WillNextDealEase());
    events->ReplayOrEaseDealObjective();
    EXPECT_EQ(events->GetCurrentDealNumber(), deal);
    EXPECT_TRUE(events->WillNextDealEase());
    EXPECT_FALSE(events->Finish(false));
    Restart();
    events->ReplayOrEaseDealObjective();
    EXPECT_GE(events->GetCurrentDealNumber(), 301);
    EXPECT_FALSE(events->WillNextDealEase());
    EXPECT_TRUE(events->Finish(true));
    EXPECT_EQ(events->DealsCompleted(), 1);
    events->Play(true);
    EXPECT_EQ(events->GetCurrentDealNumber(), deal + 1);
}

TEST_F(WeeklyEventsTest, EndADealWhenItsLimitIsExceeded) {
    EXPECT_EQ(events->GetDealObjectiveText(), "Win within 24 moves");
    events->DealNextWeeklyEventsGame();
    SampleGame::counted["moves"] = 24;
    events->EvaluateDealObjective(nullptr);
    EXPECT_TRUE(events->isDealInProgress);
    SampleGame::counted["moves"] = 25;
    events->EvaluateDealObjective(nullptr);
    EXPECT_FALSE(events->isDealInProgress);
    EXPECT_EQ(events->DealsCompleted(), 0);
}

struct Parameters : KRTIAdServices, Tracked {
    std::string GetAdParamString(const std::string& argKey, const std::string& argDefault) const override {
        return texts.contains(argKey) ? texts.at(argKey) : argDefault;
    }
    int GetAdParamInt(const std::string& argKey, int argDefault) const override {
        return texts.contains(argKey) ? std::stoi(texts.at(argKey)) : argDefault;
    }
    bool GetAdParamBool(const std::string&, bool argDefault) const override { return argDefault; }
    void RegisterOnAdParamsReadyCB(const Action&) override {}
    bool IsShowingAd() const override { return false; }
    std::string GetBVXID() override { return {}; }

    std::map<std::string, std::string> texts;
};

TEST_F(WeeklyEventsTest, UseDealsReplacedByRemoteParameters) {
    struct Case {
        const char *key, *value;
        int deal;
        const char* error = nullptr;
    };
    for (const Case& row :
         {Case{"replaceObjectiveDealNumber_101_2", "77", 77}, Case{"replaceObjectiveDealNumber_101_2", "-5", 101},
          Case{"replaceObjectiveDealJSON_101_2", R"({"dealNumber": 78, "goalId": 1})", 78},
          Case{"replaceObjectiveDealJSON_101_2", R"({"dealNumber": 78, "goalId": 9})", 101, "invalid deal objective"},
          Case{"replaceObjectiveDealJSON_101_2", "no deal", 101, "invalid deal objective"}}) {
        Parameters parameters;
        parameters.texts[row.key] = row.value;
        KRTIAdServices::instance = &parameters;
        if (row.error) expected_log::Expect(row.error);
        Start();
        EXPECT_EQ(events->GetCurrentDealNumber(), row.deal) << row.value;
    }
}

TEST(WeeklyEventsData, AssignsMetadataToItsTypeEvenIfAnotherFileIsMissing) {
    QDZWeeklyEventsData data;
    data.dealMetadataFilePaths = {"config/missing", "config/sample_deal_metadata"};
    data.LoadDealMetadata();
    EXPECT_FALSE(data.HasMetadata(101, 0));
    EXPECT_TRUE(data.HasMetadata(101, 1));
}

TEST_F(WeeklyEventsTest, KeepTheHighestBadgeOfAWeek) {
    events->Play(true);
    EXPECT_EQ(events->GetCurrentBadgeStatus(), Badge::NONE);
    PlayAll();
    EXPECT_EQ(events->GetCurrentBadgeStatus(), Badge::SecondBadge);
    events->Archives().SetYearViewed({2026, 6, 1});

    QDZWeeklyEventsWeekArchive lower;
    lower.startDate = {2026, 3, 1};
    lower.endDate = {2026, 3, 7, 23, 59, 59};
    lower.badgeEarnedStatus = Badge::FirstBadge;
    lower.dealsCompleted = 4;
    events->Archives().SetDataForWeek(lower);
    const QDZWeeklyEventsWeekArchive* week = events->Archives().GetArchiveForWeek({2026, 3, 7, 23, 59, 59});
    ASSERT_TRUE(week);
    EXPECT_EQ(week->badgeEarnedStatus, Badge::SecondBadge);
    EXPECT_TRUE(week->viewed);
    EXPECT_EQ(week->dealsCompleted, 4);
    EXPECT_FALSE(events->Archives().GetArchiveForWeek({2026, 3, 8}));
}

TEST_F(WeeklyEventsTest, TreatOldWeeksWithTheThirdBadgeAsCompleted) {
    for (const int badge : {2, 3}) {
        KRTDictionaryStorage save;
        save.SetInt("BadgeEarned", badge);
        QDZWeeklyEventsWeekArchive week;
        week.LoadMyData(save);
        EXPECT_EQ(week.hasBeenCompleted, badge == 3);
    }
}

TEST_F(WeeklyEventsTest, MoveASavedEndToASunday) {
    KRTDictionaryStorage save = Save();
    save.SetLong("WeeklyEventRefresh", DateTime(2026, 3, 11, 5, 30).Ticks());
    events->LoadMyData(save);
    EXPECT_EQ(events->NextEventRefreshTime(), DateTime(2026, 3, 8, 0, 30));
}

TEST_F(WeeklyEventsTest, FormatTheRemainingTime) {
    struct Case {
        DateTime now;
        const char *long_, *short_;
    };
    for (const Case& row : {Case{{2026, 3, 6, 22, 58, 59}, "Time left: 1d 1h 1m 1s", "1d 1h"},
                            Case{{2026, 3, 7, 20, 30, 0}, "Time left: 0d 3h 30m 0s", "3h 30m"},
                            Case{{2026, 3, 7, 23, 50, 55}, "Time left: 0d 0h 9m 5s", "9m 5s"},
                            Case{{2026, 3, 7, 23, 59, 50}, "Time left: 0d 0h 0m 10s", "10s"}}) {
        GoTo(row.now);
        EXPECT_EQ(events->GetTimeLeftString(true, false), row.long_);
        EXPECT_EQ(events->GetTimeLeftString(false, true), row.short_);
    }
}

TEST_F(WeeklyEventsTest, StartLaterForNewPlayers) {
    struct Case {
        bool isOldRule;
        DateTime installed, start;
    };
    for (const Case& row :
         {Case{false, {2026, 3, 7, 9, 30}, {2026, 3, 9, 9, 30}}, Case{true, {2026, 3, 6, 9, 30}, {2026, 3, 8}},
          Case{true, {2026, 3, 7, 9, 30}, {2026, 3, 15}}}) {
        GoTo(row.installed);
        KRTAppSessionInfo::Begin();
        KRTDictionaryStorage nothing;
        KRTAppSessionInfo::instance.LoadMyData(nothing, {}, {});
        Start([&](SampleEventsManager& argEvents) { argEvents.useOldEventLockout = row.isOldRule; });
        EXPECT_EQ(events->DelayedStartDate(), row.start);
        EXPECT_TRUE(events->ShouldWeeklyEventsBeDelayed());
        time.now = row.start.WithKind(DateTime::Kind::Local).ToUniversalTime();
        EXPECT_FALSE(events->ShouldWeeklyEventsBeDelayed());
        KRTAppSessionInfo::instance = {};
    }
}

// Simulates two years in which the player wins, fails, restarts the game and sets the clock back.
TEST_F(WeeklyEventsTest, KeepAllProgressOverTwoYearsOfPlay) {
    std::mt19937 dice(7);
    const auto chance = [&](unsigned argOneIn) { return dice() % argOneIn == 0; };
    int won = 0, finished = 0;
    DateTime latest;
    for (int hour = 0; hour < 2 * 365 * 24; ++hour) {
        time.now = time.now.AddHours(chance(1500) ? -200 : 1);
        latest = std::max(latest, KRTDateTime::Now());
        if (chance(50)) Restart();
        events->DoUpdate({0.2f, 3600.0f});
        events->DoUpdate({0.2f, 0.2f});
        ASSERT_EQ(events->NextEventRefreshTime(), events->GetNextRefreshDate(latest)) << hour;
        if (chance(12) && !events->EventCompleted()) {
            const int deals = events->DealsCompleted();
            bool isReached = events->Play(!chance(3));
            for (int attempt = 0; attempt < 2 && !isReached; ++attempt) {
                events->ReplayOrEaseDealObjective();
                if (chance(2)) Restart();
                isReached = events->isDealInProgress && events->Finish(!chance(3));
            }
            won += isReached;
            finished += isReached && events->EventCompleted();
            ASSERT_EQ(events->DealsCompleted(), deals + isReached) << hour;
        }
        ASSERT_EQ(events->Archives().GetNumDealsCompleted(), won) << hour;
        ASSERT_EQ(events->Archives().GetTotalNumCompletedEvents(), finished) << hour;
    }
    EXPECT_GT(finished, 20);
}

}  // namespace
}  // namespace QDZ
