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

// The goals that a new player gets first, in this order. All three lists are as long as the easy one.
struct QDZStarterGoalLibrary {
    QDZGoalTemplates easyGoals, mediumGoals, hardGoals;
    int NumGoalsPerDifficulty() const { return static_cast<int>(easyGoals.size()); }
};

// All goals that a game knows, and the dice for the next one.
class QDZGoalLibrary {
public:
    using Filter = std::function<bool(const QDZGoal&)>;
    // What a configuration calls a stat, and how to make one.
    using StatFactories = std::map<std::string, std::function<std::unique_ptr<QDZGoalStatBase>()>, std::less<>>;

    // Answers what is wrong with the file, empty where all is well; then alone it is taken over.
    std::string ReadFile(const std::string& argPath, const StatFactories& argStats);
    static void ReadGoal(ConfigReader& argGoal, const StatFactories& argStats, QDZGoal& argResult);

    // Null where no goal passes.
    std::unique_ptr<QDZGoal> CreateRandomGoal(QDZGoal::GoalDifficulty argDifficulty, int argGamesPlayed,
                                              std::uint32_t argPlayerExp, std::span<const int> argExcludedIds,
                                              bool argIsStarGoal) const;
    std::unique_ptr<QDZGoal> CreateRandomGoal(const Filter& argFilter) const;
    std::vector<const QDZGoal*> GetGoalsForFilter(const Filter& argFilter) const;

    // Each part of the choice, alone.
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
    // A saved goal, found again among all templates, or these; null where it is gone.
    std::unique_ptr<QDZGoal> CreateGoalInstanceForName(const std::string& argName) const;
    static std::unique_ptr<QDZGoal> TryCreateGoalInstanceForMatchingTemplate(const QDZGoalTemplates& argTemplates,
                                                                             const std::string& argName);

    QDZGoalTemplates allGoals;
    QDZStarterGoalLibrary starterGoals;
};

// Hands the starter goals out, one by one for each difficulty.
class QDZStarterGoalsController : public KRTISaveable {
public:
    explicit QDZStarterGoalsController(const QDZStarterGoalLibrary& argData) : data(argData) {}  // outlives this

    std::unique_ptr<QDZGoal> GetNextGoal(QDZGoal::GoalDifficulty argDifficulty);  // null when there are no more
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
