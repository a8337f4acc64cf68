#pragma once

#include "services/analytics/analytics_manager.h"
#include "services/analytics/treasure_data_service.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace KRT {

// Sends events to the data warehouse, each with the parameters of the setup. They are uploaded in batches, some seconds
// after the first event of a batch.
class KRTTreasureDataAnalyticsProvider : public KRTIAnalyticsProvider {
public:
    static constexpr const char* TREASURE_DATA_EVENT_NAME_COLUMN = "td_session_event";

    struct Setup {
        std::string apiKey, database, table;
        float secondsBetweenUploads = 15.0f;
        std::vector<std::pair<std::string, std::function<std::string()>>>
            alwaysAddParameters;  // columns of every event
    };
    explicit KRTTreasureDataAnalyticsProvider(Setup argSetup);

    void LogEventIfSupported(const Event& argEvent) override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const override;
    const std::string& TreasureDataUuid() const { return service.Uuid(); }

    void OnAppPause() { service.EndSession(setup.database, setup.table); }
    void OnAppResume() { service.StartSession(setup.database, setup.table); }
    const std::string& CurrentSessionId() const { return service.CurrentSession().id; }
    const std::string& PreviousSessionId() const { return service.PreviousSession().id; }
    DateTime PreviousSessionDate() const { return service.PreviousSession().date; }
    DateTime FirstSessionDate() const { return service.FirstSessionDate(); }
    void SerializeTreasureDataToPrefs() const { service.SaveSessions(); }

private:
    Setup setup;
    TreasureDataService service;
    float currQueueTime = 0.0f;  // seconds until the next upload; 0 or less if no event is waiting
};

}  // namespace KRT
