#pragma once

#include "foundation/json.h"
#include "platform/scene/component.h"
#include "services/analytics/treasure_data_service.h"

#include <optional>
#include <string>
#include <vector>

namespace KRT {

// Sends events to the data warehouse, for games without an analytics manager. Add it to the scene with the API key.
// Events that are logged before Initialize are queued.
class TreasureDataManager : public UpdatedComponent {
public:
    using Populator = Callback<void(Json&)>;  // adds the parameters that all events have in common

    explicit TreasureDataManager(std::string argApiKey) : treasureDataAPIKey(std::move(argApiKey)) {}

    void Initialize(const std::string& argDatabase, const std::string& argTable, Populator argPopulator,
                    bool argAppendModel, bool argAppendLocale);
    bool IsInitialized() const { return isInitialized; }

    // Removes parameters that are null.
    void LogEvent(const std::string& argDatabase, const std::string& argTable, Json argParameters,
                  const Action& argOnSuccess = nullptr, const Action& argOnError = nullptr);
    static void RemoveNullValues(Json& argParameters);

    void SendQueuedEvents();
    void RestartFlushTimer() { eventFlushTimer = EVENT_FLUSH_INTERVAL; }
    void ResetFlushTimeTo(float argSeconds);  // can only delay the next upload

    const std::string& TreasureDataUUID() { return Service().Uuid(); }
    void StartSession(const std::string& argDatabase, const std::string& argTable);
    void EndSession(const std::string& argDatabase, const std::string& argTable);
    void LoadData() { Service().LoadSessions(); }
    void SaveData() { Service().SaveSessions(); }

protected:
    void Update() override;

private:
    struct TDEvent {
        std::string dbName, tableName;
        Json eventParams;
        Action onSuccess, onError;
    };
    static constexpr float START_FLUSH_INTERVAL = 3.0f, EVENT_FLUSH_INTERVAL = 15.0f;

    TreasureDataService& Service();  // created on first use

    std::string treasureDataAPIKey;
    std::optional<TreasureDataService> service;
    Populator dataPopulator;
    bool isInitialized = false;
    std::vector<TDEvent> cachedEvents;
    float eventFlushTimer = 0.0f;  // in seconds; 0 if no upload is due
};

}  // namespace KRT
