#include "services/analytics/analytics_manager.h"

#include "app/firebase_crashlytics.h"
#include "foundation/logger.h"
#include "foundation/stack_trace.h"

#include <exception>
#include <typeinfo>
#include <utility>

namespace KRT {

namespace {

// Returns the name of an event in crash reports.
std::string GetBreadcrumbNameForAnalyticsEvent(const KRTIAnalyticsEvent& argEvent) {
    if (const auto* event = dynamic_cast<const KRTIFirebaseAnalyticsEvent*>(&argEvent)) {
        return event->FirebaseAnalyticsEventName();
    }
    if (const auto* event = dynamic_cast<const KRTITreasureDataEvent*>(&argEvent)) return event->TdEventName();
    if (const auto* event = dynamic_cast<const KRTIFlurryEvent*>(&argEvent)) return event->FlurryEventName();
    if (const auto* event = dynamic_cast<const KRTIAppsFlyerEvent*>(&argEvent)) return event->AppsFlyerEventName();
    return "Unnamed_Event";
}

}  // namespace

void KRTAnalyticsManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    if (instance == this) KRTIEventLog::instance = this;
}

void KRTAnalyticsManager::DoFirstUpdate() {
    if (!isInitialized) InitializeProviders({this, &KRTAnalyticsManager::OnAfterInitialized});
}

void KRTAnalyticsManager::DoUpdate(KRTTimeVals argTimeVals) {
    for (KRTIAnalyticsProvider* provider : activeProviders) provider->DoUpdate(argTimeVals);
}

void KRTAnalyticsManager::LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) {
    if (!argEvent) return;
    const KRTIAnalyticsProvider::Event event = std::move(argEvent);
    if (isInitialized) return Deliver(event);
    queuedEvents.push_back(event);
    if (queuedEvents.size() >= QUEUE_LIMIT) queuedEvents.pop_front();
}

void KRTAnalyticsManager::Deliver(const KRTIAnalyticsProvider::Event& argEvent) {
    try {
        for (KRTIAnalyticsProvider* provider : activeProviders) provider->LogEventIfSupported(argEvent);
    } catch (const std::exception& error) {
        KRTLogger::LogErrorFormat("KRTAnalytics.LogEvent() - Unable to log Analytic: {0} Reason: {1}",
                                  ReadableName(typeid(*argEvent).name()), error.what());
        KRTLogger::LogException(error);
    }
    KRTFirebaseCrashlytics::Log("[Analytics]: " + GetBreadcrumbNameForAnalyticsEvent(*argEvent));
}

void KRTAnalyticsManager::OnAfterInitialized() {
    isInitialized = true;
    for (const auto& event : std::exchange(queuedEvents, {})) Deliver(event);
    for (const Action& action : std::exchange(waitingOnInit, {})) action();
}

void KRTAnalyticsManager::RegisterCallbackOnInitialization(const Action& argAction) {
    if (!argAction) return;
    if (isInitialized) return argAction();
    waitingOnInit.push_back(argAction);
}

void KRTAnalyticsManager::RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const {
    for (const KRTIAnalyticsProvider* provider : activeProviders) provider->RegisterUserIdentifiers(argIdentifiers);
}

}  // namespace KRT
