#include "services/analytics/treasure_data_service.h"

#include "app/thread_manager.h"
#include "foundation/logger.h"
#include "platform/base/plain_text.h"
#include "platform/files/preferences.h"

namespace KRT {

namespace {

constexpr const char* TREASURE_DATA_FIRST_SESSION_DATE_KEY = "treasureDataFirstSessionDate";
constexpr const char* TREASURE_DATA_PREVIOUS_SESSION_ID_KEY = "treasureDataPreviousSessionID";
constexpr const char* TREASURE_DATA_PREVIOUS_SESSION_DATE_KEY = "treasureDataPreviousSessionDate";

DateTime ReadDate(const char* argKey) {
    std::int64_t ticks = 0;
    plain_text::ReadNumber(ThePreferences().GetText(argKey, "0"), ticks);
    return DateTime(ticks);
}

}  // namespace

TreasureDataService::TreasureDataService(const std::string& argApiKey) {
    if (argApiKey.empty()) KRTLogger::LogError("Treasure Data API key is not set!");
    try {
        library = bridge::Construct("TreasureData", {argApiKey});
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Cannot start Treasure Data: {0}", failure.what());
    }
    uuid = Call("getUUID").AsText();
}

BridgeValue TreasureDataService::Call(const char* argMethod, const BridgeArguments& argArguments) const {
    try {
        return library ? library->Call(argMethod, argArguments) : BridgeValue();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Treasure Data: {0} has failed: {1}", argMethod, failure.what());
        return {};
    }
}

void TreasureDataService::AppendColumns(bool argModel, bool argLocale) const {
    for (const char* what : {"app", "record", "installation"}) Call("appendColumns", {what});
    if (argModel) Call("appendColumns", {"model"});
    if (argLocale) Call("appendColumns", {"locale"});
    Call("appendUploadTime", {SERVER_UPLOAD_TIME_STAMP_COLUMN_NAME});
    Call("retryUploads");
}

void TreasureDataService::StartSession(const std::string& argDatabase, const std::string& argTable) {
    if (!library) return;
    Call("startSession", {argDatabase, argTable});
    const std::string id = Call("getSessionId").AsText();
    if (!current.id.empty() && id != current.id) previous = current;
    current = {id, KRTDateTime::Now()};
    if (firstSessionDate == DateTime::kMinValue) firstSessionDate = current.date;
}

void TreasureDataService::EndSession(const std::string& argDatabase, const std::string& argTable) const {
    Call("endSession", {argDatabase, argTable});
}

void TreasureDataService::TrackLifecycle() const {
    Call("trackLifecycle");
}

void TreasureDataService::Add(const std::string& argDatabase, const std::string& argTable, const std::string& argEvent,
                              const Action& argOnSuccess, const Action& argOnError) const {
    if (!argOnSuccess && !argOnError) {
        Call("addEvent", {argDatabase, argTable, argEvent});
        return;
    }
    const auto posts = [](const Action& argAction) {
        return [argAction](const BridgeArguments&) {
            KRTThreadManager::ExecuteOnMainThread([argAction] { argAction(); });
            return BridgeValue();
        };
    };
    const auto listener = std::make_shared<BridgeObject>("TreasureDataCallback");
    listener->On("onSuccess", posts(argOnSuccess)).On("onError", posts(argOnError));
    Call("addEvent", {argDatabase, argTable, argEvent, listener});
}

void TreasureDataService::Upload() const {
    Call("uploadEvents");
}

void TreasureDataService::LoadSessions() {
    firstSessionDate = ReadDate(TREASURE_DATA_FIRST_SESSION_DATE_KEY);
    previous = {ThePreferences().GetText(TREASURE_DATA_PREVIOUS_SESSION_ID_KEY),
                ReadDate(TREASURE_DATA_PREVIOUS_SESSION_DATE_KEY)};
}

void TreasureDataService::SaveSessions() const {
    Preferences& preferences = ThePreferences();
    preferences.SetText(TREASURE_DATA_FIRST_SESSION_DATE_KEY, std::to_string(firstSessionDate.Ticks()));
    preferences.SetText(TREASURE_DATA_PREVIOUS_SESSION_DATE_KEY, std::to_string(current.date.Ticks()));
    preferences.SetText(TREASURE_DATA_PREVIOUS_SESSION_ID_KEY, current.id);
}

}  // namespace KRT
