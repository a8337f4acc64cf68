#pragma once

#include "app/singleton.h"

namespace KRT {

// Reminds players who are away, as far as the application manager knows it.
class KRTNotificationManager : public KRTSingletonManagerBehaviour<KRTNotificationManager> {
public:
    virtual void ClearAllLocalNotifications() = 0;
};

}  // namespace KRT
