#include "services/notifications/notification_manager.h"

namespace KRT {

KRTAndroidNotificationService& KRTNotificationManager::Service() {
    if (!localNotificationService) localNotificationService.emplace();
    return *localNotificationService;
}

void KRTNotificationManager::ScheduleDebugNotification() {
    KRTNotification test;
    test.title = "Test";
    test.body = "This is a test";
    ScheduleLocalNotification(test);
}

}  // namespace KRT
