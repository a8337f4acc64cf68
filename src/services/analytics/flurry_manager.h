#pragma once

#include "platform/scene/component.h"
#include "services/analytics/flurry_service.h"

#include <optional>
#include <string>

namespace KRT {

// Counts events with one service alone, for games that have no analytics manager: put it into the scene with its key.
class FlurryManager : public UpdatedComponent {
public:
    enum class Status { Failed, Recorded };

    explicit FlurryManager(std::string argKey) : flurryAndroidKey(std::move(argKey)) {}

    bool IsSessionActive() { return service && service->IsSessionActive(); }
    // What fails, or comes before the session is active, waits.
    Status LogEvent(const std::string& argName, const AnalyticsTexts& argParameters = {});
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
    bool sessionWasActivated = false;  // and what had waited until then was sent
    double timeOfNextTry = 0.0;
};

}  // namespace KRT
