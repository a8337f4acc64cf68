#include "services/analytics/flurry_manager.h"

#include "platform/base/clock.h"

namespace KRT {

namespace {

constexpr double kSecondsBetweenSessionChecks = 1.0;

}  // namespace

FlurryManager::Status FlurryManager::LogEvent(const std::string& argName, const AnalyticsParameters& argParameters) {
    if (IsSessionActive() && service->Log(argName, argParameters)) return Status::Recorded;
    flurryEventQueue.Add(argName, argParameters);
    return Status::Failed;
}

FlurryManager::Status FlurryManager::LogEvent(const std::string& argName, const std::string& argKey,
                                              const std::string& argValue) {
    return LogEvent(argName, AnalyticsParameters{{argKey, argValue}});
}

void FlurryManager::SendQueuedEvents() {
    if (IsSessionActive()) flurryEventQueue.SendTo(*service);
}

void FlurryManager::SetDataSaleOptOut(bool argIsOptedOut) {
    if (service) service->SetDataSaleOptOut(argIsOptedOut);
}

void FlurryManager::Update() {
    if (sessionWasActivated || flurryEventQueue.IsEmpty() || Clock().RealTime() < timeOfNextTry) return;
    timeOfNextTry = Clock().RealTime() + kSecondsBetweenSessionChecks;
    sessionWasActivated = IsSessionActive();
    SendQueuedEvents();
}

}  // namespace KRT
