#pragma once

#include "app/analytics_event.h"
#include "app/singleton.h"
#include "platform/base/callback.h"

#include <string>

namespace KRT {

// Passes events on to the services that count them, as far as the application manager knows it.
class KRTAnalyticsManager : public KRTSingletonManagerBehaviour<KRTAnalyticsManager>, public KRTIEventLog {
public:
    using KRTSingletonBehaviour<KRTAnalyticsManager>::instance;

    // At once when all services are ready, else once when they are.
    virtual void RegisterCallbackOnInitialization(const Action& argAction) = 0;
    virtual void RegisterUserIdentifiers(AnalyticsTexts& argIdentifiers) const = 0;

    // --- The data warehouse: its name for this device, which may come later, and its sessions ---
    virtual std::string TreasureDataUuid() const = 0;  // empty while unknown
    virtual void GetTreasureDataUdidAsync(Callback<void(const std::string&)> argCallback) = 0;
    virtual void OnAppPause() = 0;
    virtual void OnAppResume() = 0;

protected:
    void RegisterInstance() override {
        KRTSingletonManagerBehaviour::RegisterInstance();
        if (instance == this) KRTIEventLog::instance = this;
    }
};

}  // namespace KRT
