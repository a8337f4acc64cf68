#pragma once

#include "features/goals/goal_stat.h"
#include "foundation/event.h"
#include "localization/loc_string.h"
#include "platform/base/tracked.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// A small task for the player. The library contains templates. CreateRuntimeGoal makes a copy for the player, with its
// own stats, whose state advances from New to AwardedAndSeen.
class QDZGoal : public KRTISaveable, public Tracked {
public:
    enum class GoalState {
        New,
        InProgress,
        Achieved,  // all stats are achieved, but the reward is not given yet
        Awarded,
        AwardedAndSeen,
    };
    enum class GoalDifficulty { Easy, Medium, Hard, Any = 10 };

    QDZGoal() = default;
    ~QDZGoal() override = default;

    // Creates a player's copy of a template. Missing stats are logged and left out.
    std::unique_ptr<QDZGoal> CreateRuntimeGoal() const;
    bool RuntimeInstance() const { return isRuntimeInstance; }

    // --- Playing ---
    GoalState CurrentGoalState() const { return state; }
    void SetGoalState(GoalState argState);
    KRTEvent<QDZGoal&> onGoalStateChanged;

    void ProcessGameDealt();
    void Evaluate(const QDZGoalTrigger* argTrigger);  // null: only checks the current values
    virtual void ResetGoalStats();
    bool AreAnyStatsFailed() const;
    bool MarkGoalAsStar();
    int Reward() const { return xpAwarded + (isStarGoal ? starXpBonus : 0); }  // in experience points

    // --- Showing ---
    bool IsProgressive() const;
    int GetProgressCurValue(bool argAlwaysReturnCurValue = false) const;  // by default the maximum once achieved
    int GetProgressMaxValue() const;
    bool HasActiveProgress() const;
    std::string GetGoalDisplayDescription() const;
    bool HasImage() const;
    std::shared_ptr<const Sprite> GetImage() const;
    void CleanUpImageData();

    // --- Random choice ---
    virtual int Weight() const { return weight; }
    virtual bool IsGoalValidForSettings() const { return true; }
    void DetermineDynamicStatContent();
    std::shared_ptr<const QDZDealDescription> GetRequiredDealDescription() const;  // null if any deal will do

    template <typename Stat>
    Stat* GetGoalStatOfType() const {
        for (const auto& stat : stats) {
            if (auto* found = dynamic_cast<Stat*>(stat.get())) return found;
        }
        return nullptr;
    }

    // Both work only on a player's copy. A template logs a warning.
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    // --- For authors of goals ---
    virtual std::string ToString() const;
    void GetInspectorStringParameters(std::vector<std::string>& argParams) const;  // appends what the stats count
    std::string GetDisplayFormatForExporting() const;  // in English and without commas, for a CSV file

    // --- Data of a template ---
    std::string name;  // identifies the goal in a save
    int goalID = 0;
    LocString displayFormatString;  // with placeholders for the numbers of the stats
    GoalDifficulty difficulty = GoalDifficulty::Easy;
    int gamesUntilAvailable = 0;
    int minExpRequired = 0, maxExpRequired = 0;  // without a maximum, both are ignored
    int weight = 100;
    int xpAwarded = 0;
    int starXpBonus = 0;
    bool onlyEvaluateOnGameOver = false;
    bool showProgressBar = false;
    bool canBeStarGoal = false;
    std::vector<std::unique_ptr<QDZGoalStatBase>> stats;

    // --- Data of a player's copy ---
    bool isEased = false;  // easier than usual for its slot, after skipped goals
    bool isStarGoal = false;
    int numGamesStartedWhileInProgress = 1;

protected:
    // Copies the template data without the stats. Games with their own goal class override this.
    virtual std::unique_ptr<QDZGoal> CloneDescription() const;
    QDZGoal(const QDZGoal& argTemplate);
    QDZGoal& operator=(const QDZGoal&) = delete;

private:
    const QDZGoalStatBase* ProgressStat() const;

    GoalState state = GoalState::New;
    bool isRuntimeInstance = false;
};

}  // namespace QDZ
