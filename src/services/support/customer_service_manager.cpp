#include "services/support/customer_service_manager.h"

#include "app/app_session_info.h"
#include "app/device.h"
#include "app/outside_pages.h"
#include "app/thread_manager.h"
#include "app/user_device_info.h"
#include "foundation/text_format.h"
#include "platform/base/plain_text.h"
#include "platform/base/version.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/device/screen.h"
#include "platform/files/settings.h"
#include "platform/net/http.h"
#include "platform/program/program.h"

#include <algorithm>
#include <array>
#include <utility>

namespace KRT {

namespace {

const Setting kApiKey{"support.apiKey"};
const Setting kDomainName{"support.domainName"};
const Setting kAppID{"support.appID"};
const Setting kEmail{"support.email"};

constexpr const char* kService = "Helpshift";
constexpr const char* kBuild = "android.os.Build";
constexpr const char* HELPSHIFT_ENABLE_CONTACT_US = "enableContactUs";
constexpr const char* HELPSHIFT_CONTACT_US_ALWAYS = "ALWAYS";
constexpr const char* HELPSHIFT_HSCUSTOMMETADATAKEY = "customMetadata";
constexpr const char* HELPSHIFT_TAGS_KEY = "tags";
constexpr double kDaysOfNewUser = 7.0;

std::string YesOrNo(bool argIsSo) {
    return argIsSo ? "Yes" : "No";
}
std::string Text(float argNumber) {
    return text::Format("{0:N2}", argNumber);
}
std::string Text(DateTime argTime) {
    return text::Format("{0}-{1:00}-{2:00} {3:00}:{4:00}:{5:00}", argTime.Year(), argTime.Month(), argTime.Day(),
                        argTime.Hour(), argTime.Minute(), argTime.Second());
}

std::string Orientation() {
    constexpr std::array kNames{"Portrait", "PortraitUpsideDown", "LandscapeLeft", "LandscapeRight", "AutoRotation"};
    return kNames.at(static_cast<std::size_t>(TheScreen().Orientation()));
}

struct DeviceRow {
    const char* name;
    std::string (*value)();
};
const DeviceRow kDeviceRows[] = {
    // --- The device ---
    {"Device Orientation", &Orientation},
    {"Screen Resolution", [] { return text::Format("{0} x {1}", TheScreen().Width(), TheScreen().Height()); }},
    {"CPU Architecture", &KRTUtil::GetCPUArchitecture},
    {"Screen DPI", [] { return Text(KRTUtil::GetScreenDPI()); }},
    {"Density", [] { return Text(KRTUtil::GetScreenDPI() / 160.0f); }},
    {"Screen Size (Inches)", [] { return Text(KRTUtil::GetScreenDiagonal()); }},
    // --- Its system ---
    {"System Language", [] { return TheDevice().language; }},
    {"System Time", [] { return Text(KRTDateTime::Now()); }},
    {"Country Code", [] { return KRTUtil::GetCountryCode(false); }},
    {"Device Model", &KRTUtil::GetEngineDeviceModel},
    {"Brand", [] { return bridge::StaticField(kBuild, "BRAND").AsText(); }},
    {"Device", [] { return bridge::StaticField(kBuild, "DEVICE").AsText(); }},
    {"Android Version", &KRTUtil::GetAndroidOSVersionString},
    {"Android SDK", &KRTUtil::GetAndroidSDKVersion},
    {"Don't Keep Activities", [] { return YesOrNo(KRTUtil::IsDontKeepActivitiesEnabled()); }},
    {"GAID", [] { return KRTUserDeviceInfo::AdInfoReady() ? KRTUserDeviceInfo::DeviceAdvertisingId() : ""; }},
    {"GID", &KRTUserDeviceInfo::GetAndroidID},
    {"Manufacturer", [] { return bridge::StaticField(kBuild, "MANUFACTURER").AsText(); }},
    // --- The game ---
    {"App Version Full", &KRTUtil::VersionFull},
    {"App Identifier", [] { return TheDevice().package; }},
    {"Engine Version", [] { return std::string(kEngineVersion); }},
    {"Install Date", [] { return Text(KRTAppSessionInfo::instance.FreshInstallDateTime()); }},
    {"Game Last Ran Date", [] { return Text(KRTAppSessionInfo::instance.GameLastRanDateTime()); }},
    {"Store", [] { return std::string("Google"); }},
};

Json Configuration() {
    return Json::Object{{"notificationIcon", "ic_stat_onesignal_default"},
                        {"notificationLargeIcon", "app_icon"},
                        {"enableInAppNotification", true},
                        {HELPSHIFT_ENABLE_CONTACT_US, HELPSHIFT_CONTACT_US_ALWAYS}};
}

// Converts a number that the service has sent, possibly as text. Returns std::nullopt if it is not a number.
std::optional<int> ToCount(const Json& argValue) {
    int count = 0;
    if (argValue.IsString()) {
        if (!plain_text::ReadNumber(plain_text::Trim(argValue.AsString()), count)) return std::nullopt;
        return count;
    }
    return argValue.IsNumber() ? std::optional(argValue.AsInt()) : std::nullopt;
}

}  // namespace

KRTHelpshiftConfig KRTHelpshiftConfig::FromSettings() {
    return {.apiKey = kApiKey.Get(), .domainName = kDomainName.Get(), .appID = kAppID.Get()};
}

void KRTCustomerServiceManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    if (instance != this) return;
    using TextRow = KRTDynamicKeyValuePair<std::string, std::string>;
    for (const DeviceRow& row : kDeviceRows) metaData.push_back(std::make_shared<TextRow>(row.name, row.value));
    metaData.push_back(std::make_shared<TextRow>(HELPSHIFT_TAGS_KEY, [self = Ref(this)] {
        std::string tags;
        for (const std::string& tag : self->TagInformation()) tags += (tags.empty() ? "" : ",") + tag;
        return tags;
    }));
    InstallHelpshift();
}

// --- The service ---

void KRTCustomerServiceManager::InstallHelpshift() {
    try {
        service = bridge::CallStatic(kService, "instance").AsObject();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("The phone has no support service: {0}", failure.what());
        return;
    }
    const KRTHelpshiftConfig config = KRTHelpshiftConfig::FromSettings();
    if (config.apiKey.empty() || config.domainName.empty() || config.appID.empty()) {
        KRTLogger::LogError("KRTCustomerServiceManager needs app id");
    } else {
        CallService("install", config.appID, config.domainName, Configuration().Write());
    }
    ListenToService();
    ListenToEarlierService();
}

// The service calls on its own threads, so events are forwarded to the main thread.
void KRTCustomerServiceManager::ListenToService() {
    auto listener = std::make_shared<BridgeObject>("HelpshiftEventsListener");
    listener->On("onEvent", [self = Ref(this)](const BridgeArguments& argNameAndData) {
        const std::string name = argNameAndData.at(0).AsText();
        const Json data = Json::Parse(argNameAndData.at(1).AsText()).value_or(Json::MakeObject());
        KRTThreadManager::ExecuteOnMainThread([=] {
            if (self) self->HandleHelpshiftEvent(name, data);
        });
        return BridgeValue();
    });
    listener->On("onAuthenticationFailed", [self = Ref(this)](const BridgeArguments& argReason) {
        KRTThreadManager::ExecuteOnMainThread([self, reason = argReason.at(0).AsText()] {
            if (self) self->AuthenticationFailedForUser(reason);
        });
        return BridgeValue();
    });
    CallService("setEventsListener", listener);
}

// Earlier versions of the service send a separate message for each event.
void KRTCustomerServiceManager::ListenToEarlierService() {
    using Handler = KRTICustomerServiceEventHandler;
    const auto report = [this](void (Handler::*argEvent)(int), int argCount) {
        if (customerServiceEventHandler) (customerServiceEventHandler->*argEvent)(argCount);
    };
    const auto on = [this](const char* argName, auto argHandle) {
        bridge::ListenForMessage(argName, {this, std::move(argHandle)});
    };
    on("didReceiveInAppNotificationCount", [=](const std::string& argCount) {
        if (const auto count = ToCount(argCount)) report(&Handler::HandleOnCustomerServiceResponseReceived, *count);
    });
    on("didReceiveUnreadMessagesCount", [=, this](const std::string& argCount) {
        const int count = ToCount(argCount).value_or(0);
        ReportUnreadCount(count);
        report(&Handler::HandleOnUnreadMessageCountFetched, count);
    });
    on("helpshiftSessionBegan", [this](const std::string&) { HandleHelpshiftEvent("helpshiftSessionStarted", {}); });
    on("HelpshiftSessionEndedCB", [this](const std::string&) { HandleHelpshiftEvent("helpshiftSessionEnded", {}); });
}

template <typename... Values>
bool KRTCustomerServiceManager::CallService(const char* argMethod, const Values&... argValues) const {
    if (!service) return false;
    try {
        service->Call(argMethod, {BridgeValue(argValues)...});
        return true;
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Support service: {0} has failed: {1}", argMethod, failure.what());
        return false;
    }
}

void KRTCustomerServiceManager::HandleHelpshiftEvent(const std::string& argName, const Json& argData) {
    if (argName == "receivedUnreadMessageCount") {
        const std::optional<int> count = argData.IsNull() ? 0 : ToCount(argData["count"]);
        ReportUnreadCount(count.value_or(0));
        if (!count) return;
        const bool isNew = std::exchange(currentMessageCount, *count) != *count;
        if (isNew && *count > 0 && customerServiceEventHandler) {
            customerServiceEventHandler->HandleOnCustomerServiceResponseReceived(*count);
        }
    } else if (argName == "helpshiftSessionStarted") {
        if (customerServiceEventHandler) customerServiceEventHandler->HandleCustomerServiceSessionBegan();
    } else if (argName == "helpshiftSessionEnded") {
        std::exchange(onHelpshiftSessionEnded, {}).Trigger();
    }
}

// --- Screens of the service ---

void KRTCustomerServiceManager::ShowFaqs() {
    CallService("showFaqs", GetHelpshiftCustomMetaData().Write());
}
void KRTCustomerServiceManager::ShowFaqSection(const std::string& argSectionId) {
    CallService("showFaqSection", argSectionId, GetHelpshiftCustomMetaData().Write());
}
void KRTCustomerServiceManager::ShowFaqPage(const std::string& argPublishId) {
    CallService("showFaqPage", argPublishId, GetHelpshiftCustomMetaData().Write());
}
void KRTCustomerServiceManager::ContactUs() {
    CallService("showConversation", GetHelpshiftCustomMetaData().Write());
}

void KRTCustomerServiceManager::ComposeCustomerServiceEmail() {
    std::ranges::stable_sort(metaData, {},
                             [](const Row& argRow) { return plain_text::LowerCase(argRow->KeyAsJson().AsString()); });
    std::string body;
    const Json rows = GetCurrMetaData();
    for (const auto& [name, value] : rows.Members()) {
        body += text::Format("{0} : {1}\n", name, value.IsString() ? value.AsString() : value.Write());
    }
    TheProgram().OpenMail(text::Format("mailto:{0}?subject={1}&body={2}", kEmail.Get(),
                                       http::Escape(text::Format("{0} Support", TheDevice().productName)),
                                       http::Escape(body)));
}

std::string KRTCustomerServiceManager::GetSupportURL() const {
    return outside_pages::AddressOf("support");
}

// --- Metadata ---

void KRTCustomerServiceManager::RegisterMetaData(const std::vector<Row>& argRows) {
    metaData.insert(metaData.end(), argRows.begin(), argRows.end());
}

void KRTCustomerServiceManager::UpdateMetaData(const Row& argRow) {
    const auto old =
        std::ranges::find(metaData, argRow->KeyAsJson(), [](const Row& argOld) { return argOld->KeyAsJson(); });
    if (old != metaData.end()) metaData.erase(old);
    metaData.push_back(argRow);
}

void KRTCustomerServiceManager::UpdateMetaData(const std::vector<Row>& argRows) {
    for (const Row& row : argRows) UpdateMetaData(row);
}

Json KRTCustomerServiceManager::GetCurrMetaData() const {
    Json values = Json::MakeObject();
    for (const Row& row : metaData) {
        try {
            values.Set(row->KeyAsJson().AsString(), row->ValueAsJson());
        } catch (const std::exception& error) {
            KRTLogger::LogException(error);
        }
    }
    return values;
}

Json KRTCustomerServiceManager::GetHelpshiftCustomMetaData() const {
    Json configuration = Configuration();
    configuration.Set(HELPSHIFT_HSCUSTOMMETADATAKEY, GetCurrMetaData());
    return configuration;
}

std::vector<std::string> KRTCustomerServiceManager::TagInformation() const {
    const TimeSpan sinceInstall = KRTDateTime::Now() - KRTAppSessionInfo::instance.FreshInstallDateTime();
    if (sinceInstall <= TimeSpan::FromDays(kDaysOfNewUser)) return {"android", "new user"};
    return {"android"};
}

// --- Replies ---

void KRTCustomerServiceManager::GetUnreadMessagesCount(const Callback<void(int)>& argListener) {
    onNotificationCountFetched.Add(argListener);
    const bool fetchesFromServer = false;
    if (!CallService("requestUnreadMessageCount", fetchesFromServer)) ReportUnreadCount(0);
}

void KRTCustomerServiceManager::IsCustomerServiceResponseWaiting(const Callback<void(bool)>& argOnAnswer) {
    GetUnreadMessagesCount([argOnAnswer](int argCount) { argOnAnswer(argCount > 0); });
}

// A listener that is added during the call gets the next number.
void KRTCustomerServiceManager::ReportUnreadCount(int argCount) {
    std::exchange(onNotificationCountFetched, {}).Trigger(argCount);
}

}  // namespace KRT
