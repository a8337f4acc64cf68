#include "app/timer_manager.h"
#include "features/dailygoals/screens/goals_controller.h"
#include "screens/level_up_animation_sequence.h"
#include "screens/standard_ui_manager.h"

#include <algorithm>
#include <utility>
#include <vector>

// The animations for achieved goals. One card after another is ticked and earns its experience, then comes the bonus
// for all of them. A step that is interrupted, for example because the screen was rotated, leaves every layout in its
// final state.
namespace QDZ {

namespace {

using State = QDZGoal::GoalState;
using Reward = QDZGoalsManager::Reward;

constexpr float kFlightDelay = 1.25f;  // in seconds, from the start of the bonus animation to the flight of its reward

QDZStandardUIManager& UI() {
    return *QDZStandardUIManager::QdzInstance();
}
std::deque<Reward>& Rewards() {
    return QDZGoalsManager::instance->goalsProgressionDeltas;
}

}  // namespace

void QDZGoalsController::AddStep(Skipping argSkipping, Step::SequencedAction argAction,
                                 Step::CleanupAction argCleanup) {
    sequencesQueue.Enqueue(
        {std::make_shared<Step>(std::move(argAction), std::move(argCleanup), argSkipping == Skipping::Allowed)});
}

void QDZGoalsController::SetCardEnabled(int argSlot, bool argIsEnabled, bool argAnimate) {
    ForEachLayout([&](QDZGoalsElements& argElements) {
        argElements.GetGoalViewAtIndex(argSlot)->SetViewEnabled(
            argIsEnabled, argAnimate && &argElements == CurrentlyDisplayedElement());
    });
}

void QDZGoalsController::AddGoalAwardAnimationToSequences(bool argIsAwardingOldGoals) {
    const auto goalAt = [argIsAwardingOldGoals](int argSlot) {
        const QDZGoalsManager& goals = *QDZGoalsManager::instance;
        return Ref<QDZGoal>(argIsAwardingOldGoals ? goals.GetOldGoalAtIndex(argSlot)
                                                  : goals.GetActiveGoalAtIndex(argSlot));
    };
    std::vector<int> awarded, others;
    int finished = 0, finishedNow = 0;  // without the star goal, which does not count for the bonus
    for (int slot = 0; slot < QDZGoalsManager::instance->NumGoalSlots(); ++slot) {
        const Ref<QDZGoal> goal = goalAt(slot);
        const State state = goal ? goal->CurrentGoalState() : State::New;
        (state == State::Awarded ? awarded : others).push_back(slot);
        if (!goal || goal->isStarGoal) continue;
        finished += state >= State::Awarded;
        finishedNow += state == State::Awarded;
    }
    if (awarded.empty()) return;
    const auto belongsToTheseGoals = [&](const Reward& argReward) {
        return std::ranges::find(awarded, argReward.goal, goalAt) != awarded.end() ||
               std::ranges::find(others, argReward.goal, goalAt) != others.end();
    };
    // If the player left during earlier awards, there may be more rewards than goals: the bonus is still to be shown,
    // although only the star goal is left.
    const bool hasBonus = (finishedNow > 0 && finished >= QDZGoalsManager::NON_STAR_GOAL_SLOTS) ||
                          std::ranges::count_if(Rewards(), belongsToTheseGoals) > std::ssize(awarded);

    const auto disableOthers = [this, others] {
        for (const int slot : others) SetCardEnabled(slot, false, false);
    };
    disableOthers();
    AddStep(Skipping::Never, [this, disableOthers](const Action& argOnDone) {
        awardSequenceRunning = true;
        disableOthers();
        UI().ShowProgressionUI(false, argOnDone);
    });

    // In the order in which they were earned, because the experience bar requires it.
    std::ranges::stable_sort(awarded, {}, [&](int argSlot) {
        return std::ranges::find(Rewards(), goalAt(argSlot), &Reward::goal) - Rewards().begin();
    });
    for (const int slot : awarded) AddAwardSteps(slot, goalAt(slot), argIsAwardingOldGoals);
    if (hasBonus) AddBonusStep();

    // If the player has reached a new level, the level-up popup is shown below the experience bar and hides the bar at
    // the end.
    const auto first = std::ranges::find_if(Rewards(), belongsToTheseGoals);
    const auto last = std::find_if(Rewards().rbegin(), Rewards().rend(), belongsToTheseGoals);
    if (first != Rewards().end() && first->delta.startingLevel < last->delta.endingLevel) {
        sequencesQueue.Enqueue({std::make_shared<QDZLevelUpAnimationSequence>(last->delta.endingLevel)});
    } else {
        AddStep(Skipping::Never, [](const Action& argOnDone) {
            UI().ProgressionBar() ? UI().HideProgressionUI(argOnDone) : argOnDone();
        });
    }
    if (hasBonus) {
        AddStep(Skipping::Never, [](const Action& argOnDone) {
            if (!QDZGoalsManager::instance->NotificationPrompt().AttemptToShow(argOnDone)) argOnDone();
        });
    }
    AddStep(Skipping::Never, [this](const Action& argOnDone) {
        for (int slot = 0; slot < QDZGoalsManager::instance->NumGoalSlots(); ++slot) SetCardEnabled(slot, true, true);
        awardSequenceRunning = false;
        argOnDone();
    });
}

void QDZGoalsController::AddAwardSteps(int argSlot, const Ref<QDZGoal>& argGoal, bool argIsAwardingOldGoals) {
    AddStep(
        Skipping::Allowed,
        [this, argSlot](const Action& argOnDone) {
            CurrentlyDisplayedElement()->ScrollToGoalAtIndex(argSlot, true, argOnDone);
        },
        [this](bool) { ForEachLayout([](QDZGoalsElements& argElements) { argElements.CancelScrollToGoal(false); }); });

    AddStep(
        Skipping::Allowed,
        [this, argSlot](const Action& argOnDone) {
            CurrentlyDisplayedElement()->ScrollToGoalAtIndex(argSlot, false);
            CurrentlyDisplayedElement()->AnimateGoalCompletion(argSlot, argOnDone);
        },
        [this, argSlot](bool argWasInterrupted) {
            ForEachLayout([&](QDZGoalsElements& argElements) {
                if (argWasInterrupted) argElements.CancelAnimateGoalCompletion(argSlot, false);
                argElements.GetGoalViewAtIndex(argSlot)->SetViewChecked(true);
                argElements.SetGoalChecked(argSlot, true, false);
            });
        });

    AddStep(
        Skipping::Allowed,
        [this, argSlot](const Action& argOnDone) {
            CurrentlyDisplayedElement()->ScrollToGoalAtIndex(argSlot, false);
            ShowReward(CurrentlyDisplayedElement()->GetGoalViewAtIndex(argSlot)->parts.coinIconTransform, argOnDone);
        },
        [this, argSlot, argGoal, argIsAwardingOldGoals](bool argWasInterrupted) {
            HandleRewardShown(argWasInterrupted);
            if (argGoal) argGoal->SetGoalState(State::AwardedAndSeen);
            // Dims this card, so that the goals still to be awarded stand out.
            const QDZGoalsManager& all = *QDZGoalsManager::instance;
            if (argIsAwardingOldGoals ? all.IsAnyOldGoalAwarded() : all.IsAnyCurrentGoalAwarded())
                SetCardEnabled(argSlot, false, true);
        });
}

void QDZGoalsController::AddBonusStep() {
    const auto timer = std::make_shared<std::shared_ptr<KRTTimerBase>>();
    AddStep(
        Skipping::Allowed,
        [this, timer](const Action& argOnDone) {
            for (int slot = 0; slot < QDZGoalsManager::instance->NumGoalSlots(); ++slot)
                SetCardEnabled(slot, false, true);
            CurrentlyDisplayedElement()->AnimateBonusAchieved(nullptr);
            *timer = std::make_shared<KRTCountdownTimer>(
                kFlightDelay, KRTTimerBase::OnTimerCompleteCallback(this, [this, argOnDone](KRTTimerBase&) {
                    ShowReward(CurrentlyDisplayedElement()->parts.bonusCoinIconTransform, argOnDone);
                }));
            (*timer)->Start();
        },
        [this, timer](bool argWasInterrupted) {
            if (*timer) (*timer)->Stop();
            HandleRewardShown(argWasInterrupted);
            ForEachLayout([&](QDZGoalsElements& argElements) {
                if (argWasInterrupted) argElements.CancelAnimateBonusAchieved(false);
                argElements.SetBonusAchieved(true, false);
            });
        });
}

void QDZGoalsController::ShowReward(const Ref<Node>& argFrom, const Action& argOnDone) {
    if (Rewards().empty()) return argOnDone();
    UI().CancelProgressionAnimations(false);
    UI().StartProgressionAnimation(*argFrom, Rewards().front().delta.expAdded, argOnDone);
}

void QDZGoalsController::HandleRewardShown(bool argWasInterrupted) {
    if (argWasInterrupted) UI().CancelProgressionAnimations(false);
    if (!Rewards().empty()) QDZGoalsManager::instance->DropOldestReward();
}

// Goals that have not been shown yet are awarded at the next visit. The bonus is removed if all goals before it in the
// queue have been shown, because nothing would show it then.
void QDZGoalsController::StopAwardSequence() {
    awardSequenceRunning = false;
    while (!Rewards().empty() &&
           (!Rewards().front().goal || Rewards().front().goal->CurrentGoalState() != State::Awarded)) {
        QDZGoalsManager::instance->DropOldestReward();
    }
    UI().HideProgressionUI();
}

void QDZGoalsController::HandleAwardAnimationSequenceInterrupted() {
    // The new layout needs one update to calculate its positions.
    sequencesQueue.InsertAtFront(std::make_shared<Step>([](const Action& argOnDone) {
        KRTTimerManager::instance->StartCountdownTimer(0.0f, [argOnDone](KRTTimerBase&) { argOnDone(); });
    }));
    sequencesQueue.SkipSequence();
}

}  // namespace QDZ
