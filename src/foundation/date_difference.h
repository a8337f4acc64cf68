#pragma once

#include "foundation/date_time.h"

namespace KRT {

// How far two moments lie apart, by the clock and by the calendar: from 23:00 to 01:00 are two hours and one day.
struct KRTTimeSpan {
    KRTTimeSpan(DateTime argStart, DateTime argEnd)
        : spanBetweenTimes(argEnd - argStart), spanBetweenDates(argEnd.Date() - argStart.Date()) {}

    TimeSpan spanBetweenTimes;
    TimeSpan spanBetweenDates;  // whole days
};

}  // namespace KRT
