#pragma once

#include "app/cloud_saveable.h"
#include "app/singleton.h"
#include "features/challenge/archives.h"
#include "features/challenge/challenge_looks.h"
#include "features/challenge/prompts.h"
#include "foundation/event.h"
#include "foundation/time_provider.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// One special deal for every day of the calendar. Who wins it on its own day, or ahead of it, earns a crown with
// jewels, later a plain one; the crowns of a month add up to its trophy.
//
// A game switches the daily challenge on by deriving its manager: it calls Init with a clock, deals the games, and
// marks days as attempted and completed.
class QDZDailyChallengeManager : public KRTSingletonManagerBehaviour<QDZDailyChallengeManager>,
                                 public KRTICloudSaveable {
public:
    using Status = QDZDailyChallengeDayStatus;
    using TrophyType = QDZDailyChallengeTrophyType;
    static constexpr int NUM_CROWNS_FOR_BRONZE_TROPHY = 10;
    static constexpr int NUM_CROWNS_FOR_SILVER_TROPHY = 20;
    static constexpr int NUM_VIEWABLE_MONTHS = 2;

    static bool IsInitialized() { return instance && instance->hasBeenInitialized; }
    // Needed before any rule that asks for the time; the clock outlives the manager.
    void Init(const KRTITimeProvider& argTimeProvider);

    const KRTITimeProvider& TimeProvider() const { return *timeProvider; }

    // --- Days ---
    QDZDailyChallengeArchives& Archives();
    void MarkChallengeAsViewed(DateTime argDate) { Archives().SetStatusForDay(argDate, Status::Viewed); }
    void MarkChallengeAsAttempted(DateTime argDate) { Archives().SetStatusForDay(argDate, Status::Attempted); }
    bool MarkChallengeAsCompleted(DateTime argDate);  // true where the day has risen
    bool HasChallengeBeenCompleted(DateTime argDate) { return Archives().HasChallengeBeenCompleted(argDate); }
    void HandleDailyChallengeGameDealt(DateTime argDate);

    // --- What can be played and seen ---
    DateTime Today() const;
    bool IsDateAvailableForPlay(DateTime argDate) const;
    DateTime GetFurthestPlayableDateInThePast() const { return GetFurthestPlayableDateInThePast(Today()); }
    DateTime GetFurthestPlayableDateInThePast(DateTime argToday) const;
    DateTime GetFurthestPlayableDateInTheFuture() const { return GetFurthestPlayableDateInTheFuture(Today()); }
    DateTime GetFurthestPlayableDateInTheFuture(DateTime argToday) const;
    bool IsDateInPlayableFutureRange(DateTime argDate) const;
    bool CanViewMonth(DateTime argDate) const;
    bool IsDateStarDay(DateTime argDate) const;  // one of the extra days ahead
    bool DoesSupportStarFutureDays() const { return doesSupportStarFutureDays; }
    int NumMaxMonthsPlayableInPast() const { return numMaxMonthsPlayableInPast; }

    // --- Choosing a day ---
    // The first open one from this date on, else the latest before it; the date itself where none is open.
    DateTime GetNextBestAvailableDailyChallengeDate(DateTime argFrom);
    struct Range {
        DateTime current, maxPast, maxFuture;
        std::size_t maxCount = 1;
        std::vector<DateTime> datesToSkip = {};
    };
    std::vector<DateTime> GetOrderedUncompletedDailyChallengesInRange(DateTime argFrom, const Range& argRange);
    // The latest open day up to today; where there is none, the day from which it has looked.
    DateTime GetBestAvailableDailyChallengeDateInMonth(DateTime argMonth);

    // --- Crowns and trophies ---
    static int GetMaxNumCrownsInMonth(DateTime argMonth);
    int GetNumCrownsEarnedInMonth(DateTime argMonth);
    TrophyType GetTrophyTypeEarnedInMonth(DateTime argMonth);
    static int GetNumCrownsNeededForTrophyType(TrophyType argType, DateTime argMonth);
    int GetNumTrophiesOfTypeEarned(TrophyType argType, bool argOrHigher);
    int GetTotalNumberOfChallengesWithStatus(Status argStatus, bool argOrHigher) {
        return Archives().GetTotalNumberOfChallengesWithStatus(argStatus, argOrHigher);
    }

    // --- Reminders ---
    bool NotificationsEnabled() const { return notificationsEnabled; }
    void EnableNotifications(Callback<void(bool)> argOnAnswer, const std::string& argSource, bool argAskSystem);
    void DisableNotifications();
    void RefreshNotifications();
    bool IsNotificationScheduledForDate(DateTime argDate) const;
    DateTime GetNotificationTimeForDate(DateTime argDate) const;
    void OnAppResume() { VerifyNotificationsEligibility(); }
    void OnUIShown();
    DateTime UiLastShown() const { return uiLastShown; }

    // --- Prompts ---
    bool DisplayNonJeweledPromptIfNeeded();
    virtual void ShowNonJeweledPrompt();
    bool AttemptDisplayDailyChallengeMonthExpirationPopup() { return monthExpirationNotification.AttemptToShow(); }
    QDZDailyChallengeMonthExpirationNotification monthExpirationNotification;
    QDZDailyChallengeInGameReminder inGameReminder;
    QDZDailyChallengeNotificationPrompt notificationPrompt;
    QDZDailyChallengesIntroPrompter introPrompt;
    virtual std::string JeweledCrownMessageBoxIcon() const { return "img_messagebox_daily_challenges"; }
    virtual std::string JeweledCrownReminderMessageBoxBodyText() const;

    // Crowns that support gives back by a signed link; every link that opens the game may be tried.
    static void AttemptRestoreFromUrl(const std::string& argLaunchUrl);

    static std::string FormatDailyChallengeDateRegionAware(DateTime argDate);

    // --- What the game brings ---
    virtual void PlayDailyChallengeGame(DateTime argDate) = 0;
    virtual void DealNextBestDailyChallengeGame() = 0;
    virtual bool IsDailyChallengeInProgress(DateTime argDate) const = 0;

    // What the screens look and sound like.
    void Play(KRTAudioHook QDZDailyChallengeAudioHooks::*argSound) const {
        if (audioHooks) (*audioHooks.*argSound).Play();
    }
    std::unique_ptr<QDZDailyChallengeAudioHooks> audioHooks;
    QDZDailyChallengeThemeConfig themes;
    QDZTrophyMonthConfig trophies;
    QDZDailyChallengeImagesConfig uiImages;

    // Kept for the screens: what the player has seen.
    bool hasViewedDailyChallengeMenu = false;
    bool hasViewedFirstTrophy = false;

    KRTEvent<> onFTUEDaily, onCalendarUiShown, onNotificationsDisabledExternally;
    KRTEvent<> onNotificationPrompt1, onNotificationPrompt2, onNotificationPrompt3;
    KRTEvent<> onNotificationPromptYes1, onNotificationPromptYes2, onNotificationPromptYes3;
    KRTEvent<> onIntroPromptShown, onIntroPromptPlay, onIntroPromptDismiss;
    KRTEvent<DateTime> onDailyChallengeDealt;
    KRTEvent<const std::string&> onEnabledLocalNotifications;  // told where the player did it

    // --- Life ---
    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void MergeNewDataFromCloud(KRTIStorageReader& argNewDataFromCloud,
                               KRTIStorageReader* argPrevDataFromCloud) override;

protected:
    virtual std::vector<std::int32_t> GetNotificationRequestCodes() const = 0;  // one for each day of daily_reminders
    virtual std::string GetLargeNotificationIcon() const = 0;
    virtual std::unique_ptr<QDZDailyChallengeArchives> CreateArchives() const;

    // Set by the game before the manager wakes.
    int numMaxMonthsPlayableInPast = 1;
    int numMaxDaysPlayableInFuture = 0;
    bool doesSupportStarFutureDays = false;
    int numStarFeatureDays = 7;

private:
    void HandleNotificationPromptAnalytic(QDZDailyChallengeNotificationPrompt::AnalyticType argType);
    void HandleIntroPromptAnalytic(QDZDailyChallengesIntroPrompter::IntroAnalytic argType);
    void AttemptCrownRestore(const std::string& argCode, const std::string& argHash);
    void RestoreCrownsBetweenDates(DateTime argStart, DateTime argEnd);
    void ScheduleLocalNotificationsIfNeeded(DateTime argFirstDay);
    void VerifyNotificationsEligibility();

    static inline std::string crownRestoreCode, crownRestoreHash;  // of a link that came before the first update

    std::unique_ptr<QDZDailyChallengeArchives> dailyChallengeArchives;
    const KRTITimeProvider* timeProvider = nullptr;
    DateTime uiLastShown, lastTimeDailyChallengePlayed, notificationsScheduledDate;
    bool needsToSeeNonJeweledPrompt = true;
    bool notificationsEnabled = false;
    int notificationHour = 20, notificationMinute = 0;
    bool hasBeenInitialized = false;
};

// Where it is known to be there, as on its screens.
inline QDZDailyChallengeManager& TheDailyChallenge() {
    return *QDZDailyChallengeManager::instance;
}

}  // namespace QDZ
