#include "foundation/date_functions.h"

#include "foundation/logger.h"
#include "foundation/text_format.h"
#include "foundation/text_functions.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <optional>

namespace KRT {

namespace KRTUtil {

namespace {

DateTime LocalAfter(DateTime argStart, double argSeconds) {
    return (argStart + TimeSpan::FromMilliseconds(std::round(argSeconds * 1000.0))).ToLocalTime();
}

bool IsDigit(char argLetter) {
    return argLetter >= '0' && argLetter <= '9';
}

int Weekday(DateTime argDate) {
    return static_cast<int>(argDate.DayOfWeek());
}

}  // namespace

DateTime DateFromUnixTimestamp(double argSeconds) {
    return LocalAfter(DateTimeExtensions::EPOCH_TIME, argSeconds);
}

DateTime DateFromJavaTimestamp(std::int64_t argMilliseconds) {
    return DateFromUnixTimestamp(static_cast<double>(argMilliseconds) / 1000.0);
}

DateTime DateFromTimeIntervalSinceReferenceDate(double argSeconds) {
    return LocalAfter(DateTime(2001, 1, 1, 0, 0, 0, DateTime::Kind::Utc), argSeconds);
}

std::optional<DateTime> DateFromMonthDayYear(std::string_view argText, char argSplitChar) {
    std::array<int, 3> parts{-1, -1, -1};
    for (int& part : parts) {
        const std::size_t end = argText.find(argSplitChar);
        part = StringExtensions::ToInt32(argText.substr(0, end), -1);
        if (end == std::string_view::npos) break;
        argText.remove_prefix(end + 1);
    }
    return DateTime::Make(parts[2], parts[0], parts[1]);
}

DateTime DateFromMonthDayYearString(std::string_view argDateString, char argSplitChar) {
    if (argDateString.empty()) return DateTime::kMinValue;
    const std::optional<DateTime> date = DateFromMonthDayYear(argDateString, argSplitChar);
    if (!date) KRTLogger::LogErrorFormat("Error parsing Date String: {0}", argDateString);
    return date.value_or(DateTime::kMinValue);
}

std::optional<DateTime> DateFromIso8601(std::string_view argText) {
    // Accepts only digits. ToInt32 would also accept a sign.
    const auto take = [&](std::size_t argDigits, int argMax) {
        const std::string_view digits = argText.substr(0, argDigits);
        const bool isNumber = digits.size() == argDigits && std::ranges::all_of(digits, IsDigit);
        const int number = isNumber ? StringExtensions::ToInt32(digits, -1) : -1;
        argText.remove_prefix(digits.size());
        return number <= argMax ? number : -1;
    };
    const auto skip = [&](std::string_view argLetters) {
        const bool isFound = !argText.empty() && argLetters.find(argText[0]) != std::string_view::npos;
        if (isFound) argText.remove_prefix(1);
        return isFound;
    };
    const int year = take(4, 9999), month = skip("-") ? take(2, 12) : -1, day = skip("-") ? take(2, 31) : -1;
    std::optional<DateTime> date = DateTime::Make(year, month, day);
    if (!date || argText.empty()) return date;

    const int hour = skip("Tt ") ? take(2, 23) : -1, minute = skip(":") ? take(2, 59) : -1;
    const int second = skip(":") ? take(2, 59) : 0;
    if (hour < 0 || minute < 0 || second < 0) return std::nullopt;
    double fraction = 0.0;
    if (skip(".")) {
        for (double part = 0.1; !argText.empty() && IsDigit(argText[0]); part /= 10.0) fraction += part * take(1, 9);
    }
    date = *date + TimeSpan::FromSeconds(hour * 3600 + minute * 60 + second + fraction);
    if (argText.empty()) return date;

    int offset = 0;  // minutes ahead of universal time
    if (!skip("Zz")) {
        const int sign = skip("+") ? 1 : skip("-") ? -1 : 0;
        const int hours = take(2, 23);
        skip(":");
        const int minutes = take(2, 59);
        if (sign == 0 || hours < 0 || minutes < 0) return std::nullopt;
        offset = sign * (hours * 60 + minutes);
    }
    if (!argText.empty()) return std::nullopt;
    return date->AddMinutes(-offset).WithKind(DateTime::Kind::Utc).ToLocalTime();
}

std::string GetUserFriendlyTimeString(int argSecondsCount) {
    const int hours = argSecondsCount / 3600;
    const int minutes = argSecondsCount / 60;
    const int seconds = argSecondsCount % 60;
    return hours != 0 ? text::Format("{0}:{1:00}:{2:00}", hours, minutes % 60, seconds)
                      : text::Format("{0}:{1:00}", minutes, seconds);
}

int GetMonthDifference(DateTime argDate1, DateTime argDate2) {
    return std::abs((argDate2.Year() - argDate1.Year()) * 12 + argDate2.Month() - argDate1.Month());
}

DateTime GetFirstDayOfMonth(DateTime argDate) {
    return DateTime(argDate.Year(), argDate.Month(), 1);
}

DateTime GetLastDayOfMonth(DateTime argDate) {
    const int year = argDate.Year();
    const int month = argDate.Month();
    return DateTime(year, month, DateTime::DaysInMonth(year, month));
}

DateTime GetFirstDayOfYear(DateTime argDate) {
    return DateTime(argDate.Year(), 1, 1);
}

DateTime GetLastDayOfYear(DateTime argDate) {
    return DateTime(argDate.Year(), 12, 31);
}

DateTime FindNextDayAfterDate(DateTime argStartingDate, DayOfWeek argTargetDayOfWeek) {
    const int days = static_cast<int>(argTargetDayOfWeek) - Weekday(argStartingDate);
    return argStartingDate.AddDays(days > 0 ? days : days + 7);
}

DateTime FindNextDayAfterToday(DayOfWeek argTargetDayOfWeek) {
    return FindNextDayAfterDate(KRTDateTime::Today(), argTargetDayOfWeek);
}

DayOfWeek GetDayOfWeekBefore(DayOfWeek argDayOfWeek) {
    return static_cast<DayOfWeek>((static_cast<int>(argDayOfWeek) + 6) % 7);
}

int GetWeekOfYear(DateTime argDate, CalendarWeekRule argRule, DayOfWeek argFirstDayOfWeek) {
    const int dayOfYear = argDate.DayOfYear() - 1;
    // Number of days from the beginning of the week to January 1.
    const int daysBefore = (Weekday(GetFirstDayOfYear(argDate)) - static_cast<int>(argFirstDayOfWeek) + 7) % 7;
    const bool isFirstWeek = argRule == CalendarWeekRule::FirstDay || daysBefore == 0 ||
                             (argRule == CalendarWeekRule::FirstFourDayWeek && daysBefore <= 3);
    const int week = (dayOfYear + daysBefore) / 7 + (isFirstWeek ? 1 : 0);
    if (week == 0) {
        if (argDate.Year() == 1) return 1;
        return GetWeekOfYear(GetFirstDayOfYear(argDate).AddDays(-1), argRule, argFirstDayOfWeek);
    }
    return week;
}

int GetTotalNumberOfWeeksInYear(int argYear, CalendarWeekRule argRule, DayOfWeek argFirstDayOfWeek) {
    return GetWeekOfYear(DateTime(argYear, 12, 31), argRule, argFirstDayOfWeek);
}

DateTime GetStartDateForWeekOfYear(int argWeekNumber, int argYear) {
    const DateTime newYear(argYear, 1, 1);
    return newYear.AddDays(7 * std::clamp(argWeekNumber - 1, 0, 53) - Weekday(newYear) + 7);
}

}  // namespace KRTUtil

namespace DateTimeExtensions {

namespace {

std::int64_t Since(DateTime argDate, std::int64_t argTicks) {
    return (argDate - EPOCH_TIME).Ticks() / argTicks;
}

}  // namespace

std::int64_t MillisecondsSinceEpoch(DateTime argDate) {
    return Since(argDate, TimeSpan::kTicksPerMillisecond);
}
std::int64_t SecondsSinceEpoch(DateTime argDate) {
    return Since(argDate, TimeSpan::kTicksPerSecond);
}
std::int64_t MinutesSinceEpoch(DateTime argDate) {
    return Since(argDate, TimeSpan::kTicksPerMinute);
}
std::int64_t HoursSinceEpoch(DateTime argDate) {
    return Since(argDate, TimeSpan::kTicksPerHour);
}
std::int64_t DaysSinceEpoch(DateTime argDate) {
    return Since(argDate, TimeSpan::kTicksPerDay);
}

std::string ToShortDateStringNoLeadingZero(DateTime argDate) {
    return text::Format("{0}/{1}/{2:00}", argDate.Month(), argDate.Day(), argDate.Year() % 100);
}

DateTime ToCalendarDay(DateTime argMidnight) {
    return argMidnight.AddHours(12.0).Date().WithKind(DateTime::Kind::Unspecified);
}

}  // namespace DateTimeExtensions

}  // namespace KRT
