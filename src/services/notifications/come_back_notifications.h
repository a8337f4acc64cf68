#pragma once

#include "platform/base/tracked.h"
#include "services/notifications/notification.h"

#include <array>
#include <string>

namespace QDZ {

// Schedules notifications that invite the player to come back: in the evening, by default two weeks, four weeks and two
// months after the last start. The numbers of days are remote parameters. Every start reschedules the notifications.
class QDZAdParamAndroidComeBackNotificationProvider : public Tracked {
public:
    static constexpr const char* COMEBACK_NOTIFICATION_DAY_ID_FIELD = "comeBackNotificationDay";

    // Empty messages are replaced by the default ones in the player's language.
    QDZAdParamAndroidComeBackNotificationProvider(std::string argAppName, std::array<std::string, 3> argMessages = {});

    void RefreshComeBackNotifications();  // does nothing until the remote parameters have arrived

private:
    void OnAdParamsReady();
    void ScheduleComeBackNotification(std::int32_t argRequestCode, int argDayId, int argDays,
                                      const std::string& argText);

    std::string appName;
    std::array<std::string, 3> messages;
    KRTNotificationChannel channel;
    bool adParamsReady = false;
};

}  // namespace QDZ
