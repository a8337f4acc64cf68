#pragma once

#include "app/singleton.h"
#include "foundation/time_provider.h"
#include "services/net/rest.h"

#include <string>

namespace KRT {

// Provides the time of the publisher's servers, which the player cannot change. It is requested once and then advanced
// by the program's own clock. Until it has arrived, the device's time is used.
class KRTServerTimeManager final : public KRTStatelessManagerBehaviour<KRTServerTimeManager>, public KRTITimeProvider {
public:
    using TimeRequestCompleted = Callback<void(DateTime, bool)>;  // server time, success

    DateTime CurrentTime() const override;
    bool HasEverReceivedServerTime() const { return serverTime != DateTime::kMinValue; }
    bool LastRequestSucceeded() const { return lastRequestSucceeded; }

    void FetchLatestTime(const TimeRequestCompleted& argCallback = nullptr);
    void FetchLatestTimeIfNeeded();
    // Calls argCallback with the last received server time and true. Unless the last request has succeeded, it sends
    // another one first. If that fails, the callback gets DateTime::kMinValue and false.
    void PerformTimeDependentAction(const TimeRequestCompleted& argCallback);

protected:
    void Start() override { FetchLatestTimeIfNeeded(); }

private:
    void HandleTimeRequestRESTResponse(const KRTRESTResponse& argResponse);

    DateTime serverTime;
    bool lastRequestSucceeded = false;
    double lastServerRequestTime = 0.0;  // seconds since the start of the program
};

}  // namespace KRT
