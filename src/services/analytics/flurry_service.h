#pragma once

#include "app/analytics_event.h"
#include "platform/device/bridge.h"

#include <cstddef>
#include <deque>
#include <memory>
#include <string>
#include <utility>

namespace KRT {

// Wrapper of the Flurry library. Its session becomes active some time after the start, and it can reject events. After
// a call has failed with an exception, the library is no longer used.
class FlurryService {
public:
    explicit FlurryService(const std::string& argApiKey);

    bool IsSessionActive();
    bool Log(const std::string& argName, const AnalyticsParameters& argParameters);  // false if it was rejected
    void SetDataSaleOptOut(bool argIsOptedOut);

private:
    BridgeValue CallLibrary(const char* argMethod, const BridgeArguments& argValues = {});

    std::shared_ptr<BridgeObject> service;
};

// Events that wait for the service, oldest first.
class FlurryEventQueue {
public:
    static constexpr std::size_t kMaxEvents = 100;

    bool IsEmpty() const { return events.empty(); }
    void Add(std::string argName, AnalyticsParameters argParameters);
    void SendTo(FlurryService& argService);  // stops at the first event that fails, which stays in the queue

private:
    std::deque<std::pair<std::string, AnalyticsParameters>> events;
};

}  // namespace KRT
