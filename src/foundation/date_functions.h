#pragma once

#include "foundation/date_time.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace KRT {

namespace KRTUtil {

// These convert timestamps of other systems to local time.
DateTime DateFromUnixTimestamp(double argSeconds);
DateTime DateFromJavaTimestamp(std::int64_t argMilliseconds);
DateTime DateFromTimeIntervalSinceReferenceDate(double argSeconds);  // since 2001

// Parses dates like "2/29/2024". Returns null if the text is no such date. Parts after the year are ignored.
std::optional<DateTime> DateFromMonthDayYear(std::string_view argText, char argSplitChar = '/');

// Returns the same date, or DateTime::kMinValue if the text is empty or not a date. Logs an error in the second case.
DateTime DateFromMonthDayYearString(std::string_view argDateString, char argSplitChar = '/');

// Parses "2024-02-29T18:30:00.5+01:00" and shorter forms, and converts the time to local time. A text without a time
// zone is local time already. Returns null for any other text.
std::optional<DateTime> DateFromIso8601(std::string_view argText);

std::string GetUserFriendlyTimeString(int argSecondsCount);  // "1:02:05", or "59:59" if below one hour

int GetMonthDifference(DateTime argDate1, DateTime argDate2);  // ignores days; never negative
DateTime GetFirstDayOfMonth(DateTime argDate);
DateTime GetLastDayOfMonth(DateTime argDate);
DateTime GetFirstDayOfYear(DateTime argDate);
DateTime GetLastDayOfYear(DateTime argDate);

// Returns the next such weekday after the date, one to seven days later, at the same time of day.
DateTime FindNextDayAfterDate(DateTime argStartingDate, DayOfWeek argTargetDayOfWeek);
DateTime FindNextDayAfterToday(DayOfWeek argTargetDayOfWeek);
DayOfWeek GetDayOfWeekBefore(DayOfWeek argDayOfWeek);

// Determines which week is the first week of a year.
enum class CalendarWeekRule { FirstDay, FirstFullWeek, FirstFourDayWeek };

int GetWeekOfYear(DateTime argDate, CalendarWeekRule argRule, DayOfWeek argFirstDayOfWeek);
int GetTotalNumberOfWeeksInYear(int argYear, CalendarWeekRule argRule, DayOfWeek argFirstDayOfWeek);
// Returns a Sunday. Here, unlike above, week 1 begins on the first Sunday after January 1.
DateTime GetStartDateForWeekOfYear(int argWeekNumber, int argYear);

}  // namespace KRTUtil

// The functions named SinceEpoch return whole units since 1970-01-01. They ignore the kind of the date.
namespace DateTimeExtensions {

inline constexpr DateTime EPOCH_TIME(621'355'968'000'000'000, DateTime::Kind::Utc);

std::int64_t MillisecondsSinceEpoch(DateTime argDate);
std::int64_t SecondsSinceEpoch(DateTime argDate);
std::int64_t MinutesSinceEpoch(DateTime argDate);
std::int64_t HoursSinceEpoch(DateTime argDate);
std::int64_t DaysSinceEpoch(DateTime argDate);

std::string ToShortDateStringNoLeadingZero(DateTime argDate);  // 3/7/24

// Returns the calendar day without a time zone, so that a saved day stays the same if the phone is taken to another
// time zone. Older saves contain the moment of local midnight, which is some hours off in other time zones, so
// argMidnight is rounded to the nearest midnight.
DateTime ToCalendarDay(DateTime argMidnight);

}  // namespace DateTimeExtensions

}  // namespace KRT
