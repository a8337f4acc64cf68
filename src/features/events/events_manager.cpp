#include "features/events/events_manager.h"

#include "app/app_session_info.h"
#include "features/events/events_ui.h"
#include "localization/loc_key.h"
#include "services/ads/ad_manager.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cmath>

namespace QDZ {

namespace {

using Manager = QDZWeeklyEventsManager;

// Players who finish an event early get a longer one next time.
float PaceFactor(int argWholeDaysLeft) {
    if (argWholeDaysLeft >= 4) return 1.4f;
    return argWholeDaysLeft >= 2 ? 1.2f : 1.0f;
}

bool IsAnyViewShowing() {
    return KRTUIManager::instance && KRTUIManager::instance->IsViewDisplayed();
}

// Adds the deal of the event to the analytics data of rewarded videos.
class RewardedAdEvents : public KRTRewardedAdEventHandler {
protected:
    Json GetAdParams(Json argParams) const override {
        if (!Manager::IsFeatureAvailable() || !Manager::instance->CurrentDealIsWeeklyEventsDeal()) return argParams;
        const Json deal = Manager::instance->GetWeeklyEventsRVTreasureData();
        for (const auto& [name, value] : deal.Members()) argParams.Set(name, value);
        return argParams;
    }
};

}  // namespace

Manager::QDZWeeklyEventsManager() = default;
Manager::~QDZWeeklyEventsManager() = default;

std::unique_ptr<QDZWeeklyEventsUI> Manager::CreateUI() {
    return std::make_unique<QDZWeeklyEventsUI>(*this);
}

void Manager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    ui = CreateUI();
    // This interface is only available if the events are enabled.
    if (instance == this && IsFeatureEnabled()) QDZIWeeklyEvents::instance = this;
    ReportFaultyObjectives();
}

void Manager::LogFeatureEnabledError(const std::string& argMethodName) {
    if (!IsFeatureAvailable()) return;
    KRTLogger::LogErrorFormat("Weekly Events feature is enabled but {0} is not implemented!", argMethodName);
}

bool Manager::CurrentDealIsWeeklyEventsDeal() const {
    LogFeatureEnabledError("CurrentDealIsWeeklyEventsDeal");
    return false;
}
bool Manager::IsWeeklyEventsDealInProgress() const {
    LogFeatureEnabledError("IsWeeklyEventsDealInProgress");
    return false;
}
bool Manager::IsGameInProgress() const {
    LogFeatureEnabledError("IsGameInProgress");
    return false;
}
bool Manager::IsDoingWinningSequence() const {
    LogFeatureEnabledError("IsDoingWinningSequence");
    return false;
}
bool Manager::IsOutOfMoves() const {
    LogFeatureEnabledError("IsOutOfMoves");
    return false;
}
void Manager::DealWeeklyEventGame() {
    LogFeatureEnabledError("DealWeeklyEventGame");
}
void Manager::ClearCurrDeal() {
    LogFeatureEnabledError("ClearCurrDeal");
}
void Manager::LoseGame() {
    LogFeatureEnabledError("LoseGame");
}
void Manager::AttemptToEvaluateTimerObjective(QDZGoalStatBase&) {
    LogFeatureEnabledError("AttemptToEvaluateTimerObjective");
}
void Manager::AttemptToUndoGame() {
    LogFeatureEnabledError("AttemptToUndoGame");
}
bool Manager::IsGameBeingReplayed() const {
    LogFeatureEnabledError("IsGameBeingReplayed");
    return false;
}
void Manager::OnEndGameFlowFinished() {
    LogFeatureEnabledError("OnEndGameFlowFinished");
}

// --- Life ---

void Manager::DoFirstUpdate() {
    if (IsFeatureEnabled()) ui->DoFirstUpdate();
    UpdateLatestDateTimeEver();
    RefreshEventIfNeeded(false);
    if (KRTAppSessionInfo::instance.IsFreshInstall()) DelayWeeklyEventsOnFreshInstall();
    UpdateApproxSecondsToRefreshTime();
    if (ui->EventButton()) ui->EventButton()->UpdateEventBadge(GetCurrentOrComingSoonEventDefinition());
    if (CurrentDealIsWeeklyEventsDeal()) {
        InitializeUIForCurrentDealObjective();
        ui->SetObjectiveShown(true);
        EvaluateDealObjective(nullptr);
    }
    if (KRTAdManager::instance && IsFeatureEnabled()) {
        KRTAdManager::instance->SetAdEventHandler(std::make_unique<RewardedAdEvents>());
    }
    if (!sagaMap || isSagaMapConfigured) return;
    isSagaMapConfigured = true;
    sagaMap->Configure(HighestUnlockedLevel(), CreateSagaMapConfigData(), {this, &Manager::OnSagaMapNodeClicked});
    sagaMap->onBlockedLevelReached += {ui.get(), &QDZWeeklyEventsUI::ShowWeeklyEventSagaMapBlockerPopup};
    sagaMap->onLevelBlockerStateUpdated += {this, &Manager::OnSagaMapBlockerLevelUpdated};
}

void Manager::DoUpdate(KRTTimeVals argTimeVals) {
    if (!IsFeatureAvailable()) return;
    if (CurrentGoal() && IsGameInProgress() && CurrentDealIsWeeklyEventsDeal()) {
        for (const auto& stat : CurrentGoal()->stats) AttemptToEvaluateTimerObjective(*stat);
    }

    approxSecondsToRefreshTime -= argTimeVals.deltaRealTime;
    if (approxSecondsToRefreshTime <= 0.0f && !IsDoingWinningSequence()) {
        // Other views stay open. The new event waits until the player has closed them.
        ui->DismissSagaMap();
        if (!IsAnyViewShowing()) {
            RefreshEventIfNeeded(false);
            AttemptToShowEndEventPrompt();
        }
    }
    UpdateLatestDateTimeEver();
    UpdateApproxSecondsToRefreshTime();

    ui->DoUpdate();
    if (sagaMap) sagaMap->DoUpdate(argTimeVals);
}

// --- A new week ---

void Manager::RefreshEventIfNeeded(bool argForceRefreshEvent) {
    if (!IsFeatureEnabled()) return;
    const bool hasClockGoneBack = nextEventRefreshTime > GetNextRefreshDate();
    if (!hasClockGoneBack && latestDateTimeEver < nextEventRefreshTime && !argForceRefreshEvent) return;

    shouldShowEndEventPopupForCurrEvent = eventStarted && !EventCompleted();
    previousEventStartDate = CurrentEventStartDate();
    shouldShowNewEventPopupForCurrEvent = !shouldShowEndEventPopupForCurrEvent;
    hasShownEndingSoonPopupForCurrentEvent = false;
    sessionStartDate = latestDateTimeEver;
    if (!EventCompleted()) RecordPaceOfCurrentEvent();
    dealsInCurrentEvent = GetNumDealsForNextEvent();
    dealsToBadgeStatus = GetBadgeLevelsForNextEvent();
    dealsToDecorationNodeStatus = GetDecorationLevelsForNextEvent();

    eventStarted = false;
    dealsCompleted = 0;
    DropObjectives();
    if (IsWeeklyEventsDealInProgress()) ClearCurrDeal();
    nextEventRefreshTime = GetNextRefreshDate();
    AssignNextDealObjective();

    UpdateSagaMap();
    OnEventRefreshed.Trigger();
}

void Manager::UpdateSagaMap() {
    if (!sagaMap) return;
    sagaMap->UpdateSagaMapConfigData(CreateSagaMapConfigData());
    sagaMap->UpdateSagaMapCurrentLevel(HighestUnlockedLevel());
    sagaMap->RefreshScrollerThemedVisuals();
}

void Manager::RecordPaceOfCurrentEvent() {
    if (dealsCompleted <= 0) return;
    paceOfTwicePrevEvent = paceOfPrevEvent;
    paceOfPrevEvent =
        static_cast<float>(dealsCompleted) * PaceFactor((nextEventRefreshTime - latestDateTimeEver).Days());
}

int Manager::GetNumDealsForNextEvent() const {
    if (tutorialType == TutorialType::Date && IsTutorialActive(0)) {
        return static_cast<int>(GetActiveObjectives()->tutorialDealObjectives.size());
    }
    const float last =
        paceOfPrevEvent >= 0.0f ? paceOfPrevEvent : static_cast<float>(GetDefaultNumberDealObjectivesPerWeek());
    const float beforeLast = paceOfTwicePrevEvent >= 0.0f ? paceOfTwicePrevEvent : last;
    // Halves are rounded to the even number.
    const int deals = static_cast<int>(std::nearbyint((last + beforeLast) * 0.5f)) + GetExtraPaceOffset();
    return std::min(std::max(deals, GetMinimumNumberDealObjectivesPerWeek()), GetMaximumNumberDealObjectivesPerWeek());
}

QDZSagaMapWeeklyEventsConfigData Manager::CreateSagaMapConfigData() const {
    return {.totalNumLevels = dealsInCurrentEvent,
            .badgeObtainLevels = dealsToBadgeStatus,
            .decorationConfigs = dealsToDecorationNodeStatus,
            .weeklyEventDefinition = GetCurrentEventDefinition()};
}

// --- Playing ---

void Manager::DealNextWeeklyEventsGame() {
    ui->DismissSagaMap();
    if (!IsWeeklyEventsDealInProgress() && !EventCompleted() && currentDealObjective) DealWeeklyEventGame();
}

void Manager::OnWeeklyEventGameDealt() {
    eventStarted = true;
    shouldShowNewEventPopupForCurrEvent = false;
    if (tutorialEndDate == DateTime::kMinValue) tutorialEndDate = GetNextRefreshDate();
    ui->SetObjectiveShown(true);
    EvaluateDealObjective(nullptr);
}

void Manager::OnDealComplete() {
    dealsCompleted = std::clamp(dealsCompleted + 1, 0, dealsInCurrentEvent);
    if (CurrentGoal()) CurrentGoal()->SetGoalState(QDZGoal::GoalState::Awarded);
    UpdateCurrWeekData();
    if (sagaMap) sagaMap->OnDealCompleted(HighestUnlockedLevel(), GetNextUnblockTime());
}

void Manager::UpdateCurrWeekData() {
    if (EventCompleted()) RecordPaceOfCurrentEvent();
    QDZWeeklyEventsWeekArchive week;
    week.startDate = CurrentEventStartDate();
    week.endDate = nextEventRefreshTime.AddSeconds(-1);
    week.definitionId = GetEventDefinitionIdForDate(week.startDate);
    week.badgeEarnedStatus = GetBadgeStatusForLevel(dealsCompleted);
    week.dealsCompleted = dealsCompleted;
    week.hasBeenCompleted = EventCompleted();
    archives.SetDataForWeek(week);
}

// --- Prompts ---

bool Manager::AttemptToShowStartupPrompt() {
    if (ShouldWeeklyEventsBeDelayed() || !std::exchange(shouldShowNewEventPopupForCurrEvent, false)) return false;
    ui->ShowWeeklyEventsNewEventPrompt();
    return true;
}

bool Manager::AttemptToShowEndEventPrompt() {
    if (!std::exchange(shouldShowEndEventPopupForCurrEvent, false)) return false;
    ui->ShowEndEventPopup();
    return true;
}

bool Manager::AttemptToShowWeeklyEventsEndingSoonPopup() {
    UpdateApproxSecondsToRefreshTime();
    if (ShouldWeeklyEventsBeDelayed() || EventCompleted() || hasShownEndingSoonPopupForCurrentEvent ||
        approxSecondsToRefreshTime >= endingSoonPopupSecondsLeft) {
        return false;
    }
    hasShownEndingSoonPopupForCurrentEvent = true;
    ui->ShowWeeklyEventsEndingSoonPopup();
    return true;
}

std::string Manager::GetSoftFailPopupDealObjectiveDescription() const {
    return LocStringExtentions::Get(IsOutOfMoves() ? LocKey::QDZ_DEAL_OBJECTIVE_OUT_OF_MOVES_POPUP_BODY
                                                   : LocKey::QDZ_DEAL_OBJECTIVE_SOFT_FAIL_POPUP_BODY);
}

std::string Manager::GetDealObjectiveSoftFailPopupBodyText() const {
    const std::string description = GetSoftFailPopupDealObjectiveDescription();
    if (IsOutOfMoves()) return description;
    const LocKey offer =
        WillNextDealEase() ? LocKey::QDZ_DEAL_OBJECTIVE_DIFFERENT_DEAL : LocKey::QDZ_DEAL_OBJECTIVE_UNDO_OR_RETRY;
    return GetDealObjectiveText() + "\n" + description + " " + LocStringExtentions::Get(offer);
}

// --- At the table ---

void Manager::HandleHUDVisible(bool argIsVisible) {
    if (ui->EventButton()) ui->EventButton()->SetButtonVisible(argIsVisible);
    if (ui->ObjectiveHeader()) ui->ObjectiveHeader()->HandleHUDVisible(argIsVisible);
    HandleToolbarToggled(argIsVisible);
}

void Manager::HandleToolbarToggled(bool argIsToolbarShowing) {
    if (ui->EventButton()) ui->EventButton()->OnToolbarToggled(argIsToolbarShowing);
}

void Manager::SetEventButtonInteractable(bool argIsInteractable) {
    if (ui->EventButton()) ui->EventButton()->SetButtonInteractable(argIsInteractable);
}

float Manager::GetHeightAboveToolbar() const {
    return ui->EventButton() && ShouldShowPlayfieldButton() ? ui->EventButton()->GetHeightAboveToolbar() : 0.0f;
}

std::shared_ptr<const Sprite> Manager::GetPlayMenuBadge() const {
    const QDZWeeklyEventDefinition* event = EventCompleted() ? nullptr : GetCurrentOrComingSoonEventDefinition();
    return event ? event->eventResources.BadgeTexture() : nullptr;
}

bool Manager::ShouldShowPlayfieldButton() const {
    return IsFeatureAvailable() && !EventCompleted() && !ui->IsSagaMapEnabled() &&
           (ui->IsCrossPromoTrayClosed() || ShouldShowPlayfieldButtonWithCrossPromo(KRTUIManager::currentLayout));
}

bool Manager::IsPlayingEvent() const {
    return CurrentDealIsWeeklyEventsDeal() || ui->IsSagaMapEnabled();
}

}  // namespace QDZ
