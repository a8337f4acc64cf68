#include "services/analytics/treasure_data_provider.h"

namespace KRT {

KRTTreasureDataAnalyticsProvider::KRTTreasureDataAnalyticsProvider(Setup argSetup)
    : setup(std::move(argSetup)), service(setup.apiKey) {
    service.AppendColumns(true, false);
    service.LoadSessions();
    service.StartSession(setup.database, setup.table);
    service.TrackLifecycle();
}

void KRTTreasureDataAnalyticsProvider::LogEventIfSupported(const Event& argEvent) {
    const auto* event = dynamic_cast<const KRTITreasureDataEvent*>(argEvent.get());
    if (!event || !service.IsAvailable()) return;
    Json parameters = Json::MakeObject();
    parameters.Set(TREASURE_DATA_EVENT_NAME_COLUMN, event->TdEventName());
    for (const auto& [column, value] : setup.alwaysAddParameters) parameters.Set(column, value());
    event->FillTreasureDataParams(parameters);
    if (currQueueTime <= 0.0f) currQueueTime = setup.secondsBetweenUploads;
    service.Add(setup.database, setup.table, parameters.Write());
}

void KRTTreasureDataAnalyticsProvider::DoUpdate(KRTTimeVals argTimeVals) {
    if (currQueueTime <= 0.0f) return;
    currQueueTime -= argTimeVals.deltaRealTime;
    if (currQueueTime <= 0.0f) service.Upload();
}

void KRTTreasureDataAnalyticsProvider::RegisterUserIdentifiers(AnalyticsParameters& argIdentifiers) const {
    if (!service.Uuid().empty()) argIdentifiers["TDUUID"] = service.Uuid();
}

}  // namespace KRT
