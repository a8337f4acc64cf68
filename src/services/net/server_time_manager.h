#pragma once

#include "app/singleton.h"
#include "foundation/time_provider.h"

namespace KRT {

// Knows the makers' time, as far as the application manager knows it.
// Its time is the device's own while none has been received.
class KRTServerTimeManager : public KRTSingletonManagerBehaviour<KRTServerTimeManager>, public KRTITimeProvider {};

}  // namespace KRT
