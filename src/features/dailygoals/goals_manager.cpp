#include "features/dailygoals/goals_manager.h"

#include "app/conversion_events.h"

#include <algorithm>

namespace QDZ {

namespace {

using State = QDZGoal::GoalState;

constexpr float kSecondsBetweenSyncs = 10.0f;

DateTime NextRefreshDate() {
    return KRTDateTime::Today().AddDays(1);
}

bool IsAwarded(const QDZGoal& argGoal) {
    return argGoal.CurrentGoalState() == State::Awarded || argGoal.CurrentGoalState() == State::AwardedAndSeen;
}

}  // namespace

void QDZGoalsManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    currentGoals.resize(static_cast<std::size_t>(NumGoalSlots()));
    oldGoals.resize(currentGoals.size());
    starterGoals.emplace(goalLibrary.starterGoals);
    notificationPrompt = CreateDailyGoalsNotificationPromptObject();
    EnableNewGoalsToast();
    Listen(onGoalWasAchieved, &QDZGoalsManager::ShowGoalsProgressToast);
}

// --- The goals ---

QDZGoal* QDZGoalsManager::GoalAt(const Goals& argGoals, int argSlot) {
    const auto slot = static_cast<std::size_t>(argSlot);
    return argSlot >= 0 && slot < argGoals.size() ? argGoals[slot].get() : nullptr;
}

bool QDZGoalsManager::IsAnyAwarded(const Goals& argGoals) {
    return std::ranges::any_of(argGoals,
                               [](const auto& goal) { return goal && goal->CurrentGoalState() == State::Awarded; });
}

bool QDZGoalsManager::HasOldGoals() const {
    return std::ranges::any_of(oldGoals, [](const auto& goal) { return goal != nullptr; });
}

void QDZGoalsManager::ClearOldGoals() {
    for (auto& goal : oldGoals) goal.reset();
    while (!goalsProgressionDeltas.empty() && !goalsProgressionDeltas.front().goal) DropOldestReward();
    onOldGoalsCleared.Trigger();
}

QDZGoalsManager::Difficulty QDZGoalsManager::GetDefaultDifficultyForSlot(int argSlot) {
    constexpr std::array kDifficulties{Difficulty::Easy, Difficulty::Medium, Difficulty::Hard, Difficulty::Any};
    return argSlot >= 0 && argSlot < MAX_NUM_GOAL_SLOTS ? kDifficulties[static_cast<std::size_t>(argSlot)]
                                                        : Difficulty::Hard;
}

// --- A new day ---

void QDZGoalsManager::RefreshGoalsIfNeeded(bool argForce) {
    if (!IsGoalsEnabled()) return;
    const bool hasClockGoneBack = nextGoalRefreshTime > NextRefreshDate();
    if (!hasClockGoneBack && KRTDateTime::Now() < nextGoalRefreshTime && !argForce) return SyncCountdown();

    DismissToasts();
    if (HasOldGoals()) ClearOldGoals();
    ProcessCompletedGoals();  // a game can achieve goals before midnight and still be running after it
    int reached = 0;
    for (std::size_t i = 0; i < currentGoals.size(); ++i) {
        if (!currentGoals[i]) continue;
        reached += IsAwarded(*currentGoals[i]);
        oldGoals[i] = std::move(currentGoals[i]);
    }
    onGoalsReset.Trigger(reached);

    skipped = {};
    skippedGoals = {};
    // All goals are chosen before listeners are called. Each choice excludes the goals chosen before.
    for (int slot = 0; slot < NumGoalSlots(); ++slot) {
        currentGoals[static_cast<std::size_t>(slot)] = RollGoalForIndex(slot);
    }
    for (int slot = 0; slot < NumGoalSlots(); ++slot) {
        QDZGoal* goal = GetActiveGoalAtIndex(slot);
        if (!goal) continue;
        goal->SetGoalState(State::InProgress);
        goal->onGoalStateChanged += {this, &QDZGoalsManager::HandleGoalStateChanged};
        onGoalAssigned.Trigger(*goal);
    }
    nextGoalRefreshTime = NextRefreshDate();
    SyncCountdown();
    onNewGoalsReady.Trigger();
}

void QDZGoalsManager::DoUpdate(KRTTimeVals argTimeVals) {
    approxSecondsToRefreshTime -= argTimeVals.deltaRealTime;
    secondsSinceLastTimeSync += argTimeVals.deltaRealTime;
    if (approxSecondsToRefreshTime <= 0.0f)
        RefreshGoalsIfNeeded(false);
    else if (secondsSinceLastTimeSync > kSecondsBetweenSyncs)
        SyncCountdown();
}

void QDZGoalsManager::SyncCountdown() {
    approxSecondsToRefreshTime = static_cast<float>((nextGoalRefreshTime - KRTDateTime::Now()).TotalSeconds());
    secondsSinceLastTimeSync = 0.0f;
}

// --- Random choice ---

std::vector<int> QDZGoalsManager::ExcludedIds() const {
    std::vector<int> ids;
    std::ranges::copy_if(skippedGoals, std::back_inserter(ids), [](int id) { return id != 0; });
    for (const auto& goal : currentGoals) {
        if (goal) ids.push_back(goal->goalID);
    }
    return ids;
}

std::unique_ptr<QDZGoal> QDZGoalsManager::RollGoalForIndex(int argSlot) {
    const std::uint32_t experience =
        QDZProgressionManager::IsInitialized() ? QDZProgressionManager::instance->GetTotalPlayerExp() : 0;
    const auto roll = [&](Difficulty argDifficulty) {
        return goalLibrary.CreateRandomGoal(argDifficulty, GetNumberOfGamesWon(), experience, ExcludedIds(),
                                            argDifficulty == Difficulty::Any);
    };
    if (argSlot == STAR_GOAL_INDEX) {
        auto goal = starGoalEnabled ? roll(Difficulty::Any) : nullptr;
        if (goal) goal->MarkGoalAsStar();
        return goal;
    }
    const Difficulty usual = GetDefaultDifficultyForSlot(argSlot);
    if (starterGoals->HasMoreGoalsAvailableForDifficulty(usual)) {
        if (auto goal = starterGoals->GetNextGoal(usual)) return goal;
    }
    const Difficulty difficulty = EaseDifficultyIfAppropriate(usual);
    auto goal = roll(difficulty);
    if (goal) goal->isEased = difficulty != usual;
    return goal;
}

QDZGoalsManager::Difficulty QDZGoalsManager::EaseDifficultyIfAppropriate(Difficulty argSlotDifficulty) {
    Difficulty eased = argSlotDifficulty;
    if (argSlotDifficulty == Difficulty::Hard && skipped.hard > 0) {
        eased = skipped.hard > 3 ? Difficulty::Easy : Difficulty::Medium;
    } else if (argSlotDifficulty == Difficulty::Medium && skipped.medium > 2) {
        eased = Difficulty::Easy;
    }
    if (eased != argSlotDifficulty) onGoalEased.Trigger(eased);
    return eased;
}

void QDZGoalsManager::SkipGoalAtIndex(int argSlot) {
    const std::array counts{&skipped.easy, &skipped.medium, &skipped.hard, &skipped.star};
    QDZGoal* old = GetActiveGoalAtIndex(argSlot);
    if (!old) return KRTLogger::LogError("Index out of Range for HandleGoalWasSkipped(int).");

    hasEverSkippedGoal = true;
    ++*counts[static_cast<std::size_t>(argSlot)];
    auto next = RollGoalForIndex(argSlot);
    if (!next) return;  // keep the old goal if there is no other
    skippedGoals[static_cast<std::size_t>(NumTotalGoalsSkipped() - 1) % skippedGoals.size()] = old->goalID;

    QDZGoal& goal = *next;
    const auto replaced = std::exchange(currentGoals[static_cast<std::size_t>(argSlot)], std::move(next));
    goal.SetGoalState(State::InProgress);
    goal.onGoalStateChanged += {this, &QDZGoalsManager::HandleGoalStateChanged};
    goal.Evaluate(nullptr);
    onGoalReplaced.Trigger(goal);
}

// --- Playing ---

void QDZGoalsManager::EvaluateGoals(const QDZGoalTrigger* argTrigger) {
    if (!AreGoalsAvailable()) return;
    for (const auto& goal : currentGoals) {
        if (goal) goal->Evaluate(argTrigger);
    }
}

void QDZGoalsManager::HandleGoalStateChanged(QDZGoal& argGoal) {
    if (argGoal.CurrentGoalState() == State::Achieved) onGoalWasAchieved.Trigger(argGoal);
}

void QDZGoalsManager::ProcessCompletedGoals() {
    int awarded = 0;
    QDZGoal* lastAwarded = nullptr;
    for (int slot = 0; slot < NumGoalSlots(); ++slot) {
        QDZGoal* goal = GetActiveGoalAtIndex(slot);
        if (!goal) continue;
        const bool isNew = goal->CurrentGoalState() == State::Achieved;
        if (isNew) {
            goal->SetGoalState(State::Awarded);
            GiveExperience(*goal, goal->Reward());
            CountReward(*goal);
            if (!goal->isStarGoal) {
                QDZIConversionEventLog::Log(QDZConversionEventType::GoalCompleted, NumTotalGoalsWon());
            }
        }
        if (goal->isStarGoal) continue;  // the star goal does not count for the bonus
        if (isNew) lastAwarded = goal;
        awarded += IsAwarded(*goal);
    }
    if (!lastAwarded || awarded < NON_STAR_GOAL_SLOTS) return;
    GiveExperience(*lastAwarded, bonusExperience);
    ++numTimesBonusEarned;
    onBonusCompleted.Trigger();
    QDZIConversionEventLog::Log(QDZConversionEventType::BonusCompleted, numTimesBonusEarned);
}

void QDZGoalsManager::GiveExperience(QDZGoal& argGoal, int argExperience) {
    totalXPEarnedFromGoals += argExperience;
    if (!QDZProgressionManager::instance) return;
    const auto experience = static_cast<std::uint32_t>(std::max(argExperience, 0));
    goalsProgressionDeltas.push_back({&argGoal, QDZProgressionManager::instance->AddExpToPlayer(experience, true)});
}

void QDZGoalsManager::DropOldestReward() {
    goalsProgressionDeltas.pop_front();
    if (QDZProgressionManager::instance) QDZProgressionManager::instance->DequeueProgressionDeltaQueue();
}

void QDZGoalsManager::CountReward(const QDZGoal& argGoal) {
    if (argGoal.isStarGoal) {
        ++won.star;
    } else if (argGoal.difficulty != Difficulty::Any) {
        ++*std::array{&won.easy, &won.medium, &won.hard}[static_cast<std::size_t>(argGoal.difficulty)];
    }
}

bool QDZGoalsManager::IsCurrentGameValidForGoal(const QDZGoal* argGoal) const {
    return argGoal && argGoal->CurrentGoalState() == State::InProgress &&
           IsCurrentGameValidForDealDescription(argGoal->GetRequiredDealDescription().get());
}

bool QDZGoalsManager::IsSpecificDealRequiredForGoal(const QDZGoal* argGoal) const {
    return argGoal && argGoal->CurrentGoalState() == State::InProgress && argGoal->GetRequiredDealDescription();
}

void QDZGoalsManager::DealGameForGoal(const QDZGoal& argGoal) {
    DealGameForDealDescription(argGoal.GetRequiredDealDescription().get());
}

void QDZGoalsManager::UpdateGoalsButtonBadgeIfNeeded() {
    SetGoalsButtonBadged(goalAnimationsEnabled && !isNewGoalsToastQueued &&
                         (HasOldGoals() || !hasEverShownGoalsTutorial));
}

// --- Life ---

void QDZGoalsManager::DoFirstUpdate() {
    // Rewards from an earlier session are no longer shown.
    for (const Goals* goals : {&currentGoals, &oldGoals}) {
        for (const auto& goal : *goals) {
            if (goal && goal->CurrentGoalState() == State::Awarded) goal->SetGoalState(State::AwardedAndSeen);
        }
    }
    if (IsGoalsEnabled()) {
        RefreshGoalsIfNeeded(false);
        EvaluateGoals(nullptr);
        UpdateGoalsButtonBadgeIfNeeded();
    }
    StartReminders();
}

void QDZGoalsManager::OnAppResume() {
    RefreshGoalsIfNeeded(false);
    VerifyNotificationsEligibility();
}

}  // namespace QDZ
