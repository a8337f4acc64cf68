#pragma once

#include "platform/base/callback.h"
#include "platform/base/tracked.h"
#include "services/notifications/notification.h"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace engine {
class BridgeObject;
}

namespace KRT {

// Reminders through the phone's own library for them. Without it nothing is scheduled, and none are allowed.
class KRTAndroidNotificationService : public Tracked {
public:
    KRTAndroidNotificationService();

    bool LocalNotificationsEnabled() const;
    void CreateNotificationChannel(const KRTNotificationChannel& argChannel);  // each once
    void ScheduleLocalNotification(const KRTNotification& argNotification);
    void CancelLocalNotifications(std::span<const std::int32_t> argRequestCodes);
    void CancelAllLocalNotifications();  // of the channels known in this run
    void ClearAllLocalNotifications();

    // Newer systems ask the player first; the answer comes when there is one.
    void RegisterForLocalNotifications(const Callback<void(bool)>& argCallback);

private:
    // Without a request it makes one.
    void WaitForPermission(std::shared_ptr<engine::BridgeObject> argRequest, const Callback<void(bool)>& argCallback);

    std::shared_ptr<engine::BridgeObject> nativeNotificationService;
    std::vector<KRTNotificationChannel> openChannels;
};

}  // namespace KRT
