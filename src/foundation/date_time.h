#pragma once

#include "platform/base/families.h"

#include <algorithm>
#include <compare>
#include <cstdint>
#include <functional>
#include <optional>

namespace KRT {

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A duration in ticks of 100 nanoseconds. The From functions round to the nearest tick and clamp to the valid range.
class TimeSpan {
public:
    static constexpr std::int64_t kTicksPerMillisecond = 10'000;
    static constexpr std::int64_t kTicksPerSecond = 10'000'000;
    static constexpr std::int64_t kTicksPerMinute = 60 * kTicksPerSecond;
    static constexpr std::int64_t kTicksPerHour = 60 * kTicksPerMinute;
    static constexpr std::int64_t kTicksPerDay = 24 * kTicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t argTicks) : ticks(argTicks) {}
    static TimeSpan FromDays(double argDays) { return Scaled(argDays, kTicksPerDay); }
    static TimeSpan FromHours(double argHours) { return Scaled(argHours, kTicksPerHour); }
    static TimeSpan FromMinutes(double argMinutes) { return Scaled(argMinutes, kTicksPerMinute); }
    static TimeSpan FromSeconds(double argSeconds) { return Scaled(argSeconds, kTicksPerSecond); }
    static TimeSpan FromMilliseconds(double argMilliseconds) { return Scaled(argMilliseconds, kTicksPerMillisecond); }

    constexpr std::int64_t Ticks() const { return ticks; }

    // These return the whole duration in one unit.
    constexpr double TotalDays() const { return Total(kTicksPerDay); }
    constexpr double TotalHours() const { return Total(kTicksPerHour); }
    constexpr double TotalMinutes() const { return Total(kTicksPerMinute); }
    constexpr double TotalSeconds() const { return Total(kTicksPerSecond); }
    constexpr double TotalMilliseconds() const { return Total(kTicksPerMillisecond); }

    // These return the parts of the duration, as in "2 days, 03:04:05".
    constexpr int Days() const { return static_cast<int>(ticks / kTicksPerDay); }
    constexpr int Hours() const { return static_cast<int>(ticks / kTicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(ticks / kTicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(ticks / kTicksPerSecond % 60); }

    constexpr TimeSpan operator+(TimeSpan argOther) const { return TimeSpan(ticks + argOther.ticks); }
    constexpr TimeSpan operator-(TimeSpan argOther) const { return TimeSpan(ticks - argOther.ticks); }
    constexpr TimeSpan operator-() const { return TimeSpan(-ticks); }
    constexpr auto operator<=>(const TimeSpan&) const = default;

private:
    static TimeSpan Scaled(double argAmount, std::int64_t argTicks);
    constexpr double Total(std::int64_t argTicks) const {
        return static_cast<double>(ticks) / static_cast<double>(argTicks);
    }

    std::int64_t ticks = 0;
};

// A date and time of the Gregorian calendar from year 1 to 9999, in ticks since 0001-01-01. Its kind says whether it is
// universal or local time. Comparisons and differences ignore the kind. kMinValue stands for "no date". Results outside
// the calendar are clamped.
class DateTime {
public:
    enum class Kind { Unspecified, Utc, Local };

    static const DateTime kMinValue;
    static const DateTime kMaxValue;

    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t argTicks, Kind argKind = Kind::Unspecified)
        : ticks(std::clamp<std::int64_t>(argTicks, 0, kLastTick)), kind(argKind) {}
    // Asserts that the date and time are valid. Make returns null for an invalid date.
    DateTime(int argYear, int argMonth, int argDay, int argHour = 0, int argMinute = 0, int argSecond = 0,
             Kind argKind = Kind::Unspecified);
    static std::optional<DateTime> Make(int argYear, int argMonth, int argDay);
    static int DaysInMonth(int argYear, int argMonth);

    std::int64_t Ticks() const { return ticks; }
    Kind GetKind() const { return kind; }
    DateTime WithKind(Kind argKind) const { return DateTime(ticks, argKind); }

    int Year() const;
    int Month() const;  // from 1
    int Day() const;    // from 1
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int DayOfYear() const;  // from 1
    KRT::DayOfWeek DayOfWeek() const;
    DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::kTicksPerDay, kind); }  // midnight
    TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::kTicksPerDay); }

    DateTime operator+(TimeSpan argSpan) const;
    DateTime operator-(TimeSpan argSpan) const { return *this + -argSpan; }
    TimeSpan operator-(DateTime argOther) const { return TimeSpan(ticks - argOther.ticks); }
    DateTime AddDays(double argDays) const { return *this + TimeSpan::FromDays(argDays); }
    DateTime AddHours(double argHours) const { return *this + TimeSpan::FromHours(argHours); }
    DateTime AddMinutes(double argMinutes) const { return *this + TimeSpan::FromMinutes(argMinutes); }
    DateTime AddSeconds(double argSeconds) const { return *this + TimeSpan::FromSeconds(argSeconds); }
    DateTime AddMonths(int argMonths) const;  // one month after January 31 is the last day of February
    DateTime AddYears(int argYears) const { return AddMonths(argYears * 12); }

    // Convert by the device's time zone. ToLocalTime treats an unspecified kind as universal time, ToUniversalTime
    // treats it as local time.
    DateTime ToLocalTime() const;
    DateTime ToUniversalTime() const;

    // Packs the ticks and, in the two highest bits, the kind into one number for files. A local time is stored as
    // universal time, so that it stays the same moment in other time zones.
    std::int64_t ToBinary() const;
    static std::optional<DateTime> FromBinary(std::int64_t argBinary);  // null if outside the calendar

    friend constexpr bool operator==(DateTime argLeft, DateTime argRight) { return argLeft.ticks == argRight.ticks; }
    friend constexpr auto operator<=>(DateTime argLeft, DateTime argRight) { return argLeft.ticks <=> argRight.ticks; }

private:
    static constexpr std::int64_t kLastTick = 3'155'378'975'999'999'999;

    std::int64_t ticks = 0;
    Kind kind = Kind::Unspecified;
};

inline constexpr DateTime DateTime::kMinValue{};
inline constexpr DateTime DateTime::kMaxValue{kLastTick};

// The clock for all rules about days and times, which must not use the system clock directly.
class KRTDateTime {
public:
    KRTDateTime() = delete;

    static DateTime Now() { return UtcNow().ToLocalTime(); }
    static DateTime UtcNow();
    static DateTime Today() { return Now().Date(); }
    static DateTime ApplyDebugSystemTimeOffset(DateTime argDateTime) { return argDateTime; }

    // Replaces the system clock in tests and stepped runs. argUtcNow returns universal time; null restores the system
    // clock.
    static void SetClock(std::function<DateTime()> argUtcNow);
};

}  // namespace KRT
