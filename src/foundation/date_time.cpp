#include "foundation/date_time.h"

#include <algorithm>
#include <cassert>
#include <chrono>
#include <cmath>
#include <ctime>
#include <limits>
#include <utility>

namespace KRT {

namespace {

constexpr std::int64_t kUnixTicks = 621'355'968'000'000'000;  // 1970-01-01
constexpr std::uint64_t kTicksMask = (1ull << 62) - 1;

std::function<DateTime()>& TestClock() {
    static std::function<DateTime()> clock;
    return clock;
}

std::chrono::year_month_day Calendar(std::int64_t argTicks) {
    const auto days = static_cast<int>((argTicks - kUnixTicks) / TimeSpan::kTicksPerDay -
                                       ((argTicks - kUnixTicks) % TimeSpan::kTicksPerDay < 0 ? 1 : 0));
    return std::chrono::sys_days(std::chrono::days(days));
}

std::int64_t DateTicks(std::chrono::year_month_day argDate) {
    const std::int64_t days = std::chrono::sys_days(argDate).time_since_epoch().count();
    return kUnixTicks + days * TimeSpan::kTicksPerDay;
}

std::int64_t UnixSeconds(std::int64_t argTicks) {
    const std::int64_t ticks = argTicks - kUnixTicks;
    return ticks / TimeSpan::kTicksPerSecond - (ticks % TimeSpan::kTicksPerSecond < 0 ? 1 : 0);
}

// Returns the difference between local and universal time, in ticks, at a given universal time.
std::int64_t OffsetAtUtc(std::int64_t argUtcTicks) {
    const auto seconds = static_cast<std::time_t>(UnixSeconds(argUtcTicks));
    std::tm local{};
    return localtime_r(&seconds, &local) ? local.tm_gmtoff * TimeSpan::kTicksPerSecond : 0;
}

// The same at a given local time. An hour that is repeated by a clock change counts as standard time.
std::int64_t OffsetAtLocal(std::int64_t argLocalTicks) {
    const std::int64_t earlier = OffsetAtUtc(argLocalTicks - TimeSpan::kTicksPerDay);
    const std::int64_t later = OffsetAtUtc(argLocalTicks + TimeSpan::kTicksPerDay);
    for (const std::int64_t offset : {std::min(earlier, later), std::max(earlier, later)}) {
        if (OffsetAtUtc(argLocalTicks - offset) == offset) return offset;
    }
    return earlier;  // the time is in an hour that is skipped by a clock change
}

}  // namespace

TimeSpan TimeSpan::Scaled(double argAmount, std::int64_t argTicks) {
    const double scaled = std::round(argAmount * static_cast<double>(argTicks));
    if (std::isnan(scaled)) return TimeSpan();
    constexpr double kMaxTicks = 9.2e18;
    return TimeSpan(static_cast<std::int64_t>(std::clamp(scaled, -kMaxTicks, kMaxTicks)));
}

DateTime::DateTime(int argYear, int argMonth, int argDay, int argHour, int argMinute, int argSecond, Kind argKind)
    : kind(argKind) {
    const std::optional<DateTime> date = Make(argYear, argMonth, argDay);
    assert(date && argHour >= 0 && argHour < 24 && argMinute >= 0 && argMinute < 60 && argSecond >= 0 &&
           argSecond < 60);
    ticks = date->ticks + ((argHour * 60ll + argMinute) * 60 + argSecond) * TimeSpan::kTicksPerSecond;
}

std::optional<DateTime> DateTime::Make(int argYear, int argMonth, int argDay) {
    if (argYear < 1 || argYear > 9999 || argMonth < 1 || argMonth > 12) return std::nullopt;
    if (argDay < 1 || argDay > DaysInMonth(argYear, argMonth)) return std::nullopt;
    return DateTime(DateTicks(std::chrono::year(argYear) / argMonth / argDay));
}

int DateTime::DaysInMonth(int argYear, int argMonth) {
    const auto last = std::chrono::year(argYear) / argMonth / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

int DateTime::Year() const {
    return static_cast<int>(Calendar(ticks).year());
}
int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(ticks).month()));
}
int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(ticks).day()));
}

int DateTime::DayOfYear() const {
    return static_cast<int>((ticks - DateTicks(Calendar(ticks).year() / 1 / 1)) / TimeSpan::kTicksPerDay) + 1;
}

KRT::DayOfWeek DateTime::DayOfWeek() const {
    return static_cast<KRT::DayOfWeek>((ticks / TimeSpan::kTicksPerDay + 1) % 7);  // year 1 began on a Monday
}

DateTime DateTime::operator+(TimeSpan argSpan) const {
    std::int64_t sum = 0;
    if (__builtin_add_overflow(ticks, argSpan.Ticks(), &sum)) sum = argSpan.Ticks() < 0 ? 0 : kLastTick;
    return DateTime(sum, kind);
}

DateTime DateTime::AddMonths(int argMonths) const {
    const std::chrono::year_month_day date = Calendar(ticks);
    const std::int64_t months = Year() * 12ll + Month() - 1 + argMonths;
    if (months < 12) return DateTime(0, kind);
    if (months >= 10'000 * 12) return DateTime(kLastTick, kind);
    const auto year = static_cast<int>(months / 12);
    const auto month = static_cast<int>(months % 12) + 1;
    const int day = std::min(static_cast<int>(static_cast<unsigned>(date.day())), DaysInMonth(year, month));
    return DateTime(DateTicks(std::chrono::year(year) / month / day) + TimeOfDay().Ticks(), kind);
}

DateTime DateTime::ToLocalTime() const {
    return kind == Kind::Local ? *this : DateTime(ticks + OffsetAtUtc(ticks), Kind::Local);
}

DateTime DateTime::ToUniversalTime() const {
    return kind == Kind::Utc ? *this : DateTime(ticks - OffsetAtLocal(ticks), Kind::Utc);
}

std::int64_t DateTime::ToBinary() const {
    const std::int64_t packed = kind == Kind::Local ? ticks - OffsetAtLocal(ticks) : ticks;
    return static_cast<std::int64_t>((static_cast<std::uint64_t>(packed) & kTicksMask) |
                                     static_cast<std::uint64_t>(kind) << 62);
}

std::optional<DateTime> DateTime::FromBinary(std::int64_t argBinary) {
    const auto bits = static_cast<std::uint64_t>(argBinary);
    auto ticks = static_cast<std::int64_t>(bits & kTicksMask);
    if (bits >> 63) {
        // In time zones ahead of universal time, the first hours of year 1 are stored as negative universal times.
        if (ticks > static_cast<std::int64_t>(kTicksMask) - TimeSpan::kTicksPerDay) ticks -= 1ll << 62;
        ticks += OffsetAtUtc(ticks);
        if (ticks < 0 || ticks > kLastTick) return std::nullopt;
        return DateTime(ticks, Kind::Local);
    }
    if (ticks > kLastTick) return std::nullopt;
    return DateTime(ticks, bits >> 62 ? Kind::Utc : Kind::Unspecified);
}

DateTime KRTDateTime::UtcNow() {
    if (TestClock()) return TestClock()().WithKind(DateTime::Kind::Utc);
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::kTicksPerSecond>>;
    const auto now = std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch());
    return DateTime(kUnixTicks + now.count(), DateTime::Kind::Utc);
}

void KRTDateTime::SetClock(std::function<DateTime()> argUtcNow) {
    TestClock() = std::move(argUtcNow);
}

}  // namespace KRT
