#pragma once

#include "foundation/date_time.h"
#include "foundation/json.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace QDZ {

// The player's progress with the challenge of one day. It never decreases. Saved as a number.
enum class QDZDailyChallengeDayStatus { NeverAttempted, Viewed, Attempted, CompletedLate, CompletedOnTime };

// Optional flags of a day.
enum class QDZDailyChallengeDayStandardFlags : std::uint64_t { None, PerfectWin };

struct QDZDailyChallengeDayRecord {
    bool IsCompleted() const { return status >= QDZDailyChallengeDayStatus::CompletedLate; }

    DateTime date;  // at midnight
    QDZDailyChallengeDayStatus status = QDZDailyChallengeDayStatus::NeverAttempted;
};

// The status of each day in a month. All days start as NeverAttempted.
class QDZDailyChallengeMonthArchive {
public:
    using Status = QDZDailyChallengeDayStatus;

    explicit QDZDailyChallengeMonthArchive(DateTime argDate = KRTDateTime::Today());

    DateTime ArchiveDate() const { return archiveDate; }  // first day of the month
    int Count() const { return static_cast<int>(dayStatuses.size()); }
    QDZDailyChallengeDayRecord GetRecordForDay(int argDayIndex) const;  // from 0
    void SetStatusForDay(int argDayIndex, Status argStatus);
    int GetNumChallengesWithStatus(Status argStatus, bool argOrHigher) const;
    bool HasAnyChallengesWithStatus(Status argStatus, bool argOrHigher) const {
        return GetNumChallengesWithStatus(argStatus, argOrHigher) > 0;
    }

    // Only for games with day flags, which resize, fill and save them.
    std::vector<std::uint64_t> dayFlags;

    // A month code is the number of months since the year 0. Saves contain these codes.
    static int GetMonthCodeFromDate(DateTime argDate) { return GetMonthCodeFromDate(argDate.Year(), argDate.Month()); }
    static int GetMonthCodeFromDate(int argYear, int argMonth);
    static std::optional<DateTime> GetDateFromMonthCode(int argCode);  // first day of the month, or nullopt if invalid

    Json Write() const;
    // Returns nullopt if the month or the number of days is invalid. Single days with an invalid status are skipped.
    static std::optional<QDZDailyChallengeMonthArchive> Read(const Json& argMonth);

private:
    DateTime archiveDate;
    std::vector<Status> dayStatuses;
};

// All months in which the player has used the daily challenge. Only the day of a date counts, not its time.
class QDZDailyChallengeArchives {
public:
    using Status = QDZDailyChallengeDayStatus;
    using Record = QDZDailyChallengeDayRecord;
    using MonthArchive = QDZDailyChallengeMonthArchive;

    virtual ~QDZDailyChallengeArchives() = default;

    const MonthArchive* GetArchiveForMonth(DateTime argDate) const;  // null if there is none yet
    MonthArchive& CreateRecordForDate(DateTime argDate);       // returns the month of this date; creates it if missing
    bool SetStatusForDay(DateTime argDate, Status argStatus);  // false if the status would not increase
    Record GetRecordForDay(DateTime argDate) const;

    // Both return the number of days with this status, or with at least this status if argOrHigher is set.
    int GetTotalNumberOfChallengesWithStatus(Status argStatus, bool argOrHigher) const;
    int GetNumberOfChallengesWithStatusInMonth(DateTime argDate, Status argStatus, bool argOrHigher) const;
    bool HasAnyChallengeWithStatus(Status argStatus, bool argOrHigher) const {
        return GetTotalNumberOfChallengesWithStatus(argStatus, argOrHigher) > 0;
    }
    bool HasChallengeBeenCompleted(DateTime argDate) const { return GetRecordForDay(argDate).IsCompleted(); }
    int GetTotalNumOfCompletedChallenges() const {
        return GetTotalNumberOfChallengesWithStatus(Status::CompletedLate, true);
    }
    int GetTotalNumOfCompletedOnTimeChallenges() const {
        return GetTotalNumberOfChallengesWithStatus(Status::CompletedOnTime, false);
    }
    bool HasPlayedAnyChallenge() const { return HasAnyChallengeWithStatus(Status::Attempted, true); }
    bool HasCompletedAnyChallenge() const { return HasAnyChallengeWithStatus(Status::CompletedLate, true); }

    bool HasAnyArchives() const { return !monthArchives.empty(); }
    DateTime GetOldestMonth() const;  // first day of the month; the current time if there are no months
    DateTime GetNewestMonth() const;
    const std::map<DateTime, MonthArchive>& MonthArchives() const { return monthArchives; }
    void ClearAllData() { monthArchives.clear(); }

    // Raises the status of each day to that in argOther, if it is higher there.
    void Merge(const QDZDailyChallengeArchives& argOther);

    // Read replaces all months, unless argText is not valid JSON. Damaged months are logged and left out.
    std::string Write() const;
    void Read(const std::string& argText);

protected:
    virtual bool ShouldOverrideStatusForRecord(const Record& argRecord, Status argStatus) const {
        return argRecord.status < argStatus;
    }

private:
    std::map<DateTime, MonthArchive> monthArchives;  // by first day
};

}  // namespace QDZ
