#include "features/events/deal_objective.h"

#include "features/events/events_manager.h"
#include "foundation/logger.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr std::string_view kDealNumber = "DealNumber";
constexpr std::string_view kGoalId = "GoalId";
constexpr std::string_view kStatValue = "StatValue";
constexpr std::string_view kStatSecondaryValue = "StatSecondaryValue";
constexpr std::string_view kStatStringValue = "StatStringValue";

constexpr int kNoValue = QDZObjectiveGoal::kNoValue;

bool IsOutside(int argValue, int argMin, int argMax) {
    return argValue < argMin || argValue > argMax;
}

}  // namespace

// --- The goal ---

std::string QDZObjectiveGoal::GetTrackedStatDisplayName() const {
    return trackedStatDisplayName.IsValid() ? LocStringExtentions::Get(trackedStatDisplayName) : std::string();
}

bool QDZObjectiveGoal::CanBeAchievedThisDeal() const {
    return std::ranges::all_of(stats, [](const auto& stat) { return stat->CanBeAchievedThisDeal(); });
}

std::string QDZObjectiveGoal::ValidateStatValues(int argStatValue, int argSecondaryValue,
                                                 const std::string& /*argStringValue*/, int /*argObjectiveType*/,
                                                 bool /*argIsTutorial*/, const std::string& argDealMetadata) const {
    const StatValueConstraints& limits = statConstraints;
    if (requiresMetadata && argDealMetadata.empty()) return "Runtime metadata is required but is not available";
    if (IsOutside(argStatValue, limits.statValueMin, limits.statValueMax)) {
        return text::Format("Stat value {0} is outside the acceptable range", argStatValue);
    }
    if (IsOutside(argSecondaryValue, limits.secondaryValueMin, limits.secondaryValueMax)) {
        return text::Format("Secondary stat value {0} is outside the acceptable range", argSecondaryValue);
    }
    if (!limits.allowSameValues && argStatValue == argSecondaryValue) {
        return "Stat value and secondary stat value are identical";
    }
    return {};
}

std::unique_ptr<QDZGoal> QDZObjectiveGoal::CloneDescription() const {
    return std::unique_ptr<QDZGoal>(new QDZObjectiveGoal(*this));
}

// --- The objective ---

QDZDealObjective::QDZDealObjective(int argDealNumber, int argGoalId, int argStatValue, int argSecondaryValue,
                                   std::string argStringValue)
    : dealNumber(argDealNumber),
      goalId(argGoalId),
      statValue(argStatValue),
      statSecondaryValue(argSecondaryValue),
      statStringValue(std::move(argStringValue)) {
    name = ToString();
}

QDZDealObjective::QDZDealObjective(const QDZDealObjective& argOther)
    : KRTISaveable(),
      name(argOther.name),
      dealNumber(argOther.dealNumber),
      goalId(argOther.goalId),
      statValue(argOther.statValue),
      statSecondaryValue(argOther.statSecondaryValue),
      statStringValue(argOther.statStringValue) {}

std::optional<QDZDealObjective> QDZDealObjective::FromJson(const std::string& argText) {
    const std::optional<Json> tree = Json::Parse(argText);
    if (!tree || !tree->IsObject()) return std::nullopt;
    const Json& read = *tree;
    QDZDealObjective objective;
    objective.name = read["name"].AsString();
    objective.dealNumber = read["dealNumber"].AsInt();
    objective.goalId = read["goalId"].AsInt();
    objective.statValue = read["statValue"].AsInt(kNoValue);
    objective.statSecondaryValue = read["statSecondaryValue"].AsInt(kNoValue);
    objective.statStringValue = read["statStringValue"].AsString();
    return objective;
}

std::string QDZDealObjective::ToString() const {
    const auto ifSet = [](const char* argFormat, int argValue) {
        return argValue == kNoValue ? std::string() : text::Format(argFormat, argValue);
    };
    return text::Format("Goal ID: {0}, Deal #{1}{2}{3}", goalId, dealNumber, ifSet(", X: {0}", statValue),
                        ifSet(", Y: {0}", statSecondaryValue));
}

bool QDZDealObjective::operator==(const QDZDealObjective& argOther) const {
    return dealNumber == argOther.dealNumber && goalId == argOther.goalId && statValue == argOther.statValue &&
           statSecondaryValue == argOther.statSecondaryValue && statStringValue == argOther.statStringValue;
}

void QDZDealObjective::RetrieveBackingGoal(bool argUpdateStatValue) {
    if (backingGoal || !QDZWeeklyEventsManager::IsFeatureAvailable()) return;
    QDZWeeklyEventsManager& events = *QDZWeeklyEventsManager::instance;
    const QDZObjectiveGoal* found = events.Data().GetObjectiveGoalFromGoalID(goalId);
    if (!found) return;
    backingGoal.reset(static_cast<QDZObjectiveGoal*>(found->CreateRuntimeGoal().release()));
    if (statValue == kNoValue) return;

    for (const auto& stat : backingGoal->stats) {
        if (!stat->ShouldUseForGoalProgress()) continue;
        if (argUpdateStatValue) {
            statValue = events.UpdateDealObjectiveStatValue(*backingGoal, statValue);
            statSecondaryValue = events.UpdateDealObjectiveSecondaryStatValue(*backingGoal, statSecondaryValue);
            events.UpdateDealObjectiveStringValue(*backingGoal, statStringValue);
        }
        using enum QDZGoalStatBase::StatValueSelection;
        const int value = stat->statValueToUse == Secondary ? statSecondaryValue : statValue;
        const int secondary = stat->statValueToUse == Both ? statSecondaryValue : kNoValue;
        stat->ImportStatValueFromDealObjective(value, secondary, statStringValue);
    }
}

void QDZDealObjective::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(kDealNumber, dealNumber);
    argWriter.SetInt(kGoalId, goalId);
    argWriter.SetInt(kStatValue, statValue);
    argWriter.SetInt(kStatSecondaryValue, statSecondaryValue);
    argWriter.SetString(kStatStringValue, statStringValue);
    if (backingGoal) backingGoal->SaveMyData(argWriter);
}

void QDZDealObjective::LoadMyData(KRTIStorageReader& argReader) {
    dealNumber = argReader.GetInt(kDealNumber, 0);
    goalId = argReader.GetInt(kGoalId, 0);
    statValue = argReader.GetInt(kStatValue, kNoValue);
    statSecondaryValue = argReader.GetInt(kStatSecondaryValue, kNoValue);
    statStringValue = argReader.GetString(kStatStringValue, {});
    name = ToString();
    backingGoal.reset();
    RetrieveBackingGoal(false);
    if (backingGoal) backingGoal->LoadMyData(argReader);
}

}  // namespace QDZ
