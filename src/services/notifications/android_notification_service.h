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

// Schedules reminders with the phone's notification library. Without the library nothing is scheduled, and
// LocalNotificationsEnabled returns false.
class KRTAndroidNotificationService : public Tracked {
public:
    KRTAndroidNotificationService();

    bool LocalNotificationsEnabled() const;
    void CreateNotificationChannel(const KRTNotificationChannel& argChannel);  // only once for each channel
    void ScheduleLocalNotification(const KRTNotification& argNotification);
    void CancelLocalNotifications(std::span<const std::int32_t> argRequestCodes);
    void CancelAllLocalNotifications();  // of the channels created in this run
    void ClearAllLocalNotifications();

    // Requests permission and calls argCallback with the result. Newer Android versions ask the player.
    void RegisterForLocalNotifications(const Callback<void(bool)>& argCallback);

private:
    // Creates the request if argRequest is null.
    void WaitForPermission(std::shared_ptr<engine::BridgeObject> argRequest, const Callback<void(bool)>& argCallback);

    std::shared_ptr<engine::BridgeObject> nativeNotificationService;
    std::vector<KRTNotificationChannel> openChannels;
};

}  // namespace KRT
