#include "app/user_device_info.h"

#include "app/ad_services.h"
#include "foundation/event.h"
#include "foundation/logger.h"
#include "platform/device/bridge.h"

#include <memory>
#include <utility>

namespace KRT {

namespace {

constexpr const char* kNilId = "00000000-0000-0000-0000-000000000000";

struct AdvertisingInfo {
    bool advertisingIdRequested = false;
    bool advertisingIdReceived = false;
    std::string deviceAdvertisingId;
    bool deviceLatEnabled = false;
    std::unique_ptr<KRTEvent<const std::string&>> onAdvertisingInfoReady =
        std::make_unique<KRTEvent<const std::string&>>();
};

AdvertisingInfo& TheAdvertisingInfo() {
    static AdvertisingInfo info;
    return info;
}

bool LimitsAdTracking() {
    try {
        return bridge::CallStatic("KRTUtils", "IsLimitAdTrackingEnabled").AsBool();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Assuming that the player limits ad tracking: {0}", failure.what());
        return true;
    }
}

void HandleAdvertisingId(const std::string& argId) {
    KRTUserDeviceInfo::HandleAdvertisingIdInitiallyFetched(argId.empty() ? kNilId : argId, !LimitsAdTracking(), "");
}

void RequestAdvertisingId() {
    bridge::ListenForMessage("OnDeviceAdvertisingId", &HandleAdvertisingId);
    try {
        bridge::CallStatic("KRTUtils", "RequestDeviceAdvertisingId");
    } catch (const BridgeFailure& failure) {
        // Callbacks are waiting for the id, so an empty one is sent.
        KRTLogger::LogErrorFormat("The phone gives no advertising id: {0}", failure.what());
        bridge::SendMessage("OnDeviceAdvertisingId", "");
    }
}

bool IsReady(const char* argName, const char* argWhat) {
    if (TheAdvertisingInfo().advertisingIdReceived) return true;
    KRTLogger::LogErrorFormat(
        "KRTUserDeviceInfo.{0} - Unable to access {1} before it is requested! Make sure you request "
        "Async or check AdInfoReady",
        argName, argWhat);
    return false;
}

}  // namespace

void KRTUserDeviceInfo::GetAdvertisingIdAsync(const IdCallback& argCallbackIDFA) {
    if (!argCallbackIDFA) return;
    AdvertisingInfo& info = TheAdvertisingInfo();
    if (info.advertisingIdReceived) return argCallbackIDFA(info.deviceAdvertisingId);
    *info.onAdvertisingInfoReady += argCallbackIDFA;
    if (!std::exchange(info.advertisingIdRequested, true)) RequestAdvertisingId();
}

void KRTUserDeviceInfo::RefreshAdvertisingIDAsync(const Action& argCB) {
    AdvertisingInfo& info = TheAdvertisingInfo();
    info.advertisingIdRequested = info.advertisingIdReceived = false;
    info.onAdvertisingInfoReady = std::make_unique<KRTEvent<const std::string&>>();
    GetAdvertisingIdAsync([argCB](const std::string&) { argCB(); });
}

void KRTUserDeviceInfo::HandleAdvertisingIdInitiallyFetched(const std::string& argAdvertisingID,
                                                            bool argTrackingEnabled,
                                                            const std::string& argErrorMessage) {
    SetAdvertisingID(argAdvertisingID, argTrackingEnabled, argErrorMessage);
    AdvertisingInfo& info = TheAdvertisingInfo();
    info.advertisingIdReceived = true;
    const auto waiting = std::exchange(info.onAdvertisingInfoReady, std::make_unique<KRTEvent<const std::string&>>());
    waiting->Trigger(info.deviceAdvertisingId);
}

void KRTUserDeviceInfo::SetAdvertisingID(const std::string& argAdvertisingID, bool argTrackingEnabled,
                                         const std::string& argErrorMessage) {
    TheAdvertisingInfo().deviceAdvertisingId = argAdvertisingID;
    TheAdvertisingInfo().deviceLatEnabled = !argTrackingEnabled;
    if (!argErrorMessage.empty()) KRTLogger::LogError(argErrorMessage);
}

bool KRTUserDeviceInfo::AdInfoReady() {
    return TheAdvertisingInfo().advertisingIdReceived;
}

std::string KRTUserDeviceInfo::DeviceAdvertisingId() {
    return IsReady("deviceAdvertisingId", "advertising ID") ? TheAdvertisingInfo().deviceAdvertisingId : "";
}

bool KRTUserDeviceInfo::DeviceLatEnabled() {
    return IsReady("deviceLatEnabled", "deviceLatEnabled") && TheAdvertisingInfo().deviceLatEnabled;
}

std::string KRTUserDeviceInfo::GetAndroidID() {
    constexpr const char* kSettings = "android.provider.Settings$Secure";
    try {
        const BridgeValue resolver = bridge::CurrentActivity()->Call("getContentResolver");
        return bridge::CallStatic(kSettings, "getString", {resolver, bridge::StaticField(kSettings, "ANDROID_ID")})
            .AsText();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("The Android ID is not available: {0}", failure.what());
        return "";
    }
}

void KRTUserDeviceInfo::AddDeviceIdentifiersToDictionary(AnalyticsParameters& argDataDictionary) {
    const auto add = [&](const char* argName, const std::string& argId) {
        if (!argId.empty()) argDataDictionary[argName] = argId;
    };
    if (AdInfoReady()) add("GAID", DeviceAdvertisingId());
    add("GID", GetAndroidID());
    if (KRTIAdServices::instance) add("bv_global_id", KRTIAdServices::instance->GetBVXID());
}

}  // namespace KRT
