#pragma once

#include "foundation/date_time.h"
#include "platform/device/bridge.h"
#include "services/analytics/analytics_manager.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace KRT {

// The data warehouse: every event with everything that is known about the game, uploaded a few seconds after the first
// of a batch.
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
    void RegisterUserIdentifiers(AnalyticsTexts& argIdentifiers) const override;
    const std::string& TreasureDataUuid() const { return treasureDataUUID; }

    // --- Sessions: one from the start or a return to the game until the game is left ---
    void OnAppPause();
    void OnAppResume() { StartSession(); }
    const std::string& CurrentSessionId() const { return currentSessionID; }
    const std::string& PreviousSessionId() const { return previousSessionID; }
    DateTime PreviousSessionDate() const { return previousSessionDate; }
    DateTime FirstSessionDate() const { return firstSessionDate; }
    void SerializeTreasureDataToPrefs() const;

private:
    void LoadTreasureDataFromPrefs();
    void StartSession();
    BridgeValue Call(const char* argMethod, const BridgeArguments& argArguments = {}) const;

    Setup setup;
    std::shared_ptr<BridgeObject> service;
    std::string treasureDataUUID;
    std::string currentSessionID, previousSessionID;
    DateTime firstSessionDate, currentSessionDate, previousSessionDate;
    float currQueueTime = 0.0f;  // until the next upload; 0 when nothing waits
};

}  // namespace KRT
