#pragma once

#include "app/analytics_event.h"
#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/base/callback.h"

#include <deque>
#include <memory>
#include <string>
#include <vector>

namespace KRT {

// Carries events to one outside service, and keeps what that cannot take yet. It leaves alone what isn't for it.
class KRTIAnalyticsProvider {
public:
    using Event = std::shared_ptr<const KRTIAnalyticsEvent>;

    virtual ~KRTIAnalyticsProvider() = default;
    virtual void LogEventIfSupported(const Event& argEvent) = 0;
    virtual void DoUpdate(KRTTimeVals) {}
    virtual void RegisterUserIdentifiers(AnalyticsTexts&) const {}  // by which name the service knows the player
};

// Passes events on to the services that count them. Until all of those are ready events wait, the newest 99 of them.
// Logging never fails and never waits.
class KRTAnalyticsManager : public KRTSingletonManagerBehaviour<KRTAnalyticsManager>, public KRTIEventLog {
public:
    using KRTSingletonBehaviour<KRTAnalyticsManager>::instance;
    static constexpr std::size_t QUEUE_LIMIT = 100;

    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override;
    void PopulateAllTreasureDataParameters(Json&) const override {}

    // At once when all services are ready, else once when they are.
    virtual void RegisterCallbackOnInitialization(const Action& argAction);
    virtual void RegisterUserIdentifiers(AnalyticsTexts& argIdentifiers) const;
    bool IsInitialized() const { return isInitialized; }

    // --- The data warehouse: its name for this device, which may come later, and its sessions ---
    virtual std::string TreasureDataUuid() const = 0;  // empty while unknown
    virtual void GetTreasureDataUdidAsync(Callback<void(const std::string&)> argCallback) = 0;
    virtual void OnAppPause() = 0;
    virtual void OnAppResume() = 0;

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

protected:
    // Fills activeProviders, and calls back once when all of them are ready.
    virtual void InitializeProviders(Action argOnInitialized) = 0;
    void RegisterInstance() override;

    std::vector<KRTIAnalyticsProvider*> activeProviders;  // in the order in which they hear of events

private:
    void OnAfterInitialized();
    void Deliver(const KRTIAnalyticsProvider::Event& argEvent);

    std::deque<KRTIAnalyticsProvider::Event> queuedEvents;  // oldest first
    std::vector<Action> waitingOnInit;
    bool isInitialized = false;
};

}  // namespace KRT
