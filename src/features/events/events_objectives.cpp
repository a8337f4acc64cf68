#include "app/ad_services.h"
#include "features/events/events_manager.h"
#include "features/events/events_ui.h"
#include "platform/base/random.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cstdlib>

namespace QDZ {

namespace {

using Manager = QDZWeeklyEventsManager;
using State = QDZGoal::GoalState;

// The first year with events. The deals of a week follow from the number of weeks since then.
constexpr int kYearFeatureIntroduced = 2022;

template <typename Objectives>
const QDZDealObjective& PickOne(const Objectives& argObjectives) {
    return argObjectives[static_cast<std::size_t>(SharedRandom().NextInt(static_cast<int>(argObjectives.size())))];
}

}  // namespace

// --- Available objectives ---

void Manager::ReportFaultyObjectives() const {
    const auto& types = weeklyEventsData.allEventObjectives;
    for (const QDZWeeklyEventsObjectives& type : types) {
        const auto reportEmpty = [](const auto& argList, const char* argMessage) {
            if (argList.empty()) KRTLogger::LogError(argMessage);
        };
        reportEmpty(type.tutorialDealObjectives,
                    "GetTutorialDealObjectives() failed because tutorialDealObjectives is an empty list.");
        reportEmpty(type.allDealObjectives,
                    "GetAllDealObjectives() failed because allDealObjectives is an empty list.");
        reportEmpty(type.easyDealObjectives,
                    "GetEasyDealObjectives() failed because easyDealObjectives is an empty list.");
        if (type.allDealObjectives.size() != types.front().allDealObjectives.size() ||
            type.tutorialDealObjectives.size() != types.front().tutorialDealObjectives.size()) {
            KRTLogger::LogError("Weekly Events Data Error: Data sets contain different number of objectives");
        }
    }
}

void Manager::ReInitializeWeeklyEventObjectivesWithNewData(bool argForceRefreshEvent) {
    ReportFaultyObjectives();
    UpdateSagaMap();  // the map shows the event's definition, which has changed
    RefreshEventIfNeeded(argForceRefreshEvent);
    if (CurrentDealIsWeeklyEventsDeal()) EvaluateDealObjective(nullptr);
}

const QDZWeeklyEventsObjectives* Manager::GetActiveObjectives() const {
    return weeklyEventsData.GetEventObjectives(activeObjectiveType);
}

bool Manager::IsTutorialActive(int argDealIndex) const {
    const QDZWeeklyEventsObjectives* objectives = GetActiveObjectives();
    if (!objectives || objectives->tutorialDealObjectives.empty()) return false;
    if (tutorialEndDate != DateTime::kMinValue && tutorialEndDate <= latestDateTimeEver) return false;
    return tutorialType == TutorialType::Date ||
           argDealIndex < static_cast<int>(objectives->tutorialDealObjectives.size());
}

Manager::Objective Manager::GetDealObjective(int argDealIndex) const {
    const QDZWeeklyEventsObjectives* objectives = GetActiveObjectives();
    if (!objectives) return nullptr;
    bool isReplaced = false;
    const auto index = static_cast<std::size_t>(argDealIndex);
    if (IsTutorialActive(argDealIndex)) {
        const auto& tutorial = objectives->tutorialDealObjectives;
        if (index < tutorial.size()) return ReplaceDealObjectiveIfNeeded(tutorial[index], isReplaced);
        KRTLogger::LogErrorFormat("GetDealObjective() produced an invalid tutorial deal objective index: {0}",
                                  argDealIndex);
        return nullptr;
    }
    const auto& all = objectives->allDealObjectives;
    if (all.empty()) {
        KRTLogger::LogErrorFormat("GetDealObjective() produced an invalid deal objective index: {0}", argDealIndex);
        return nullptr;
    }
    const int years = sessionStartDate.Year() - kYearFeatureIntroduced;
    const int window = (GetCurrentWeekIndex() + NUM_WEEKS_IN_YEAR * years) * GetMaximumNumberDealObjectivesPerWeek();
    // If the list does not fill whole weeks, it starts again in the middle of a week.
    const std::size_t entry = (static_cast<std::size_t>(std::abs(window)) + index) % all.size();
    return ReplaceDealObjectiveIfNeeded(all[entry], isReplaced);
}

Manager::Objective Manager::GetEasyDealObjective() {
    if (UpdateActiveObjectiveType()) DropObjectives();
    const QDZWeeklyEventsObjectives* objectives = GetActiveObjectives();
    if (!objectives || objectives->easyDealObjectives.empty()) return nullptr;

    std::vector<int> dealsOfEvent;
    for (int i = 0; i < dealsInCurrentEvent; ++i) {
        if (const Objective objective = GetDealObjective(i)) dealsOfEvent.push_back(objective->dealNumber);
    }
    const auto draw = [&] {
        bool isReplaced = false;
        return ReplaceDealObjectiveIfNeeded(PickOne(objectives->easyDealObjectives), isReplaced);
    };
    for (std::size_t i = 0; i < objectives->easyDealObjectives.size(); ++i) {
        Objective drawn = draw();
        if (std::ranges::find(dealsOfEvent, drawn->dealNumber) == dealsOfEvent.end()) return drawn;
    }
    KRTLogger::LogError("No unique easy deals found! Make sure the objective lists contain unique deals.");
    return draw();
}

void Manager::DropObjectives() {
    currentDealObjective.reset();
    nextDealObjective.reset();
}

// --- Deals replaced remotely by the publisher ---

std::string Manager::GetReplacementKeyForObjectiveJSON(const QDZDealObjective& argObjective) const {
    return text::Format("replaceObjectiveDealJSON{0}_{1}_{2}", GetObjectiveTypeName(activeObjectiveType),
                        argObjective.dealNumber, argObjective.goalId);
}

std::string Manager::GetReplacementKeyForObjectiveDealNumber(const QDZDealObjective& argObjective) const {
    return text::Format("replaceObjectiveDealNumber{0}_{1}_{2}", GetObjectiveTypeName(activeObjectiveType),
                        argObjective.dealNumber, argObjective.goalId);
}

Manager::Objective Manager::ReplaceDealObjectiveIfNeeded(const QDZDealObjective& argObjective,
                                                         bool& argIsReplaced) const {
    argIsReplaced = false;
    auto copy = std::make_unique<QDZDealObjective>(argObjective);
    const std::string text = KRTIAdServices::ParamString(GetReplacementKeyForObjectiveJSON(argObjective), {});
    if (text.empty()) {
        argIsReplaced = ReplaceDealNumberIfNeeded(*copy);
        return copy;
    }
    std::optional<QDZDealObjective> replacement = QDZDealObjective::FromJson(text);
    if (!replacement || !weeklyEventsData.GetObjectiveGoalFromGoalID(replacement->goalId)) {
        KRTLogger::LogError("Attempted to parse invalid deal objective from adparams");
        return copy;
    }
    argIsReplaced = *replacement != argObjective;
    return argIsReplaced ? std::make_unique<QDZDealObjective>(std::move(*replacement)) : std::move(copy);
}

bool Manager::ReplaceDealNumberIfNeeded(QDZDealObjective& argObjective) const {
    const int number = KRTIAdServices::ParamInt(GetReplacementKeyForObjectiveDealNumber(argObjective), -1);
    if (number < 0 || number == argObjective.dealNumber) return false;
    argObjective.dealNumber = number;
    return true;
}

bool Manager::AttemptReplaceDealObjectiveInProgress() {
    if (!currentDealObjective) return false;
    bool isReplaced = false;
    Objective replacement = ReplaceDealObjectiveIfNeeded(*currentDealObjective, isReplaced);
    if (!isReplaced) return false;
    replacement->RetrieveBackingGoal(true);
    if (replacement->backingGoal && CurrentGoal()) {
        replacement->backingGoal->SetGoalState(CurrentGoal()->CurrentGoalState());
    }
    currentDealObjective = std::move(replacement);
    DealWeeklyEventGame();
    OnWeeklyEventGameDealt();
    return true;
}

// --- From one deal to the next ---

void Manager::AssignNextDealObjective() {
    if (UpdateActiveObjectiveType()) DropObjectives();
    isTutorialActive = IsTutorialActive(dealsCompleted);
    const auto replaceCurrent = [&] {
        bool isReplaced = false;
        Objective replacement = ReplaceDealObjectiveIfNeeded(*currentDealObjective, isReplaced);
        if (isReplaced) currentDealObjective = std::move(replacement);
    };
    if (!currentDealObjective || HasCompletedCurrentEventDeal()) {
        currentDealObjective = std::move(nextDealObjective);
        if (currentDealObjective) {
            replaceCurrent();
        } else {
            currentDealObjective = GetDealObjective(dealsCompleted);
        }
        numReplaysOfCurrentObjective = 0;
    } else {
        replaceCurrent();
        ResetDealObjectiveProgress();
    }
    if (currentDealObjective) currentDealObjective->RetrieveBackingGoal(true);
    if (CurrentGoal()) CurrentGoal()->SetGoalState(State::InProgress);

    if (!nextDealObjective && dealsCompleted < dealsInCurrentEvent - 1) {
        nextDealObjective = GetDealObjective(dealsCompleted + 1);
        if (nextDealObjective) nextDealObjective->RetrieveBackingGoal(true);
    }
    InitializeUIForCurrentDealObjective();
}

void Manager::ResetDealObjectiveProgress() {
    if (CurrentGoal()) CurrentGoal()->ResetGoalStats();
}

void Manager::InitializeUIForCurrentDealObjective() {
    if (!CurrentGoal()) return;
    const QDZWeeklyEventDefinition* event = GetCurrentEventDefinition();
    const QDZObjectiveHeaderTheme* theme =
        event && event->headerTheme ? event->headerTheme.get() : defaultHeaderTheme.get();
    if (!theme) {
        KRTLogger::LogError(
            "No header theme assigned for active event. One can be assigned on the corresponding weekly event "
            "definition, or a theme can be applied on the weekly events manager.");
    }
    ui->ShowObjective(*CurrentGoal(), theme);
    if (ui->EventButton()) ui->EventButton()->UpdateEventBadge(GetCurrentOrComingSoonEventDefinition());
}

void Manager::ReplayOrEaseDealObjective() {
    if (!eventStarted || !CurrentGoal() || CurrentGoal()->CurrentGoalState() != State::InProgress) {
        return ReplayWeeklyEventDealWithoutObjective();
    }
    if (!WillNextDealEase()) {
        if (!AttemptReplaceDealObjectiveInProgress()) {
            if (ui->ObjectiveHeader()) ui->ObjectiveHeader()->PrepareForObjectiveIntroAnimation();
            ReplayWeeklyEventDeal();
        }
        ++numReplaysOfCurrentObjective;
    } else {
        if (Objective easy = GetEasyDealObjective()) {
            currentDealObjective = std::move(easy);
            currentDealObjective->RetrieveBackingGoal(true);
            if (CurrentGoal()) CurrentGoal()->SetGoalState(State::InProgress);
        }
        DealWeeklyEventGame();
        numReplaysOfCurrentObjective = 0;
    }
    OnWeeklyEventGameDealt();
}

void Manager::EvaluateDealObjective(const QDZGoalTrigger* argTrigger) {
    if (!ShouldEvaluateDealObjective() || !CurrentGoal()) return;
    CurrentGoal()->Evaluate(argTrigger);
    if (ui->ObjectiveHeader()) ui->ObjectiveHeader()->UpdateProgress(*CurrentGoal());
    if (CurrentGoal()->AreAnyStatsFailed()) return LoseGame();
    const bool isAnythingInFront = KRTUIManager::instance && KRTUIManager::instance->IsViewDisplayed();
    if (!CurrentGoal()->CanBeAchievedThisDeal() && !isAnythingInFront) ui->ShowWeeklyEventSoftFailPopup();
}

// --- The objective of the deal ---

bool Manager::HasCompletedDealObjective() const {
    return CurrentGoal() && CurrentGoal()->CurrentGoalState() == State::Achieved;
}

bool Manager::HasCompletedCurrentEventDeal() const {
    return CurrentGoal() && CurrentGoal()->CurrentGoalState() == State::Awarded;
}

int Manager::GetCurrentDealNumber() const {
    if (currentDealObjective) return currentDealObjective->dealNumber;
    KRTLogger::LogError("Error: QDZWeeklyEventsManager returned an invalid deal number.");
    return -1;
}

std::string Manager::GetDealObjectiveText() const {
    if (CurrentGoal()) return CurrentGoal()->GetGoalDisplayDescription();
    KRTLogger::LogError("GetDealObjectiveText() called with null deal objective.");
    return {};
}

}  // namespace QDZ
