#include "features/dailygoals/goals_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

using State = QDZGoal::GoalState;

constexpr const char* kStarterGoals = "QDZGoalsManager.StarterGoals.";
constexpr const char* kPrompt = "QDZDailyGoalsNotificationPrompt";
constexpr const char* kRefreshDate = "QDZGoalsManager.RefreshDate";
constexpr const char* kHasOldGoals = "QDZGoalsManager.HasOldGoals";
constexpr const char* kCurrentGoals = "QDZGoalsManager.CurrentGoals.Slot";
constexpr const char* kOldGoals = "QDZGoalsManager.OldGoals.Slot";

std::string Prefix(const std::string& argPlace, std::size_t argSlot) {
    return argPlace + std::to_string(argSlot) + ".";
}
std::string NameKey(const std::string& argPlace, std::size_t argSlot) {
    return Prefix(argPlace, argSlot) + "TypeID";
}
std::string SkipKey(std::size_t argIndex) {
    return "QDZGoalsManager.SkippedGoals.Skip" + std::to_string(argIndex);
}

// Calls argVisit for each count and its key. Used for both saving and loading.
template <typename Counts, typename Visit>
void VisitCounts(Counts& argSkipped, Counts& argWon, Visit argVisit) {
    argVisit("numEasyGoalsSkipped", argSkipped.easy);
    argVisit("numMediumGoalsSkipped", argSkipped.medium);
    argVisit("numHardGoalsSkipped", argSkipped.hard);
    argVisit("numStarGoalsSkipped", argSkipped.star);
    argVisit("numEasyGoalsWon", argWon.easy);
    argVisit("numMediumGoalsWon", argWon.medium);
    argVisit("numHardGoalsWon", argWon.hard);
    argVisit("numStarGoalsWon", argWon.star);
}

}  // namespace

void QDZGoalsManager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetBool("QDZGoalsManager.GoalNotificationsEnabled", goalNotificationsEnabled);
    argWriter.SetBool("QDZGoalsManager.GoalAnimationsEnabled", goalAnimationsEnabled);
    argWriter.SetBool("QDZGoalsManager.HasEverSkippedGoal", hasEverSkippedGoal);
    VisitCounts(skipped, won, [&](const char* argKey, int argValue) { argWriter.SetInt(argKey, argValue); });
    argWriter.SetInt("numTimesBonusEarned", numTimesBonusEarned);
    argWriter.SetInt("totalXPEarnedFromGoals", totalXPEarnedFromGoals);
    argWriter.SetBool("HasEverShownGoalsTutorial", hasEverShownGoalsTutorial);
    argWriter.SetLong(kRefreshDate, nextGoalRefreshTime.Ticks());
    argWriter.SaveMyDataWithPrefix(*starterGoals, kStarterGoals);
    argWriter.SaveMyDataWithPrefix(*notificationPrompt, kPrompt);
    SaveGoals(argWriter, currentGoals, kCurrentGoals);
    argWriter.SetBool(kHasOldGoals, HasOldGoals());
    if (HasOldGoals()) SaveGoals(argWriter, oldGoals, kOldGoals);
    if (NumTotalGoalsSkipped() == 0) return;
    for (std::size_t i = 0; i < skippedGoals.size(); ++i) argWriter.SetInt(SkipKey(i), skippedGoals[i]);
}

void QDZGoalsManager::SaveGoals(KRTIStorageWriter& argWriter, const Goals& argGoals,
                                const std::string& argPlace) const {
    for (std::size_t slot = 0; slot < argGoals.size(); ++slot) {
        if (!argGoals[slot]) {
            if (&argGoals == &oldGoals)
                KRTLogger::LogErrorFormat("GoalManager - SaveMyData() - OldGoal[{0}] is null", slot);
            continue;
        }
        argWriter.SetString(NameKey(argPlace, slot), argGoals[slot]->name);
        argWriter.SaveMyDataWithPrefix(*argGoals[slot], Prefix(argPlace, slot));
    }
}

void QDZGoalsManager::LoadMyData(KRTIStorageReader& argReader) {
    goalNotificationsEnabled = argReader.GetBool("QDZGoalsManager.GoalNotificationsEnabled", false);
    goalAnimationsEnabled = argReader.GetBool("QDZGoalsManager.GoalAnimationsEnabled", true);
    hasEverSkippedGoal = argReader.GetBool("QDZGoalsManager.HasEverSkippedGoal", false);
    VisitCounts(skipped, won,
                [&](const char* argKey, int& argValue) { argValue = std::max(argReader.GetInt(argKey, 0), 0); });
    numTimesBonusEarned = argReader.GetInt("numTimesBonusEarned", 0);
    totalXPEarnedFromGoals = argReader.GetInt("totalXPEarnedFromGoals", 0);
    hasEverShownGoalsTutorial = argReader.GetBool("HasEverShownGoalsTutorial", false);
    argReader.LoadMyDataWithPrefix(*starterGoals, kStarterGoals);
    argReader.LoadMyDataWithPrefix(*notificationPrompt, kPrompt);

    const std::int64_t now = KRTDateTime::Now().Ticks();
    const std::int64_t refreshDate = argReader.GetLong(kRefreshDate, now);
    nextGoalRefreshTime = DateTime(refreshDate, DateTime::Kind::Local);
    if (!IsGoalsEnabled()) return;
    for (std::size_t i = 0; i < skippedGoals.size(); ++i) {
        skippedGoals[i] = NumTotalGoalsSkipped() > 0 ? argReader.GetInt(SkipKey(i), 0) : 0;
    }
    if (argReader.GetBool(kHasOldGoals, false)) LoadOldGoals(argReader);
    if (refreshDate != now) LoadCurrentGoals(argReader);
}

void QDZGoalsManager::LoadOldGoals(KRTIStorageReader& argReader) {
    Goals loaded(oldGoals.size());
    for (std::size_t slot = 0; slot < loaded.size(); ++slot) {
        const std::string name = argReader.GetString(NameKey(kOldGoals, slot), "");
        if (name.empty()) continue;
        loaded[slot] = goalLibrary.CreateGoalInstanceForName(name);
        if (!loaded[slot]) return;  // old goals are only shown if all of them can be loaded
        argReader.LoadMyDataWithPrefix(*loaded[slot], Prefix(kOldGoals, slot));
    }
    oldGoals = std::move(loaded);
}

void QDZGoalsManager::LoadCurrentGoals(KRTIStorageReader& argReader) {
    for (auto& goal : currentGoals) goal.reset();
    std::vector<int> missing;
    for (std::size_t slot = 0; slot < currentGoals.size(); ++slot) {
        auto goal = goalLibrary.CreateGoalInstanceForName(argReader.GetString(NameKey(kCurrentGoals, slot), ""));
        if (goal) {
            argReader.LoadMyDataWithPrefix(*goal, Prefix(kCurrentGoals, slot));
        } else {
            missing.push_back(static_cast<int>(slot));
        }
        currentGoals[slot] = std::move(goal);
    }
    // Chosen after all others are loaded, so that no goal appears twice.
    for (const int slot : missing) {
        auto& goal = currentGoals[static_cast<std::size_t>(slot)];
        goal = RollGoalForIndex(slot);
        if (goal) goal->SetGoalState(State::InProgress);
    }
    for (const auto& goal : currentGoals) {
        if (goal) goal->onGoalStateChanged += {this, &QDZGoalsManager::HandleGoalStateChanged};
    }
}

void QDZGoalsManager::MergeNewDataFromCloud(KRTIStorageReader& argNewDataFromCloud, KRTIStorageReader*) {
    if (argNewDataFromCloud.GetBool("HasEverShownGoalsTutorial", false)) hasEverShownGoalsTutorial = true;
}

}  // namespace QDZ
