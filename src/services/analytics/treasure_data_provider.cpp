#include "services/analytics/treasure_data_provider.h"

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

KRTTreasureDataAnalyticsProvider::KRTTreasureDataAnalyticsProvider(Setup argSetup) : setup(std::move(argSetup)) {
    if (setup.apiKey.empty()) KRTLogger::LogError("Treasure Data API key is not set!");
    try {
        service = bridge::Construct("TreasureData", {setup.apiKey});
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Treasure Data doesn't start: {0}", failure.what());
    }
    treasureDataUUID = Call("getUUID").AsText();
    LoadTreasureDataFromPrefs();
    StartSession();
}

BridgeValue KRTTreasureDataAnalyticsProvider::Call(const char* argMethod, const BridgeArguments& argArguments) const {
    try {
        return service ? service->Call(argMethod, argArguments) : BridgeValue();
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Treasure Data fails in {0}: {1}", argMethod, failure.what());
        return {};
    }
}

void KRTTreasureDataAnalyticsProvider::StartSession() {
    if (!service) return;
    Call("startSession", {setup.database, setup.table});
    const std::string id = Call("getSessionId").AsText();
    if (!currentSessionID.empty() && id != currentSessionID) {
        previousSessionID = currentSessionID;
        previousSessionDate = currentSessionDate;
    }
    currentSessionID = id;
    currentSessionDate = KRTDateTime::Now();
    if (firstSessionDate == DateTime::kMinValue) firstSessionDate = currentSessionDate;
}

void KRTTreasureDataAnalyticsProvider::OnAppPause() {
    Call("endSession", {setup.database, setup.table});
}

// This run's last session is the next run's previous one.
void KRTTreasureDataAnalyticsProvider::SerializeTreasureDataToPrefs() const {
    Preferences& preferences = ThePreferences();
    preferences.SetText(TREASURE_DATA_FIRST_SESSION_DATE_KEY, std::to_string(firstSessionDate.Ticks()));
    preferences.SetText(TREASURE_DATA_PREVIOUS_SESSION_DATE_KEY, std::to_string(currentSessionDate.Ticks()));
    preferences.SetText(TREASURE_DATA_PREVIOUS_SESSION_ID_KEY, currentSessionID);
}

void KRTTreasureDataAnalyticsProvider::LoadTreasureDataFromPrefs() {
    firstSessionDate = ReadDate(TREASURE_DATA_FIRST_SESSION_DATE_KEY);
    previousSessionDate = ReadDate(TREASURE_DATA_PREVIOUS_SESSION_DATE_KEY);
    previousSessionID = ThePreferences().GetText(TREASURE_DATA_PREVIOUS_SESSION_ID_KEY);
}

void KRTTreasureDataAnalyticsProvider::LogEventIfSupported(const Event& argEvent) {
    const auto* event = dynamic_cast<const KRTITreasureDataEvent*>(argEvent.get());
    if (!event || !service) return;
    Json parameters = Json::MakeObject();
    parameters.Set(TREASURE_DATA_EVENT_NAME_COLUMN, event->TdEventName());
    for (const auto& [column, value] : setup.alwaysAddParameters) parameters.Set(column, value());
    event->FillTreasureDataParams(parameters);
    if (currQueueTime <= 0.0f) currQueueTime = setup.secondsBetweenUploads;
    Call("addEvent", {setup.database, setup.table, parameters.Write()});
}

void KRTTreasureDataAnalyticsProvider::DoUpdate(KRTTimeVals argTimeVals) {
    if (currQueueTime <= 0.0f) return;
    currQueueTime -= argTimeVals.deltaRealTime;
    if (currQueueTime <= 0.0f) Call("uploadEvents");
}

void KRTTreasureDataAnalyticsProvider::RegisterUserIdentifiers(AnalyticsTexts& argIdentifiers) const {
    if (!treasureDataUUID.empty()) argIdentifiers["TDUUID"] = treasureDataUUID;
}

}  // namespace KRT
