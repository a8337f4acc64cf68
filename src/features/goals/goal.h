#pragma once

#include "features/goals/goal_stat.h"
#include "foundation/event.h"
#include "localization/loc_string.h"
#include "platform/base/tracked.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// A small task for the player. The library keeps templates; what a player holds is a copy of one, with stats of its
// own, that moves from New to AwardedAndSeen and never back.
class QDZGoal : public KRTISaveable, public Tracked {
public:
    enum class GoalState {
        New,
        InProgress,
        Achieved,  // its stats are met, the reward is still to come
        Awarded,
        AwardedAndSeen,
    };
    enum class GoalDifficulty { Easy, Medium, Hard, Any = 10 };

    QDZGoal() = default;
    ~QDZGoal() override = default;

    // With stats of its own, ready to be assigned. A stat that is missing is reported and left out.
    std::unique_ptr<QDZGoal> CreateRuntimeGoal() const;
    bool RuntimeInstance() const { return isRuntimeInstance; }

    // --- Playing ---
    GoalState CurrentGoalState() const { return state; }
    void SetGoalState(GoalState argState);
    KRTEvent<QDZGoal&> onGoalStateChanged;

    void ProcessGameDealt();
    void Evaluate(const QDZGoalTrigger* argTrigger);  // null: nothing happened, but does it hold already?
    virtual void ResetGoalStats();
    bool AreAnyStatsFailed() const;
    bool MarkGoalAsStar();
    int Reward() const { return xpAwarded + (isStarGoal ? starXpBonus : 0); }  // in experience

    // --- Showing ---
    bool IsProgressive() const;
    int GetProgressCurValue(bool argAlwaysReturnCurValue = false) const;  // a reached goal shows all of it otherwise
    int GetProgressMaxValue() const;
    bool HasActiveProgress() const;
    std::string GetGoalDisplayDescription() const;
    bool HasImage() const;
    std::shared_ptr<const Sprite> GetImage() const;
    void CleanUpImageData();

    // --- Being rolled ---
    virtual int Weight() const { return weight; }
    virtual bool IsGoalValidForSettings() const { return true; }
    void DetermineDynamicStatContent();
    std::shared_ptr<const QDZDealDescription> GetRequiredDealDescription() const;  // null where any deal will do

    template <typename Stat>
    Stat* GetGoalStatOfType() const {
        for (const auto& stat : stats) {
            if (auto* found = dynamic_cast<Stat*>(stat.get())) return found;
        }
        return nullptr;
    }

    // Copies only: a template has nothing to save.
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    // --- For who writes goals ---
    virtual std::string ToString() const;
    void GetInspectorStringParameters(std::vector<std::string>& argParams) const;  // what its stats follow
    std::string GetDisplayFormatForExporting() const;  // in English, for a table with commas between its columns

    // --- What a template says ---
    std::string name;  // saved goals are found by it
    int goalID = 0;
    LocString displayFormatString;  // with a place for each stat's number
    GoalDifficulty difficulty = GoalDifficulty::Easy;
    int gamesUntilAvailable = 0;
    int minExpRequired = 0, maxExpRequired = 0;  // no maximum: anybody
    int weight = 100;
    int xpAwarded = 0;
    int starXpBonus = 0;
    bool onlyEvaluateOnGameOver = false;
    bool showProgressBar = false;
    bool canBeStarGoal = false;
    std::vector<std::unique_ptr<QDZGoalStatBase>> stats;

    // --- What is known of a player's copy ---
    bool isEased = false;  // than its place asks for
    bool isStarGoal = false;
    int numGamesStartedWhileInProgress = 1;

protected:
    // Everything but stats, listeners and state. A game with goals of its own class makes them here.
    virtual std::unique_ptr<QDZGoal> CloneDescription() const;
    QDZGoal(const QDZGoal& argTemplate);
    QDZGoal& operator=(const QDZGoal&) = delete;

private:
    const QDZGoalStatBase* ProgressStat() const;

    GoalState state = GoalState::New;
    bool isRuntimeInstance = false;
};

}  // namespace QDZ
