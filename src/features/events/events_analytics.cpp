#include "features/events/events_analytics.h"

#include "features/events/events_manager.h"

#include <array>

namespace QDZ {

namespace {

using Manager = QDZWeeklyEventsManager;

void SetIfAbsent(Json& argData, std::string_view argName, Json argValue) {
    if (!argData.Find(argName)) argData.Set(argName, std::move(argValue));
}

}  // namespace

int Manager::GetCurrDealObjectiveIndex() const {
    return HasCompletedCurrentEventDeal() ? dealsCompleted - 1 : dealsCompleted;
}

Manager::ObjectiveEventStatus Manager::GetCurrentEventStatus() const {
    if (HighestUnlockedLevel() == 2) return ObjectiveEventStatus::STARTED;
    if (EventCompleted()) return ObjectiveEventStatus::COMPLETE;
    return HighestUnlockedLevel() > 2 ? ObjectiveEventStatus::MIDWAY : ObjectiveEventStatus::NONE;
}

Json Manager::GetWeeklyEventsRVTreasureData() const {
    Json data = Json::MakeObject();
    const QDZWeeklyEventDefinition* event = GetCurrentEventDefinition();
    if (!event) return data;
    data.Set("parameter_current_event",
             text::Format("{0}-{1}", event->GetEnglishEventLocationName(), CurrentEventStartDate().Year()));
    data.Set("parameter_current_event_type", "objective event");
    data.Set("parameter_objective_event_deal_number", GetCurrDealObjectiveIndex() + 1);
    data.Set("parameter_is_objective_event_tutorial_deal", isTutorialActive);
    return data;
}

void Manager::PopulatePlayerData(Json& argData) const {
    if (!GetCurrentEventDefinition()) return;
    if (IsPlayingEvent()) {
        const Json deal = GetWeeklyEventsRVTreasureData();
        for (const auto& [name, value] : deal.Members()) SetIfAbsent(argData, name, value);
        argData.Set("parameter_deal_objective_type", CurrentGoal() ? CurrentGoal()->name : std::string());
        argData.Set("parameter_current_event_week", text::Format("Week {0}", GetCurrentWeekIndex() + 1));
        argData.Set("parameter_deal_objective_details",
                    CurrentGoal() ? CurrentGoal()->GetGoalDisplayDescription() : std::string());
        const int blocker = sagaMap ? sagaMap->GetBlockerLevel() : -1;
        argData.Set("parameter_objective_event_deals_available",
                    (blocker < 0 ? dealsInCurrentEvent + 1 : blocker) - HighestUnlockedLevel());
    }
    constexpr std::array kStatusNames{"NONE", "STARTED", "MIDWAY", "COMPLETE"};
    const auto dealsOfWeekBefore = [&](int argWeeks) {
        const auto* week = archives.GetArchiveForWeek(CurrentEventStartDate().AddDays(-NUM_DAYS_IN_WEEK * argWeeks));
        return std::to_string(week ? week->dealsCompleted : 0);
    };
    argData.Set("stat_totalobjectiveeventscompleted", archives.GetTotalNumCompletedEvents());
    argData.Set("stat_badges", archives.GetNumBadgesEarned());
    argData.Set("stat_totalobjectivedealscompleted", archives.GetNumDealsCompleted());
    argData.Set("parameter_objective_event_status", kStatusNames[static_cast<std::size_t>(GetCurrentEventStatus())]);
    SetIfAbsent(argData, "parameter_num_objectives_in_event", dealsInCurrentEvent);
    argData.Set("parameter_last_one_event_objs_completed", dealsOfWeekBefore(1));
    argData.Set("parameter_last_two_event_objs_completed", dealsOfWeekBefore(2));
}

}  // namespace QDZ
