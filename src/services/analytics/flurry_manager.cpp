#include "services/analytics/flurry_manager.h"

namespace KRT {

FlurryManager::Status FlurryManager::LogEvent(const std::string& argName, const AnalyticsTexts& argParameters) {
    if (IsSessionActive() && service->Log(argName, argParameters)) return Status::Recorded;
    flurryEventQueue.Add(argName, argParameters);
    return Status::Failed;
}

FlurryManager::Status FlurryManager::LogEvent(const std::string& argName, const std::string& argKey,
                                              const std::string& argValue) {
    return LogEvent(argName, AnalyticsTexts{{argKey, argValue}});
}

void FlurryManager::SendQueuedEvents() {
    if (IsSessionActive()) flurryEventQueue.SendTo(*service);
}

void FlurryManager::SetDataSaleOptOut(bool argIsOptedOut) {
    if (service) service->SetDataSaleOptOut(argIsOptedOut);
}

void FlurryManager::Update() {
    if (sessionWasActivated || !IsSessionActive()) return;
    sessionWasActivated = true;
    SendQueuedEvents();
}

}  // namespace KRT
