#include "app/timer_manager.h"
#include "features/dailygoals/screens/goals_controller.h"
#include "screens/level_up_animation_sequence.h"
#include "screens/standard_ui_manager.h"

#include <algorithm>
#include <utility>
#include <vector>

// What the player sees of goals that were reached: one card after the other is ticked and earns its experience, then
// comes the bonus for all of them. A step that is cut short, as by turning the screen, leaves every layout as if it had
// played to its end.
namespace QDZ {

namespace {

using State = QDZGoal::GoalState;
using Reward = QDZGoalsManager::Reward;

constexpr float kBonusFlies = 1.25f;  // seconds after its place has begun to shine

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
    int finished = 0, finishedNow = 0;  // without the star's, which never counts for the bonus
    for (int slot = 0; slot < QDZGoalsManager::instance->NumGoalSlots(); ++slot) {
        const Ref<QDZGoal> goal = goalAt(slot);
        const State state = goal ? goal->CurrentGoalState() : State::New;
        (state == State::Awarded ? awarded : others).push_back(slot);
        if (!goal || goal->isStarGoal) continue;
        finished += state >= State::Awarded;
        finishedNow += state == State::Awarded;
    }
    if (awarded.empty()) return;
    const auto isTheirs = [&](const Reward& argReward) {
        return std::ranges::find(awarded, argReward.goal, goalAt) != awarded.end() ||
               std::ranges::find(others, argReward.goal, goalAt) != others.end();
    };
    // Whoever left in the middle of it may have seen all its goals but the star's.
    const bool hasBonus = (finishedNow > 0 && finished >= QDZGoalsManager::NON_STAR_GOAL_SLOTS) ||
                          std::ranges::count_if(Rewards(), isTheirs) > std::ssize(awarded);

    const auto stepBack = [this, others] {
        for (const int slot : others) SetCardEnabled(slot, false, false);
    };
    stepBack();
    AddStep(Skipping::Never, [this, stepBack](const Action& argOnDone) {
        awardSequenceRunning = true;
        stepBack();
        UI().ShowProgressionUI(false, argOnDone);
    });

    // As they were earned, since that is how the experience bar goes on.
    std::ranges::stable_sort(awarded, {}, [&](int argSlot) {
        return std::ranges::find(Rewards(), goalAt(argSlot), &Reward::goal) - Rewards().begin();
    });
    for (const int slot : awarded) AddAwardSteps(slot, goalAt(slot), argIsAwardingOldGoals);
    if (hasBonus) AddBonusStep();

    // Whoever has a new level hears of it below the bar, which then goes by itself.
    const auto first = std::ranges::find_if(Rewards(), isTheirs);
    const auto last = std::find_if(Rewards().rbegin(), Rewards().rend(), isTheirs);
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
            TakeReward(argWasInterrupted);
            if (argGoal) argGoal->SetGoalState(State::AwardedAndSeen);
            // So that those which are still to come stand out.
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
                kBonusFlies, KRTTimerBase::OnTimerCompleteCallback(this, [this, argOnDone](KRTTimerBase&) {
                    ShowReward(CurrentlyDisplayedElement()->parts.bonusCoinIconTransform, argOnDone);
                }));
            (*timer)->Start();
        },
        [this, timer](bool argWasInterrupted) {
            if (*timer) (*timer)->Stop();
            TakeReward(argWasInterrupted);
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

void QDZGoalsController::TakeReward(bool argWasInterrupted) {
    if (argWasInterrupted) UI().CancelProgressionAnimations(false);
    if (!Rewards().empty()) QDZGoalsManager::instance->DropOldestReward();
}

// Goals whose turn hasn't come are awarded at the next visit. A bonus that came after the last of them would have
// nothing to wait for.
void QDZGoalsController::LeaveAwards() {
    awardSequenceRunning = false;
    while (!Rewards().empty() &&
           (!Rewards().front().goal || Rewards().front().goal->CurrentGoalState() != State::Awarded)) {
        QDZGoalsManager::instance->DropOldestReward();
    }
    UI().HideProgressionUI();
}

void QDZGoalsController::HandleAwardAnimationSequenceInterrupted() {
    // The new layout needs one update to find its places.
    sequencesQueue.InsertAtFront(std::make_shared<Step>([](const Action& argOnDone) {
        KRTTimerManager::instance->StartCountdownTimer(0.0f, [argOnDone](KRTTimerBase&) { argOnDone(); });
    }));
    sequencesQueue.SkipSequence();
}

}  // namespace QDZ
