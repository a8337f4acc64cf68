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

// Sends events to one analytics service. Events that are not for this service are ignored; events that it cannot accept
// yet are queued.
class KRTIAnalyticsProvider {
public:
    using Event = std::shared_ptr<const KRTIAnalyticsEvent>;

    virtual ~KRTIAnalyticsProvider() = default;
    virtual void LogEventIfSupported(const Event& argEvent) = 0;
    virtual void DoUpdate(KRTTimeVals) {}
    virtual void RegisterUserIdentifiers(AnalyticsParameters&) const {}  // adds the service's id of the player
};

// Sends events to all analytics services. Until all of them are ready, the newest 99 events are queued. Logging never
// fails and never blocks.
class KRTAnalyticsManager : public KRTSingletonManagerBehaviour<KRTAnalyticsManager>, public KRTIEventLog {
public:
    using KRTSingletonBehaviour<KRTAnalyticsManager>::instance;
    static constexpr std::size_t QUEUE_LIMIT = 100;

    void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) override;
    void PopulateAllTreasureDataParameters(Json&) const override {}

    // Calls argAction when all services are ready, or at once if they already are.
    virtual void RegisterCallbackOnInitialization(const Action& argAction);
    virtual void RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const;
    bool IsInitialized() const { return isInitialized; }

    // --- Data warehouse: its id of this device, which may arrive late, and its sessions ---
    virtual std::string TreasureDataUuid() const = 0;  // empty while unknown
    virtual void GetTreasureDataUdidAsync(Callback<void(const std::string&)> argCallback) = 0;
    virtual void OnAppPause() = 0;
    virtual void OnAppResume() = 0;

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

protected:
    // Fills activeProviders, and calls argOnInitialized once all of them are ready.
    virtual void InitializeProviders(Action argOnInitialized) = 0;
    void RegisterInstance() override;

    std::vector<KRTIAnalyticsProvider*> activeProviders;  // in the order in which they receive events

private:
    void OnAfterInitialized();
    void Deliver(const KRTIAnalyticsProvider::Event& argEvent);

    std::deque<KRTIAnalyticsProvider::Event> queuedEvents;  // oldest first
    std::vector<Action> waitingOnInit;
    bool isInitialized = false;
};

}  // namespace KRT
