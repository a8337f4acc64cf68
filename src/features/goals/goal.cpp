#include "features/goals/goal.h"

#include "foundation/logger.h"
#include "foundation/text_format.h"
#include "platform/draw/sprite.h"

#include <algorithm>
#include <array>

namespace QDZ {

namespace {

constexpr std::string_view kStatus = "Status";
constexpr std::string_view kEased = "GoalEased";
constexpr std::string_view kGamesStarted = "NumGamesStartedWhileInProg";
constexpr std::string_view kIsStarGoal = "IsStarGoal";

std::string StatPrefix(std::size_t argIndex) {
    return "STAT" + std::to_string(argIndex) + ".";
}

}  // namespace

QDZGoal::QDZGoal(const QDZGoal& argTemplate)
    : KRTISaveable(),
      Tracked(),
      name(argTemplate.name),
      goalID(argTemplate.goalID),
      displayFormatString(argTemplate.displayFormatString),
      difficulty(argTemplate.difficulty),
      gamesUntilAvailable(argTemplate.gamesUntilAvailable),
      minExpRequired(argTemplate.minExpRequired),
      maxExpRequired(argTemplate.maxExpRequired),
      weight(argTemplate.weight),
      xpAwarded(argTemplate.xpAwarded),
      starXpBonus(argTemplate.starXpBonus),
      onlyEvaluateOnGameOver(argTemplate.onlyEvaluateOnGameOver),
      showProgressBar(argTemplate.showProgressBar),
      canBeStarGoal(argTemplate.canBeStarGoal) {}

std::unique_ptr<QDZGoal> QDZGoal::CloneDescription() const {
    return std::unique_ptr<QDZGoal>(new QDZGoal(*this));
}

std::unique_ptr<QDZGoal> QDZGoal::CreateRuntimeGoal() const {
    std::unique_ptr<QDZGoal> goal = CloneDescription();
    goal->isRuntimeInstance = true;
    for (std::size_t i = 0; i < stats.size(); ++i) {
        if (stats[i]) {
            goal->stats.push_back(stats[i]->Clone());
            goal->stats.back()->isRuntimeInstance = true;
        } else {
            KRTLogger::LogError("Goal Stat MISSING! stat[" + std::to_string(i) + "] on goal \"" + name +
                                "\" - please make sure the object is configured correctly and is not missing any "
                                "references.");
        }
    }
    goal->DetermineDynamicStatContent();
    goal->ResetGoalStats();
    return goal;
}

void QDZGoal::SetGoalState(GoalState argState) {
    if (state == argState) return;
    state = argState;
    onGoalStateChanged.Trigger(*this);
}

void QDZGoal::ProcessGameDealt() {
    for (const auto& stat : stats) stat->EvaluateGameDealt();
}

void QDZGoal::Evaluate(const QDZGoalTrigger* argTrigger) {
    const bool isGameDealt = dynamic_cast<const QDZGoalTriggerGameDealt*>(argTrigger);
    const bool isGameOver = dynamic_cast<const QDZGoalTriggerGameOver*>(argTrigger);
    if (isGameDealt && (state == GoalState::InProgress || state == GoalState::Achieved)) {
        ++numGamesStartedWhileInProgress;
    }
    if (state != GoalState::InProgress || (onlyEvaluateOnGameOver && !isGameOver)) return;

    if (std::ranges::all_of(stats, [&](const auto& stat) { return stat->Evaluate(argTrigger); })) {
        SetGoalState(GoalState::Achieved);
    } else if (isGameOver) {
        for (const auto& stat : stats) stat->HandleGameOver();
    }
}

void QDZGoal::ResetGoalStats() {
    for (const auto& stat : stats) stat->ResetProgress();
}

bool QDZGoal::AreAnyStatsFailed() const {
    return std::ranges::any_of(stats, [](const auto& stat) { return stat->IsFailed(); });
}

bool QDZGoal::MarkGoalAsStar() {
    if (canBeStarGoal) isStarGoal = true;
    return canBeStarGoal;
}

bool QDZGoal::IsProgressive() const {
    return std::ranges::any_of(stats, [](const auto& stat) { return stat && stat->isProgressive; });
}

const QDZGoalStatBase* QDZGoal::ProgressStat() const {
    const auto found =
        std::ranges::find_if(stats, [](const auto& stat) { return stat && stat->ShouldUseForGoalProgress(); });
    return found == stats.end() ? nullptr : found->get();
}

int QDZGoal::GetProgressCurValue(bool argAlwaysReturnCurValue) const {
    if (const QDZGoalStatBase* stat = ProgressStat()) {
        return state <= GoalState::InProgress || argAlwaysReturnCurValue ? stat->GetGoalStatCurrentProgress()
                                                                         : stat->GetGoalStatMaxProgress();
    }
    return state >= GoalState::Achieved ||
           std::ranges::all_of(stats, [](const auto& stat) { return !stat || stat->IsAchieved(); });
}

int QDZGoal::GetProgressMaxValue() const {
    const QDZGoalStatBase* stat = ProgressStat();
    return stat ? stat->GetGoalStatMaxProgress() : 1;
}

bool QDZGoal::HasActiveProgress() const {
    return GetProgressCurValue() > 0 || state == GoalState::Achieved;
}

std::string QDZGoal::GetGoalDisplayDescription() const {
    std::vector<std::string> params;
    for (const auto& stat : stats) {
        if (stat) stat->GetDescriptionFormatParams(params);
    }
    const std::vector<text::Value> values(params.begin(), params.end());
    return LocStringExtentions::FormatValues(displayFormatString, values);
}

bool QDZGoal::HasImage() const {
    return std::ranges::any_of(stats, [](const auto& stat) { return stat && stat->HasImage(); });
}

std::shared_ptr<const Sprite> QDZGoal::GetImage() const {
    for (const auto& stat : stats) {
        if (stat && stat->HasImage()) return stat->GetImage();
    }
    return nullptr;
}

void QDZGoal::CleanUpImageData() {
    for (const auto& stat : stats) stat->CleanUpImageData();
}

void QDZGoal::DetermineDynamicStatContent() {
    for (const auto& stat : stats) {
        if (stat) stat->DetermineDynamicGoalInfo();
    }
}

std::shared_ptr<const QDZDealDescription> QDZGoal::GetRequiredDealDescription() const {
    std::shared_ptr<const QDZDealDescription> result;
    for (const auto& stat : stats) {
        const auto wanted = stat ? stat->GetRequiredDealDescription() : nullptr;
        if (wanted) result = result ? result->MergedWith(*wanted) : wanted;
    }
    return result;
}

void QDZGoal::LoadMyData(KRTIStorageReader& argReader) {
    if (!isRuntimeInstance) {
        KRTLogger::LogWarning("LoadMyData was called on a Goal asset (" + name +
                              ") and not on a runtime instance. This is not allowed.");
        return;
    }
    const int stored = argReader.GetInt(kStatus, static_cast<int>(GoalState::InProgress));
    const bool isKnown = stored >= 0 && stored <= static_cast<int>(GoalState::AwardedAndSeen);
    state = isKnown ? static_cast<GoalState>(stored) : GoalState::InProgress;
    isEased = argReader.GetBool(kEased, false);
    numGamesStartedWhileInProgress = argReader.GetInt(kGamesStarted, 1);
    isStarGoal = argReader.GetBool(kIsStarGoal, false);
    for (std::size_t i = 0; i < stats.size(); ++i) {
        if (stats[i]->HasSaveData()) argReader.LoadMyDataWithPrefix(*stats[i], StatPrefix(i));
    }
}

void QDZGoal::SaveMyData(KRTIStorageWriter& argWriter) {
    if (!isRuntimeInstance) {
        KRTLogger::LogWarning("SaveMyData was called on a Goal asset (" + name +
                              ") and not on a runtime instance. This is not allowed.");
        return;
    }
    argWriter.SetInt(kStatus, static_cast<int>(state));
    argWriter.SetBool(kEased, isEased);
    argWriter.SetInt(kGamesStarted, numGamesStartedWhileInProgress);
    argWriter.SetBool(kIsStarGoal, isStarGoal);
    for (std::size_t i = 0; i < stats.size(); ++i) {
        if (stats[i]->HasSaveData()) argWriter.SaveMyDataWithPrefix(*stats[i], StatPrefix(i));
    }
}

void QDZGoal::GetInspectorStringParameters(std::vector<std::string>& argParams) const {
    for (const auto& stat : stats) {
        if (stat) stat->GetStringEditorDisplayParameters(argParams);
    }
}

std::string QDZGoal::GetDisplayFormatForExporting() const {
    std::string format = LocStringExtentions::GetEnglish(displayFormatString);
    std::erase(format, ',');
    return format;
}

std::string QDZGoal::ToString() const {
    constexpr std::array kStates{"New", "InProgress", "Achieved", "Awarded", "AwardedAndSeen"};
    return "QDZGoal Name: " + name + " RuntimeInstance: " + (isRuntimeInstance ? "True" : "False") +
           " Status: " + kStates[static_cast<std::size_t>(state)];
}

}  // namespace QDZ
