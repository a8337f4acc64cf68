#pragma once

#include "app/analytics_event.h"

#include <string>
#include <utility>

namespace QDZ {

// An analytics event about weekly events, with the same name and parameters for both analytics services.
class QDZWeeklyEventsAnalyticsEvent : public KRTFlurryTdEventBase {
public:
    QDZWeeklyEventsAnalyticsEvent(const std::string& argName, AnalyticsParameters argParameters)
        : KRTFlurryTdEventBase(argName), parameters(std::move(argParameters)) {}

    void FillTreasureDataParams(Json& argParameters) const override {
        KRTFlurryTdEventBase::FillTreasureDataParams(argParameters);
        for (const auto& [name, value] : parameters) argParameters.Set(name, value);
    }
    void FillFlurryParameters(AnalyticsParameters& argParameters) const override {
        KRTFlurryTdEventBase::FillFlurryParameters(argParameters);
        for (const auto& [name, value] : parameters) argParameters[name] = value;
    }

private:
    AnalyticsParameters parameters;
};

namespace QDZWeeklyEventsAnalyticsEvents {

// --- Dialogs, and the player's choices in them ---
inline constexpr const char* WEEKLY_EVENT_FIRST_PROMPT = "ObjectiveEventFirstPrompt";
inline constexpr const char* WEEKLY_EVENT_COMING_SOON_PROMPT = "ObjectiveEventComingSoonPrompt";
inline constexpr const char* WEEKLY_EVENT_ENDING_SOON_PROMPT = "ObjectiveEventEndingSoon";
inline constexpr const char* WEEKLY_EVENT_ENDED_PROMPT = "ObjectiveEventHasEnded";
inline constexpr const char* WEEKLY_EVENT_BLOCKER_PROMPT = "NoAvailableObjectiveLevel";
inline constexpr const char* WEEKLY_EVENT_TRY_AGAIN_NO_MOVES = "EventObjectiveTryAgain_NoMoreMove";
inline constexpr const char* WEEKLY_EVENT_FAILED = "EventObjectiveFailed";
inline constexpr const char* WEEKLY_EVENT_PROMPT_PLAY_NOW = "PlayNow";
inline constexpr const char* WEEKLY_EVENT_PROMPT_NOT_NOW = "NotNow";
inline constexpr const char* WEEKLY_EVENT_PROMPT_TRY_LATER = "TryLater";
inline constexpr const char* WEEKLY_EVENT_PROMPT_CLOSE = "Close";
inline constexpr const char* WEEKLY_EVENT_PROMPT_AWESOME = "Awesome";
inline constexpr const char* WEEKLY_EVENT_PROMPT_UNLOCK_LEVELS = "UnlockLevels";
inline constexpr const char* WEEKLY_EVENT_OBJECTIVE_RETRY = "Retry";
inline constexpr const char* WEEKLY_EVENT_OBJECTIVE_NEW_DEAL = "NewDeal";
// For a game's own dialogs.
inline constexpr const char* WEEKLY_EVENT_NEW_EVENT_PROMPT = "NewObjectiveEventPrompt";
inline constexpr const char* WEEKLY_EVENT_PROGRESSION_SAVED_PROMPT = "ObjectiveEventBadgeProgressionSaved";
inline constexpr const char* WEEKLY_EVENT_PROMPT_TRY_NOW = "TryNow";
inline constexpr const char* WEEKLY_EVENT_PROMPT_OK = "Ok";
inline constexpr const char* WEEKLY_EVENT_GO_BACK = "GoBack";
inline constexpr const char* WEEKLY_EVENT_DO_NOT_SHOW_AGAIN = "DoNotShowAgain";

// --- Buttons ---
inline constexpr const char* WEEKLY_EVENT_PLAYFIELD_BUTTON_CLICK = "ObjectiveEventButtonInGameClick";
inline constexpr const char* WEEKLY_EVENT_PLAY_MENU_BUTTON_CLICK = "ObjectiveEventButtonInMenuClick";
inline constexpr const char* WEEKLY_EVENT_MAP_BADGES_BUTTON_CLICK = "ObjectiveEventBadgesButtonClick";
inline constexpr const char* WEEKLY_EVENT_MAP_PLAY_CLICK = "ObjectiveEventMapClickPlay";
inline constexpr const char* WEEKLY_EVENT_MAP_HOME_CLICK = "ObjectiveEventMapClickMenu";
inline constexpr const char* WEEKLY_EVENT_MAP_NODE_CLICK = "ClickedObjectiveEventCurrentLevelNode";
inline constexpr const char* WEEKLY_EVENT_MAP_UNLOCK_EVENTS_CLICK = "ClickedUnlockEventsButton";

// --- Progress ---
inline constexpr const char* WEEKLY_EVENT_MAP_SHOWN = "ObjectiveEventMapShown";
inline constexpr const char* WEEKLY_EVENT_PROGRESS = "ObjectiveEventProgress";
inline constexpr const char* WEEKLY_EVENT_COMPLETE = "ObjectiveEventComplete";

// --- Rewarded videos ---
inline constexpr const char* WEEKLY_EVENT_FREE_DEALS = "free_object_event_deals";
inline constexpr const char* WEEKLY_EVENT_OBJECT_EVENT_LEVEL_START = "object_event_level_start";
inline constexpr const char* WEEKLY_EVENT_MORE_DEALS_PROMPT = "object_event_more_deals_prompt";

inline void Log(const char* argName, AnalyticsParameters argParameters = {}) {
    KRTIEventLog::Log<QDZWeeklyEventsAnalyticsEvent>(argName, std::move(argParameters));
}
inline void LogPopupShown(const char* argPopupName) {
    Log("PopupShown", {{"parameter_popup_name", argPopupName}});
}
inline void LogPopupClicked(const char* argPopupName, const char* argOption) {
    Log("PopupClicked", {{"parameter_popup_name", argPopupName}, {"parameter_popup_option", argOption}});
}
// Logs a click on a button that plays the next level. argHasRVIcon is true if the level is blocked and a rewarded video
// can unlock it.
inline void LogPlayButtonClicked(const char* argButton, bool argHasRVIcon) {
    Log(argButton, {{"parameter_if_has_rv_icon", argHasRVIcon ? "True" : "False"}});
}

}  // namespace QDZWeeklyEventsAnalyticsEvents

}  // namespace QDZ
