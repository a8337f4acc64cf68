#include "services/notifications/android_notification_service.h"

#include "app/device.h"
#include "app/timer_manager.h"
#include "foundation/date_functions.h"
#include "foundation/logger.h"
#include "platform/device/bridge.h"

#include <algorithm>

namespace KRT {

namespace {

constexpr const char* NATIVE_MANAGER_CLASS_NAME = "KRTNotificationServices";
constexpr int MIN_ANDROID_SDK_LEVEL_NOTIFICATION_PERMISSION_REQUIRED = 33;
constexpr int kFirstApiLevelWithChannels = 26;

void Call(const std::shared_ptr<BridgeObject>& argService, const char* argMethod, const BridgeArguments& argValues) {
    if (!argService) return;
    try {
        argService->Call(argMethod, argValues);
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Notification library: {0} has failed: {1}", argMethod, failure.what());
    }
}

}  // namespace

KRTAndroidNotificationService::KRTAndroidNotificationService() {
    try {
        nativeNotificationService = bridge::CallStatic(NATIVE_MANAGER_CLASS_NAME, "instance").AsObject();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogError(std::string("Failed to get the Android Notification Manager!\n") + failure.what());
    }
}

bool KRTAndroidNotificationService::LocalNotificationsEnabled() const {
    if (!nativeNotificationService) return false;
    try {
        return nativeNotificationService->Call("areAppNotificationsEnabled").AsBool();
    } catch (const BridgeFailure&) {
        KRTLogger::LogError("Could not check if Android notifications are enabled");
        return false;
    }
}

void KRTAndroidNotificationService::CreateNotificationChannel(const KRTNotificationChannel& argChannel) {
    if (KRTUtil::GetAndroidSDKLevel() < kFirstApiLevelWithChannels) return;
    if (std::ranges::find(openChannels, argChannel) != openChannels.end()) return;
    openChannels.push_back(argChannel);
    Call(nativeNotificationService, "createNotificationChannel",
         {argChannel.channelID, argChannel.channelName, argChannel.channelDescription, argChannel.channelImportance});
}

void KRTAndroidNotificationService::ScheduleLocalNotification(const KRTNotification& argNotification) {
    const KRTNotification& it = argNotification;
    const std::int64_t time = DateTimeExtensions::MillisecondsSinceEpoch(it.fireDate.ToUniversalTime());
    const std::string data = it.userInfo.Size() > 0 ? it.userInfo.Write() : "";
    Call(nativeNotificationService, "scheduleNotification",
         {time, it.RepeatIntervalToMilliseconds(), it.requestCode, it.notificationID, it.notificationChannelID,
          it.title, it.body, it.body, it.iconName, it.largeIconName, data});
}

void KRTAndroidNotificationService::CancelLocalNotifications(std::span<const std::int32_t> argRequestCodes) {
    for (const std::int32_t code : argRequestCodes) Call(nativeNotificationService, "cancelNotification", {code});
}

void KRTAndroidNotificationService::CancelAllLocalNotifications() {
    for (const KRTNotificationChannel& channel : openChannels) CancelLocalNotifications(channel.channelRequestCodes);
}

void KRTAndroidNotificationService::ClearAllLocalNotifications() {
    Call(nativeNotificationService, "clearAllNotifications", {});
}

void KRTAndroidNotificationService::RegisterForLocalNotifications(const Callback<void(bool)>& argCallback) {
    if (KRTUtil::GetAndroidSDKLevel() >= MIN_ANDROID_SDK_LEVEL_NOTIFICATION_PERMISSION_REQUIRED) {
        WaitForPermission(nullptr, argCallback);
    } else if (argCallback) {
        argCallback(LocalNotificationsEnabled());
    }
}

void KRTAndroidNotificationService::WaitForPermission(std::shared_ptr<BridgeObject> argRequest,
                                                      const Callback<void(bool)>& argCallback) {
    std::string status;
    try {
        if (!argRequest) argRequest = bridge::Construct("NotificationPermissionRequest");
        status = argRequest->Call("getStatus").AsText();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Cannot request the permission for notifications: {0}", failure.what());
    }
    if (status == "pending" && KRTTimerManager::instance) {
        KRTTimerManager::instance->StartFrameTimer(
            1, {this, [=, this](KRTTimerBase&) { WaitForPermission(argRequest, argCallback); }});
    } else if (argCallback) {
        argCallback(status == "allowed");
    }
}

}  // namespace KRT
