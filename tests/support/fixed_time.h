#pragma once

#include "foundation/date_time.h"

// Sets the program's clock to a fixed UTC time while this object exists. A test changes the time by setting `now`.
class FixedTime {
public:
    explicit FixedTime(KRT::DateTime argUtcNow) : now(argUtcNow) {
        KRT::KRTDateTime::SetClock([this] { return now; });
    }
    ~FixedTime() { KRT::KRTDateTime::SetClock(nullptr); }
    FixedTime(const FixedTime&) = delete;
    FixedTime& operator=(const FixedTime&) = delete;

    KRT::DateTime now;
};
