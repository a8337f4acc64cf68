#pragma once

#include "foundation/date_time.h"

namespace KRT {

// The clock that a manager or screen is given, such as one that the player can't set.
class KRTITimeProvider {
public:
    virtual ~KRTITimeProvider() = default;

    virtual DateTime CurrentTime() const = 0;  // local
};

}  // namespace KRT
