#pragma once

#include "foundation/date_time.h"

namespace KRT {

// The time between two moments, both as elapsed time and in calendar days: from 23:00 to 01:00 it is two hours, but one
// day.
struct KRTTimeSpan {
    KRTTimeSpan(DateTime argStart, DateTime argEnd)
        : spanBetweenTimes(argEnd - argStart), spanBetweenDates(argEnd.Date() - argStart.Date()) {}

    TimeSpan spanBetweenTimes;
    TimeSpan spanBetweenDates;  // whole days
};

}  // namespace KRT
