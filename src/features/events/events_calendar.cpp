#include "app/app_session_info.h"
#include "features/events/events_manager.h"
#include "foundation/date_functions.h"
#include "localization/loc_key.h"

#include <algorithm>

namespace QDZ {

namespace {

using Manager = QDZWeeklyEventsManager;

constexpr int kSecondsInDay = 86400;
constexpr auto kWeekRule = KRTUtil::CalendarWeekRule::FirstFullWeek;

}  // namespace

// --- Dates ---

DateTime Manager::GetNextRefreshDate(DateTime argDate) const {
    // A date without a time zone, so that it is the same Sunday everywhere.
    const DateTime next = KRTUtil::FindNextDayAfterDate(argDate, WEEKLY_EVENT_REFRESH_DAY_OF_WEEK());
    return next.Date().WithKind(DateTime::Kind::Unspecified);
}

int Manager::GetWeekIndexForDate(DateTime argDate) const {
    const int week = KRTUtil::GetWeekOfYear(argDate, kWeekRule, DayOfWeek::Sunday);
    return (week - 1) % KRTUtil::GetTotalNumberOfWeeksInYear(argDate.Year(), kWeekRule, DayOfWeek::Sunday);
}

void Manager::UpdateLatestDateTimeEver() {
    latestDateTimeEver = std::max(latestDateTimeEver, KRTDateTime::Now());
}

void Manager::UpdateApproxSecondsToRefreshTime() {
    const DateTime target = ShouldWeeklyEventsBeDelayed() ? delayedStartDate : nextEventRefreshTime;
    approxSecondsToRefreshTime = static_cast<float>((target - latestDateTimeEver).TotalSeconds());
}

bool Manager::ShouldWeeklyEventsBeDelayed() const {
    return !delayedStartHasPassed && KRTDateTime::Now() < delayedStartDate;
}

void Manager::DelayWeeklyEventsOnFreshInstall() {
    const DateTime installed = KRTAppSessionInfo::instance.FreshInstallDateTime();
    delayedStartDate = useOldEventLockout ? GetNextRefreshDate(installed) : installed.AddDays(2);
    // Otherwise the events would already start on the day after the installation.
    if (useOldEventLockout &&
        installed.DayOfWeek() == KRTUtil::GetDayOfWeekBefore(WEEKLY_EVENT_REFRESH_DAY_OF_WEEK())) {
        delayedStartDate = delayedStartDate.AddDays(NUM_DAYS_IN_WEEK);
    }
}

// --- Locations of the events ---

const QDZWeeklyEventDefinition* Manager::GetWeeklyEventDefinitionById(int argWeekIndex) const {
    const auto& definitions = weeklyEventsData.eventDefinitions;
    const auto index = static_cast<std::size_t>(argWeekIndex);
    return argWeekIndex >= 0 && index < definitions.size() ? &definitions[index] : nullptr;
}

const QDZWeeklyEventDefinition* Manager::GetEventDefinitionByDate(DateTime argDate) const {
    return GetWeeklyEventDefinitionById(GetEventDefinitionIdForDate(argDate));
}

const QDZWeeklyEventDefinition* Manager::GetCurrentEventDefinition() const {
    return GetEventDefinitionByDate(CurrentEventStartDate());
}

const QDZWeeklyEventDefinition* Manager::GetPreviousEventDefinition() const {
    return GetEventDefinitionByDate(previousEventStartDate);
}

const QDZWeeklyEventDefinition* Manager::GetNextEventDefinition() const {
    return GetEventDefinitionByDate(nextEventRefreshTime);
}

const QDZWeeklyEventDefinition* Manager::GetCurrentOrComingSoonEventDefinition() const {
    return ShouldWeeklyEventsBeDelayed() ? GetEventDefinitionByDate(delayedStartDate) : GetCurrentEventDefinition();
}

const QDZWeeklyEventDefinition* Manager::GetEventDefinitionForWeek(const QDZWeeklyEventsWeekArchive& argWeek) const {
    return GetWeeklyEventDefinitionById(argWeek.definitionId);
}

// --- Badges and pictures ---

QDZWeeklyEventBadgeStatus Manager::GetBadgeStatusForLevel(int argDealsCompleted) const {
    for (int rank = static_cast<int>(dealsToBadgeStatus.size()); rank > 0; --rank) {
        if (argDealsCompleted < dealsToBadgeStatus[static_cast<std::size_t>(rank - 1)]) continue;
        if (rank <= static_cast<int>(QDZWeeklyEventBadgeStatus::FifthBadge)) {
            return static_cast<QDZWeeklyEventBadgeStatus>(rank);
        }
        KRTLogger::LogErrorFormat("QDZWeeklyEventBadgeStatus does not support {0} badges", rank);
    }
    return QDZWeeklyEventBadgeStatus::NONE;
}

QDZWeeklyEventBadgeStatus Manager::GetCurrentBadgeStatus() const {
    const QDZWeeklyEventsWeekArchive* week = archives.GetArchiveForWeek(CurrentEventStartDate());
    return week ? week->badgeEarnedStatus : QDZWeeklyEventBadgeStatus::NONE;
}

bool Manager::IsDecorationLevel(int argLevel) const {
    return std::ranges::find(dealsToDecorationNodeStatus, argLevel) != dealsToDecorationNodeStatus.end();
}

std::shared_ptr<const Sprite> Manager::GetDecorationTextureByLevel(int argLevel) const {
    const auto& levels = dealsToDecorationNodeStatus;
    const auto found = std::find(levels.rbegin(), levels.rend(), argLevel);
    const QDZWeeklyEventDefinition* event = GetCurrentEventDefinition();
    if (found == levels.rend() || !event) return nullptr;
    return event->eventResources.GetRevealedDecorationByIndex(static_cast<int>(levels.rend() - found) - 1);
}

// --- Text for the remaining time ---

std::string Manager::GetTimeLeftString(bool argAddLabel, bool argEventButtonTimer) const {
    using namespace LocStringExtentions;
    const int left = static_cast<int>(approxSecondsToRefreshTime);
    if (left < 0) return Get(LocKey::QDZ_EVENT_TIMER_OUT_OF_TIME);

    const int days = left / kSecondsInDay, hours = left / 3600 % 24, minutes = left / 60 % 60, seconds = left % 60;
    const auto daysAndHours = [&] { return Format(LocKey::QDZ_EVENT_TIMER_FORMAT_DAYS_HOURS, days, hours); };
    const auto minutesAndSeconds = [&] {
        return Format(LocKey::QDZ_EVENT_TIMER_FORMAT_MINUTES_SECONDS, minutes, seconds);
    };

    std::string text;
    if (argAddLabel) text = Get(EventCompleted() ? LocKey::QDZ_NEXT_EVENT : LocKey::QDZ_TIME_LEFT) + " ";
    if (!argEventButtonTimer) return text + daysAndHours() + " " + minutesAndSeconds();
    if (left < 60) return text + Format(LocKey::QDZ_EVENT_TIMER_FORMAT_SECONDS, left);
    if (left < 3600) return text + minutesAndSeconds();
    if (left < kSecondsInDay) return text + Format(LocKey::QDZ_EVENT_TIMER_FORMAT_HOURS_MINUTES, hours, minutes);
    return text + daysAndHours();
}

}  // namespace QDZ
