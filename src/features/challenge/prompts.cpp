#include "features/challenge/prompts.h"

#include "app/app_session_info.h"
#include "features/challenge/challenge_manager.h"
#include "foundation/date_functions.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "ui/message_box_config.h"
#include "ui/ui_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

using DateTimeExtensions::ToCalendarDay;

constexpr const char* LAST_DISPLAYED_DATE_KEY = "LastDisplayedDate";
constexpr const char* NEXT_SHOW_DATE_TIME_KEY = "DailyChallengeIntro_StartDate";
constexpr const char* LAST_DAY_SHOWN_KEY = "DAILY_CHALLENGE_EXPIRATION_NOTIFICATION_LAST_SHOWN";
constexpr int kDaysBeforeMonthCloses = 7;
constexpr int kDaysBetweenWarnings = 10;

std::string Text(LocKey argKey) {
    return LocStringExtentions::Get(argKey);
}

}  // namespace

// --- Today's challenge ---

bool QDZDailyChallengeInGameReminder::AttemptToShow() {
    if (!ShouldShow()) return false;
    Show();
    return true;
}

bool QDZDailyChallengeInGameReminder::ShouldShow() const {
    const DateTime today = KRTDateTime::Today();
    QDZDailyChallengeManager& manager = TheDailyChallenge();
    return manager.NotificationsEnabled() && lastDisplayedDate.Date() != today &&
           manager.UiLastShown().Date() != today && manager.IsNotificationScheduledForDate(today) &&
           KRTDateTime::Now() <= manager.GetNotificationTimeForDate(today) &&
           (!manager.HasChallengeBeenCompleted(today) || manager.GetFurthestPlayableDateInTheFuture() != today);
}

void QDZDailyChallengeInGameReminder::Show() {
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = Text(LocKey::QDZ_DAILY_CHALLENGE_IN_GAME_REMINDER_TITLE),
         .bodyText = TheDailyChallenge().JeweledCrownReminderMessageBoxBodyText(),
         .iconResourceName = TheDailyChallenge().JeweledCrownMessageBoxIcon(),
         .button1Text = Text(LocKey::QDZ_DAILY_CHALLENGE_IN_GAME_REMINDER_NO),
         .button1Color = message_box::kGrey,
         .button2Text = Text(LocKey::QDZ_DAILY_CHALLENGE_IN_GAME_REMINDER_YES),
         .button2Color = message_box::kGreen,
         .button2Action = {this, [] {
                               KRTUIManager::instance->DismissAllViewsImmediately();
                               TheDailyChallenge().PlayDailyChallengeGame(
                                   TheDailyChallenge().GetFurthestPlayableDateInTheFuture());
                           }}});
    lastDisplayedDate = KRTDateTime::Today();
}

void QDZDailyChallengeInGameReminder::LoadMyData(KRTIStorageReader& argReader) {
    lastDisplayedDate = ToCalendarDay(argReader.GetDateTime(LAST_DISPLAYED_DATE_KEY, DateTime::kMinValue));
}

void QDZDailyChallengeInGameReminder::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetDateTime(LAST_DISPLAYED_DATE_KEY, ToCalendarDay(lastDisplayedDate));
}

// --- Reminders ---

bool QDZDailyChallengeNotificationPrompt::ShouldShow() const {
    return ShouldShow(TheDailyChallenge().NotificationsEnabled(), KRTDateTime::Now());
}

bool QDZDailyChallengeNotificationPrompt::AttemptToShow() {
    if (!ShouldShow()) return false;
    sendAnalytic.Trigger(static_cast<AnalyticType>(NumTimesDisplayed()));
    Show();
    return true;
}

void QDZDailyChallengeNotificationPrompt::Show() {
    // A game can call Show more often than ShouldShow would allow.
    const int timesShown = std::min(NumTimesDisplayed(), MAX_NUM_TIMES_SHOWN - 1);
    const int accepted = static_cast<int>(AnalyticType::NotificationYes1) + timesShown;
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = Text(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_TITLE),
         .bodyText = Text(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_TEXT),
         .iconResourceName = "img_messagebox_thumbs_up",
         .button1Text = Text(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_NO),
         .button1Color = message_box::kGrey,
         .button2Text = Text(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_YES),
         .button2Color = message_box::kBlue,
         .button2Action = {this, [this, accepted] {
                               TheDailyChallenge().EnableNotifications(nullptr, "Intro", true);
                               sendAnalytic.Trigger(static_cast<AnalyticType>(accepted));
                           }}});
    CountShowing(KRTDateTime::Now());
}

// --- The first challenge ---

bool QDZDailyChallengesIntroPrompter::AttemptToShowDailyChallengeIntroPrompt(int argGamesWon) {
    if (argGamesWon < NORMAL_GAMES_WON_REQ || TheDailyChallenge().Archives().HasPlayedAnyChallenge() ||
        KRTDateTime::UtcNow() < nextShowDateTime) {
        return false;
    }
    ShowDailyChallengeIntroPrompt();
    return true;
}

void QDZDailyChallengesIntroPrompter::ShowDailyChallengeIntroPrompt() {
    SetNextShowDateTime();
    triggerAnalytic.Trigger(IntroAnalytic::Prompted);
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = Text(LocKey::QDZ_DAILY_CHALLENGE_INTRO_TITLE),
         .bodyText = Text(LocKey::QDZ_DAILY_CHALLENGE_INTRO_BODY),
         .iconResourceName = TheDailyChallenge().JeweledCrownMessageBoxIcon(),
         .button1Text = Text(LocKey::QDZ_DAILY_CHALLENGE_INTRO_NO),
         .button1Color = message_box::kGrey,
         .button1Action = {this, [this] { triggerAnalytic.Trigger(IntroAnalytic::Dismissed); }},
         .button2Text = Text(LocKey::QDZ_DAILY_CHALLENGE_INTRO_YES),
         .button2Color = message_box::kGreen,
         .button2Action = {this, [this] {
                               triggerAnalytic.Trigger(IntroAnalytic::Play);
                               PlayDailyChallenge();
                           }}});
}

void QDZDailyChallengesIntroPrompter::SetNextShowDateTime() {
    nextShowDateTime = KRTDateTime::UtcNow().AddDays(DAYS_BETWEEN_PROMPTS);
}

void QDZDailyChallengesIntroPrompter::PlayDailyChallenge() {
    KRTUIManager::instance->DismissAllViewsImmediately();
    TheDailyChallenge().DealNextBestDailyChallengeGame();
}

void QDZDailyChallengesIntroPrompter::LoadMyData(KRTIStorageReader& argReader) {
    nextShowDateTime = argReader.GetDateTime(NEXT_SHOW_DATE_TIME_KEY, KRTDateTime::UtcNow());
}

void QDZDailyChallengesIntroPrompter::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetDateTime(NEXT_SHOW_DATE_TIME_KEY, nextShowDateTime);
}

// --- The end of a month ---

bool QDZDailyChallengeMonthExpirationNotification::AttemptToShow(DateTime argDate) {
    if (!ShouldShow(argDate)) return false;
    hasShown = true;
    Show();
    return true;
}

bool QDZDailyChallengeMonthExpirationNotification::ShouldShow(DateTime argDate) const {
    const int daysLeft = DateTime::DaysInMonth(argDate.Year(), argDate.Month()) - argDate.Day();
    return !hasShown && !KRTAppSessionInfo::instance.IsFreshInstall() &&
           TheDailyChallenge().GetNumCrownsEarnedInMonth(argDate) >= MINIMUM_COMPLETED_CHALLENGES_FOR_WARNING &&
           daysLeft <= kDaysBeforeMonthCloses && !KRTUIManager::instance->IsShowingUI<KRTIPopup>() &&
           (argDate - lastDayShown).TotalDays() >= kDaysBetweenWarnings &&
           TheDailyChallenge().GetTrophyTypeEarnedInMonth(argDate.AddMonths(-1)) != QDZDailyChallengeTrophyType::Gold;
}

void QDZDailyChallengeMonthExpirationNotification::Show() {
    const DateTime now = KRTDateTime::Now();
    lastDayShown = now;
    const auto nameOf = [](DateTime argMonth) { return KRTLocalization::GetMonthName(argMonth.Month()); };
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = Text(LocKey::QDZ_DAILY_CHALLENGES_EXPIRATION_HEADER),
         .bodyText = LocStringExtentions::Format(LocKey::QDZ_DAILY_CHALLENGES_EXPIRATION_MESSAGE,
                                                 nameOf(now.AddMonths(-1)), nameOf(now.AddMonths(1))),
         .iconResourceName = "img_messagebox_warning",
         .button1Text = Text(LocKey::QDZ_DAILY_CHALLENGES_EXPIRATION_DISMISS_BUTTON),
         .button1Color = message_box::kGrey,
         .button2Text = Text(LocKey::QDZ_DAILY_CHALLENGES_EXPIRATION_AFFIRM_BUTTON),
         .button2Color = message_box::kGreen,
         .button2Action = {this, &QDZDailyChallengeMonthExpirationNotification::PlayOldestMonth}});
    TheDailyChallenge().notificationPrompt.ForbidPromptUntilDate(now.AddDays(1));
}

void QDZDailyChallengeMonthExpirationNotification::PlayOldestMonth() {
    const DateTime month = TheDailyChallenge().GetFurthestPlayableDateInThePast(KRTDateTime::Today());
    const DateTime day = TheDailyChallenge().GetBestAvailableDailyChallengeDateInMonth(month);
    if (TheDailyChallenge().HasChallengeBeenCompleted(day)) return;
    KRTUIManager::instance->DismissAllViewsImmediately();
    TheDailyChallenge().PlayDailyChallengeGame(day);
}

void QDZDailyChallengeMonthExpirationNotification::LoadMyData(KRTIStorageReader& argReader) {
    lastDayShown = argReader.GetDateTime(LAST_DAY_SHOWN_KEY, DateTime::kMinValue);
}

void QDZDailyChallengeMonthExpirationNotification::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetDateTime(LAST_DAY_SHOWN_KEY, lastDayShown);
}

}  // namespace QDZ
