#include "services/analytics/treasure_data_manager.h"

#include "platform/base/clock.h"

#include <algorithm>
#include <utility>

namespace KRT {

TreasureDataService& TreasureDataManager::Service() {
    if (!service) service.emplace(treasureDataAPIKey);
    return *service;
}

void TreasureDataManager::Initialize(const std::string& argDatabase, const std::string& argTable,
                                     Populator argPopulator, bool argAppendModel, bool argAppendLocale) {
    dataPopulator = std::move(argPopulator);
    Service().AppendColumns(argAppendModel, argAppendLocale);
    isInitialized = true;
    StartSession(argDatabase, argTable);
    Service().TrackLifecycle();
    for (TDEvent& event : std::exchange(cachedEvents, {})) {
        LogEvent(event.dbName, event.tableName, std::move(event.eventParams), event.onSuccess, event.onError);
    }
    SendQueuedEvents();
    eventFlushTimer = START_FLUSH_INTERVAL;
}

void TreasureDataManager::StartSession(const std::string& argDatabase, const std::string& argTable) {
    Service().StartSession(argDatabase, argTable);
}
void TreasureDataManager::EndSession(const std::string& argDatabase, const std::string& argTable) {
    Service().EndSession(argDatabase, argTable);
}

void TreasureDataManager::LogEvent(const std::string& argDatabase, const std::string& argTable, Json argParameters,
                                   const Action& argOnSuccess, const Action& argOnError) {
    if (!isInitialized) {
        cachedEvents.push_back({argDatabase, argTable, std::move(argParameters), argOnSuccess, argOnError});
        return;
    }
    dataPopulator(argParameters);
    RemoveNullValues(argParameters);
    Service().Add(argDatabase, argTable, argParameters.Write(), argOnSuccess, argOnError);
}

void TreasureDataManager::RemoveNullValues(Json& argParameters) {
    Json::Object members = argParameters.Members();
    std::erase_if(members, [](const Json::Member& argMember) { return argMember.second.IsNull(); });
    argParameters = std::move(members);
}

void TreasureDataManager::SendQueuedEvents() {
    Service().Upload();
    RestartFlushTimer();
}

void TreasureDataManager::ResetFlushTimeTo(float argSeconds) {
    eventFlushTimer = std::max(eventFlushTimer, argSeconds);
}

void TreasureDataManager::Update() {
    if (eventFlushTimer <= 0.0f) return;
    eventFlushTimer -= Clock().RealDelta();
    if (eventFlushTimer <= 0.0f) SendQueuedEvents();
}

}  // namespace KRT
