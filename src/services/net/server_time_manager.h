#pragma once

#include "app/singleton.h"
#include "foundation/time_provider.h"
#include "services/net/rest.h"

#include <string>

namespace KRT {

// Knows the makers' time, which a player can't set: asked for once and carried on by the clock that counts from the
// start of the program. While none has come it is the device's own.
class KRTServerTimeManager final : public KRTStatelessManagerBehaviour<KRTServerTimeManager>, public KRTITimeProvider {
public:
    using TimeRequestCompleted = Callback<void(DateTime, bool)>;  // the server's time, and whether it has answered

    DateTime CurrentTime() const override;
    bool HasEverReceivedServerTime() const { return serverTime != DateTime::kMinValue; }
    bool LastRequestSucceeded() const { return lastRequestSucceeded; }

    void FetchLatestTime(const TimeRequestCompleted& argCallback = nullptr);
    void FetchLatestTimeIfNeeded();
    // With the time as it was received, asking first where the last answer was none; without one, with the earliest
    // date and false.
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
