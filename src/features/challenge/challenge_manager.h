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

// Offers a special deal for every day. Winning it earns a jewelled crown if it was dealt on its day or earlier,
// otherwise a plain one. The crowns of a month add up to a trophy.
//
// To use the daily challenge, a game derives its own manager from this class. It calls Init with a clock, deals the
// games, and marks days as attempted and completed.
class QDZDailyChallengeManager : public KRTSingletonManagerBehaviour<QDZDailyChallengeManager>,
                                 public KRTICloudSaveable {
public:
    using Status = QDZDailyChallengeDayStatus;
    using TrophyType = QDZDailyChallengeTrophyType;
    static constexpr int NUM_CROWNS_FOR_BRONZE_TROPHY = 10;
    static constexpr int NUM_CROWNS_FOR_SILVER_TROPHY = 20;
    static constexpr int NUM_VIEWABLE_MONTHS = 2;

    static bool IsInitialized() { return instance && instance->hasBeenInitialized; }
    // Must be called before any function that needs the current time. The clock must outlive the manager.
    void Init(const KRTITimeProvider& argTimeProvider);

    const KRTITimeProvider& TimeProvider() const { return *timeProvider; }

    // --- Days ---
    QDZDailyChallengeArchives& Archives();
    void MarkChallengeAsViewed(DateTime argDate) { Archives().SetStatusForDay(argDate, Status::Viewed); }
    void MarkChallengeAsAttempted(DateTime argDate) { Archives().SetStatusForDay(argDate, Status::Attempted); }
    bool MarkChallengeAsCompleted(DateTime argDate);  // true if the status of the day has increased
    bool HasChallengeBeenCompleted(DateTime argDate) { return Archives().HasChallengeBeenCompleted(argDate); }
    void HandleDailyChallengeGameDealt(DateTime argDate);

    // --- Available days and months ---
    DateTime Today() const;
    bool IsDateAvailableForPlay(DateTime argDate) const;
    DateTime GetFurthestPlayableDateInThePast() const { return GetFurthestPlayableDateInThePast(Today()); }
    DateTime GetFurthestPlayableDateInThePast(DateTime argToday) const;
    DateTime GetFurthestPlayableDateInTheFuture() const { return GetFurthestPlayableDateInTheFuture(Today()); }
    DateTime GetFurthestPlayableDateInTheFuture(DateTime argToday) const;
    bool IsDateInPlayableFutureRange(DateTime argDate) const;
    bool CanViewMonth(DateTime argDate) const;
    bool IsDateStarDay(DateTime argDate) const;  // true for the extra days in the future
    bool DoesSupportStarFutureDays() const { return doesSupportStarFutureDays; }
    int NumMaxMonthsPlayableInPast() const { return numMaxMonthsPlayableInPast; }

    // --- Choosing a day ---
    // Returns the first uncompleted day from argFrom on, or from today on if argFrom is too old to be played; otherwise
    // the latest one before it. If all are completed, returns argFrom.
    DateTime GetNextBestAvailableDailyChallengeDate(DateTime argFrom);
    struct Range {
        DateTime current, maxPast, maxFuture;
        std::size_t maxCount = 1;
        std::vector<DateTime> datesToSkip = {};
    };
    std::vector<DateTime> GetOrderedUncompletedDailyChallengesInRange(DateTime argFrom, const Range& argRange);
    // Searches all days that can be played, and returns at most one.
    std::vector<DateTime> GetOrderedUncompletedDailyChallengesInRange(DateTime argFrom) {
        return GetOrderedUncompletedDailyChallengesInRange(
            argFrom, {Today(), GetFurthestPlayableDateInThePast(), GetFurthestPlayableDateInTheFuture()});
    }
    // Returns the latest uncompleted day up to today, or the first day of a future month. If all are completed, returns
    // the day at which the search started.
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

    // Restores lost crowns from a signed link sent by support. Other links are ignored, so every launch link can be
    // passed.
    static void AttemptRestoreFromUrl(const std::string& argLaunchUrl);

    static std::string FormatDailyChallengeDateRegionAware(DateTime argDate);

    // --- Provided by the game ---
    virtual void PlayDailyChallengeGame(DateTime argDate) = 0;
    virtual void DealNextBestDailyChallengeGame() = 0;
    virtual bool IsDailyChallengeInProgress(DateTime argDate) const = 0;

    // Looks and sounds of the screens.
    void Play(KRTAudioHook QDZDailyChallengeAudioHooks::*argSound) const {
        if (audioHooks) (*audioHooks.*argSound).Play();
    }
    std::unique_ptr<QDZDailyChallengeAudioHooks> audioHooks;
    QDZDailyChallengeThemeConfig themes;
    QDZTrophyMonthConfig trophies;
    QDZDailyChallengeImagesConfig uiImages;

    // True once the player has seen the calendar, or the first trophy. Saved for the screens.
    bool hasViewedDailyChallengeMenu = false;
    bool hasViewedFirstTrophy = false;

    KRTEvent<> onFTUEDaily, onCalendarUiShown, onNotificationsDisabledExternally;
    KRTEvent<> onNotificationPrompt1, onNotificationPrompt2, onNotificationPrompt3;
    KRTEvent<> onNotificationPromptYes1, onNotificationPromptYes2, onNotificationPromptYes3;
    KRTEvent<> onIntroPromptShown, onIntroPromptPlay, onIntroPromptDismiss;
    KRTEvent<DateTime> onDailyChallengeDealt;
    KRTEvent<const std::string&> onEnabledLocalNotifications;  // with the source given to EnableNotifications

    // --- Life ---
    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void MergeNewDataFromCloud(KRTIStorageReader& argNewDataFromCloud,
                               KRTIStorageReader* argPrevDataFromCloud) override;

protected:
    virtual std::vector<std::int32_t> GetNotificationRequestCodes() const = 0;  // one per day in daily_reminders
    virtual std::string GetLargeNotificationIcon() const = 0;
    virtual std::unique_ptr<QDZDailyChallengeArchives> CreateArchives() const;

    // Set by the game before Wake.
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

    static inline std::string crownRestoreCode, crownRestoreHash;  // from a link that arrived before the first update

    std::unique_ptr<QDZDailyChallengeArchives> dailyChallengeArchives;
    const KRTITimeProvider* timeProvider = nullptr;
    DateTime uiLastShown, lastTimeDailyChallengePlayed, notificationsScheduledDate;
    bool needsToSeeNonJeweledPrompt = true;
    bool notificationsEnabled = false;
    int notificationHour = 20, notificationMinute = 0;
    bool hasBeenInitialized = false;
};

// For code that runs only while the manager exists, such as its screens.
inline QDZDailyChallengeManager& TheDailyChallenge() {
    return *QDZDailyChallengeManager::instance;
}

}  // namespace QDZ
