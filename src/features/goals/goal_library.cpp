#include "features/goals/goal_library.h"

#include "foundation/logger.h"
#include "foundation/weighted_list.h"

#include <algorithm>
#include <array>

namespace QDZ {

namespace {

using Difficulty = QDZGoal::GoalDifficulty;

constexpr std::array<std::string_view, 3> kNextIndexKeys{"NextEasyGoalIndex", "NextMediumGoalIndex",
                                                         "NextHardGoalIndex"};
constexpr std::array kDifficultyNames{"Easy", "Medium", "Hard"};

bool IsSlotDifficulty(Difficulty argDifficulty) {
    return argDifficulty >= Difficulty::Easy && argDifficulty <= Difficulty::Hard;
}
std::size_t IndexOf(Difficulty argDifficulty) {
    return static_cast<std::size_t>(argDifficulty);
}

}  // namespace

void QDZGoalLibrary::ReadGoal(ConfigReader& argGoal, const StatFactories& argStats, QDZGoal& argResult) {
    argGoal.Read("name", argResult.name);
    if (argResult.name.empty()) argGoal.Refuse("name", "must not be empty");
    argGoal.Read("id", argResult.goalID);
    std::string text;
    argGoal.Read("text", text);
    argResult.displayFormatString = LocString::FromName(text);
    if (!argResult.displayFormatString.IsValid()) argGoal.Refuse("text", "\"" + text + "\" is not a known text");
    argGoal.Read("difficulty", argResult.difficulty,
                 {{"easy", Difficulty::Easy}, {"medium", Difficulty::Medium}, {"hard", Difficulty::Hard}});
    argGoal.Read("fromGamesWon", argResult.gamesUntilAvailable);
    argGoal.Read("fromExperience", argResult.minExpRequired);
    argGoal.Read("toExperience", argResult.maxExpRequired);
    argGoal.Read("weight", argResult.weight);
    argGoal.Read("experience", argResult.xpAwarded);
    argGoal.Read("starExperience", argResult.starXpBonus);
    argGoal.Read("judgedAtTheEnd", argResult.onlyEvaluateOnGameOver);
    argGoal.Read("showsProgress", argResult.showProgressBar);
    argGoal.Read("mayBeStar", argResult.canBeStarGoal);
    argGoal.ForEach("stats", [&](ConfigReader& argStat) {
        std::string kind;
        argStat.Read("kind", kind);
        const auto factory = argStats.find(kind);
        if (factory == argStats.end()) {
            argStat.Refuse("kind", "\"" + kind + "\" is not known");
            return;
        }
        auto stat = factory->second();
        stat->ReadConfig(argStat);
        argResult.stats.push_back(std::move(stat));
    });
}

std::string QDZGoalLibrary::ReadFile(const std::string& argPath, const StatFactories& argStats) {
    QDZGoalLibrary read;
    const std::string error = ReadConfigFile(argPath, [&](ConfigReader& argFile) {
        const auto readList = [&](ConfigReader& argOwner, std::string_view argName, QDZGoalTemplates& argGoals) {
            argOwner.ForEach(argName, [&](ConfigReader& argGoal) {
                auto goal = std::make_unique<QDZGoal>();
                ReadGoal(argGoal, argStats, *goal);
                argGoals.push_back(std::move(goal));
            });
        };
        readList(argFile, "goals", read.allGoals);
        ConfigReader starters = argFile.Object("starters");
        QDZStarterGoalLibrary& lists = read.starterGoals;
        readList(starters, "easy", lists.easyGoals);
        readList(starters, "medium", lists.mediumGoals);
        readList(starters, "hard", lists.hardGoals);
        if (std::min(lists.mediumGoals.size(), lists.hardGoals.size()) < lists.easyGoals.size()) {
            starters.Refuse("easy", "there must be at least as many medium and hard goals");
        }
    });
    if (error.empty()) *this = std::move(read);
    return error;
}

bool QDZGoalLibrary::IsGoalExcluded(const QDZGoal& argGoal, std::span<const int> argExcludedIds) {
    return std::ranges::find(argExcludedIds, argGoal.goalID) != argExcludedIds.end();
}

bool QDZGoalLibrary::HasRequiredXP(const QDZGoal& argGoal, std::uint32_t argPlayerExp) {
    if (argGoal.minExpRequired < 0 || argGoal.maxExpRequired <= 0) return true;
    return argPlayerExp >= static_cast<std::uint32_t>(argGoal.minExpRequired) &&
           argPlayerExp <= static_cast<std::uint32_t>(argGoal.maxExpRequired);
}

bool QDZGoalLibrary::AreAllAdditionalRequirementsMet(const QDZGoal& argGoal) {
    return std::ranges::all_of(argGoal.stats,
                               [](const auto& stat) { return !stat || stat->RequirementsForAllowingGoalMet(); });
}

std::vector<const QDZGoal*> QDZGoalLibrary::GetGoalsForFilter(const Filter& argFilter) const {
    std::vector<const QDZGoal*> passing;
    for (const auto& goal : allGoals) {
        if (goal && argFilter(*goal)) passing.push_back(goal.get());
    }
    return passing;
}

std::unique_ptr<QDZGoal> QDZGoalLibrary::CreateRandomGoal(const Filter& argFilter) const {
    const std::vector<const QDZGoal*> passing = GetGoalsForFilter(argFilter);
    const KRTWeightedList<const QDZGoal*> candidates(passing.begin(), passing.end());
    const QDZGoal* const* picked = candidates.GetRandomItem(SharedRandom());
    return picked ? CreateRuntimeGoalFromTemplate(**picked) : nullptr;
}

std::unique_ptr<QDZGoal> QDZGoalLibrary::CreateRandomGoal(Difficulty argDifficulty, int argGamesPlayed,
                                                          std::uint32_t argPlayerExp,
                                                          std::span<const int> argExcludedIds,
                                                          bool argIsStarGoal) const {
    return CreateRandomGoal([&](const QDZGoal& argGoal) {
        return !IsGoalExcluded(argGoal, argExcludedIds) &&
               (argIsStarGoal ? argGoal.canBeStarGoal : MatchesRequiredDifficulty(argGoal, argDifficulty)) &&
               AreAllAdditionalRequirementsMet(argGoal) && HasPlayedRequiredNumberOfGames(argGoal, argGamesPlayed) &&
               HasRequiredXP(argGoal, argPlayerExp) && IsGoalValidForSettings(argGoal);
    });
}

std::unique_ptr<QDZGoal> QDZGoalLibrary::CreateGoalInstanceForName(const std::string& argName) const {
    for (const QDZGoalTemplates* goals :
         {&allGoals, &starterGoals.easyGoals, &starterGoals.mediumGoals, &starterGoals.hardGoals}) {
        if (auto goal = TryCreateGoalInstanceForMatchingTemplate(*goals, argName)) return goal;
    }
    return nullptr;
}

std::unique_ptr<QDZGoal> QDZGoalLibrary::TryCreateGoalInstanceForMatchingTemplate(const QDZGoalTemplates& argTemplates,
                                                                                  const std::string& argName) {
    const auto found =
        std::ranges::find_if(argTemplates, [&](const auto& goal) { return goal && goal->name == argName; });
    return found == argTemplates.end() ? nullptr : CreateRuntimeGoalFromTemplate(**found);
}

int QDZStarterGoalsController::NextGoalForDifficulty(Difficulty argDifficulty) const {
    if (IsSlotDifficulty(argDifficulty)) return next[IndexOf(argDifficulty)];
    KRTLogger::LogError("QDZStarterGoalLibrary.nextGoalForDifficulty passed invalid difficulty");
    return std::numeric_limits<int>::max();
}

const QDZGoalTemplates* QDZStarterGoalsController::GetDataArrayForDifficulty(Difficulty argDifficulty) const {
    const std::array lists{&data.easyGoals, &data.mediumGoals, &data.hardGoals};
    if (IsSlotDifficulty(argDifficulty)) return lists[IndexOf(argDifficulty)];
    KRTLogger::LogError("QDZStarterGoalLibrary.GetDataArrayForDifficulty passed invalid difficulty");
    return nullptr;
}

void QDZStarterGoalsController::IncrementNextGoalForDifficulty(Difficulty argDifficulty) {
    if (IsSlotDifficulty(argDifficulty)) {
        ++next[IndexOf(argDifficulty)];
    } else {
        KRTLogger::LogError("QDZStarterGoalLibrary.GetNextGoal passed invalid difficulty");
    }
}

bool QDZStarterGoalsController::HasMoreGoalsAvailableForDifficulty(Difficulty argDifficulty) const {
    return NextGoalForDifficulty(argDifficulty) < data.NumGoalsPerDifficulty();
}

bool QDZStarterGoalsController::HasAnyRemainingGoals() const {
    return std::ranges::any_of(next, [&](int index) { return index < data.NumGoalsPerDifficulty(); });
}

std::unique_ptr<QDZGoal> QDZStarterGoalsController::GetNextGoal(Difficulty argDifficulty) {
    if (!HasMoreGoalsAvailableForDifficulty(argDifficulty)) return nullptr;
    const int index = NextGoalForDifficulty(argDifficulty);
    IncrementNextGoalForDifficulty(argDifficulty);
    const auto& goal = (*GetDataArrayForDifficulty(argDifficulty))[static_cast<std::size_t>(index)];
    if (goal) return QDZGoalLibrary::CreateRuntimeGoalFromTemplate(*goal);
    KRTLogger::LogError(std::string("Starter Goal is missing for ") + kDifficultyNames[IndexOf(argDifficulty)] +
                        " Goals at Element " + std::to_string(index) +
                        " - please make sure the starter goal list is configured correctly and is not missing any "
                        "references.");
    return nullptr;
}

void QDZStarterGoalsController::LoadMyData(KRTIStorageReader& argReader) {
    for (std::size_t i = 0; i < next.size(); ++i) next[i] = std::max(argReader.GetInt(kNextIndexKeys[i], 0), 0);
}

void QDZStarterGoalsController::SaveMyData(KRTIStorageWriter& argWriter) {
    for (std::size_t i = 0; i < next.size(); ++i) argWriter.SetInt(kNextIndexKeys[i], next[i]);
}

}  // namespace QDZ
