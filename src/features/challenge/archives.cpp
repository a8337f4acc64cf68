#include "features/challenge/archives.h"

#include "foundation/date_functions.h"
#include "foundation/logger.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr const char* kMonths = "monthArchives";
constexpr const char* kCode = "archiveDateCode";
constexpr const char* kDays = "dayStatuses";
constexpr int kMonthsInYear = 12;

}  // namespace

// --- A month ---

QDZDailyChallengeMonthArchive::QDZDailyChallengeMonthArchive(DateTime argDate)
    : archiveDate(KRTUtil::GetFirstDayOfMonth(argDate)),
      dayStatuses(static_cast<std::size_t>(DateTime::DaysInMonth(argDate.Year(), argDate.Month())),
                  Status::NeverAttempted) {}

QDZDailyChallengeDayRecord QDZDailyChallengeMonthArchive::GetRecordForDay(int argDayIndex) const {
    return {archiveDate.AddDays(argDayIndex), dayStatuses[static_cast<std::size_t>(argDayIndex)]};
}

void QDZDailyChallengeMonthArchive::SetStatusForDay(int argDayIndex, Status argStatus) {
    dayStatuses[static_cast<std::size_t>(argDayIndex)] = argStatus;
}

int QDZDailyChallengeMonthArchive::GetNumChallengesWithStatus(Status argStatus, bool argOrHigher) const {
    return static_cast<int>(std::ranges::count_if(
        dayStatuses, [&](Status status) { return status == argStatus || (argOrHigher && status > argStatus); }));
}

// --- All months ---

const QDZDailyChallengeMonthArchive* QDZDailyChallengeArchives::GetArchiveForMonth(DateTime argDate) const {
    const auto found = monthArchives.find(KRTUtil::GetFirstDayOfMonth(argDate));
    return found == monthArchives.end() ? nullptr : &found->second;
}

QDZDailyChallengeMonthArchive& QDZDailyChallengeArchives::CreateRecordForDate(DateTime argDate) {
    const DateTime month = KRTUtil::GetFirstDayOfMonth(argDate);
    return monthArchives.try_emplace(month, month).first->second;
}

bool QDZDailyChallengeArchives::SetStatusForDay(DateTime argDate, Status argStatus) {
    MonthArchive& month = CreateRecordForDate(argDate);
    const int day = argDate.Day() - 1;
    if (!ShouldOverrideStatusForRecord(month.GetRecordForDay(day), argStatus)) return false;
    month.SetStatusForDay(day, argStatus);
    return true;
}

QDZDailyChallengeDayRecord QDZDailyChallengeArchives::GetRecordForDay(DateTime argDate) const {
    const MonthArchive* month = GetArchiveForMonth(argDate);
    return month ? month->GetRecordForDay(argDate.Day() - 1) : Record{argDate.Date()};
}

int QDZDailyChallengeArchives::GetTotalNumberOfChallengesWithStatus(Status argStatus, bool argOrHigher) const {
    int total = 0;
    for (const auto& [date, month] : monthArchives) total += month.GetNumChallengesWithStatus(argStatus, argOrHigher);
    return total;
}

int QDZDailyChallengeArchives::GetNumberOfChallengesWithStatusInMonth(DateTime argDate, Status argStatus,
                                                                      bool argOrHigher) const {
    const MonthArchive* month = GetArchiveForMonth(argDate);
    return month ? month->GetNumChallengesWithStatus(argStatus, argOrHigher) : 0;
}

DateTime QDZDailyChallengeArchives::GetOldestMonth() const {
    return monthArchives.empty() ? KRTDateTime::Now() : monthArchives.begin()->first;
}

DateTime QDZDailyChallengeArchives::GetNewestMonth() const {
    return monthArchives.empty() ? KRTDateTime::Now() : monthArchives.rbegin()->first;
}

void QDZDailyChallengeArchives::Merge(const QDZDailyChallengeArchives& argOther) {
    for (const auto& [date, month] : argOther.monthArchives) {
        for (int day = 0; day < month.Count(); ++day) {
            const Record record = month.GetRecordForDay(day);
            SetStatusForDay(record.date, record.status);
        }
    }
}

// --- As text ---

int QDZDailyChallengeMonthArchive::GetMonthCodeFromDate(int argYear, int argMonth) {
    return argYear * kMonthsInYear + argMonth - 1;
}

std::optional<DateTime> QDZDailyChallengeMonthArchive::GetDateFromMonthCode(int argCode) {
    if (argCode < kMonthsInYear) return std::nullopt;
    return DateTime::Make(argCode / kMonthsInYear, argCode % kMonthsInYear + 1, 1);
}

Json QDZDailyChallengeMonthArchive::Write() const {
    Json days = Json::MakeArray();
    for (const Status status : dayStatuses) days.Add(static_cast<int>(status));
    return Json::MakeObject().Set(kCode, GetMonthCodeFromDate(archiveDate)).Set(kDays, std::move(days));
}

std::optional<QDZDailyChallengeMonthArchive> QDZDailyChallengeMonthArchive::Read(const Json& argMonth) {
    const std::optional<DateTime> date = GetDateFromMonthCode(argMonth[kCode].AsInt());
    if (!date) return std::nullopt;
    QDZDailyChallengeMonthArchive month(*date);
    const Json::Array& days = argMonth[kDays].Items();
    if (days.size() != month.dayStatuses.size()) return std::nullopt;
    for (std::size_t i = 0; i < days.size(); ++i) {
        // A damaged day does not invalidate the rest of the month.
        const int status = days[i].AsInt(-1);
        const bool isKnown = status >= 0 && status <= static_cast<int>(Status::CompletedOnTime);
        if (isKnown) month.dayStatuses[i] = static_cast<Status>(status);
    }
    return month;
}

std::string QDZDailyChallengeArchives::Write() const {
    Json months = Json::MakeArray();
    for (const auto& [date, month] : monthArchives) months.Add(month.Write());
    return Json::MakeObject().Set(kMonths, std::move(months)).Write();
}

void QDZDailyChallengeArchives::Read(const std::string& argText) {
    std::string error;
    const std::optional<Json> text = Json::Parse(argText, &error);
    if (!text) return KRTLogger::LogError("The days of the daily challenge cannot be read: " + error);
    monthArchives.clear();
    for (const Json& item : (*text)[kMonths].Items()) {
        if (const auto month = MonthArchive::Read(item)) {
            monthArchives.emplace(month->ArchiveDate(), *month);
        } else {
            KRTLogger::LogError("A month of daily challenges is damaged and left out: " + item.Write());
        }
    }
}

}  // namespace QDZ
