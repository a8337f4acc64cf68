#include "features/events/week_archives.h"

#include "foundation/date_functions.h"

#include <algorithm>
#include <numeric>

namespace QDZ {

namespace {

constexpr std::string_view NUM_WEEK_ARCHIVES_KEY = "QDZWeeklyEventsArchiveNumWeekArchives";
constexpr std::string_view ID_KEY = "Id";
constexpr std::string_view START_DATE_KEY = "StartDate";
constexpr std::string_view END_DATE_KEY = "EndDate";
constexpr std::string_view VIEWED_KEY = "Viewed";
constexpr std::string_view BADGE_EARNED_KEY = "BadgeEarned";
constexpr std::string_view DEALS_COMPLETED_KEY = "DealsCompleted";
constexpr std::string_view EVENT_TYPE_KEY = "EventType";
constexpr std::string_view EVENT_COMPLETED = "EventCompleted";

using Badge = QDZWeeklyEventBadgeStatus;
using Week = QDZWeeklyEventsWeekArchive;

}  // namespace

bool Week::IsSameWeek(const Week& argLeft, const Week& argRight) {
    return argLeft.definitionId == argRight.definitionId && argLeft.startDate == argRight.startDate &&
           argLeft.endDate == argRight.endDate;
}

void Week::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(ID_KEY, definitionId);
    argWriter.SetDateTime(START_DATE_KEY, startDate);
    argWriter.SetDateTime(END_DATE_KEY, endDate);
    argWriter.SetBool(VIEWED_KEY, viewed);
    argWriter.SetInt(BADGE_EARNED_KEY, static_cast<int>(badgeEarnedStatus));
    argWriter.SetInt(DEALS_COMPLETED_KEY, dealsCompleted);
    argWriter.SetInt(EVENT_TYPE_KEY, static_cast<int>(eventType));
    argWriter.SetBool(EVENT_COMPLETED, hasBeenCompleted);
}

void Week::LoadMyData(KRTIStorageReader& argReader) {
    definitionId = argReader.GetInt(ID_KEY, 0);
    startDate = argReader.GetDateTime(START_DATE_KEY, DateTime::kMinValue);
    endDate = argReader.GetDateTime(END_DATE_KEY, DateTime::kMinValue);
    viewed = argReader.GetBool(VIEWED_KEY, false);
    const int badge = argReader.GetInt(BADGE_EARNED_KEY, 0);
    badgeEarnedStatus = static_cast<Badge>(std::clamp(badge, 0, static_cast<int>(Badge::FifthBadge)));
    dealsCompleted = argReader.GetInt(DEALS_COMPLETED_KEY, 0);
    // Older saves do not contain this flag. In them, the third badge was the last one.
    const bool isOldAndComplete = !argReader.HasKey(EVENT_COMPLETED) && badgeEarnedStatus == Badge::ThirdBadge;
    hasBeenCompleted = isOldAndComplete || argReader.GetBool(EVENT_COMPLETED, false);
    const int type = argReader.GetInt(EVENT_TYPE_KEY, static_cast<int>(QDZWeeklyEventType::HOLIDAY));
    eventType =
        type == static_cast<int>(QDZWeeklyEventType::TRAVEL) ? QDZWeeklyEventType::TRAVEL : QDZWeeklyEventType::HOLIDAY;
}

void QDZWeeklyEventsArchives::SetDataForWeek(const Week& argWeek) {
    const Week* found = GetArchiveForWeek(argWeek.startDate);
    Week& archive =
        found ? weekArchives[static_cast<std::size_t>(found - weekArchives.data())] : weekArchives.emplace_back();
    const bool isBetter = argWeek.badgeEarnedStatus > archive.badgeEarnedStatus;
    const Badge badge = isBetter ? argWeek.badgeEarnedStatus : archive.badgeEarnedStatus;
    const bool isViewed = isBetter ? argWeek.viewed : archive.viewed;
    archive = argWeek;
    archive.badgeEarnedStatus = badge;
    archive.viewed = isViewed;
}

const Week* QDZWeeklyEventsArchives::GetArchiveForWeek(DateTime argDate) const {
    const auto found = std::find_if(weekArchives.rbegin(), weekArchives.rend(), [&](const Week& argWeek) {
        return argWeek.startDate <= argDate && argWeek.endDate >= argDate;
    });
    return found == weekArchives.rend() ? nullptr : &*found;
}

std::vector<Week> QDZWeeklyEventsArchives::GetWeekArchivesForYear(DateTime argDate) const {
    std::vector<Week> weeks;
    std::ranges::copy_if(weekArchives, std::back_inserter(weeks),
                         [&](const Week& argWeek) { return argWeek.startDate.Year() == argDate.Year(); });
    return weeks;
}

void QDZWeeklyEventsArchives::SetYearViewed(DateTime argDate) {
    for (Week& week : weekArchives) {
        if (week.startDate.Year() == argDate.Year()) week.viewed = true;
    }
}

int QDZWeeklyEventsArchives::GetNumBadgesEarned() const {
    return static_cast<int>(
        std::ranges::count_if(weekArchives, [](const Week& week) { return week.badgeEarnedStatus != Badge::NONE; }));
}

int QDZWeeklyEventsArchives::GetNumDealsCompleted() const {
    return std::accumulate(weekArchives.begin(), weekArchives.end(), 0,
                           [](int argSum, const Week& argWeek) { return argSum + argWeek.dealsCompleted; });
}

int QDZWeeklyEventsArchives::GetTotalNumCompletedEvents() const {
    return static_cast<int>(std::ranges::count_if(weekArchives, &Week::hasBeenCompleted));
}

std::optional<DateTime> QDZWeeklyEventsArchives::OldestYearOnRecord() const {
    const auto oldest = std::ranges::min_element(weekArchives, {}, &Week::startDate);
    return oldest == weekArchives.end() ? std::nullopt : std::optional(oldest->startDate);
}

DateTime QDZWeeklyEventsArchives::GetOldestViewableYear(DateTime argCurrentTime) const {
    return std::min(KRTUtil::GetFirstDayOfYear(OldestYearOnRecord().value_or(argCurrentTime)), argCurrentTime);
}

void QDZWeeklyEventsArchives::SaveMyData(KRTIStorageWriter& argWriter) {
    for (std::size_t i = 0; i < weekArchives.size(); ++i) {
        argWriter.SaveMyDataWithPrefix(weekArchives[i], std::to_string(i));
    }
    argWriter.SetInt(NUM_WEEK_ARCHIVES_KEY, static_cast<int>(weekArchives.size()));
}

void QDZWeeklyEventsArchives::LoadMyData(KRTIStorageReader& argReader) {
    weekArchives.clear();
    const int count = argReader.GetInt(NUM_WEEK_ARCHIVES_KEY, 0);
    for (int i = 0; i < count; ++i) {
        argReader.LoadMyDataWithPrefix(weekArchives.emplace_back(), std::to_string(i));
    }
}

}  // namespace QDZ
