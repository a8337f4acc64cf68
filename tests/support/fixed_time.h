#pragma once

#include "foundation/date_time.h"

// The program's clock stands at this universal time for as long as this lives. The test moves it by setting `now`.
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
