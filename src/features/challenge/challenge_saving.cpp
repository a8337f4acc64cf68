#include "app/launch_links.h"
#include "features/challenge/challenge_manager.h"
#include "foundation/date_functions.h"
#include "foundation/text_functions.h"

#include <algorithm>
#include <optional>

namespace QDZ {

namespace {

using DateTimeExtensions::ToCalendarDay;

constexpr const char* kViewedFirstTrophy = "QDZ_DAILY_CHALLENGE_VIEWED_FIRST_TROPHY";
constexpr const char* kArchives = "QDZ_DAILY_CHALLENGE_ARCHIVE_DATA";
constexpr const char* kViewedMenu = "QDZ_DAILY_CHALLENGE_VIEWED_MENU";
constexpr const char* kExpirePopup = "QDZ_DAILY_CHALLENGE_EXPIRE_POPUP";
constexpr const char* kInGamePopup = "QDZ_DAILY_CHALLENGE_INGAME_POPUP";
constexpr const char* kNotificationPopup = "QDZ_DAILY_CHALLENGE_NOTIFICATION_POPUP";
constexpr const char* kIntroPopup = "QDZ_DAILY_CHALLENGE_INTRO_POPUP";
constexpr const char* kJeweledPopup = "QDZ_DAILY_CHALLENGE_JEWELED_POPUP";
constexpr const char* kNotificationsEnabled = "QDZ_DAILY_CHALLENGE_NOTIFICATIONS_ENABLED";
constexpr const char* kNotificationHour = "QDZ_DAILY_CHALLENGE_NOTIFICATION_HOUR";
constexpr const char* kNotificationMinute = "QDZ_DAILY_CHALLENGE_NOTIFICATION_MIN";
constexpr const char* kScheduledDate = "DailyChallengeNotificationScheduledDate";
constexpr const char* kLastPlayed = "QDZ_DAILY_CHALLENGE_LAST_PLAYED";

const DateTime crownRestoreMinDate(2014, 7, 1);

int RightShiftAndMaskBits(std::int64_t argValue, int argShift, int argBits) {
    return static_cast<int>(argValue >> argShift & ((1 << argBits) - 1));
}

// Reads a date from the code in a link. It takes four bytes: two for the year, one for the month, one for the day.
std::optional<DateTime> DateFromBits(std::int64_t argCode, int argShift) {
    return DateTime::Make(RightShiftAndMaskBits(argCode, argShift + 16, 16),
                          RightShiftAndMaskBits(argCode, argShift + 8, 8), RightShiftAndMaskBits(argCode, argShift, 8));
}

}  // namespace

// --- The save ---

void QDZDailyChallengeManager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetBool(kViewedFirstTrophy, hasViewedFirstTrophy);
    argWriter.SetString(kArchives, Archives().Write());
    argWriter.SetBool(kViewedMenu, hasViewedDailyChallengeMenu);
    argWriter.SaveMyDataWithPrefix(monthExpirationNotification, kExpirePopup);
    argWriter.SaveMyDataWithPrefix(inGameReminder, kInGamePopup);
    argWriter.SaveMyDataWithPrefix(notificationPrompt, kNotificationPopup);
    argWriter.SaveMyDataWithPrefix(introPrompt, kIntroPopup);
    argWriter.SetBool(kJeweledPopup, needsToSeeNonJeweledPrompt);
    argWriter.SetBool(kNotificationsEnabled, notificationsEnabled);
    argWriter.SetInt(kNotificationHour, notificationHour);
    argWriter.SetInt(kNotificationMinute, notificationMinute);
    // Saved without a time zone, so that the dates stay the same if the player travels to another one.
    argWriter.SetDateTime(kScheduledDate, ToCalendarDay(notificationsScheduledDate));
    argWriter.SetDateTime(kLastPlayed, lastTimeDailyChallengePlayed.WithKind(DateTime::Kind::Unspecified));
}

void QDZDailyChallengeManager::LoadMyData(KRTIStorageReader& argReader) {
    hasViewedFirstTrophy = argReader.GetBool(kViewedFirstTrophy, false);
    hasViewedDailyChallengeMenu = argReader.GetBool(kViewedMenu, false);
    needsToSeeNonJeweledPrompt = argReader.GetBool(kJeweledPopup, true);
    lastTimeDailyChallengePlayed = argReader.GetDateTime(kLastPlayed, DateTime::kMinValue);
    argReader.LoadMyDataWithPrefix(monthExpirationNotification, kExpirePopup);
    argReader.LoadMyDataWithPrefix(inGameReminder, kInGamePopup);
    argReader.LoadMyDataWithPrefix(notificationPrompt, kNotificationPopup);
    argReader.LoadMyDataWithPrefix(introPrompt, kIntroPopup);
    if (const std::string archives = argReader.GetString(kArchives, ""); !archives.empty()) Archives().Read(archives);
    notificationsEnabled = argReader.GetBool(kNotificationsEnabled, false);
    notificationHour = std::clamp(argReader.GetInt(kNotificationHour, 20), 0, 23);
    notificationMinute = std::clamp(argReader.GetInt(kNotificationMinute, 0), 0, 59);
    notificationsScheduledDate = ToCalendarDay(argReader.GetDateTime(kScheduledDate, DateTime::kMinValue));
}

void QDZDailyChallengeManager::MergeNewDataFromCloud(KRTIStorageReader& argNewDataFromCloud, KRTIStorageReader*) {
    if (const std::string text = argNewDataFromCloud.GetString(kArchives, ""); !text.empty()) {
        const std::unique_ptr<QDZDailyChallengeArchives> archives = CreateArchives();
        archives->Read(text);
        if (!archives->HasAnyArchives()) return;
        Archives().Merge(*archives);
    }
    if (!argNewDataFromCloud.GetBool(kJeweledPopup, false)) needsToSeeNonJeweledPrompt = false;
    if (argNewDataFromCloud.GetBool(kViewedMenu, false)) hasViewedDailyChallengeMenu = true;
}

void QDZDailyChallengeManager::DoFirstUpdate() {
    if (!crownRestoreCode.empty()) {
        AttemptCrownRestore(std::exchange(crownRestoreCode, ""), std::exchange(crownRestoreHash, ""));
    }
    // The notification manager clears all reminders at the start.
    ScheduleLocalNotificationsIfNeeded(notificationsScheduledDate);
    hasBeenInitialized = true;
}

// --- Crowns restored by support ---

void QDZDailyChallengeManager::AttemptRestoreFromUrl(const std::string& argLaunchUrl) {
    const std::string code = KRTUtil::GetUrlParamByName("dccr", argLaunchUrl).value_or("");
    const std::string hash = KRTUtil::GetUrlParamByName("dccrh", argLaunchUrl).value_or("");
    if (code.empty() || hash.empty()) return;
    if (IsInitialized()) return instance->AttemptCrownRestore(code, hash);
    crownRestoreCode = code;
    crownRestoreHash = hash;
}

void QDZDailyChallengeManager::AttemptCrownRestore(const std::string& argCode, const std::string& argHash) {
    if (!KRTUtil::IsFromSupport(argCode, argHash, KRTUtil::kCrownsSalt)) {
        return KRTLogger::LogErrorFormat(
            "Crown restore hash code does not match. Restore code = {0}, restore hash = {1}.", argCode, argHash);
    }
    const std::int64_t bits = StringExtensions::ToLong(argCode, 0);
    if (bits == 0) {
        return KRTLogger::LogErrorFormat(
            "The crown restore code could not be parsed as type `long` and therefore is invalid. Code: {0}", argCode);
    }
    const std::optional<DateTime> start = DateFromBits(bits, 32), end = DateFromBits(bits, 0);
    if (!start || !end || *start > *end) {
        const auto write = [](const std::optional<DateTime>& argDate) {
            return argDate ? DateTimeExtensions::ToShortDateStringNoLeadingZero(*argDate) : "no date";
        };
        return KRTLogger::LogErrorFormat("Attempted to restore crowns for an invalid date range ({0} - {1}).",
                                         write(start), write(end));
    }
    // Days that cannot be played yet cannot have a crown.
    RestoreCrownsBetweenDates(*start, std::min(*end, GetFurthestPlayableDateInTheFuture()));
}

void QDZDailyChallengeManager::RestoreCrownsBetweenDates(DateTime argStart, DateTime argEnd) {
    for (DateTime day = std::max(argStart, crownRestoreMinDate); day <= argEnd; day = day.AddDays(1)) {
        Archives().SetStatusForDay(day, Status::CompletedOnTime);
    }
}

}  // namespace QDZ
