#pragma once

#include "foundation/json.h"
#include "platform/scene/component.h"
#include "services/analytics/treasure_data_service.h"

#include <optional>
#include <string>
#include <vector>

namespace KRT {

// Fills the data warehouse, for games that have no analytics manager: put it into the scene with its key. What is
// logged before Initialize waits for that.
class TreasureDataManager : public UpdatedComponent {
public:
    using Populator = Callback<void(Json&)>;  // adds what every event tells of the player

    explicit TreasureDataManager(std::string argApiKey) : treasureDataAPIKey(std::move(argApiKey)) {}

    void Initialize(const std::string& argDatabase, const std::string& argTable, Populator argPopulator,
                    bool argAppendModel, bool argAppendLocale);
    bool IsInitialized() const { return isInitialized; }

    // Without the parameters that are null.
    void LogEvent(const std::string& argDatabase, const std::string& argTable, Json argParameters,
                  const Action& argOnSuccess = nullptr, const Action& argOnError = nullptr);
    static void RemoveNullValues(Json& argParameters);

    void SendQueuedEvents();
    void RestartFlushTimer() { eventFlushTimer = EVENT_FLUSH_INTERVAL; }
    void ResetFlushTimeTo(float argSeconds);  // never sooner than it would come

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

    TreasureDataService& Service();  // starts when first needed

    std::string treasureDataAPIKey;
    std::optional<TreasureDataService> service;
    Populator dataPopulator;
    bool isInitialized = false;
    std::vector<TDEvent> cachedEvents;
    float eventFlushTimer = 0.0f;  // 0: no upload is due
};

}  // namespace KRT
