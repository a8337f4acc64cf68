#pragma once

#include "app/analytics_event.h"
#include "platform/device/bridge.h"

#include <cstddef>
#include <deque>
#include <memory>
#include <string>
#include <utility>

namespace KRT {

// The library of the service, which needs a while until its session is active, and may not take an event. Once it fails
// altogether it is given up, and the game goes on.
class FlurryService {
public:
    explicit FlurryService(const std::string& argApiKey);

    bool IsSessionActive();
    bool Log(const std::string& argName, const AnalyticsTexts& argParameters);  // false where it wasn't taken
    void SetDataSaleOptOut(bool argIsOptedOut);

private:
    BridgeValue Ask(const char* argMethod, const BridgeArguments& argValues = {});

    std::shared_ptr<BridgeObject> service;
};

// Events that wait for it, the oldest first.
class FlurryEventQueue {
public:
    static constexpr std::size_t kMost = 100;

    bool IsEmpty() const { return events.empty(); }
    void Add(std::string argName, AnalyticsTexts argParameters);
    void SendTo(FlurryService& argService);  // up to the first that fails, which stays at the head

private:
    std::deque<std::pair<std::string, AnalyticsTexts>> events;
};

}  // namespace KRT
