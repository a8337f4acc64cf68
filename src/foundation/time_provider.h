#pragma once

#include "foundation/date_time.h"

namespace KRT {

// Interface of the clock that is passed to a manager or screen, for example one that the player can't change.
class KRTITimeProvider {
public:
    virtual ~KRTITimeProvider() = default;

    virtual DateTime CurrentTime() const = 0;  // local
};

}  // namespace KRT
