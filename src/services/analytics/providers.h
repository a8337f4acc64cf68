#pragma once

#include "app/timer.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/flurry_service.h"

#include <deque>
#include <memory>
#include <string>

namespace KRT {

// Sends events to Flurry, with at most ten parameters each.
class KRTFlurryAnalyticsProvider : public KRTIAnalyticsProvider {
public:
    static constexpr std::size_t MAX_FLURRY_EVENT_PARAMETERS = 10;

    explicit KRTFlurryAnalyticsProvider(const std::string& argApiKey) : service(argApiKey) {}

    void LogEventIfSupported(const Event& argEvent) override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

private:
    FlurryService service;
    FlurryEventQueue queuedEvents;
    double secondsToNextTry = 0.0;
};

// Sends events to Firebase. They are queued until the Firebase kit is ready.
class KRTFirebaseAnalyticsProvider : public KRTIAnalyticsProvider, public Tracked {
public:
    KRTFirebaseAnalyticsProvider();

    void LogEventIfSupported(const Event& argEvent) override;
    void RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const override;
    void FireDailyEvent(const std::string& argName);

    // Both stop the collection of data, also if an earlier run has started it. A provider must be destroyed first,
    // because it starts the collection when the Firebase kit is ready.
    static void DisableAnalytics();
    static void DeleteData();

private:
    void OnFirebaseInitialized();
    void SendQueuedEvents();

    std::deque<Event> firebaseAnalyticsEventQueue;
    std::string instanceId;
};

// Sends events to AppsFlyer, which analyses where players come from. The service starts some seconds after the game,
// and must receive the player's id before any event.
class KRTAppsFlyerProvider : public KRTIAnalyticsProvider, public Tracked {
public:
    static constexpr float appsFlyerSDKStartDelay = 7.0f;

    // argOnStarted is called when the service has started.
    KRTAppsFlyerProvider(std::string argDeveloperKey, int argMinSecondsBetweenSessions, bool argIsBVIDEventSent,
                         Action argOnStarted);

    void LogEventIfSupported(const Event& argEvent) override;
    void RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const override;
    std::string GetAppsFlyerId() const { return providerDisabled ? "" : appsFlyerId; }  // empty before the start
    void FireDailyEvent(const std::string& argName);
    void DisableAnalytics();  // for the rest of the run
    bool AppsFlyerBVIDEventSent() const { return appsFlyerBVIDEventSent; }

private:
    void StartSDK();
    void SetAppsFlyerCustomerUserId(const std::string& argId);
    void SendQueuedEvents();
    bool CanSend() const { return isInitialized && isUserIdSet && !providerDisabled; }

    std::string developerKey;
    int minSecondsBetweenSessions;
    Action onStarted;
    std::shared_ptr<KRTTimerBase> appsFlyerSDKStartTimer;
    std::deque<Event> appsFlyerEventQueue;
    std::string appsFlyerId;
    bool isInitialized = false;
    bool isUserIdSet = false;
    bool providerDisabled = false;
    bool appsFlyerBVIDEventSent;
};

}  // namespace KRT
