#include "app/app_session_info.h"
#include "features/events/events_manager.h"
#include "foundation/list_text.h"

#include <algorithm>

namespace QDZ {

namespace {

using Manager = QDZWeeklyEventsManager;

constexpr std::string_view EVENT_DEALS_COMPLETED_KEY = "WeeklyEventDealsCompleted";
constexpr std::string_view EVENT_STARTED_KEY = "WeeklyEventStarted";
constexpr std::string_view CURRENT_OBJECTIVE_KEY = "QDZWeeklyEventsManager.CurrentDealObjective.";
constexpr std::string_view NEXT_OBJECTIVE_KEY = "QDZWeeklyEventsManager.NextDealObjective.";
constexpr std::string_view REFRESH_KEY = "WeeklyEventRefresh";
constexpr std::string_view TUTORIAL_END_DATE_KEY = "TutorialEndDate";
constexpr std::string_view NUM_REPLAYS_KEY = "NumReplaysCurrentObjective";
constexpr std::string_view PACE_OF_PREV_KEY = "PaceOfPrevWeeklyEvent";
constexpr std::string_view PACE_OF_TWICE_PREV_KEY = "PaceOfTwicePrevWeeklyEvent";
constexpr std::string_view DEALS_IN_EVENT_KEY = "DealsInCurrentlyWeeklyEvent";
constexpr std::string_view BADGE_LEVELS_KEY = "EventBadgeLevels";
constexpr std::string_view DECORATION_LEVELS_KEY = "EventDecorationLevels";
// Despite their names, the first two store whether a dialog is still to be shown.
constexpr std::string_view NEW_EVENT_POPUP_KEY = "HasShownNewEventPopupForCurrWeeklyEvent";
constexpr std::string_view END_EVENT_POPUP_KEY = "HasShownEndEventPopupForCurrWeeklyEvent";
constexpr std::string_view ENDING_SOON_POPUP_KEY = "HasShownEndingSoonPopupForCurrentEvent";
constexpr std::string_view LATEST_DATE_KEY = "WeeklyEventsLatestDateTimeEver";
constexpr std::string_view DELAYED_START_KEY = "DelayStartDateForNewUsers";
constexpr std::string_view DELAYED_START_HAS_PASSED_KEY = "DelayStartHasPassed";
constexpr std::string_view OBJECTIVE_TYPE_KEY = "ActiveEventObjectiveType";
constexpr std::string_view EVENT_CHANGED_KEY = "EventChangedStartDate";
constexpr std::string_view PREVIOUS_EVENT_KEY = "PreviousEventStartDate";

std::string WriteLevels(const std::vector<int>& argLevels) {
    std::string text;
    for (const int level : argLevels) text += (text.empty() ? "" : ",") + std::to_string(level);
    return text;
}

std::vector<int> ReadLevels(KRTIStorageReader& argReader, std::string_view argKey, std::vector<int> argDefault) {
    if (!argReader.HasKey(argKey)) return argDefault;
    const auto numbers = KRTUtil::ParseListOfLongsFromString(argReader.GetString(argKey, {}), ',');
    return {numbers.begin(), numbers.end()};
}

// Adjusts saves from versions in which events began on another day or at another hour.
DateTime MovedToRefreshDay(DateTime argSaved, DayOfWeek argRefreshDay) {
    const int daysAfter = static_cast<int>(argSaved.DayOfWeek()) - static_cast<int>(argRefreshDay);
    const DateTime moved = argSaved.AddDays(-std::max(daysAfter, 0));
    return moved.AddHours(-moved.Hour());
}

}  // namespace

void Manager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(EVENT_DEALS_COMPLETED_KEY, dealsCompleted);
    argWriter.SetBool(EVENT_STARTED_KEY, eventStarted);
    if (currentDealObjective) argWriter.SaveMyDataWithPrefix(*currentDealObjective, CURRENT_OBJECTIVE_KEY);
    if (nextDealObjective) argWriter.SaveMyDataWithPrefix(*nextDealObjective, NEXT_OBJECTIVE_KEY);
    argWriter.SetLong(REFRESH_KEY, nextEventRefreshTime.Ticks());
    argWriter.SetLong(TUTORIAL_END_DATE_KEY, tutorialEndDate.Ticks());
    argWriter.SetInt(NUM_REPLAYS_KEY, numReplaysOfCurrentObjective);
    archives.SaveMyData(argWriter);
    argWriter.SetFloat(PACE_OF_PREV_KEY, paceOfPrevEvent);
    argWriter.SetFloat(PACE_OF_TWICE_PREV_KEY, paceOfTwicePrevEvent);
    argWriter.SetInt(DEALS_IN_EVENT_KEY, dealsInCurrentEvent);
    argWriter.SetString(BADGE_LEVELS_KEY, WriteLevels(dealsToBadgeStatus));
    argWriter.SetString(DECORATION_LEVELS_KEY, WriteLevels(dealsToDecorationNodeStatus));
    argWriter.SetBool(NEW_EVENT_POPUP_KEY, shouldShowNewEventPopupForCurrEvent);
    argWriter.SetBool(END_EVENT_POPUP_KEY, shouldShowEndEventPopupForCurrEvent);
    argWriter.SetBool(ENDING_SOON_POPUP_KEY, hasShownEndingSoonPopupForCurrentEvent);
    argWriter.SetDateTime(LATEST_DATE_KEY, latestDateTimeEver);
    argWriter.SetDateTime(DELAYED_START_KEY, delayedStartDate);
    argWriter.SetInt(OBJECTIVE_TYPE_KEY, activeObjectiveType);
    argWriter.SetBool(DELAYED_START_HAS_PASSED_KEY, delayedStartHasPassed || delayedStartDate <= KRTDateTime::Now());
    if (sagaMap) sagaMap->SaveMyData(argWriter);
    argWriter.SetDateTime(EVENT_CHANGED_KEY, eventChangedStartDate);
    argWriter.SetDateTime(PREVIOUS_EVENT_KEY, previousEventStartDate);
}

void Manager::LoadMyData(KRTIStorageReader& argReader) {
    const DateTime now = KRTDateTime::Now();
    latestDateTimeEver = argReader.GetDateTime(LATEST_DATE_KEY, now);
    delayedStartDate = argReader.GetDateTime(DELAYED_START_KEY, KRTAppSessionInfo::instance.FreshInstallDateTime());
    delayedStartHasPassed = argReader.GetBool(DELAYED_START_HAS_PASSED_KEY, false);
    if (delayedStartHasPassed && KRTAppSessionInfo::instance.GameLastRanDateTime() > now) delayedStartDate = now;
    UpdateLatestDateTimeEver();
    sessionStartDate = latestDateTimeEver;

    activeObjectiveType = argReader.GetInt(OBJECTIVE_TYPE_KEY, 0);
    DropObjectives();
    if (argReader.HasKey(EVENT_DEALS_COMPLETED_KEY)) {
        dealsCompleted = argReader.GetInt(EVENT_DEALS_COMPLETED_KEY, 0);
        const auto loadObjective = [&](std::string_view argPrefix) -> Objective {
            if (!argReader.HasKey(std::string(argPrefix) + "DealNumber")) return nullptr;
            auto objective = std::make_unique<QDZDealObjective>();
            argReader.LoadMyDataWithPrefix(*objective, argPrefix);
            return objective->backingGoal ? std::move(objective) : nullptr;
        };
        currentDealObjective = loadObjective(CURRENT_OBJECTIVE_KEY);
        nextDealObjective = loadObjective(NEXT_OBJECTIVE_KEY);
    }
    eventStarted = argReader.GetBool(EVENT_STARTED_KEY, false);
    nextEventRefreshTime = DateTime(latestDateTimeEver.Ticks());
    if (argReader.HasKey(REFRESH_KEY)) {
        const DateTime saved(argReader.GetLong(REFRESH_KEY, nextEventRefreshTime.Ticks()));
        nextEventRefreshTime = MovedToRefreshDay(saved, WEEKLY_EVENT_REFRESH_DAY_OF_WEEK());
    }
    if (argReader.HasKey(TUTORIAL_END_DATE_KEY))
        tutorialEndDate = DateTime(argReader.GetLong(TUTORIAL_END_DATE_KEY, 0));
    numReplaysOfCurrentObjective = argReader.GetInt(NUM_REPLAYS_KEY, 0);
    archives.LoadMyData(argReader);
    paceOfPrevEvent = argReader.GetFloat(PACE_OF_PREV_KEY, -1.0f);
    paceOfTwicePrevEvent = argReader.GetFloat(PACE_OF_TWICE_PREV_KEY, -1.0f);
    dealsInCurrentEvent = argReader.GetInt(DEALS_IN_EVENT_KEY, GetDefaultNumberDealObjectivesPerWeek());
    dealsCompleted = std::min(dealsCompleted, dealsInCurrentEvent);
    dealsToBadgeStatus = ReadLevels(argReader, BADGE_LEVELS_KEY, dealsToBadgeStatus);
    dealsToDecorationNodeStatus = ReadLevels(argReader, DECORATION_LEVELS_KEY, dealsToDecorationNodeStatus);
    shouldShowNewEventPopupForCurrEvent = argReader.GetBool(NEW_EVENT_POPUP_KEY, false);
    shouldShowEndEventPopupForCurrEvent = argReader.GetBool(END_EVENT_POPUP_KEY, false);
    hasShownEndingSoonPopupForCurrentEvent = argReader.GetBool(ENDING_SOON_POPUP_KEY, false);
    isTutorialActive = tutorialType == TutorialType::Date && IsTutorialActive(dealsCompleted);
    if (sagaMap) sagaMap->LoadMyData(argReader);
    eventChangedStartDate = argReader.GetDateTime(EVENT_CHANGED_KEY, CurrentEventStartDate());
    const DateTime weekBefore = CurrentEventStartDate().AddDays(-NUM_DAYS_IN_WEEK);
    previousEventStartDate = argReader.GetDateTime(PREVIOUS_EVENT_KEY, weekBefore);
}

}  // namespace QDZ
