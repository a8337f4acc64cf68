#pragma once

#include "foundation/date_time.h"
#include "foundation/json.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace QDZ {

// How far a player has come with the challenge of one day; it only rises. Saved as its number.
enum class QDZDailyChallengeDayStatus { NeverAttempted, Viewed, Attempted, CompletedLate, CompletedOnTime };

// What else a game may note of a day.
enum class QDZDailyChallengeDayStandardFlags : std::uint64_t { None, PerfectWin };

struct QDZDailyChallengeDayRecord {
    bool IsCompleted() const { return status >= QDZDailyChallengeDayStatus::CompletedLate; }

    DateTime date;  // at midnight
    QDZDailyChallengeDayStatus status = QDZDailyChallengeDayStatus::NeverAttempted;
};

// The days of one month, all of them untouched at first.
class QDZDailyChallengeMonthArchive {
public:
    using Status = QDZDailyChallengeDayStatus;

    explicit QDZDailyChallengeMonthArchive(DateTime argDate = KRTDateTime::Today());

    DateTime ArchiveDate() const { return archiveDate; }  // its first day
    int Count() const { return static_cast<int>(dayStatuses.size()); }
    QDZDailyChallengeDayRecord GetRecordForDay(int argDayIndex) const;  // from 0
    void SetStatusForDay(int argDayIndex, Status argStatus);
    int GetNumChallengesWithStatus(Status argStatus, bool argOrHigher) const;
    bool HasAnyChallengesWithStatus(Status argStatus, bool argOrHigher) const {
        return GetNumChallengesWithStatus(argStatus, argOrHigher) > 0;
    }

    // For a game that has flags for its days: it sizes them, fills them and saves them.
    std::vector<std::uint64_t> dayFlags;

    // Months since the year 0, as they are saved.
    static int GetMonthCodeFromDate(DateTime argDate) { return GetMonthCodeFromDate(argDate.Year(), argDate.Month()); }
    static int GetMonthCodeFromDate(int argYear, int argMonth);
    static std::optional<DateTime> GetDateFromMonthCode(int argCode);  // its first day; none for what is no month

    Json Write() const;
    static std::optional<QDZDailyChallengeMonthArchive> Read(const Json& argMonth);  // none for what is damaged

private:
    DateTime archiveDate;
    std::vector<Status> dayStatuses;
};

// Every month in which the player has touched the daily challenge. Dates may carry a time of day; only the day counts.
class QDZDailyChallengeArchives {
public:
    using Status = QDZDailyChallengeDayStatus;
    using Record = QDZDailyChallengeDayRecord;
    using MonthArchive = QDZDailyChallengeMonthArchive;

    virtual ~QDZDailyChallengeArchives() = default;

    const MonthArchive* GetArchiveForMonth(DateTime argDate) const;  // null for one that was never touched
    MonthArchive& CreateRecordForDate(DateTime argDate);             // its month, made where it is missing
    bool SetStatusForDay(DateTime argDate, Status argStatus);        // false where it would not rise
    Record GetRecordForDay(DateTime argDate) const;

    // How many days have this status; at least this status, if higher ones are asked for too.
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
    DateTime GetOldestMonth() const;  // its first day; now, where there is none
    DateTime GetNewestMonth() const;
    const std::map<DateTime, MonthArchive>& MonthArchives() const { return monthArchives; }
    void ClearAllData() { monthArchives.clear(); }

    // Raises every day to what the other archives have.
    void Merge(const QDZDailyChallengeArchives& argOther);

    // Reading replaces what is there. Damaged months are left out and reported.
    std::string Write() const;
    void Read(const std::string& argText);

protected:
    virtual bool ShouldOverrideStatusForRecord(const Record& argRecord, Status argStatus) const {
        return argRecord.status < argStatus;
    }

private:
    std::map<DateTime, MonthArchive> monthArchives;  // by their first days
};

}  // namespace QDZ
