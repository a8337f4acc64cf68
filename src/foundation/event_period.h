#pragma once

#include "foundation/date_time.h"

#include <string>
#include <vector>

namespace KRT {

enum class KRTMonth {
    January = 1,
    February,
    March,
    April,
    May,
    June,
    July,
    August,
    September,
    October,
    November,
    December
};

struct KRTDayMonth {
    int day = 0;
    int month = 0;

    KRTDayMonth() = default;
    KRTDayMonth(int argDay, int argMonth) : day(argDay), month(argMonth) {}
    KRTDayMonth(int argDay, KRTMonth argMonth) : day(argDay), month(static_cast<int>(argMonth)) {}
    explicit KRTDayMonth(DateTime argDate) : day(argDate.Day()), month(argDate.Month()) {}
};

// A period of days that recurs every year, including both ends. It may span the new year. Embedded periods do not
// belong to it.
class KRTEventPeriod {
public:
    KRTEventPeriod() = default;
    KRTEventPeriod(KRTMonth argStartMonth, int argStartDay, KRTMonth argEndMonth, int argEndDay)
        : startDate(argStartDay, argStartMonth), endDate(argEndDay, argEndMonth) {}

    void AddEmbeddedPeriod(KRTEventPeriod argPeriod) { embeddedPeriods.push_back(std::move(argPeriod)); }
    const std::vector<KRTEventPeriod>& EmbeddedPeriods() const { return embeddedPeriods; }

    bool ContainsDayMonth(KRTDayMonth argDayMonth, bool argIgnoreEmbeddedPeriods = false) const;
    bool ContainsDate(DateTime argDate, bool argIgnoreEmbeddedPeriods = false) const {
        return ContainsDayMonth(KRTDayMonth(argDate), argIgnoreEmbeddedPeriods);
    }
    bool ContainsEventPeriod(const KRTEventPeriod& argPeriod) const {
        return ContainsDayMonth(argPeriod.startDate) && ContainsDayMonth(argPeriod.endDate);
    }
    // Returns the year in which the period that contains argDate began, or 1 if argDate is outside the period.
    int GetStartYearForDate(DateTime argDate) const;

    std::string title;
    int yearLastHandled = 0;  // for use by the owner
    KRTDayMonth startDate;
    KRTDayMonth endDate;

private:
    std::vector<KRTEventPeriod> embeddedPeriods;
};

}  // namespace KRT
