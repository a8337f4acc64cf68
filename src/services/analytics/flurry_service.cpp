#include "services/analytics/flurry_service.h"

#include "foundation/logger.h"

namespace KRT {

FlurryService::FlurryService(const std::string& argApiKey) {
    const bool reportsLocation = false;
    try {
        service = bridge::Construct("Flurry", {argApiKey, reportsLocation});
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Cannot start Flurry: {0}", failure.what());
    }
}

BridgeValue FlurryService::CallLibrary(const char* argMethod, const BridgeArguments& argValues) {
    try {
        return service ? service->Call(argMethod, argValues) : BridgeValue();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Flurry has failed and is no longer used: {0}", failure.what());
        service = nullptr;
        return {};
    }
}

bool FlurryService::IsSessionActive() {
    const BridgeValue isActive = CallLibrary("isSessionActive");
    return !isActive.IsNull() && isActive.AsBool();
}

bool FlurryService::Log(const std::string& argName, const AnalyticsParameters& argParameters) {
    const Json parameters = Json::Object(argParameters.begin(), argParameters.end());
    const std::string status = CallLibrary("logEvent", {argName, parameters.Write()}).AsText();
    return !status.empty() && status != "failed";
}

void FlurryService::SetDataSaleOptOut(bool argIsOptedOut) {
    CallLibrary("setDataSaleOptOut", {argIsOptedOut});
}

void FlurryEventQueue::Add(std::string argName, AnalyticsParameters argParameters) {
    events.emplace_back(std::move(argName), std::move(argParameters));
    if (events.size() > kMaxEvents) events.pop_front();
}

void FlurryEventQueue::SendTo(FlurryService& argService) {
    while (!events.empty() && argService.Log(events.front().first, events.front().second)) events.pop_front();
}

}  // namespace KRT
