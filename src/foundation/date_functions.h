#pragma once

#include "foundation/date_time.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace KRT {

namespace KRTUtil {

// Time stamps of other systems, as local time.
DateTime DateFromUnixTimestamp(double argSeconds);
DateTime DateFromJavaTimestamp(std::int64_t argMilliseconds);
DateTime DateFromTimeIntervalSinceReferenceDate(double argSeconds);  // since 2001

// "2/29/2024". The earliest date for an empty text and, with an error line, for one that is no date.
DateTime DateFromMonthDayYearString(std::string_view argDateString, char argSplitChar = '/');

// "2024-02-29T18:30:00.5+01:00", or shorter, as local time; without a zone it is that already. None for anything else.
std::optional<DateTime> DateFromIso8601(std::string_view argText);

std::string GetUserFriendlyTimeString(int argSecondsCount);  // 1:02:05, below an hour 59:59

int GetMonthDifference(DateTime argDate1, DateTime argDate2);  // days do not count
DateTime GetFirstDayOfMonth(DateTime argDate);
DateTime GetLastDayOfMonth(DateTime argDate);
DateTime GetFirstDayOfYear(DateTime argDate);
DateTime GetLastDayOfYear(DateTime argDate);

// One to seven days later, at the same time of day.
DateTime FindNextDayAfterDate(DateTime argStartingDate, DayOfWeek argTargetDayOfWeek);
DateTime FindNextDayAfterToday(DayOfWeek argTargetDayOfWeek);
DayOfWeek GetDayOfWeekBefore(DayOfWeek argDayOfWeek);

// Which days belong to the first week of a year.
enum class CalendarWeekRule { FirstDay, FirstFullWeek, FirstFourDayWeek };

int GetWeekOfYear(DateTime argDate, CalendarWeekRule argRule, DayOfWeek argFirstDayOfWeek);
int GetTotalNumberOfWeeksInYear(int argYear, CalendarWeekRule argRule, DayOfWeek argFirstDayOfWeek);
// Here the first week begins on the first Sunday after January 1.
DateTime GetStartDateForWeekOfYear(int argWeekNumber, int argYear);

}  // namespace KRTUtil

// Whole units since 1970, by the reading of the clock, whatever its kind.
namespace DateTimeExtensions {

inline constexpr DateTime EPOCH_TIME(621'355'968'000'000'000, DateTime::Kind::Utc);

std::int64_t MillisecondsSinceEpoch(DateTime argDate);
std::int64_t SecondsSinceEpoch(DateTime argDate);
std::int64_t MinutesSinceEpoch(DateTime argDate);
std::int64_t HoursSinceEpoch(DateTime argDate);
std::int64_t DaysSinceEpoch(DateTime argDate);

std::string ToShortDateStringNoLeadingZero(DateTime argDate);  // 3/7/24

// The day on the calendar, without a zone, so that a save means the same day wherever the phone is taken. Earlier saves
// hold the midnight with which it began, which is some hours off elsewhere.
DateTime ToCalendarDay(DateTime argMidnight);

}  // namespace DateTimeExtensions

}  // namespace KRT
