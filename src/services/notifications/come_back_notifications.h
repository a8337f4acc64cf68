#pragma once

#include "platform/base/tracked.h"
#include "services/notifications/notification.h"

#include <array>
#include <string>

namespace QDZ {

// Invites players who have stopped to come back: two weeks, four weeks and two months after the last start, in the
// evening, as the makers' remote parameters say. Every start pushes the invitations on.
class QDZAdParamAndroidComeBackNotificationProvider : public Tracked {
public:
    static constexpr const char* COMEBACK_NOTIFICATION_DAY_ID_FIELD = "comeBackNotificationDay";

    // An empty message is the language's own.
    QDZAdParamAndroidComeBackNotificationProvider(std::string argAppName, std::array<std::string, 3> argMessages = {});

    void RefreshComeBackNotifications();  // nothing before the remote parameters are known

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
