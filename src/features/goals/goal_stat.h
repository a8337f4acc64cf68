#pragma once

#include "app/storage.h"
#include "features/goals/goal_trigger.h"
#include "foundation/config_reader.h"
#include "foundation/logic_operator.h"
#include "services/shell/deal_description.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
struct Sprite;
}

namespace QDZ {

// A value that a goal tracks, and the condition for it. A goal is achieved when all of its stats are.
class QDZGoalStatBase : public KRTISaveable {
public:
    // Selects the value of a weekly event's deal that becomes the target.
    enum class StatValueSelection { Primary, Secondary, Both };

    virtual std::unique_ptr<QDZGoalStatBase> Clone() const = 0;
    virtual void ReadConfig(ConfigReader& argReader);

    // --- Evaluation during games ---
    virtual void ResetProgress() {}
    virtual void EvaluateGameDealt() {}
    virtual bool Evaluate(const QDZGoalTrigger*) { return IsAchieved(); }
    virtual bool IsAchieved() const { return false; }
    virtual bool CanBeAchievedThisDeal() const { return true; }
    virtual bool IsFailed() const { return false; }
    virtual void HandleGameOver() {}

    // --- Display ---
    virtual int ProgressMaxVal() const { return 0; }
    virtual int ProgressCurVal() const { return 0; }
    virtual int GetGoalStatCurrentProgress() const { return ProgressCurVal(); }
    virtual int GetGoalStatMaxProgress() const { return ProgressMaxVal(); }
    virtual void GetDescriptionFormatParams(std::vector<std::string>&) const {}
    virtual bool HasImage() const { return false; }
    virtual std::shared_ptr<const Sprite> GetImage() { return nullptr; }
    virtual void CleanUpImageData() {}

    // --- For authors of goals ---
    virtual std::string GetBackingLogicalOpName() const { return "LogicalOp"; }
    virtual void GetStringEditorDisplayParameters(std::vector<std::string>& argParams) const {
        argParams.push_back(GetBackingLogicalOpName());
    }

    // --- Random choice ---
    virtual void DetermineDynamicGoalInfo() {}  // for data that is chosen when the player gets the goal
    virtual bool RequirementsForAllowingGoalMet() const { return true; }
    virtual std::string GetGameDealList() const { return {}; }
    virtual std::shared_ptr<const QDZDealDescription> GetRequiredDealDescription() const { return nullptr; }
    virtual void ImportStatValueFromDealObjective(int) {}
    virtual void ImportStatValueFromDealObjective(int argValue, int /*argSecondaryValue*/,
                                                  const std::string& /*argSolution*/) {
        ImportStatValueFromDealObjective(argValue);
    }

    // Overridden by stats with data to save. These versions only log a warning.
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    bool ShouldUseForGoalProgress() const { return isProgressive || useStatProgress; }
    bool HasSaveData() const { return saveGoalStatData || isProgressive; }

    bool isProgressive = false;  // progress is kept from one game to the next
    bool useStatProgress = false;
    bool saveGoalStatData = false;
    StatValueSelection statValueToUse = StatValueSelection::Both;
    bool isRuntimeInstance = false;  // true for a stat of a player's goal, false in a template

protected:
    QDZGoalStatBase() = default;
    QDZGoalStatBase(const QDZGoalStatBase&) = default;
    QDZGoalStatBase& operator=(const QDZGoalStatBase&) = default;
};

// A number that is compared with a target.
class QDZGoalStatInt : public QDZGoalStatBase {
public:
    std::unique_ptr<QDZGoalStatBase> Clone() const override { return std::make_unique<QDZGoalStatInt>(*this); }
    void ReadConfig(ConfigReader& argReader) override;

    void ResetProgress() override;
    void EvaluateGameDealt() override { ResetPendingProgress(); }
    bool Evaluate(const QDZGoalTrigger* argTrigger) override;
    bool IsAchieved() const override { return backingLogicalOp.Evaluate(GetTotalTrackedValues()); }
    void HandleGameOver() override;

    int ProgressMaxVal() const override { return backingLogicalOp.storedRhs; }
    int ProgressCurVal() const override { return GetTotalTrackedValues(); }
    void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

    using QDZGoalStatBase::ImportStatValueFromDealObjective;
    void ImportStatValueFromDealObjective(int argValue) override { backingLogicalOp.storedRhs = argValue; }

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    // Sets the value of the running game. Its highest value counts, or its latest one with `ignoreMaxValue`.
    void SetPendingValue(int argValue);
    void LockInMaxValueIntoStored();
    void ResetPendingProgress();
    int GetTotalTrackedValues() const;

    KRTLogicOperatorInt backingLogicalOp{KRTLogicOperatorInt::LogicalOperators::GreaterThanOrEqual, 1};
    bool useWrittenOutNumber = false;
    bool ignoreMaxValue = false;
    int pendingMaxValue = 0;  // of the running game

private:
    int storedValue = 0;  // from earlier games
};

// Number of moves taken back, for games with an undo function.
class QDZGoalStatUndos : public QDZGoalStatInt {
public:
    void ReadConfig(ConfigReader& argReader) override;
    bool Evaluate(const QDZGoalTrigger* argTrigger) override;
    std::string GetBackingLogicalOpName() const override { return "Num Undos"; }
    void GetStringEditorDisplayParameters(std::vector<std::string>& argParams) const override;
    void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;

    bool ignoreDescriptionFormatParameter = false;

protected:
    virtual int GetNumUndos() const = 0;
};

// Number of games won. Subclasses can add conditions.
class QDZGoalStatWinCount : public QDZGoalStatInt {
public:
    std::unique_ptr<QDZGoalStatBase> Clone() const override { return std::make_unique<QDZGoalStatWinCount>(*this); }
    std::string GetBackingLogicalOpName() const override { return "Num Game Wins"; }
    bool Evaluate(const QDZGoalTrigger* argTrigger) override;

protected:
    virtual bool AreAllConditionsMet(const QDZGoalTriggerGameWon&) { return true; }
    virtual void OnTriggerSatisfied(const QDZGoalTriggerGameWon&) {}
};

}  // namespace QDZ
