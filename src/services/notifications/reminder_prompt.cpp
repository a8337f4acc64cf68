#include "services/notifications/reminder_prompt.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "services/notifications/notification_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr std::string_view kTimes = "NumTimesDisplayed";
constexpr std::string_view kLast = "LastTimeDisplayed";
constexpr std::string_view kEarliest = "EarliestDisplayDate";

}  // namespace

bool QDZReminderPromptSchedule::ShouldShow(int argNumTimesDisplayed, bool argAreRemindersEnabled, DateTime argNow,
                                           DateTime argEarliestDisplayDate, DateTime argLastTimeDisplayed) {
    return argNumTimesDisplayed < MAX_NUM_TIMES_SHOWN && !argAreRemindersEnabled && argNow >= argEarliestDisplayDate &&
           (argNow - argLastTimeDisplayed).TotalDays() >= MIN_DAYS_BETWEEN_PROMPTS;
}

void QDZReminderPromptSchedule::CountShowing(DateTime argNow) {
    lastTimeDisplayed = argNow;
    ++numTimesDisplayed;
}

void QDZReminderPromptSchedule::ForbidPromptUntilDate(DateTime argDate) {
    earliestDisplayDate = std::max(earliestDisplayDate, argDate);
}

void QDZReminderPromptSchedule::LoadMyData(KRTIStorageReader& argReader) {
    numTimesDisplayed = std::max(argReader.GetInt(kTimes, 0), 0);
    lastTimeDisplayed = argReader.GetDateTime(kLast, DateTime::kMinValue);
    earliestDisplayDate = argReader.GetDateTime(kEarliest, DateTime::kMinValue);
}

void QDZReminderPromptSchedule::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(kTimes, numTimesDisplayed);
    argWriter.SetDateTime(kLast, lastTimeDisplayed);
    // Saved without a time zone, so that the date stays the same if the player travels to another one.
    argWriter.SetDateTime(kEarliest, earliestDisplayDate.WithKind(DateTime::Kind::Unspecified));
}

bool daily_reminders::Schedule(DateTime argFirstDay, std::span<const std::int32_t> argRequestCodes,
                               const Texts& argTexts) {
    if (argRequestCodes.size() != std::size(kDays) || !KRTNotificationManager::instance) return false;
    for (std::size_t i = 0; i < std::size(kDays); ++i) {
        const DateTime day = argFirstDay.AddDays(kDays[i]);
        if (day <= KRTDateTime::Now()) continue;
        KRTNotification reminder;
        reminder.requestCode = argRequestCodes[i];
        reminder.notificationChannelID = argTexts.channelID;
        reminder.title = LocStringExtentions::Get(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_TITLE);
        reminder.body = argTexts.bodies[i];
        reminder.actionTitle = LocStringExtentions::Get(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATION_ACTION);
        reminder.largeIconName = argTexts.largeIconName;
        reminder.fireDate = day;
        reminder.userInfo.Set(argTexts.flag, true);
        KRTNotificationManager::instance->ScheduleLocalNotification(reminder);
    }
    return true;
}

}  // namespace QDZ
