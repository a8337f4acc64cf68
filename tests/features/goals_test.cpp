#include "app/dictionary_storage.h"
#include "features/goals/goal_library.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace QDZ {
namespace {

using State = QDZGoal::GoalState;
using Difficulty = QDZGoal::GoalDifficulty;

const QDZGoalTriggerGameDealt kDealt;
const QDZGoalTriggerGameWon kWon;
const QDZGoalTriggerGameLost kLost;

std::unique_ptr<QDZGoal> Goal(const std::string& argName, int argId, Difficulty argDifficulty = Difficulty::Easy) {
    auto goal = std::make_unique<QDZGoal>();
    goal->name = argName;
    goal->goalID = argId;
    goal->difficulty = argDifficulty;
    return goal;
}

std::unique_ptr<QDZGoal> WinGoal(int argWins, bool argIsProgressive) {
    const auto goal = Goal("wins", 1);
    auto wins = std::make_unique<QDZGoalStatWinCount>();
    wins->backingLogicalOp.storedRhs = argWins;
    wins->isProgressive = argIsProgressive;
    goal->stats.push_back(std::move(wins));
    auto held = goal->CreateRuntimeGoal();
    held->SetGoalState(State::InProgress);
    return held;
}

TEST(Goal, TracksItsProgressOverGames) {
    struct Case {
        int wins;
        bool isProgressive;
        std::vector<const QDZGoalTrigger*> games;
        State state;
        int progress;
    };
    const Case cases[] = {
        {3, true, {&kWon, &kLost, &kWon}, State::InProgress, 2},
        {3, true, {&kWon, &kLost, &kWon, &kDealt, &kWon}, State::Achieved, 3},
        {2, false, {&kWon, &kDealt, &kWon}, State::InProgress, 0},
        {1, false, {&kLost, &kDealt, nullptr, &kWon}, State::Achieved, 1},
    };
    for (const Case& row : cases) {
        const auto goal = WinGoal(row.wins, row.isProgressive);
        int announced = 0;
        const Tracked listener;
        goal->onGoalStateChanged += {&listener, [&](QDZGoal&) { ++announced; }};
        for (const QDZGoalTrigger* game : row.games) goal->Evaluate(game);
        EXPECT_EQ(goal->CurrentGoalState(), row.state);
        EXPECT_EQ(goal->GetProgressCurValue(), row.progress);
        EXPECT_EQ(announced, row.state == State::Achieved);
    }
}

TEST(Goal, DescribesItselfForItsAuthor) {
    const auto goal = WinGoal(3, true);
    goal->displayFormatString = LocString::FromName("QDZ_GOAL_INFO_POPUP_BONUS");
    std::vector<std::string> followed;
    goal->GetInspectorStringParameters(followed);
    EXPECT_EQ(followed, std::vector<std::string>{"Num Game Wins"});
    EXPECT_EQ(goal->GetDisplayFormatForExporting(), "Reach goals 1 2 and 3 on the same day for a bonus.");
    EXPECT_EQ(goal->ToString(), "QDZGoal Name: wins RuntimeInstance: True Status: InProgress");
}

TEST(Goal, KeepsItsProgressInASave) {
    const auto goal = WinGoal(3, true);
    for (const QDZGoalTrigger* game : std::initializer_list<const QDZGoalTrigger*>{&kDealt, &kWon, &kDealt}) {
        goal->Evaluate(game);
    }
    KRTDictionaryStorage storage;
    storage.SaveMyDataWithPrefix(*goal, "Goal.");

    const auto loaded = WinGoal(3, true);
    storage.LoadMyDataWithPrefix(*loaded, "Goal.");
    EXPECT_EQ(loaded->GetProgressCurValue(), 1);
    EXPECT_EQ(loaded->numGamesStartedWhileInProgress, 3);

    const auto fresh = WinGoal(3, true);
    storage.LoadMyDataWithPrefix(*fresh, "Nobody.");
    EXPECT_EQ(fresh->CurrentGoalState(), State::InProgress);
}

TEST(GoalLibrary, ChoosesOnlyGoalsThatSuitThePlayer) {
    QDZGoalLibrary library;
    const auto add = [&](std::unique_ptr<QDZGoal> argGoal) -> QDZGoal& {
        QDZGoal& goal = *argGoal;
        library.allGoals.push_back(std::move(argGoal));
        return goal;
    };
    add(Goal("usual", 1));
    add(Goal("later", 2)).gamesUntilAvailable = 5;
    QDZGoal& beginners = add(Goal("beginners", 3));
    beginners.maxExpRequired = 100;
    add(Goal("hard", 4, Difficulty::Hard)).canBeStarGoal = true;

    const auto roll = [&](Difficulty argDifficulty, int argGames, std::uint32_t argExp, std::vector<int> argExcluded,
                          bool argIsStar = false) {
        std::set<std::string> names;
        for (int i = 0; i < 60; ++i) {
            const auto goal = library.CreateRandomGoal(argDifficulty, argGames, argExp, argExcluded, argIsStar);
            names.insert(goal ? goal->name : "none");
        }
        return names;
    };
    using Names = std::set<std::string>;
    EXPECT_EQ(roll(Difficulty::Easy, 4, 100, {}), (Names{"usual", "beginners"}));
    EXPECT_EQ(roll(Difficulty::Easy, 5, 101, {}), (Names{"usual", "later"}));
    EXPECT_EQ(roll(Difficulty::Easy, 0, 101, {1}), (Names{"none"}));
    EXPECT_EQ(roll(Difficulty::Any, 0, 0, {}, true), (Names{"hard"}));
}

TEST(GoalLibrary, ReturnsEachStarterGoalOnceInOrder) {
    QDZStarterGoalLibrary starters;
    for (const char* name : {"first", "second"}) starters.easyGoals.push_back(Goal(name, 0));
    QDZStarterGoalsController controller(starters);
    EXPECT_EQ(controller.GetNextGoal(Difficulty::Easy)->name, "first");

    KRTDictionaryStorage storage;
    controller.SaveMyData(storage);
    QDZStarterGoalsController next(starters);
    next.LoadMyData(storage);
    EXPECT_EQ(next.GetNextGoal(Difficulty::Easy)->name, "second");
    EXPECT_EQ(next.GetNextGoal(Difficulty::Easy), nullptr);
}

}  // namespace
}  // namespace QDZ
