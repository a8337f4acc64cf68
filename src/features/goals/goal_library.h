#pragma once

#include "features/goals/goal.h"

#include <array>
#include <cstdint>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace QDZ {

using QDZGoalTemplates = std::vector<std::unique_ptr<const QDZGoal>>;

// The first goals of a new player, in this order. The medium and hard lists must be at least as long as the easy one.
struct QDZStarterGoalLibrary {
    QDZGoalTemplates easyGoals, mediumGoals, hardGoals;
    int NumGoalsPerDifficulty() const { return static_cast<int>(easyGoals.size()); }
};

// All goals of a game, and the random choice of the next one.
class QDZGoalLibrary {
public:
    using Filter = std::function<bool(const QDZGoal&)>;
    // Functions that create stats, by the name of the stat in a configuration file.
    using StatFactories = std::map<std::string, std::function<std::unique_ptr<QDZGoalStatBase>()>, std::less<>>;

    // Loads the goals of a file. If it has errors, returns an error message and keeps the old goals, otherwise returns
    // an empty text.
    std::string ReadFile(const std::string& argPath, const StatFactories& argStats);
    static void ReadGoal(ConfigReader& argGoal, const StatFactories& argStats, QDZGoal& argResult);

    // Both return null if no goal matches.
    std::unique_ptr<QDZGoal> CreateRandomGoal(QDZGoal::GoalDifficulty argDifficulty, int argGamesPlayed,
                                              std::uint32_t argPlayerExp, std::span<const int> argExcludedIds,
                                              bool argIsStarGoal) const;
    std::unique_ptr<QDZGoal> CreateRandomGoal(const Filter& argFilter) const;
    std::vector<const QDZGoal*> GetGoalsForFilter(const Filter& argFilter) const;

    // The conditions that CreateRandomGoal combines.
    static bool IsGoalExcluded(const QDZGoal& argGoal, std::span<const int> argExcludedIds);
    static bool MatchesRequiredDifficulty(const QDZGoal& argGoal, QDZGoal::GoalDifficulty argDifficulty) {
        return argGoal.difficulty == argDifficulty;
    }
    static bool HasPlayedRequiredNumberOfGames(const QDZGoal& argGoal, int argGames) {
        return argGames >= argGoal.gamesUntilAvailable;
    }
    static bool HasRequiredXP(const QDZGoal& argGoal, std::uint32_t argPlayerExp);
    static bool AreAllAdditionalRequirementsMet(const QDZGoal& argGoal);
    static bool IsGoalValidForSettings(const QDZGoal& argGoal) { return argGoal.IsGoalValidForSettings(); }

    static std::unique_ptr<QDZGoal> CreateRuntimeGoalFromTemplate(const QDZGoal& argTemplate) {
        return argTemplate.CreateRuntimeGoal();
    }
    // Both recreate a saved goal from the template with this name. They return null if the template no longer exists.
    std::unique_ptr<QDZGoal> CreateGoalInstanceForName(const std::string& argName) const;
    static std::unique_ptr<QDZGoal> TryCreateGoalInstanceForMatchingTemplate(const QDZGoalTemplates& argTemplates,
                                                                             const std::string& argName);

    QDZGoalTemplates allGoals;
    QDZStarterGoalLibrary starterGoals;
};

// Returns the starter goals in their order, separately for each difficulty.
class QDZStarterGoalsController : public KRTISaveable {
public:
    explicit QDZStarterGoalsController(const QDZStarterGoalLibrary& argData) : data(argData) {}  // must outlive this

    std::unique_ptr<QDZGoal> GetNextGoal(QDZGoal::GoalDifficulty argDifficulty);  // null if there are no more
    int NextGoalForDifficulty(QDZGoal::GoalDifficulty argDifficulty) const;
    const QDZGoalTemplates* GetDataArrayForDifficulty(QDZGoal::GoalDifficulty argDifficulty) const;
    void IncrementNextGoalForDifficulty(QDZGoal::GoalDifficulty argDifficulty);
    bool HasMoreGoalsAvailableForDifficulty(QDZGoal::GoalDifficulty argDifficulty) const;
    bool HasAnyRemainingGoals() const;
    void ResetNextGoalIndexes() { next = {}; }

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

private:
    const QDZStarterGoalLibrary& data;
    std::array<int, 3> next{};  // easy, medium, hard
};

}  // namespace QDZ
