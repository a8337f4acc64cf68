#include "app/dictionary_storage.h"
#include "features/sample_challenge.h"
#include "foundation/digest.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "platform/phone/reminders.h"
#include "screens/message_box_controller.h"
#include "screens/screen_fixture.h"
#include "services/notifications/notification_manager.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/time_zone.h"

#include <random>
#include <set>

namespace QDZ {
namespace {

using Status = QDZDailyChallengeDayStatus;
using Trophy = QDZDailyChallengeTrophyType;

DateTime Noon(int argMonth, int argDay) {
    return DateTime(2026, argMonth, argDay, 12, 0, 0, DateTime::Kind::Local).ToUniversalTime();
}

// --- The archives ---

TEST(ChallengeArchives, NeverLowerAStatusAndCountByMonth) {
    QDZDailyChallengeArchives archives;
    const DateTime march(2024, 3, 31, 22), february(2024, 2, 29);
    EXPECT_TRUE(archives.SetStatusForDay(march, Status::Attempted));
    EXPECT_FALSE(archives.SetStatusForDay(march, Status::Viewed));
    EXPECT_TRUE(archives.SetStatusForDay(march, Status::CompletedLate));
    EXPECT_TRUE(archives.SetStatusForDay(march, Status::CompletedOnTime));
    EXPECT_TRUE(archives.SetStatusForDay(february, Status::CompletedLate));
    EXPECT_FALSE(archives.HasChallengeBeenCompleted(DateTime(2024, 5, 1)));

    EXPECT_EQ(archives.GetOldestMonth(), DateTime(2024, 2, 1));
    EXPECT_EQ(archives.GetNewestMonth(), DateTime(2024, 3, 1));
    EXPECT_EQ(archives.GetTotalNumOfCompletedChallenges(), 2);
    EXPECT_EQ(archives.GetTotalNumOfCompletedOnTimeChallenges(), 1);
    EXPECT_EQ(archives.GetNumberOfChallengesWithStatusInMonth(february, Status::CompletedLate, true), 1);
}

TEST(ChallengeArchives, LoadWhatTheySavedUnlessItIsDamaged) {
    QDZDailyChallengeArchives archives, read;
    archives.SetStatusForDay(DateTime(2024, 2, 29), Status::CompletedOnTime);
    archives.SetStatusForDay(DateTime(2023, 12, 1), Status::Viewed);
    const std::string text = archives.Write();
    EXPECT_NE(text.find("\"archiveDateCode\":24287"), std::string::npos) << text;
    read.Read(text);
    EXPECT_EQ(read.Write(), text);

    for (const char* damaged : {R"({"monthArchives":[{"archiveDateCode":24289,"dayStatuses":[4,4]}]})",
                                R"({"monthArchives":[{"archiveDateCode":2000000000,"dayStatuses":[]}]})", "no JSON"}) {
        expected_log::Expect("daily challenge");
        QDZDailyChallengeArchives empty;
        empty.Read(damaged);
        EXPECT_FALSE(empty.HasAnyArchives()) << damaged;
    }
}

// --- The rules ---

class DailyChallengeTest : public FreshStage {
protected:
    DailyChallengeTest() { Start(); }
    ~DailyChallengeTest() override { TheSettings().Set("restore.crownsSalt", ""); }

    void Start(KRTDictionaryStorage* argSave = nullptr) {
        if (challenge) challenge->GetNode().Destroy();
        challenge = &root.AddChild("challenge").Add<SampleChallengeManager>();
        if (argSave) challenge->LoadMyData(*argSave);
        challenge->Init(challenge->clock);
        challenge->DoFirstUpdate();
    }
    void Restart(const Action& argMeanwhile = nullptr) {
        KRTDictionaryStorage save;
        challenge->SaveMyData(save);
        const DateTime day = challenge->dayInProgress;
        argMeanwhile();
        Start(&save);
        challenge->dayInProgress = day;
    }
    void Crown(DateTime argFirst, int argDays) {
        for (int day = 0; day < argDays; ++day) {
            challenge->Archives().SetStatusForDay(argFirst.AddDays(day), Status::CompletedLate);
        }
    }
    int Crowns() const { return challenge->Archives().GetTotalNumOfCompletedChallenges(); }

    FixedTime time{Noon(5, 15)};
    Ref<SampleChallengeManager> challenge;
};

TEST_F(DailyChallengeTest, IsAvailableForTwoMonthsAndAWeekAhead) {
    struct Case {
        DateTime day;
        bool isPlayable, isStarDay;
    };
    for (const Case& row : {Case{DateTime(2026, 3, 31), false, false}, Case{DateTime(2026, 4, 1), true, false},
                            Case{DateTime(2026, 5, 15, 23), true, false}, Case{DateTime(2026, 5, 16), true, true},
                            Case{DateTime(2026, 5, 22, 23), true, true}, Case{DateTime(2026, 5, 23), false, false}}) {
        EXPECT_EQ(challenge->IsDateAvailableForPlay(row.day), row.isPlayable) << row.day.Day();
        EXPECT_EQ(challenge->IsDateStarDay(row.day), row.isStarDay) << row.day.Day();
    }
    EXPECT_TRUE(challenge->CanViewMonth(DateTime(2026, 4, 1)));
    EXPECT_FALSE(challenge->CanViewMonth(DateTime(2026, 3, 31)));
    EXPECT_FALSE(challenge->CanViewMonth(DateTime(2026, 6, 1)));
    time.now = Noon(5, 25);
    EXPECT_TRUE(challenge->CanViewMonth(DateTime(2026, 6, 30)));
}

TEST_F(DailyChallengeTest, IsOnTimeIfItWasDealtInTime) {
    struct Case {
        int dealtOn;
        Status status;
    };
    const DateTime day(2026, 5, 9);
    for (const Case& row : {Case{10, Status::CompletedLate}, Case{8, Status::CompletedOnTime}}) {
        time.now = Noon(5, row.dealtOn);
        challenge->PlayDailyChallengeGame(day);
        time.now = Noon(5, 11);
        EXPECT_TRUE(challenge->Win());
        EXPECT_EQ(challenge->Archives().GetRecordForDay(day).status, row.status);
    }
}

TEST_F(DailyChallengeTest, OffersTheNextOpenDayOrElseTheLatestBefore) {
    const auto best = [&] { return challenge->GetNextBestAvailableDailyChallengeDate(challenge->Today()); };
    Crown(DateTime(2026, 5, 14), 2);
    EXPECT_EQ(best(), DateTime(2026, 5, 16));
    EXPECT_EQ(challenge->GetBestAvailableDailyChallengeDateInMonth(DateTime(2026, 5, 1)), DateTime(2026, 5, 13));
    EXPECT_EQ(challenge->GetBestAvailableDailyChallengeDateInMonth(DateTime(2026, 4, 7)), DateTime(2026, 4, 30));
    Crown(DateTime(2026, 5, 16), 7);
    EXPECT_EQ(best(), DateTime(2026, 5, 13));
    Crown(DateTime(2026, 4, 1), 43);
    EXPECT_EQ(best(), challenge->Today());
}

TEST_F(DailyChallengeTest, AwardsTrophiesByTheCrownsOfAMonth) {
    struct Case {
        DateTime month;
        int crowns;
        Trophy trophy;
    };
    for (const Case& row :
         {Case{DateTime(2025, 1, 1), 9, Trophy::None}, Case{DateTime(2025, 3, 1), 10, Trophy::Bronze},
          Case{DateTime(2025, 5, 1), 20, Trophy::Silver}, Case{DateTime(2025, 7, 1), 30, Trophy::Silver},
          Case{DateTime(2025, 8, 1), 31, Trophy::Gold}, Case{DateTime(2025, 2, 1), 28, Trophy::Gold}}) {
        Crown(row.month, row.crowns);
        EXPECT_EQ(challenge->GetTrophyTypeEarnedInMonth(row.month), row.trophy) << row.crowns;
    }
    EXPECT_EQ(challenge->GetNumTrophiesOfTypeEarned(Trophy::Silver, false), 2);
    EXPECT_EQ(challenge->GetNumTrophiesOfTypeEarned(Trophy::Silver, true), 4);
}

// --- Links and the cloud ---

std::string LinkFor(std::int64_t argStart, std::int64_t argEnd) {
    const std::string code = std::to_string(argStart << 32 | argEnd);
    return "tessaron://launch?dccr=" + code + "&dccrh=" + KRTUtil::CalcMD5(code + "0123456789abcdef");
}
constexpr std::int64_t Bits(int argYear, int argMonth, int argDay) {
    return argYear << 16 | argMonth << 8 | argDay;
}

TEST_F(DailyChallengeTest, RestoresCrownsFromASignedLink) {
    const std::string link = LinkFor(Bits(2010, 1, 1), Bits(2014, 7, 3));
    expected_log::Expect("does not match");
    SampleChallengeManager::AttemptRestoreFromUrl(link);
    TheSettings().Set("restore.crownsSalt", "0123456789abcdef");
    expected_log::Expect("does not match");
    SampleChallengeManager::AttemptRestoreFromUrl(link + "0");
    EXPECT_EQ(Crowns(), 0);
    for (int time = 0; time < 2; ++time) {
        SampleChallengeManager::AttemptRestoreFromUrl(link);
        EXPECT_EQ(Crowns(), 3) << "there were none before July 2014";
    }
    for (const std::string& wrong :
         {LinkFor(Bits(2026, 5, 2), Bits(2026, 5, 1)), LinkFor(Bits(2026, 2, 30), Bits(2026, 5, 1))}) {
        expected_log::Expect("invalid date range");
        SampleChallengeManager::AttemptRestoreFromUrl(wrong);
    }
    SampleChallengeManager::AttemptRestoreFromUrl(LinkFor(Bits(2026, 5, 1), Bits(9999, 12, 31)));
    EXPECT_EQ(Crowns(), 3 + 22) << "days that can't be played yet get no crown";

    challenge->GetNode().Destroy();
    SampleChallengeManager::AttemptRestoreFromUrl(link);
    Start();
    EXPECT_EQ(Crowns(), 3) << "the link is applied at the start";
}

TEST_F(DailyChallengeTest, TakesHigherValuesFromTheCloud) {
    const DateTime here(2026, 5, 1), there(2026, 4, 1);
    Crown(here, 2);
    KRTDictionaryStorage cloud;
    challenge->SaveMyData(cloud);
    cloud.SetBool("QDZ_DAILY_CHALLENGE_VIEWED_MENU", true);
    challenge->Archives().ClearAllData();
    challenge->Archives().SetStatusForDay(here, Status::CompletedOnTime);
    Crown(there, 1);
    challenge->MergeNewDataFromCloud(cloud, nullptr);
    EXPECT_EQ(Crowns(), 3);
    EXPECT_EQ(challenge->Archives().GetTotalNumOfCompletedOnTimeChallenges(), 1);
    EXPECT_TRUE(challenge->hasViewedDailyChallengeMenu);
}

// Simulates a year in which the player wins and misses days, travels, sets the clock back and restarts the game.
TEST_F(DailyChallengeTest, AwardsEachCrownOnceInAYearOfPlay) {
    std::mt19937 dice(7);
    const auto chance = [&](unsigned argOneIn) { return dice() % argOneIn == 0; };
    std::optional<Zone> zone;
    const auto travel = [&] { zone.emplace(std::array{"JST-9", "EST5", "UTC0", "NZST-12"}[dice() % 4]); };
    std::set<DateTime> crowned;
    int onTime = 0;
    for (int hour = 0; hour < 365 * 24; ++hour) {
        time.now = time.now.AddHours(chance(2000) ? -50 : 1);
        if (chance(500)) travel();
        if (chance(40)) Restart();
        if (!chance(9)) continue;

        const DateTime today = challenge->Today();
        const DateTime day = chance(3) ? challenge->GetNextBestAvailableDailyChallengeDate(today.AddDays(-20)) : today;
        ASSERT_TRUE(challenge->IsDateAvailableForPlay(day));
        const bool wasCrowned = challenge->HasChallengeBeenCompleted(day);
        ASSERT_EQ(wasCrowned, crowned.contains(day)) << hour;
        challenge->PlayDailyChallengeGame(day);
        if (chance(3)) time.now = time.now.AddHours(3);  // possibly past midnight
        if (chance(3)) continue;
        if (chance(5)) Restart(travel);
        const Status before = challenge->Archives().GetRecordForDay(day).status;
        const bool hasRisen = challenge->Win();
        const Status status = challenge->Archives().GetRecordForDay(day).status;
        ASSERT_EQ(hasRisen, status > before);
        ASSERT_TRUE(day >= today ? status == Status::CompletedOnTime : status >= Status::CompletedLate);
        onTime += hasRisen && status == Status::CompletedOnTime;
        crowned.insert(day);
        ASSERT_EQ(Crowns(), std::ssize(crowned)) << hour;
    }
    EXPECT_EQ(challenge->Archives().GetTotalNumOfCompletedOnTimeChallenges(), onTime);
    EXPECT_GT(crowned.size(), 250u);
    EXPECT_LT(onTime, std::ssize(crowned)) << "some crowns were earned late";
}

// --- Prompts ---

class ChallengePromptsTest : public ScreenTest {
protected:
    ChallengePromptsTest() {
        Begin();
        challenge = &TheStage().Root().AddChild("challenge").Add<SampleChallengeManager>();
        challenge->Init(challenge->clock);
        challenge->DoFirstUpdate();
    }
    // Presses a button of the visible message box.
    void Answer(bool argYes) {
        Settle();
        auto* box = KRTUIManager::instance->GetShowingUI<QDZMessageBoxController>();
        ASSERT_TRUE(box);
        const auto& parts = box->CurrentlyDisplayedElement()->parts;
        Tap(argYes ? parts.button2 : parts.button1);
        Settle();
    }

    FixedTime time{Noon(5, 24)};
    Ref<SampleChallengeManager> challenge;
};

TEST_F(ChallengePromptsTest, OfferRemindersThreeTimesAWeekApart) {
    auto& prompt = challenge->notificationPrompt;
    std::string events;
    challenge->onNotificationPrompt2 += {&prompt, [&] { events += "second "; }};
    challenge->onNotificationPromptYes3 += {&prompt, [&] { events += "yes"; }};
    for (int week = 0; week < 3; ++week) {
        EXPECT_TRUE(prompt.AttemptToShow());
        Answer(week == 2);
        time.now = time.now.AddDays(6);
        EXPECT_FALSE(prompt.AttemptToShow());
        time.now = time.now.AddDays(1);
    }
    EXPECT_EQ(events, "second yes");
    EXPECT_TRUE(challenge->NotificationsEnabled());
    challenge->DisableNotifications();
    EXPECT_FALSE(prompt.AttemptToShow());
    prompt.Show();  // a game may call this at any time
    Answer(true);
    EXPECT_TRUE(challenge->NotificationsEnabled());
}

TEST_F(ChallengePromptsTest, KeepRemindersAfterARestart) {
    TheSettings().Set("services", "local");
    phone::StartServices();
    auto& notifications = TheStage().Root().AddChild("notifications").Add<KRTNotificationManager>();
    challenge->EnableNotifications(nullptr, "", true);
    run->StepSeconds(2.0);  // until the player has allowed them
    KRTDictionaryStorage save;
    challenge->SaveMyData(save);
    time.now = time.now.AddDays(2);
    const Zone west("EST5");  // a journey must not change the days
    notifications.DoFirstUpdate();
    challenge->LoadMyData(save);
    challenge->Init(challenge->clock);
    challenge->DoFirstUpdate();
    EXPECT_EQ(reminders::ReadAll(files::DataDirectory()).size(), 4u) << "the first of five has been shown";
    EXPECT_TRUE(challenge->inGameReminder.ShouldShow()) << "the second reminder is due tonight";
    TheSettings().Set("services", "");
}

TEST_F(ChallengePromptsTest, RemindOfTodaysChallengeOnceBeforeTheEvening) {
    TheSettings().Set("services", "local");
    phone::StartServices();
    TheStage().Root().AddChild("notifications").Add<KRTNotificationManager>();
    auto& reminder = challenge->inGameReminder;
    challenge->EnableNotifications(nullptr, "", false);
    EXPECT_FALSE(reminder.ShouldShow()) << "the first reminder is due tomorrow";
    time.now = time.now.AddDays(1).AddHours(9);
    EXPECT_FALSE(reminder.ShouldShow()) << "the reminder has been shown";
    time.now = time.now.AddHours(-9);
    EXPECT_TRUE(reminder.AttemptToShow());
    EXPECT_FALSE(reminder.AttemptToShow());
    KRTDictionaryStorage save, oldSave;
    challenge->SaveMyData(save);
    challenge->SaveMyData(oldSave);
    oldSave.SetDateTime("QDZ_DAILY_CHALLENGE_INGAME_POPUPLastDisplayedDate", KRTDateTime::Today());
    for (KRTDictionaryStorage* each : {&save, &oldSave}) {
        const Zone west("EST5");
        challenge->LoadMyData(*each);
        EXPECT_FALSE(reminder.ShouldShow()) << "it is the same day after a journey";
    }
    Answer(true);
    EXPECT_EQ(challenge->dayInProgress, challenge->GetFurthestPlayableDateInTheFuture());
    time.now = time.now.AddDays(1);
    challenge->OnUIShown();
    EXPECT_FALSE(reminder.ShouldShow()) << "the calendar was open today";
    TheSettings().Set("services", "");
}

TEST_F(ChallengePromptsTest, ExplainPlainCrownsOnceAndDelayReminders) {
    EXPECT_FALSE(challenge->DisplayNonJeweledPromptIfNeeded());
    challenge->Archives().SetStatusForDay(challenge->Today(), Status::CompletedLate);
    EXPECT_TRUE(challenge->DisplayNonJeweledPromptIfNeeded());
    EXPECT_FALSE(challenge->DisplayNonJeweledPromptIfNeeded());
    EXPECT_FALSE(challenge->notificationPrompt.ShouldShow());
    KRTDictionaryStorage save;
    challenge->SaveMyData(save);
    {
        const Zone west("EST5");
        time.now = time.now.AddHours(14);
        challenge->LoadMyData(save);
        EXPECT_FALSE(challenge->notificationPrompt.ShouldShow()) << "it is still the same day after a journey";
    }
    time.now = time.now.AddDays(1);
    EXPECT_TRUE(challenge->notificationPrompt.ShouldShow());
}

TEST_F(ChallengePromptsTest, InviteWinnersWhoNeverPlayedAChallenge) {
    auto& prompt = challenge->introPrompt;
    EXPECT_FALSE(prompt.AttemptToShowDailyChallengeIntroPrompt(2));
    EXPECT_TRUE(prompt.AttemptToShowDailyChallengeIntroPrompt(3));
    Answer(false);
    EXPECT_FALSE(prompt.AttemptToShowDailyChallengeIntroPrompt(4)) << "the invitations are a week apart";
    time.now = time.now.AddDays(7);
    EXPECT_TRUE(prompt.AttemptToShowDailyChallengeIntroPrompt(4));
    Answer(true);
    EXPECT_EQ(challenge->dayInProgress, challenge->Today());
    time.now = time.now.AddDays(7);
    EXPECT_FALSE(prompt.AttemptToShowDailyChallengeIntroPrompt(9)) << "the player has played one by now";
}

TEST_F(ChallengePromptsTest, WarnCollectorsBeforeAMonthCloses) {
    auto& warning = challenge->monthExpirationNotification;
    const DateTime today = challenge->Today();
    challenge->Archives().SetStatusForDay(today, Status::CompletedOnTime);
    EXPECT_FALSE(warning.ShouldShow(today)) << "too few crowns";
    for (int day = 1; day < 5; ++day) {
        challenge->Archives().SetStatusForDay(today.AddDays(-day), Status::CompletedOnTime);
    }
    EXPECT_FALSE(warning.ShouldShow(today.AddDays(-1))) << "more than a week is left";
    EXPECT_TRUE(challenge->AttemptDisplayDailyChallengeMonthExpirationPopup());
    EXPECT_FALSE(challenge->AttemptDisplayDailyChallengeMonthExpirationPopup());
    EXPECT_FALSE(challenge->notificationPrompt.ShouldShow());
    Answer(true);
    EXPECT_EQ(challenge->dayInProgress, DateTime(2026, 4, 30));
}

}  // namespace
}  // namespace QDZ
