#pragma once

#include "app/singleton.h"
#include "features/events/events_data.h"
#include "features/events/saga_map.h"
#include "features/events/week_archives.h"
#include "foundation/event.h"
#include "screens/weekly_events.h"
#include "ui/screen_layout.h"

#include <limits>
#include <memory>
#include <string>
#include <vector>

namespace QDZ {

class QDZWeeklyEventsUI;

// Manages the weekly events, which last from Sunday to Sunday. An event is a series of deals with an objective each,
// shown as the levels of a map. The number of deals depends on the player's progress in earlier events. Some levels
// earn a badge.
//
// To use weekly events, a game derives its own manager from this class. It overrides IsFeatureEnabled and the other
// hooks, sets its data before Wake, and reports when a deal was dealt, when something happened in it, and when it was
// won. Setting the clock back neither extends nor repeats an event.
class QDZWeeklyEventsManager : public KRTSingletonManagerBehaviour<QDZWeeklyEventsManager>, public QDZIWeeklyEvents {
public:
    using KRTSingletonBehaviour<QDZWeeklyEventsManager>::instance;
    QDZWeeklyEventsManager();
    ~QDZWeeklyEventsManager() override;

    enum class TutorialType {
        Date,    // the whole first event is a tutorial
        Length,  // only its first deals are
    };
    enum class ObjectiveEventStatus { NONE, STARTED, MIDWAY, COMPLETE };

    static constexpr int NUM_WEEKS_IN_YEAR = 53;
    static constexpr int NUM_DAYS_IN_WEEK = 7;
    static constexpr int REPLAYS_REQUIRED_FOR_EASING = 1;

    static bool IsFeatureAvailable() { return instance && instance->IsFeatureEnabled(); }
    virtual bool IsFeatureEnabled() const { return false; }

    // --- The running event ---
    int DealsCompleted() const { return dealsCompleted; }
    int DealsInCurrentEvent() const { return dealsInCurrentEvent; }
    int HighestUnlockedLevel() const { return dealsCompleted + 1; }  // the next level to play
    bool EventStarted() const { return eventStarted; }
    bool EventCompleted() const { return dealsCompleted >= dealsInCurrentEvent; }
    ObjectiveEventStatus GetCurrentEventStatus() const;
    DateTime NextEventRefreshTime() const { return nextEventRefreshTime; }
    DateTime CurrentEventStartDate() const { return nextEventRefreshTime.AddDays(-NUM_DAYS_IN_WEEK); }
    float ApproxSecondsToRefreshTime() const { return approxSecondsToRefreshTime; }
    virtual std::string GetTimeLeftString(bool argAddLabel, bool argEventButtonTimer) const;
    virtual std::string GetEventTypeString() const { return "weekly event"; }
    KRTEvent<> OnEventRefreshed;

    // --- Calendar ---
    virtual DayOfWeek WEEKLY_EVENT_REFRESH_DAY_OF_WEEK() const { return DayOfWeek::Sunday; }
    DateTime GetNextRefreshDate(DateTime argDate) const;  // at midnight
    DateTime GetNextRefreshDate() const { return GetNextRefreshDate(latestDateTimeEver); }
    DateTime GetNextUnblockTime() const { return latestDateTimeEver.Date().AddDays(1); }
    int GetWeekIndexForDate(DateTime argDate) const;  // index in its year, from 0 to 52
    int GetEventDefinitionIdForDate(DateTime argDate) const { return GetWeekIndexForDate(argDate); }
    int GetCurrentWeekIndex() const { return GetWeekIndexForDate(sessionStartDate); }

    // --- Locations of the events; null if the data has none for that week ---
    const QDZWeeklyEventDefinition* GetWeeklyEventDefinitionById(int argWeekIndex) const;
    const QDZWeeklyEventDefinition* GetEventDefinitionByDate(DateTime argDate) const;
    const QDZWeeklyEventDefinition* GetCurrentEventDefinition() const;
    const QDZWeeklyEventDefinition* GetPreviousEventDefinition() const;  // which may have ended weeks ago
    const QDZWeeklyEventDefinition* GetNextEventDefinition() const;
    const QDZWeeklyEventDefinition* GetCurrentOrComingSoonEventDefinition() const;
    virtual const QDZWeeklyEventDefinition* GetEventDefinitionForWeek(const QDZWeeklyEventsWeekArchive& argWeek) const;
    const QDZWeeklyEventsData& Data() const { return weeklyEventsData; }

    // --- New players see their first event some days after they have installed the game ---
    bool ShouldWeeklyEventsBeDelayed() const;
    void ForceDelayedStartHasPassed() { delayedStartHasPassed = true; }
    DateTime DelayedStartDate() const { return delayedStartDate; }

    // --- Badges and pictures along the way ---
    QDZWeeklyEventBadgeStatus GetBadgeStatusForLevel(int argDealsCompleted) const;
    QDZWeeklyEventBadgeStatus GetCurrentBadgeStatus() const;
    const std::vector<int>& GetBadgeLevelsForCurrentEvent() const { return dealsToBadgeStatus; }
    virtual std::vector<int> GetBadgeLevelsForNextEvent() const { return dealsToBadgeStatus; }
    bool IsDecorationLevel(int argLevel) const;
    std::shared_ptr<const Sprite> GetDecorationTextureByLevel(int argLevel) const;
    virtual std::vector<int> GetDecorationLevelsForNextEvent() const { return dealsToDecorationNodeStatus; }
    QDZWeeklyEventsArchives& Archives() { return archives; }
    const QDZWeeklyEventsArchives& Archives() const { return archives; }
    DateTime EventChangedStartDate() const { return eventChangedStartDate; }  // earlier weeks show their old badges

    // --- Playing ---
    void DealNextWeeklyEventsGame();
    virtual void OnWeeklyEventGameDealt();  // called by the game for every deal of an event
    virtual void OnDealComplete();          // called by the game when the deal is won and its objective achieved
    void AssignNextDealObjective();         // called by the game before it prepares the next deal
    virtual bool IsPlayingEvent() const;    // true if the table or the map shows the event

    // --- The objective of the deal ---
    const QDZDealObjective* CurrentDealObjective() const { return currentDealObjective.get(); }
    QDZObjectiveGoal* CurrentGoal() const {
        return currentDealObjective ? currentDealObjective->backingGoal.get() : nullptr;
    }
    bool ShouldEvaluateDealObjective() const { return CurrentDealIsWeeklyEventsDeal() && IsGameInProgress(); }
    void EvaluateDealObjective(const QDZGoalTrigger* argTrigger);  // null: only checks the current values
    bool HasCompletedDealObjective() const;                        // achieved, but the deal is not counted yet
    bool HasCompletedCurrentEventDeal() const;                     // achieved, and the deal is counted
    int GetCurrentDealNumber() const;                              // -1 if there is none
    std::string GetDealObjectiveText() const;
    bool IsTutorial() const { return isTutorialActive; }

    // After the first failure the same deal is dealt again, after the second one an easier deal.
    virtual void ReplayOrEaseDealObjective();
    void ResetDealObjectiveProgress();  // as if the deal had just been dealt
    bool WillNextDealEase() const { return numReplaysOfCurrentObjective >= REPLAYS_REQUIRED_FOR_EASING; }

    // Must be called after weeklyEventsData has changed.
    void ReInitializeWeeklyEventObjectivesWithNewData(bool argForceRefreshEvent);

    // --- The map, or null. A blocker closes levels until the next day, or until a video is watched ---
    QDZISagaMap* SagaMap() const { return sagaMap.Get(); }
    QDZSagaMapWeeklyEventsConfigData CreateSagaMapConfigData() const;
    bool IsCurrentLevelBlocked() const;
    virtual void OnSagaMapNodeClicked(int argLevel);
    void OnSagaMapBlockerLevelUpdated();
    void PlayNextLevelOnSagaMap(bool argPlayFromBlockerPrompt);
    void TransitionSagaMapFromLastLevelToCurrentLevel(Action argOnComplete);
    virtual std::string GetBlockerMessageBoxImagePath() const { return {}; }  // empty for no picture

    // --- Screens and dialogs ---
    QDZWeeklyEventsUI& UI() const { return *ui; }
    bool AttemptToShowStartupPrompt() override;
    bool AttemptToShowEndEventPrompt() override;
    bool AttemptToShowWeeklyEventsEndingSoonPopup() override;
    std::string GetDealObjectiveSoftFailPopupBodyText() const;
    virtual std::string GetSoftFailPopupDealObjectiveDescription() const;
    void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) override;

    // --- For analytics ---
    virtual void PopulatePlayerData(Json& argData) const;
    Json GetWeeklyEventsRVTreasureData() const;  // for videos during a deal of the event
    int GetCurrDealObjectiveIndex() const;

    // --- At the table ---
    void HandleHUDVisible(bool argIsVisible) override;
    void HandleToolbarToggled(bool argIsToolbarShowing) override;
    void SetEventButtonInteractable(bool argIsInteractable) override;
    float GetHeightAboveToolbar() const override;
    std::shared_ptr<const Sprite> GetPlayMenuBadge() const override;
    // For tables without room for both. The toolbar returns when the objective is hidden.
    virtual bool ShouldHideToolbarToShowHeaderObjective() const { return false; }

    // --- The button beside the player's score card ---
    virtual bool ShouldShowPlayfieldButton() const;
    // True if the button stays visible while the tray with other games is open.
    virtual bool ShouldShowPlayfieldButtonWithCrossPromo(const KRTLayout& argLayout) const {
        return argLayout.IsOrientationMatch(KRTLayout::Landscape);
    }
    // Despite its name, true means left: for right-handed players, the button is on the side away from the playing
    // hand.
    virtual bool ShouldShowPlayfieldButtonOnRight(const KRTLayout&, bool argIsRightHanded) const {
        return argIsRightHanded;
    }
    virtual bool ShouldPlayfieldButtonMatchToolbarHeight(const KRTLayout& argLayout) const {
        return argLayout.IsOrientationMatch(KRTLayout::Portrait);
    }

    // --- Defaults that a game can override ---
    virtual int GetDefaultNumberDealObjectivesPerWeek() const { return 10; }
    virtual int GetMinimumNumberDealObjectivesPerWeek() const { return 5; }
    virtual int GetMaximumNumberDealObjectivesPerWeek() const { return 30; }
    virtual int GetExtraPaceOffset() const { return 0; }
    virtual int GetNumDealsForNextEvent() const;
    // These can change the target values of a deal, for example in another game mode.
    virtual int UpdateDealObjectiveStatValue(const QDZObjectiveGoal&, int argValue) { return argValue; }
    virtual int UpdateDealObjectiveSecondaryStatValue(const QDZObjectiveGoal&, int argValue) { return argValue; }
    virtual void UpdateDealObjectiveStringValue(const QDZObjectiveGoal&, std::string&) {}

    // --- Life ---
    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    // --- Implemented by the game ---
    virtual bool CurrentDealIsWeeklyEventsDeal() const;
    virtual bool IsWeeklyEventsDealInProgress() const;
    virtual bool IsGameInProgress() const;
    static void LogFeatureEnabledError(const std::string& argMethodName);

protected:
    virtual bool IsDoingWinningSequence() const;  // a new event waits until it has ended
    virtual bool IsOutOfMoves() const;
    virtual void DealWeeklyEventGame();                                      // starts the deal of the current objective
    virtual void ClearCurrDeal();                                            // called when its event has ended
    virtual void LoseGame();                                                 // called when its objective has failed
    virtual void AttemptToEvaluateTimerObjective(QDZGoalStatBase& argStat);  // called every frame of the deal
    virtual void ReplayWeeklyEventDeal() = 0;
    virtual void ReplayWeeklyEventDealWithoutObjective() = 0;
    // Never called here: for a game's own use.
    virtual void AttemptToUndoGame();
    virtual bool IsGameBeingReplayed() const;
    virtual void OnEndGameFlowFinished();

    // --- Games with several types of objectives ---
    virtual bool UpdateActiveObjectiveType() { return false; }  // returns true if it has changed
    virtual std::string GetObjectiveTypeName(int /*argObjectiveType*/) const { return {}; }

    using Objective = std::unique_ptr<QDZDealObjective>;

    // --- Change of events ---
    virtual void RefreshEventIfNeeded(bool argForceRefreshEvent);
    virtual void RecordPaceOfCurrentEvent();
    virtual void UpdateApproxSecondsToRefreshTime();

    // --- Choice of objectives; null if there is none ---
    virtual const QDZWeeklyEventsObjectives* GetActiveObjectives() const;
    virtual bool IsTutorialActive(int argDealIndex) const;
    Objective GetDealObjective(int argDealIndex) const;
    virtual Objective GetEasyDealObjective();
    virtual bool AttemptReplaceDealObjectiveInProgress();
    // Returns the replacement that the publisher has configured remotely, otherwise a copy.
    virtual Objective ReplaceDealObjectiveIfNeeded(const QDZDealObjective& argObjective, bool& argIsReplaced) const;
    virtual bool ReplaceDealNumberIfNeeded(QDZDealObjective& argObjective) const;
    virtual std::string GetReplacementKeyForObjectiveJSON(const QDZDealObjective& argObjective) const;
    virtual std::string GetReplacementKeyForObjectiveDealNumber(const QDZDealObjective& argObjective) const;

    virtual std::unique_ptr<QDZWeeklyEventsUI> CreateUI();  // can return a game's own subclass

    void RegisterInstance() override;

    // Set by the game before Wake.
    QDZWeeklyEventsData weeklyEventsData;
    std::vector<int> dealsToBadgeStatus{5, 25, 50};  // number of completed deals required for each badge
    std::vector<int> dealsToDecorationNodeStatus;    // levels that reveal a picture
    TutorialType tutorialType = TutorialType::Date;
    bool useOldEventLockout = false;  // new players wait until a Sunday instead of two days
    float endingSoonPopupSecondsLeft = 86400.0f;
    std::shared_ptr<const QDZObjectiveHeaderTheme> defaultHeaderTheme;
    Ref<QDZISagaMap> sagaMap;

    int activeObjectiveType = 0;

private:
    void UpdateSagaMap();
    void UpdateCurrWeekData();
    void UpdateLatestDateTimeEver();
    void DelayWeeklyEventsOnFreshInstall();
    void ReportFaultyObjectives() const;
    void DropObjectives();
    void InitializeUIForCurrentDealObjective();
    void OnAdRewardedPlayLevel();

    Objective currentDealObjective, nextDealObjective;
    int numReplaysOfCurrentObjective = 0;
    bool isTutorialActive = false;
    DateTime tutorialEndDate;  // unset until the first deal of an event

    bool eventStarted = false;
    int dealsCompleted = 0;
    int dealsInCurrentEvent = 0;
    float paceOfPrevEvent = -1.0f, paceOfTwicePrevEvent = -1.0f;  // deals per week; -1 if unknown
    DateTime nextEventRefreshTime;
    float approxSecondsToRefreshTime = std::numeric_limits<float>::max();
    QDZWeeklyEventsArchives archives;
    DateTime eventChangedStartDate;
    DateTime previousEventStartDate;

    bool shouldShowNewEventPopupForCurrEvent = false;
    bool shouldShowEndEventPopupForCurrEvent = false;
    bool hasShownEndingSoonPopupForCurrentEvent = false;

    DateTime sessionStartDate;    // start of the session or, if later, of the event
    DateTime latestDateTimeEver;  // does not decrease if the clock is set back
    DateTime delayedStartDate;
    bool delayedStartHasPassed = false;

    bool isSagaMapConfigured = false;
    std::unique_ptr<QDZWeeklyEventsUI> ui;
};

}  // namespace QDZ
