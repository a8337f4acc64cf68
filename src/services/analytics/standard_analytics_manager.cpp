#include "services/analytics/standard_analytics_manager.h"

#include "app/ad_services.h"
#include "app/app_manager.h"
#include "app/app_session_info.h"
#include "app/device.h"
#include "app/user_device_info.h"
#include "platform/device/profile.h"
#include "platform/files/settings.h"
#include "services/analytics/crash_reports.h"
#include "services/net/networking_manager.h"

#include <utility>

namespace QDZ {

namespace {

const Setting kFlurryKey{"analytics.flurryKey"};
const Setting kAppsFlyerKey{"analytics.appsFlyerKey"};
const Setting kTreasureDataKey{"analytics.treasureDataKey"};
const Setting kTreasureDataDatabase{"analytics.treasureDataDatabase"};
const Setting kTreasureDataTable{"analytics.treasureDataTable"};

constexpr int kSecondsBetweenSessions = 30;

std::string DailyKey(std::size_t argIndex) {
    return "Analytics_Kochava_Fired_Index_" + std::to_string(argIndex);
}

}  // namespace

void QDZStandardAnalyticsManager::RegisterInstance() {
    KRTAnalyticsManager::RegisterInstance();
    conversionAnalytics = CreateConversionAnalytics();
    if (instance == this) QDZIConversionEventLog::instance = conversionAnalytics.get();
}

void QDZStandardAnalyticsManager::DoFirstUpdate() {
    const bool isAgain = onProvidersInitialized || IsInitialized();
    if (isAgain) return;  // the first update may run twice
    KRTAnalyticsManager::DoFirstUpdate();
    RegisterGameSystemAnalytics();
    KRTIAdServices::WhenParamsReady({this, &QDZStandardAnalyticsManager::HandleAdParamsReady});
    if (KRTAppManager* app = KRTAppManager::instance.Get()) {
        app->onThirdPartyDataDeleted += {this, &QDZStandardAnalyticsManager::HandleDataDeleted};
    }
}

// --- The services ---

void QDZStandardAnalyticsManager::InitializeProviders(Action argOnInitialized) {
    onProvidersInitialized = std::move(argOnInitialized);
    awaited = {"treasure data"};
    CreateProviders();
    HandleDailyAttribution();
    KRTUserDeviceInfo::GetAdvertisingIdAsync({this, [this](const std::string&) { HandleAdvertisingId(); }});
}

void QDZStandardAnalyticsManager::HandleReady(const char* argService) {
    awaited.erase(argService);
    if (awaited.empty() && onProvidersInitialized) std::exchange(onProvidersInitialized, nullptr)();
}

void QDZStandardAnalyticsManager::CreateProviders() {
    if (flurry.isEnabled && !flurry.provider) {
        flurry.provider = std::make_unique<KRTFlurryAnalyticsProvider>(kFlurryKey.Get());
    }
    if (firebase.isEnabled && !firebase.provider) firebase.provider = std::make_unique<KRTFirebaseAnalyticsProvider>();
    // Without a key the service cannot start, so events must not wait for it.
    const std::string key = kAppsFlyerKey.Get();
    if (appsFlyer.isEnabled && !appsFlyer.provider && !key.empty()) {
        if (onProvidersInitialized) awaited.insert("apps flyer");
        appsFlyer.provider = std::make_unique<KRTAppsFlyerProvider>(
            key, kSecondsBetweenSessions, wasBVIDEventSent, Action(this, [this] { HandleReady("apps flyer"); }));
    }
    if (treasureData.isEnabled && !treasureData.provider && isAdvertisingIdKnown) CreateTreasureData();

    activeProviders.clear();
    const auto add = [&](const auto& argService) {
        if (argService.isEnabled && argService.provider) activeProviders.push_back(argService.provider.get());
    };
    add(flurry);
    add(firebase);
    add(appsFlyer);
    add(treasureData);
}

void QDZStandardAnalyticsManager::HandleAdvertisingId() {
    isAdvertisingIdKnown = true;
    CreateProviders();
    HandleReady("treasure data");
}

void QDZStandardAnalyticsManager::CreateTreasureData() {
    const auto advertisingId = [] {
        return KRTUserDeviceInfo::AdInfoReady() ? KRTUserDeviceInfo::DeviceAdvertisingId() : "n/a";
    };
    const auto bvxId = [] { return KRTIAdServices::instance ? KRTIAdServices::instance->GetBVXID() : ""; };
    treasureData.provider = std::make_unique<KRTTreasureDataAnalyticsProvider>(KRTTreasureDataAnalyticsProvider::Setup{
        .apiKey = kTreasureDataKey.Get(),
        .database = kTreasureDataDatabase.Get(),
        .table = kTreasureDataTable.Get(),
        .alwaysAddParameters = {{"idfa", advertisingId},
                                {"device_id", &KRTUserDeviceInfo::GetAndroidID},
                                {"bv_global_id", bvxId}},
    });
    ReportTreasureDataId();
}

void QDZStandardAnalyticsManager::HandleAdParamsReady() {
    const auto isWanted = [](const auto& argService) {
        return !KRTAppManager::IsPlayerDeleted() && KRTIAdServices::ParamBool(argService.remoteSwitch, true);
    };
    appsFlyer.isEnabled = isWanted(appsFlyer);
    treasureData.isEnabled = isWanted(treasureData);
    flurry.isEnabled = isWanted(flurry);
    firebase.isEnabled = isWanted(firebase);
    CreateProviders();
    if (!appsFlyer.isEnabled && appsFlyer.provider) {
        appsFlyer.provider->DisableAnalytics();
        HandleReady("apps flyer");
    }
    if (!firebase.isEnabled) {
        firebase.provider = nullptr;
        KRTFirebaseAnalyticsProvider::DisableAnalytics();
    }
    if (!treasureData.isEnabled) ReportTreasureDataId();
}

// Nothing is logged after the player's data has been deleted.
void QDZStandardAnalyticsManager::HandleDataDeleted() {
    EndCrashReports();
    flurry.isEnabled = firebase.isEnabled = appsFlyer.isEnabled = treasureData.isEnabled = false;
    activeProviders.clear();
    firebase.provider = nullptr;
    treasureData.provider = nullptr;  // otherwise every return to the game would begin a new session
    KRTFirebaseAnalyticsProvider::DeleteData();
    if (appsFlyer.provider) appsFlyer.provider->DisableAnalytics();
}

void QDZStandardAnalyticsManager::HandleDailyAttribution() {
    const DateTime installed = KRTAppSessionInfo::instance.FreshInstallDateTime().Date();
    const int days = static_cast<int>((KRTDateTime::Today() - installed).TotalDays());
    for (DailyAttribution& event : dailyEvents) {
        if (event.hasBeenSent || event.dayQty != days) continue;
        if (firebase.provider) firebase.provider->FireDailyEvent(event.eventName);
        if (appsFlyer.provider) appsFlyer.provider->FireDailyEvent(event.eventName);
        event.hasBeenSent = firebase.provider || appsFlyer.provider;
    }
}

std::string QDZStandardAnalyticsManager::DailyAttribution::ToString() const {
    return text::Format("DailyAttribution - Day: {0} EventName: {1} DuplicateEvent: {2}", dayQty, eventName,
                        hasBeenSent);
}

// --- The data warehouse ---

std::string QDZStandardAnalyticsManager::TreasureDataUuid() const {
    return treasureData.isEnabled && treasureData.provider ? treasureData.provider->TreasureDataUuid() : "";
}

std::string QDZStandardAnalyticsManager::TreasureDataSessionId() const {
    return treasureData.provider ? treasureData.provider->CurrentSessionId() : "";
}

void QDZStandardAnalyticsManager::GetTreasureDataUdidAsync(Callback<void(const std::string&)> argCallback) {
    if (!argCallback) return;
    if (!treasureData.isEnabled || !TreasureDataUuid().empty()) return argCallback(TreasureDataUuid());
    waitingOnTreasureDataId.push_back(std::move(argCallback));
}

void QDZStandardAnalyticsManager::ReportTreasureDataId() {
    for (const auto& callback : std::exchange(waitingOnTreasureDataId, {})) callback(TreasureDataUuid());
}

void QDZStandardAnalyticsManager::OnAppPause() {
    if (treasureData.provider) treasureData.provider->OnAppPause();
}

void QDZStandardAnalyticsManager::OnAppResume() {
    if (treasureData.provider) treasureData.provider->OnAppResume();
}

void QDZStandardAnalyticsManager::PopulateAllTreasureDataParameters(Json& argParameters) const {
    argParameters.Set("eventsequence", eventSequence++);
    argParameters.Set("td_locale_country", KRTUtil::GetCountryCode(false));
    const std::string& locale = TheDevice().language;  // "de_AT"
    argParameters.Set("td_locale_lang", locale.substr(0, locale.find_first_of("_-")));
}

// --- Saving ---

void QDZStandardAnalyticsManager::SaveMyData(KRTIStorageWriter& argWriter) {
    const auto save = [&](const auto& argService) { argWriter.SetBool(argService.savedKey, argService.isEnabled); };
    save(treasureData);
    if (treasureData.provider) treasureData.provider->SerializeTreasureDataToPrefs();
    save(flurry);
    for (std::size_t i = 0; i < dailyEvents.size(); ++i) argWriter.SetBool(DailyKey(i), dailyEvents[i].hasBeenSent);
    save(firebase);
    save(appsFlyer);
    argWriter.SetBool("BVID_Sent_Key",
                      appsFlyer.provider ? appsFlyer.provider->AppsFlyerBVIDEventSent() : wasBVIDEventSent);
    conversionAnalytics->SaveMyData(argWriter);
}

void QDZStandardAnalyticsManager::LoadMyData(KRTIStorageReader& argReader) {
    const auto load = [&](auto& argService) { argService.isEnabled = argReader.GetBool(argService.savedKey, true); };
    load(treasureData);
    load(flurry);
    for (std::size_t i = 0; i < dailyEvents.size(); ++i) {
        dailyEvents[i].hasBeenSent = argReader.GetBool(DailyKey(i), false);
    }
    load(firebase);
    load(appsFlyer);
    wasBVIDEventSent = argReader.GetBool("BVID_Sent_Key", false);
    conversionAnalytics->LoadMyData(argReader);
}

void QDZStandardAnalyticsManager::TriggerAttributionUrl(std::string argUrl) {
    if (argUrl.empty()) return;
    constexpr std::string_view kPlace = "device_id=device_id";
    const std::size_t place = argUrl.find(kPlace);
    if (place != std::string::npos && KRTUserDeviceInfo::AdInfoReady() && !KRTUserDeviceInfo::DeviceLatEnabled()) {
        argUrl.replace(place, kPlace.size(), "device_id=" + KRTUserDeviceInfo::DeviceAdvertisingId());
    }
    KRTNetworkingManager::ExecuteRESTRequest(KRTRESTMethod::GET, argUrl, "", nullptr);
}

}  // namespace QDZ
