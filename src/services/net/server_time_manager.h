#pragma once

#include "app/singleton.h"

namespace KRT {

// Knows the makers' time, as far as the application manager knows it.
class KRTServerTimeManager : public KRTSingletonManagerBehaviour<KRTServerTimeManager> {
public:
    virtual DateTime CurrentTime() const = 0;  // the device's own while none has been received
};

}  // namespace KRT
