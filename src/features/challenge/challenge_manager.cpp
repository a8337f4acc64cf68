#include "features/challenge/challenge_manager.h"

#include "foundation/date_functions.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "ui/message_box_config.h"
#include "ui/ui_manager.h"

#include <algorithm>

namespace QDZ {

QDZDailyChallengeArchives& QDZDailyChallengeManager::Archives() {
    if (!dailyChallengeArchives) dailyChallengeArchives = CreateArchives();
    return *dailyChallengeArchives;
}

std::unique_ptr<QDZDailyChallengeArchives> QDZDailyChallengeManager::CreateArchives() const {
    return std::make_unique<QDZDailyChallengeArchives>();
}

DateTime QDZDailyChallengeManager::Today() const {
    return timeProvider ? timeProvider->CurrentTime().Date() : KRTDateTime::Today();
}

// --- Days ---

bool QDZDailyChallengeManager::MarkChallengeAsCompleted(DateTime argDate) {
    if (!timeProvider) {
        KRTLogger::LogError("Can't mark the challenge as completed because there is no valid time provider!");
        return false;
    }
    // The time of the deal counts, so that a game that ends after midnight is still on time.
    const bool isOnTime = lastTimeDailyChallengePlayed.Date() <= argDate.Date();
    return Archives().SetStatusForDay(argDate, isOnTime ? Status::CompletedOnTime : Status::CompletedLate);
}

void QDZDailyChallengeManager::HandleDailyChallengeGameDealt(DateTime argDate) {
    MarkChallengeAsViewed(argDate);
    lastTimeDailyChallengePlayed = timeProvider->CurrentTime();
    onDailyChallengeDealt.Trigger(argDate);
}

// --- Available days and months ---

DateTime QDZDailyChallengeManager::GetFurthestPlayableDateInThePast(DateTime argToday) const {
    return KRTUtil::GetFirstDayOfMonth(argToday).AddMonths(-numMaxMonthsPlayableInPast);
}

DateTime QDZDailyChallengeManager::GetFurthestPlayableDateInTheFuture(DateTime argToday) const {
    return argToday.Date().AddDays(numMaxDaysPlayableInFuture + (doesSupportStarFutureDays ? numStarFeatureDays : 0));
}

bool QDZDailyChallengeManager::IsDateAvailableForPlay(DateTime argDate) const {
    if (!timeProvider) {
        KRTLogger::LogError("Can't check if a day is available because no time provider exists");
        return false;
    }
    return argDate.Date() >= GetFurthestPlayableDateInThePast() &&
           argDate.Date() <= GetFurthestPlayableDateInTheFuture();
}

bool QDZDailyChallengeManager::IsDateInPlayableFutureRange(DateTime argDate) const {
    return argDate.Date() > Today() && argDate.Date() <= GetFurthestPlayableDateInTheFuture();
}

bool QDZDailyChallengeManager::IsDateStarDay(DateTime argDate) const {
    return doesSupportStarFutureDays && argDate.Date() > Today() &&
           argDate.Date() <= Today().AddDays(numStarFeatureDays);
}

bool QDZDailyChallengeManager::CanViewMonth(DateTime argDate) const {
    const DateTime month = KRTUtil::GetFirstDayOfMonth(argDate);
    if (month > Today()) return IsDateStarDay(month);
    return KRTUtil::GetMonthDifference(month, Today()) < NUM_VIEWABLE_MONTHS;
}

// --- Choosing a day ---

DateTime QDZDailyChallengeManager::GetNextBestAvailableDailyChallengeDate(DateTime argFrom) {
    const std::vector<DateTime> days = GetOrderedUncompletedDailyChallengesInRange(argFrom);
    return days.empty() ? argFrom : days.front();
}

std::vector<DateTime> QDZDailyChallengeManager::GetOrderedUncompletedDailyChallengesInRange(DateTime argFrom,
                                                                                            const Range& argRange) {
    if (argRange.maxFuture < argRange.maxPast) return {};
    std::vector<DateTime> days;
    const DateTime from = (argFrom < argRange.maxPast ? argRange.current : argFrom).Date();
    const auto isFull = [&] { return days.size() >= argRange.maxCount; };
    const auto addIfOpen = [&](DateTime argDay) {
        const auto isIn = [&](const std::vector<DateTime>& argDays) {
            return std::ranges::find(argDays, argDay) != argDays.end();
        };
        if (!isFull() && !isIn(argRange.datesToSkip) && !HasChallengeBeenCompleted(argDay)) days.push_back(argDay);
    };
    for (DateTime day = from; day <= argRange.maxFuture && !isFull(); day = day.AddDays(1)) addIfOpen(day);
    const DateTime before = std::min(from.AddDays(-1), argRange.maxFuture.Date());
    for (DateTime day = before; day >= argRange.maxPast && !isFull(); day = day.AddDays(-1)) addIfOpen(day);
    return days;
}

DateTime QDZDailyChallengeManager::GetBestAvailableDailyChallengeDateInMonth(DateTime argMonth) {
    const DateTime first = KRTUtil::GetFirstDayOfMonth(argMonth);
    const DateTime last = KRTUtil::GetLastDayOfMonth(argMonth).Date();
    const DateTime start = first > Today() ? first : std::min(last, Today());
    for (DateTime day = start; day >= first; day = day.AddDays(-1)) {
        if (!HasChallengeBeenCompleted(day)) return day;
    }
    return start;
}

// --- Crowns and trophies ---

int QDZDailyChallengeManager::GetMaxNumCrownsInMonth(DateTime argMonth) {
    return DateTime::DaysInMonth(argMonth.Year(), argMonth.Month());
}

int QDZDailyChallengeManager::GetNumCrownsEarnedInMonth(DateTime argMonth) {
    return Archives().GetNumberOfChallengesWithStatusInMonth(argMonth, Status::CompletedLate, true);
}

QDZDailyChallengeTrophyType QDZDailyChallengeManager::GetTrophyTypeEarnedInMonth(DateTime argMonth) {
    const int crowns = GetNumCrownsEarnedInMonth(argMonth);
    for (const TrophyType type : {TrophyType::Gold, TrophyType::Silver, TrophyType::Bronze}) {
        if (crowns >= GetNumCrownsNeededForTrophyType(type, argMonth)) return type;
    }
    return TrophyType::None;
}

int QDZDailyChallengeManager::GetNumCrownsNeededForTrophyType(TrophyType argType, DateTime argMonth) {
    switch (argType) {
        case TrophyType::Bronze:
            return NUM_CROWNS_FOR_BRONZE_TROPHY;
        case TrophyType::Silver:
            return NUM_CROWNS_FOR_SILVER_TROPHY;
        case TrophyType::Gold:
            return GetMaxNumCrownsInMonth(argMonth);
        case TrophyType::None:
            break;
    }
    return 0;
}

int QDZDailyChallengeManager::GetNumTrophiesOfTypeEarned(TrophyType argType, bool argOrHigher) {
    return static_cast<int>(std::ranges::count_if(Archives().MonthArchives(), [&](const auto& argMonth) {
        const TrophyType earned = GetTrophyTypeEarnedInMonth(argMonth.first);
        return earned == argType || (argOrHigher && earned > argType);
    }));
}

// --- The jewelled crown ---

std::string QDZDailyChallengeManager::JeweledCrownReminderMessageBoxBodyText() const {
    return LocStringExtentions::Get(LocKey::QDZ_DAILY_CHALLENGE_IN_GAME_REMINDER_TEXT);
}

bool QDZDailyChallengeManager::DisplayNonJeweledPromptIfNeeded() {
    if (!needsToSeeNonJeweledPrompt || !Archives().HasAnyChallengeWithStatus(Status::CompletedLate, false)) {
        return false;
    }
    needsToSeeNonJeweledPrompt = false;
    ShowNonJeweledPrompt();
    notificationPrompt.ForbidPromptUntilDate(KRTDateTime::Today().AddDays(1));
    return true;
}

void QDZDailyChallengeManager::ShowNonJeweledPrompt() {
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = LocStringExtentions::Get(LocKey::QDZ_JEWELED_CROWN_PROMPT_TITLE),
         .bodyText = LocStringExtentions::Get(LocKey::QDZ_JEWELED_CROWN_PROMPT_TEXT),
         .iconResourceName = JeweledCrownMessageBoxIcon(),
         .button1Text = LocStringExtentions::Get(LocKey::QDZ_JEWELED_CROWN_PROMPT_DISMISS_BUTTON),
         .button1Color = message_box::kBlue});
}

std::string QDZDailyChallengeManager::FormatDailyChallengeDateRegionAware(DateTime argDate) {
    const Culture& culture = KRTLocalization::CurrentCulture();
    return culture.Name() == "en-US" ? DateTimeExtensions::ToShortDateStringNoLeadingZero(argDate)
                                     : culture.ShortDate(argDate);
}

}  // namespace QDZ
