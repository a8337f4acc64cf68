#include "services/notifications/come_back_notifications.h"

#include "app/ad_services.h"
#include "foundation/logger.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "services/notifications/notification_manager.h"

namespace QDZ {

namespace {

constexpr int kHour = 19;

struct Invitation {
    std::int32_t requestCode;
    const char* daysParameter;
    int days;
    LocKey message;
};
constexpr std::array<Invitation, 3> kInvitations{{
    {7, "ComeBackNotificationsDay1", 14, LocKey::QDZ_COME_BACK_NOTIFICATION_MESSAGE_1},
    {8, "ComeBackNotificationsDay2", 28, LocKey::QDZ_COME_BACK_NOTIFICATION_MESSAGE_2},
    {9, "ComeBackNotificationsDay3", 60, LocKey::QDZ_COME_BACK_NOTIFICATION_MESSAGE_3},
}};

}  // namespace

QDZAdParamAndroidComeBackNotificationProvider::QDZAdParamAndroidComeBackNotificationProvider(
    std::string argAppName, std::array<std::string, 3> argMessages)
    : appName(std::move(argAppName)),
      messages(std::move(argMessages)),
      channel{"ComeBackNotificationChannelID", appName + " Notifications", "Notifications for " + appName, 2, {}} {
    if (!KRTIAdServices::instance) {
        KRTLogger::LogError(
            "KRTAdParamAndroidComeBackNotificationService has not been properly initialized. AdManager provided was "
            "null.");
        return;
    }
    for (std::size_t i = 0; i < kInvitations.size(); ++i) {
        channel.channelRequestCodes.push_back(kInvitations[i].requestCode);
        if (messages[i].empty()) messages[i] = LocStringExtentions::Get(kInvitations[i].message);
    }
    if (KRTNotificationManager::instance) KRTNotificationManager::instance->RegisterNotificationChannel(channel);
    KRTIAdServices::WhenParamsReady(
        Action(this, &QDZAdParamAndroidComeBackNotificationProvider::OnAdParamsReady).EndingWithOwner());
}

void QDZAdParamAndroidComeBackNotificationProvider::OnAdParamsReady() {
    adParamsReady = true;
    RefreshComeBackNotifications();
}

void QDZAdParamAndroidComeBackNotificationProvider::RefreshComeBackNotifications() {
    if (!adParamsReady || !KRTNotificationManager::instance) return;
    KRTNotificationManager::instance->CancelLocalNotifications(channel.channelRequestCodes);
    if (!KRTIAdServices::ParamBool("ComeBackNotificationsEnabled", true)) return;
    for (std::size_t i = 0; i < kInvitations.size(); ++i) {
        const Invitation& it = kInvitations[i];
        ScheduleComeBackNotification(it.requestCode, static_cast<int>(i) + 1,
                                     KRTIAdServices::ParamInt(it.daysParameter, it.days), messages[i]);
    }
}

void QDZAdParamAndroidComeBackNotificationProvider::ScheduleComeBackNotification(std::int32_t argRequestCode,
                                                                                 int argDayId, int argDays,
                                                                                 const std::string& argText) {
    const DateTime today = KRTDateTime::Today();
    const DateTime day = today.AddDays(argDays);
    if ((day - today).TotalDays() != argDays) {
        KRTLogger::LogErrorFormat("Cannot schedule an invitation in {0} days: there is no such date", argDays);
        return;
    }
    KRTNotification invitation;
    invitation.requestCode = argRequestCode;
    invitation.notificationChannelID = channel.channelID;
    invitation.title = appName;
    invitation.body = argText;
    invitation.largeIconName = KRTNotificationManager::instance->DefaultIconName();
    invitation.badgeCount = 0;
    invitation.fireDate = day.AddHours(kHour);
    invitation.userInfo = Json::MakeObject();
    invitation.userInfo.Set(COMEBACK_NOTIFICATION_DAY_ID_FIELD, argDayId);
    KRTNotificationManager::instance->ScheduleLocalNotification(invitation);
}

}  // namespace QDZ
