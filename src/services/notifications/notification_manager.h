#pragma once

#include "app/singleton.h"
#include "services/notifications/android_notification_service.h"

#include <optional>

namespace KRT {

// Schedules reminders that appear while the game is closed. Reminders of earlier runs are cleared at the start, so
// every run has to register its channels, with their request codes, and schedule its reminders again.
class KRTNotificationManager : public KRTStatelessManagerBehaviour<KRTNotificationManager> {
public:
    using NotificationRequestCallback = Callback<void(bool)>;  // called with true if reminders are allowed

    virtual std::string DefaultIconName() const { return {}; }

    bool LocalNotificationsEnabled() { return Service().LocalNotificationsEnabled(); }
    void RegisterNotificationChannel(const KRTNotificationChannel& argChannel) {
        Service().CreateNotificationChannel(argChannel);
    }
    void ScheduleLocalNotification(const KRTNotification& argNotification) {
        Service().ScheduleLocalNotification(argNotification);
    }
    void CancelLocalNotifications(std::span<const std::int32_t> argRequestCodes) {
        Service().CancelLocalNotifications(argRequestCodes);
    }
    void RegisterForLocalNotifications(const NotificationRequestCallback& argCallback) {
        Service().RegisterForLocalNotifications(argCallback);
    }
    virtual void ClearAllLocalNotifications() { Service().ClearAllLocalNotifications(); }
    void ScheduleDebugNotification();

    void DoFirstUpdate() override { ClearAllLocalNotifications(); }

private:
    KRTAndroidNotificationService& Service();

    std::optional<KRTAndroidNotificationService> localNotificationService;
};

}  // namespace KRT
