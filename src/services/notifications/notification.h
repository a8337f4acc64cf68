#pragma once

#include "foundation/date_time.h"
#include "foundation/json.h"

#include <cstdint>
#include <string>
#include <vector>

namespace KRT {

// A reminder that the phone shows at fireDate.
struct KRTNotification {
    enum class RepeatInterval { NoRepeat = 0, Day = 16, Hour = 32, Minute = 64, Second = 128, Week = 256 };

    TimeSpan GetRepeatIntervalAsTimeSpan() const;
    std::int64_t RepeatIntervalToMilliseconds() const;

    std::int32_t requestCode = -1;  // identifies it for cancelling; one of channelRequestCodes
    std::int32_t notificationID = -1;
    std::string notificationChannelID = {};
    std::string title = {};
    std::string body = {};
    std::string actionTitle = {};
    std::string iconName = "ic_stat_onesignal_default";
    std::string largeIconName = {};
    int badgeCount = 1;
    DateTime fireDate = KRTDateTime::Now();
    RepeatInterval interval = RepeatInterval::NoRepeat;
    Json userInfo = {};  // an object that the game receives when it is opened from the reminder
};

// A group of reminders that players can switch on and off together in the phone's settings.
struct KRTNotificationChannel {
    bool operator==(const KRTNotificationChannel&) const = default;

    std::string channelID;
    std::string channelName;
    std::string channelDescription;
    int channelImportance = 2;
    std::vector<std::int32_t> channelRequestCodes;  // of all its reminders
};

}  // namespace KRT
