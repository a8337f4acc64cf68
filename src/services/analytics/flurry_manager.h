#pragma once

#include "platform/scene/component.h"
#include "services/analytics/flurry_service.h"

#include <optional>
#include <string>

namespace KRT {

// Sends events to Flurry alone, for games without an analytics manager. Add it to the scene with the API key.
class FlurryManager : public UpdatedComponent {
public:
    enum class Status { Failed, Recorded };

    explicit FlurryManager(std::string argKey) : flurryAndroidKey(std::move(argKey)) {}

    bool IsSessionActive() { return service && service->IsSessionActive(); }
    // Queues the event if it fails or if the session is not active yet.
    Status LogEvent(const std::string& argName, const AnalyticsParameters& argParameters = {});
    Status LogEvent(const std::string& argName, const std::string& argKey, const std::string& argValue);
    void SendQueuedEvents();
    void SetDataSaleOptOut(bool argIsOptedOut);

protected:
    void Start() override { service.emplace(flurryAndroidKey); }
    void Update() override;

private:
    std::string flurryAndroidKey;
    std::optional<FlurryService> service;
    FlurryEventQueue flurryEventQueue;
    bool sessionWasActivated = false;  // true once it is active and the queue was sent
    double timeOfNextTry = 0.0;
};

}  // namespace KRT
