#pragma once

#include "foundation/event.h"
#include "services/notifications/reminder_prompt.h"

namespace QDZ {

// Dialogs that invite the player to the daily challenge. The manager owns and saves them. The functions that begin
// with AttemptToShow can be called at any time, for example after a game: they show a dialog only if its conditions are
// met.

// Suggests an open challenge on a day with a reminder, before the reminder is due.
class QDZDailyChallengeInGameReminder : public KRTISaveable, public Tracked {
public:
    bool AttemptToShow();
    bool ShouldShow() const;
    void Show();

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    DateTime lastDisplayedDate;
};

// Offers to enable reminders.
class QDZDailyChallengeNotificationPrompt : public QDZReminderPromptSchedule, public Tracked {
public:
    enum class AnalyticType {
        NotificationPrompt1,
        NotificationPrompt2,
        NotificationPrompt3,
        NotificationYes1,
        NotificationYes2,
        NotificationYes3
    };

    virtual ~QDZDailyChallengeNotificationPrompt() = default;
    bool AttemptToShow();
    using QDZReminderPromptSchedule::ShouldShow;
    bool ShouldShow() const;
    virtual void Show();

    KRTEvent<AnalyticType> sendAnalytic;
};

// Introduces the daily challenge to players who have won a few games but never tried a challenge.
class QDZDailyChallengesIntroPrompter : public KRTISaveable, public Tracked {
public:
    static constexpr int NORMAL_GAMES_WON_REQ = 3;
    static constexpr int DAYS_BETWEEN_PROMPTS = 7;
    enum class IntroAnalytic { Prompted, Play, Dismissed };

    bool AttemptToShowDailyChallengeIntroPrompt(int argGamesWon);
    void ShowDailyChallengeIntroPrompt();
    void SetNextShowDateTime();
    void PlayDailyChallenge();

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    KRTEvent<IntroAnalytic> triggerAnalytic;

private:
    DateTime nextShowDateTime = KRTDateTime::UtcNow();
};

// Warns players who collect crowns that the oldest playable month will soon be closed.
class QDZDailyChallengeMonthExpirationNotification : public KRTISaveable, public Tracked {
public:
    static constexpr int MINIMUM_COMPLETED_CHALLENGES_FOR_WARNING = 5;

    bool AttemptToShow() { return AttemptToShow(KRTDateTime::Today()); }
    bool AttemptToShow(DateTime argDate);
    bool ShouldShow(DateTime argDate) const;
    void Show();
    bool HasShown() const { return hasShown; }  // since the program started

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    static void PlayOldestMonth();

    bool hasShown = false;
    DateTime lastDayShown;
};

}  // namespace QDZ
