#include "services/analytics/providers.h"

#include "app/app_manager.h"
#include "app/firebase_handler.h"
#include "app/thread_manager.h"
#include "foundation/logger.h"
#include "platform/device/bridge.h"
#include "services/ads/ad_manager.h"
#include "services/privacy/user_data_rights_manager.h"

#include <algorithm>

namespace KRT {

namespace {

constexpr std::size_t kMaxWaiting = 1000;  // limits the queue if a service never starts
constexpr double kSecondsBetweenTries = 1.0;

BridgeValue Call(const char* argService, const char* argMethod, const BridgeArguments& argArguments = {}) {
    try {
        return bridge::CallStatic(argService, argMethod, argArguments);
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("{0}.{1} has failed: {2}", argService, argMethod, failure.what());
        return {};
    }
}

std::string ToJson(const AnalyticsParameters& argParameters) {
    return Json(Json::Object(argParameters.begin(), argParameters.end())).Write();
}

bool HasUserOptedOut() {
    return KRTUserDataRightsManager::instance && KRTUserDataRightsManager::instance->HasUserOptedOut();
}

void AddToQueue(std::deque<KRTIAnalyticsProvider::Event>& argQueue, const KRTIAnalyticsProvider::Event& argEvent) {
    argQueue.push_back(argEvent);
    if (argQueue.size() > kMaxWaiting) argQueue.pop_front();
}

}  // namespace

// --- Flurry ---

void KRTFlurryAnalyticsProvider::LogEventIfSupported(const Event& argEvent) {
    const auto* event = dynamic_cast<const KRTIFlurryEvent*>(argEvent.get());
    if (!event) return;
    AnalyticsParameters parameters;
    event->FillFlurryParameters(parameters);
    if (parameters.size() > MAX_FLURRY_EVENT_PARAMETERS) {
        parameters.erase(parameters.begin(), parameters.end() - MAX_FLURRY_EVENT_PARAMETERS);
    }
    const bool isNext = queuedEvents.IsEmpty() && service.IsSessionActive();
    if (isNext && service.Log(event->FlurryEventName(), parameters)) return;
    queuedEvents.Add(event->FlurryEventName(), std::move(parameters));
}

void KRTFlurryAnalyticsProvider::DoUpdate(KRTTimeVals argTimeVals) {
    secondsToNextTry -= argTimeVals.deltaRealTime;
    if (queuedEvents.IsEmpty() || secondsToNextTry > 0.0) return;
    secondsToNextTry = kSecondsBetweenTries;
    if (service.IsSessionActive()) queuedEvents.SendTo(service);
}

// --- Firebase ---

KRTFirebaseAnalyticsProvider::KRTFirebaseAnalyticsProvider() {
    if (KRTFirebaseHandler::IsFirebaseInitialized()) {
        OnFirebaseInitialized();
    } else {
        KRTFirebaseHandler::AddOnFirebaseInitializedListener(
            {this, &KRTFirebaseAnalyticsProvider::OnFirebaseInitialized});
    }
}

void KRTFirebaseAnalyticsProvider::OnFirebaseInitialized() {
    Call("FirebaseAnalytics", "setAnalyticsCollectionEnabled", {true});
    Call("FirebaseAnalytics", "setUserProperty", {"allow_personalized_ads", HasUserOptedOut() ? "false" : "true"});

    auto listener = std::make_shared<BridgeObject>("InstanceIdListener");
    listener->On("onAppInstanceId", [self = Ref(this)](const BridgeArguments& argArguments) {
        KRTThreadManager::ExecuteOnMainThread([self, id = argArguments.at(0).AsText()] {
            if (self) self->instanceId = id;
        });
        return BridgeValue();
    });
    Call("FirebaseAnalytics", "getAppInstanceId", {listener});
    SendQueuedEvents();
}

void KRTFirebaseAnalyticsProvider::LogEventIfSupported(const Event& argEvent) {
    const auto* event = dynamic_cast<const KRTIFirebaseAnalyticsEvent*>(argEvent.get());
    if (!event) return;
    if (!KRTFirebaseHandler::IsFirebaseInitialized()) return AddToQueue(firebaseAnalyticsEventQueue, argEvent);
    SendQueuedEvents();
    AnalyticsParameters parameters;
    event->FillFirebaseAnalyticsParams(parameters);
    Call("FirebaseAnalytics", "logEvent", {event->FirebaseAnalyticsEventName(), ToJson(parameters)});
}

void KRTFirebaseAnalyticsProvider::SendQueuedEvents() {
    for (const Event& event : std::exchange(firebaseAnalyticsEventQueue, {})) LogEventIfSupported(event);
}

void KRTFirebaseAnalyticsProvider::RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const {
    if (!instanceId.empty()) argIdentifiers["GFBAppInstanceID"] = instanceId;
}

void KRTFirebaseAnalyticsProvider::FireDailyEvent(const std::string& argName) {
    LogEventIfSupported(std::make_shared<KRTFirebaseAnalyticsEventBase>(argName));
}

void KRTFirebaseAnalyticsProvider::DisableAnalytics() {
    Call("FirebaseAnalytics", "setAnalyticsCollectionEnabled", {false});
    Call("FirebaseAnalytics", "setUserProperty", {"allow_personalized_ads", "false"});
}

void KRTFirebaseAnalyticsProvider::DeleteData() {
    DisableAnalytics();
    Call("FirebaseAnalytics", "resetAnalyticsData");
}

// --- AppsFlyer ---

KRTAppsFlyerProvider::KRTAppsFlyerProvider(std::string argDeveloperKey, int argMinSecondsBetweenSessions,
                                           bool argIsBVIDEventSent, Action argOnStarted)
    : developerKey(std::move(argDeveloperKey)),
      minSecondsBetweenSessions(argMinSecondsBetweenSessions),
      onStarted(std::move(argOnStarted)),
      appsFlyerBVIDEventSent(argIsBVIDEventSent) {
    appsFlyerSDKStartTimer = std::make_shared<KRTCountdownTimer>(
        appsFlyerSDKStartDelay, KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { StartSDK(); }));
    appsFlyerSDKStartTimer->Start();
}

void KRTAppsFlyerProvider::StartSDK() {
    if (providerDisabled) return;
    Call("AppsFlyer", "init", {developerKey, KRTAppManager::instance->GetAppStoreID()});
    Call("AppsFlyer", "setSharingFilter", {HasUserOptedOut() ? "all" : ""});
    // A known id is set before the start, because the start itself counts as an event.
    KRTAdManager* ads = KRTAdManager::instance.Get();
    const std::string id = ads ? ads->GetBVXID() : "";
    if (ads && ads->AreAdsEnabled() && id.empty()) {
        ads->onBVXIDCached = {this, &KRTAppsFlyerProvider::SetAppsFlyerCustomerUserId};
    } else {
        SetAppsFlyerCustomerUserId(id);
    }
    Call("AppsFlyer", "start", {minSecondsBetweenSessions});
    appsFlyerId = Call("AppsFlyer", "getAppsFlyerUID").AsText();
    isInitialized = true;
    SendQueuedEvents();
    std::exchange(onStarted, nullptr)();
}

void KRTAppsFlyerProvider::SetAppsFlyerCustomerUserId(const std::string& argId) {
    if (providerDisabled) return;
    isUserIdSet = true;
    if (!argId.empty()) {
        Call("AppsFlyer", "setCustomerUserId", {argId});
        if (!std::exchange(appsFlyerBVIDEventSent, true)) {
            appsFlyerEventQueue.push_front(std::make_shared<KRTAppsFlyerEventBase>("BVID_Set"));
        }
    }
    SendQueuedEvents();
}

void KRTAppsFlyerProvider::LogEventIfSupported(const Event& argEvent) {
    const auto* event = dynamic_cast<const KRTIAppsFlyerEvent*>(argEvent.get());
    if (!event) return;
    if (!CanSend()) return AddToQueue(appsFlyerEventQueue, argEvent);
    AnalyticsParameters parameters;
    event->FillAppsFlyerParams(parameters);
    Call("AppsFlyer", "logEvent", {event->AppsFlyerEventName(), ToJson(parameters)});
}

void KRTAppsFlyerProvider::SendQueuedEvents() {
    if (!CanSend()) return;
    for (const Event& event : std::exchange(appsFlyerEventQueue, {})) LogEventIfSupported(event);
}

void KRTAppsFlyerProvider::RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const {
    if (const std::string id = GetAppsFlyerId(); !id.empty()) argIdentifiers["AppsFlyerId"] = id;
}

void KRTAppsFlyerProvider::FireDailyEvent(const std::string& argName) {
    LogEventIfSupported(std::make_shared<KRTAppsFlyerEventBase>(argName));
}

void KRTAppsFlyerProvider::DisableAnalytics() {
    if (std::exchange(providerDisabled, true) || !isInitialized) return;
    if (!Call("AppsFlyer", "isStopped").AsBool()) Call("AppsFlyer", "stop");
}

}  // namespace KRT
