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

// A journey a week, from Sunday to Sunday: a run of deals, each with an objective, which are the levels of a map. How
// many there are follows from how far the player came in the weeks before. Badges wait along the way.
//
// A game switches weekly events on by deriving its manager: it says so in IsFeatureEnabled, sets its data before the
// manager wakes, answers the hooks, and tells when a deal was dealt, when something happened in it, and when it was
// won. The clock set back neither extends nor repeats an event.
class QDZWeeklyEventsManager : public KRTSingletonManagerBehaviour<QDZWeeklyEventsManager>, public QDZIWeeklyEvents {
public:
    using KRTSingletonBehaviour<QDZWeeklyEventsManager>::instance;
    QDZWeeklyEventsManager();
    ~QDZWeeklyEventsManager() override;

    enum class TutorialType {
        Date,    // the whole first event teaches
        Length,  // its first deals do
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
    int HighestUnlockedLevel() const { return dealsCompleted + 1; }  // the one to play next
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
    DateTime GetNextRefreshDate(DateTime argDate) const;  // midnight
    DateTime GetNextRefreshDate() const { return GetNextRefreshDate(latestDateTimeEver); }
    DateTime GetNextUnblockTime() const { return latestDateTimeEver.Date().AddDays(1); }
    int GetWeekIndexForDate(DateTime argDate) const;  // in its year, from 0 to 52
    int GetEventDefinitionIdForDate(DateTime argDate) const { return GetWeekIndexForDate(argDate); }
    int GetCurrentWeekIndex() const { return GetWeekIndexForDate(sessionStartDate); }

    // --- Where the journeys lead; null where the data has nothing for that week ---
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
    DateTime EventChangedStartDate() const { return eventChangedStartDate; }  // weeks before it show their old badges

    // --- Playing ---
    void DealNextWeeklyEventsGame();
    virtual void OnWeeklyEventGameDealt();  // by the game, for every deal of an event
    virtual void OnDealComplete();          // by the game, when it was won and its objective met
    void AssignNextDealObjective();         // by the game, before it prepares the next deal
    virtual bool IsPlayingEvent() const;    // the table or the map shows it

    // --- The objective of the deal. Reached: it was met; completed: the deal has been counted ---
    const QDZDealObjective* CurrentDealObjective() const { return currentDealObjective.get(); }
    QDZObjectiveGoal* CurrentGoal() const {
        return currentDealObjective ? currentDealObjective->backingGoal.get() : nullptr;
    }
    bool ShouldEvaluateDealObjective() const { return CurrentDealIsWeeklyEventsDeal() && IsGameInProgress(); }
    void EvaluateDealObjective(const QDZGoalTrigger* argTrigger);  // null: how do things stand?
    bool HasCompletedDealObjective() const;
    bool HasCompletedCurrentEventDeal() const;
    int GetCurrentDealNumber() const;  // -1 for none
    std::string GetDealObjectiveText() const;
    bool IsTutorial() const { return isTutorialActive; }

    // After a failure the same deal comes once more; after another one, an easier one.
    virtual void ReplayOrEaseDealObjective();
    void ResetDealObjectiveProgress();  // as if the deal had just been dealt
    bool WillNextDealEase() const { return numReplaysOfCurrentObjective >= REPLAYS_REQUIRED_FOR_EASING; }

    // The data has changed.
    void ReInitializeWeeklyEventObjectivesWithNewData(bool argForceRefreshEvent);

    // --- The map; null in a game that shows none. A blocker closes some levels until tomorrow, or for a video ---
    QDZISagaMap* SagaMap() const { return sagaMap.Get(); }
    QDZSagaMapWeeklyEventsConfigData CreateSagaMapConfigData() const;
    bool IsCurrentLevelBlocked() const;
    virtual void OnSagaMapNodeClicked(int argLevel);
    void OnSagaMapBlockerLevelUpdated();
    void PlayNextLevelOnSagaMap(bool argPlayFromBlockerPrompt);
    void TransitionSagaMapFromLastLevelToCurrentLevel(Action argOnComplete);
    virtual std::string GetBlockerMessageBoxImagePath() const { return {}; }  // empty: no picture

    // --- What is shown, and what players owe an answer ---
    QDZWeeklyEventsUI& UI() const { return *ui; }
    bool AttemptToShowStartupPrompt() override;
    bool AttemptToShowEndEventPrompt() override;
    bool AttemptToShowWeeklyEventsEndingSoonPopup() override;
    std::string GetDealObjectiveSoftFailPopupBodyText() const;
    virtual std::string GetSoftFailPopupDealObjectiveDescription() const;
    void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash) override;

    // --- For analytics ---
    virtual void PopulatePlayerData(Json& argData) const;
    Json GetWeeklyEventsRVTreasureData() const;  // of videos during a deal of the event
    int GetCurrDealObjectiveIndex() const;

    // --- At the table ---
    void HandleHUDVisible(bool argIsVisible) override;
    void HandleToolbarToggled(bool argIsToolbarShowing) override;
    void SetEventButtonInteractable(bool argIsInteractable) override;
    float GetHeightAboveToolbar() const override;
    std::shared_ptr<const Sprite> GetPlayMenuBadge() const override;
    // For tables that have no room for both. The toolbar comes back when the objective goes.
    virtual bool ShouldHideToolbarToShowHeaderObjective() const { return false; }

    // --- The button beside the own score card ---
    virtual bool ShouldShowPlayfieldButton() const;
    // Over an open tray of other games.
    virtual bool ShouldShowPlayfieldButtonWithCrossPromo(const KRTLayout& argLayout) const {
        return argLayout.IsOrientationMatch(KRTLayout::Landscape);
    }
    // A right-handed player has it at the left, away from the hand that plays.
    virtual bool ShouldShowPlayfieldButtonOnRight(const KRTLayout&, bool argIsRightHanded) const {
        return argIsRightHanded;
    }
    virtual bool ShouldPlayfieldButtonMatchToolbarHeight(const KRTLayout& argLayout) const {
        return argLayout.IsOrientationMatch(KRTLayout::Portrait);
    }

    // --- What a game may decide otherwise ---
    virtual int GetDefaultNumberDealObjectivesPerWeek() const { return 10; }
    virtual int GetMinimumNumberDealObjectivesPerWeek() const { return 5; }
    virtual int GetMaximumNumberDealObjectivesPerWeek() const { return 30; }
    virtual int GetExtraPaceOffset() const { return 0; }
    virtual int GetNumDealsForNextEvent() const;
    // Deals ask for other numbers in another game mode, for instance.
    virtual int UpdateDealObjectiveStatValue(const QDZObjectiveGoal&, int argValue) { return argValue; }
    virtual int UpdateDealObjectiveSecondaryStatValue(const QDZObjectiveGoal&, int argValue) { return argValue; }
    virtual void UpdateDealObjectiveStringValue(const QDZObjectiveGoal&, std::string&) {}

    // --- Life ---
    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    // --- What the game answers ---
    virtual bool CurrentDealIsWeeklyEventsDeal() const;
    virtual bool IsWeeklyEventsDealInProgress() const;
    virtual bool IsGameInProgress() const;
    static void LogFeatureEnabledError(const std::string& argMethodName);

protected:
    virtual bool IsDoingWinningSequence() const;  // a new event waits for its end
    virtual bool IsOutOfMoves() const;
    virtual void DealWeeklyEventGame();                                      // the deal of the current objective
    virtual void ClearCurrDeal();                                            // its event is over
    virtual void LoseGame();                                                 // its objective has failed
    virtual void AttemptToEvaluateTimerObjective(QDZGoalStatBase& argStat);  // every frame
    virtual void ReplayWeeklyEventDeal() = 0;
    virtual void ReplayWeeklyEventDealWithoutObjective() = 0;
    // For what a game does with such a deal by itself; nothing here asks.
    virtual void AttemptToUndoGame();
    virtual bool IsGameBeingReplayed() const;
    virtual void OnEndGameFlowFinished();

    // --- Games with several types of objectives ---
    virtual bool UpdateActiveObjectiveType() { return false; }  // has it changed?
    virtual std::string GetObjectiveTypeName(int /*argObjectiveType*/) const { return {}; }

    using Objective = std::unique_ptr<QDZDealObjective>;

    // --- The event's turn ---
    virtual void RefreshEventIfNeeded(bool argForceRefreshEvent);
    virtual void RecordPaceOfCurrentEvent();
    virtual void UpdateApproxSecondsToRefreshTime();

    // --- Choosing objectives; null where the data has nothing ---
    virtual const QDZWeeklyEventsObjectives* GetActiveObjectives() const;
    virtual bool IsTutorialActive(int argDealIndex) const;
    Objective GetDealObjective(int argDealIndex) const;
    virtual Objective GetEasyDealObjective();
    virtual bool AttemptReplaceDealObjectiveInProgress();
    // What the makers have put in its place from afar, or else a copy.
    virtual Objective ReplaceDealObjectiveIfNeeded(const QDZDealObjective& argObjective, bool& argIsReplaced) const;
    virtual bool ReplaceDealNumberIfNeeded(QDZDealObjective& argObjective) const;
    virtual std::string GetReplacementKeyForObjectiveJSON(const QDZDealObjective& argObjective) const;
    virtual std::string GetReplacementKeyForObjectiveDealNumber(const QDZDealObjective& argObjective) const;

    virtual std::unique_ptr<QDZWeeklyEventsUI> CreateUI();  // a game's own

    void RegisterInstance() override;

    // Set by the game before the manager wakes.
    QDZWeeklyEventsData weeklyEventsData;
    std::vector<int> dealsToBadgeStatus{5, 25, 50};  // from how many deals on there is which badge
    std::vector<int> dealsToDecorationNodeStatus;    // levels that reveal a picture
    TutorialType tutorialType = TutorialType::Date;
    bool useOldEventLockout = false;  // new players wait for a Sunday, and not for two days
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
    DateTime tutorialEndDate;  // none until the first deal of an event

    bool eventStarted = false;
    int dealsCompleted = 0;
    int dealsInCurrentEvent = 0;
    float paceOfPrevEvent = -1.0f, paceOfTwicePrevEvent = -1.0f;  // deals a week; -1 while not known
    DateTime nextEventRefreshTime;
    float approxSecondsToRefreshTime = std::numeric_limits<float>::max();
    QDZWeeklyEventsArchives archives;
    DateTime eventChangedStartDate;
    DateTime previousEventStartDate;

    bool shouldShowNewEventPopupForCurrEvent = false;
    bool shouldShowEndEventPopupForCurrEvent = false;
    bool hasShownEndingSoonPopupForCurrentEvent = false;

    DateTime sessionStartDate;    // of the session or, where that came later, of the event
    DateTime latestDateTimeEver;  // never goes back
    DateTime delayedStartDate;
    bool delayedStartHasPassed = false;

    bool isSagaMapConfigured = false;
    std::unique_ptr<QDZWeeklyEventsUI> ui;
};

}  // namespace QDZ
