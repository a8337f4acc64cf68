#include "features/goals/goal_stat.h"

#include "foundation/logger.h"
#include "localization/localization.h"

#include <algorithm>
#include <cstdint>
#include <limits>

namespace QDZ {

namespace {

constexpr std::string_view kStored = "StoredValue";
constexpr std::string_view kPendingMax = "PendingMax";

void WarnOfNothingToSave(const char* argOperation) {
    KRTLogger::LogWarning(std::string("QDZStatBase.") + argOperation +
                          "() - empty base class implementation called. The stat should override the KRTISaveable "
                          "interface and not call the base class");
}

}  // namespace

void QDZGoalStatBase::ReadConfig(ConfigReader& argReader) {
    argReader.Read("progressive", isProgressive);
    argReader.Read("showsProgress", useStatProgress);
    argReader.Read("saved", saveGoalStatData);
    argReader.Read("value", statValueToUse,
                   {{"primary", StatValueSelection::Primary},
                    {"secondary", StatValueSelection::Secondary},
                    {"both", StatValueSelection::Both}});
}

void QDZGoalStatBase::LoadMyData(KRTIStorageReader&) {
    WarnOfNothingToSave("LoadMyData");
}
void QDZGoalStatBase::SaveMyData(KRTIStorageWriter&) {
    WarnOfNothingToSave("SaveMyData");
}

void QDZGoalStatInt::ReadConfig(ConfigReader& argReader) {
    QDZGoalStatBase::ReadConfig(argReader);
    using Operator = KRTLogicOperatorInt::LogicalOperators;
    argReader.Read("is", backingLogicalOp.logicOp,
                   {{"<", Operator::LessThan},
                    {"<=", Operator::LessThanOrEqual},
                    {"=", Operator::Equal},
                    {"!=", Operator::NotEqual},
                    {">=", Operator::GreaterThanOrEqual},
                    {">", Operator::GreaterThan}});
    argReader.Read("target", backingLogicalOp.storedRhs);
    argReader.Read("inWords", useWrittenOutNumber);
    argReader.Read("lastValueCounts", ignoreMaxValue);
}

void QDZGoalStatInt::ResetProgress() {
    storedValue = 0;
    ResetPendingProgress();
}

void QDZGoalStatInt::ResetPendingProgress() {
    pendingMaxValue = 0;
}

bool QDZGoalStatInt::Evaluate(const QDZGoalTrigger* argTrigger) {
    if (dynamic_cast<const QDZGoalTriggerGameDealt*>(argTrigger)) ResetPendingProgress();
    return IsAchieved();
}

void QDZGoalStatInt::HandleGameOver() {
    if (isProgressive) {
        LockInMaxValueIntoStored();
    } else {
        ResetProgress();
    }
}

void QDZGoalStatInt::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
    const int target = backingLogicalOp.storedRhs;
    argParams.push_back(useWrittenOutNumber ? KRTLocalization::GetWrittenOutFormForInt(target, true)
                                            : KRTLocalization::CurrentCulture().Number(target));
}

void QDZGoalStatInt::LoadMyData(KRTIStorageReader& argReader) {
    storedValue = argReader.GetInt(kStored, 0);
    pendingMaxValue = argReader.GetInt(kPendingMax, 0);
}

void QDZGoalStatInt::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(kStored, storedValue);
    argWriter.SetInt(kPendingMax, pendingMaxValue);
}

void QDZGoalStatInt::SetPendingValue(int argValue) {
    pendingMaxValue = ignoreMaxValue ? argValue : std::max(pendingMaxValue, argValue);
}

void QDZGoalStatInt::LockInMaxValueIntoStored() {
    storedValue = GetTotalTrackedValues();
    ResetPendingProgress();
}

int QDZGoalStatInt::GetTotalTrackedValues() const {
    // Clamped, because the sum could overflow if the save is damaged.
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{storedValue} + pendingMaxValue,
                                                     std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

void QDZGoalStatUndos::ReadConfig(ConfigReader& argReader) {
    QDZGoalStatInt::ReadConfig(argReader);
    argReader.Read("unnamed", ignoreDescriptionFormatParameter);
}

bool QDZGoalStatUndos::Evaluate(const QDZGoalTrigger* argTrigger) {
    SetPendingValue(GetNumUndos());
    return QDZGoalStatInt::Evaluate(argTrigger);
}

void QDZGoalStatUndos::GetStringEditorDisplayParameters(std::vector<std::string>& argParams) const {
    if (!ignoreDescriptionFormatParameter) QDZGoalStatInt::GetStringEditorDisplayParameters(argParams);
}

void QDZGoalStatUndos::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
    if (!ignoreDescriptionFormatParameter) QDZGoalStatInt::GetDescriptionFormatParams(argParams);
}

bool QDZGoalStatWinCount::Evaluate(const QDZGoalTrigger* argTrigger) {
    const auto* won = dynamic_cast<const QDZGoalTriggerGameWon*>(argTrigger);
    if (!won) return false;
    if (AreAllConditionsMet(*won)) {
        SetPendingValue(1);
        OnTriggerSatisfied(*won);
    }
    return QDZGoalStatInt::Evaluate(argTrigger);
}

}  // namespace QDZ
