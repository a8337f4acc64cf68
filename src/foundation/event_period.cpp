#include "foundation/event_period.h"

#include <algorithm>

namespace KRT {

namespace {

int DayNumber(KRTDayMonth argDayMonth) {
    return argDayMonth.month * 32 + argDayMonth.day;
}

}  // namespace

bool KRTEventPeriod::ContainsDayMonth(KRTDayMonth argDayMonth, bool argIgnoreEmbeddedPeriods) const {
    const auto holdsIt = [&](const KRTEventPeriod& argPeriod) { return argPeriod.ContainsDayMonth(argDayMonth); };
    if (!argIgnoreEmbeddedPeriods && std::ranges::any_of(embeddedPeriods, holdsIt)) return false;
    const int start = DayNumber(startDate);
    const int end = DayNumber(endDate);
    const int day = DayNumber(argDayMonth);
    return end >= start ? start <= day && day <= end : day <= end || day >= start;
}

int KRTEventPeriod::GetStartYearForDate(DateTime argDate) const {
    if (!ContainsDate(argDate)) return 1;
    return argDate.Year() - (argDate.Month() < startDate.month ? 1 : 0);
}

}  // namespace KRT
