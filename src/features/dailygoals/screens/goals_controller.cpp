#include "features/dailygoals/screens/goals_controller.h"

#include "app/timer_manager.h"
#include "features/events/saga_map.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "localization/localization.h"
#include "screens/standard_ui_manager.h"

#include <algorithm>
#include <utility>

namespace QDZ {

namespace {

using State = QDZGoal::GoalState;

constexpr float FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_AWARD = 15.0f;
constexpr float FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_DEFAULT = 6.0f;
constexpr float kSecondsBetweenFlips = 0.5f;

QDZGoalsManager& Goals() {
    return *QDZGoalsManager::instance;
}

std::string Text(LocKey argKey) {
    return LocStringExtentions::Get(argKey);
}

// Shows a dialog with two buttons, to cancel or to confirm.
void AskPlayer(LocKey argTitle, LocKey argBody, const std::string& argPicture, LocKey argYes, Action argOnYes) {
    KRTUIManager::instance->ShowMessageBox({.headerText = Text(argTitle),
                                            .bodyText = Text(argBody),
                                            .iconResourceName = argPicture,
                                            .button1Text = Text(LocKey::QDZ_CANCEL),
                                            .button1Color = message_box::kRed,
                                            .button2Text = Text(argYes),
                                            .button2Color = message_box::kBlue,
                                            .button2Action = std::move(argOnYes)});
}

}  // namespace

void QDZGoalsController::SetUpElements(QDZGoalsElements& argElements) {
    argElements.Init();
    SetTimeLeftLabelString(Text(LocKey::QDZ_TIME_LEFT));
    Listen(argElements.parts.buttonDone->onClick, &QDZGoalsController::HandleDoneButtonClicked);
    if (argElements.parts.infoButton)
        Listen(argElements.parts.infoButton->onClick, [this] { onTutorialRequested.Trigger(nullptr); });
    argElements.ForEachView([this](QDZGoalView& argView) {
        const int slot = argView.parts.goalIndex;
        Listen(argView.parts.buttonPlay->onClick, [this, slot] { HandlePlayButtonClicked(slot); });
        Listen(argView.parts.buttonSkip->onClick, [this, slot] { HandleSkipButtonClicked(slot); });
    });
}

void QDZGoalsController::SetButtonsInteractable(bool argIsInteractable) {
    ForEachLayout([&](QDZGoalsElements& argElements) { argElements.SetAllButtonsInteractable(argIsInteractable); });
}

void QDZGoalsController::SetSkipButtonsVisible(bool argIsVisible) {
    ForEachLayout([&](QDZGoalsElements& argElements) {
        argElements.ForEachView([&](QDZGoalView& argView) { argView.SetSkipButtonVisible(argIsVisible); });
    });
}

void QDZGoalsController::SetPlayButtonsVisible(bool argIsVisible) {
    ForEachLayout([&](QDZGoalsElements& argElements) {
        argElements.ForEachView([&](QDZGoalView& argView) { argView.SetPlayButtonVisible(argIsVisible); });
    });
}

void QDZGoalsController::SetTMPSpriteAssetForDescText(const std::shared_ptr<const SpriteSet>& argSprites) {
    ForEachLayout([&](QDZGoalsElements& argElements) {
        argElements.ForEachView([&](QDZGoalView& argView) { argView.SetTMPSpriteAssetForDescText(argSprites); });
    });
}

// --- Showing and closing ---

void QDZGoalsController::ViewWillBeShown() {
    QDZGoalsManager& goals = Goals();
    goals.DismissToasts();
    SetButtonsInteractable(false);
    sequencesQueue.CancelAllSequences(false);

    const bool awardsOld = shouldAwardGoalsIfNeeded && goals.IsAnyOldGoalAwarded();
    const bool awardsCurrent = shouldAwardGoalsIfNeeded && goals.IsAnyCurrentGoalAwarded();
    if (awardsOld) AddGoalAwardAnimationToSequences(true);
    if (goals.HasOldGoals()) {
        AddStep(Skipping::Allowed, [this](const Action& argOnDone) { FlipToNextGoals(argOnDone); });
    }
    if (awardsCurrent) {
        AddGoalAwardAnimationToSequences(false);
    } else if (!awardsOld) {
        AddStep(Skipping::Allowed, [this](const Action& argOnDone) {
            if (!Goals().HasEverShownGoalsTutorial()) return RequestTutorial(argOnDone);
            ScrollToNextRelevantGoal();
            argOnDone();
        });
    }
    const bool awards = awardsOld || awardsCurrent;
    if (awards) SetSkipButtonsVisible(false);
    secondsToFailsafe =
        awards ? FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_AWARD : FAILSAFE_BUTTON_INTERACTABLE_TIMEOUT_DEFAULT;

    Listen(goals.onNewGoalsReady, &QDZGoalsController::OnNewGoalsReady);
    goals.PreventNewGoalsToast();
}

void QDZGoalsController::ViewWasShown() {
    sequencesQueue.BeginSequences({this, &QDZGoalsController::OnSequencesComplete});
}

void QDZGoalsController::ViewWillBeDismissed() {
    QDZGoalsManager& goals = Goals();
    goals.onNewGoalsReady -= {this, &QDZGoalsController::OnNewGoalsReady};
    goals.EnableNewGoalsToast();
    sequencesQueue.CancelAllSequences(false);
    if (awardSequenceRunning) StopAwardSequence();
    SetButtonsInteractable(false);
    secondsToFailsafe = 0.0f;
    goals.UpdateGoalsButtonBadgeIfNeeded();
}

void QDZGoalsController::ViewWasDismissed() {
    ForEachLayout([](QDZGoalsElements& argElements) {
        argElements.ForEachView([](QDZGoalView& argView) { argView.CleanUpImageData(); });
    });
    KRTPopup::ViewWasDismissed();
}

bool QDZGoalsController::HandleBackButtonPressed() {
    if (CurrentlyDisplayedElement()->parts.buttonDone->IsInteractable()) HandleDoneButtonClicked();
    return true;
}

void QDZGoalsController::HandleDoneButtonClicked() {
    if (Dismiss()) delOnDoneButtonPressed();
}

void QDZGoalsController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    const QDZGoalsElements* before = CurrentlyDisplayedElement();
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    // This function is called twice for every layout change.
    if (awardSequenceRunning && CurrentlyDisplayedElement() != before) HandleAwardAnimationSequenceInterrupted();
}

// --- Each frame ---

void QDZGoalsController::DoUpdate(KRTTimeVals argTimeVals) {
    UpdateTimeLeftLabel();
    sequencesQueue.DoUpdate(argTimeVals);
    if (secondsToFailsafe <= 0.0f) return;
    secondsToFailsafe -= argTimeVals.deltaGameTime;
    if (secondsToFailsafe <= 0.0f) SetButtonsInteractable(true);
}

void QDZGoalsController::UpdateTimeLeftLabel() {
    const int seconds = std::max(static_cast<int>(Goals().ApproxSecondsToRefreshTime()), 0);
    if (std::exchange(prevTimeLeftSeconds, seconds) == seconds) return;
    timeLeft = timeLeftLabelString;
    KRTLocalization::AppendTimeStringHours(seconds, timeLeft);
    ForEachLayout([&](QDZGoalsElements& argElements) { argElements.SetTimeLeft(timeLeft); });
}

// --- New goals ---

void QDZGoalsController::OnNewGoalsReady() {
    AddStep(Skipping::Allowed, [this](const Action& argOnDone) { FlipToNextGoals(argOnDone); });
    if (sequencesQueue.IsSequencePlaying()) return;
    SetButtonsInteractable(false);
    sequencesQueue.BeginSequences({this, &QDZGoalsController::OnSequencesComplete});
}

// Flips the cards one after another. argOnDone is called when the last card has flipped in all layouts.
void QDZGoalsController::FlipToNextGoals(const Action& argOnDone) {
    QDZGoalsManager& goals = Goals();
    if (!goals.HasOldGoals()) return argOnDone();
    const int slots = goals.NumGoalSlots();
    const auto isSeen = [&](int argSlot) {
        const QDZGoal* goal = goals.GetActiveGoalAtIndex(argSlot);
        return goal && goal->CurrentGoalState() == State::AwardedAndSeen;
    };
    bool hasBonus = true;
    for (int slot = 0; slot < QDZGoalsManager::NON_STAR_GOAL_SLOTS; ++slot) hasBonus &= isSeen(slot);
    ForEachLayout([&](QDZGoalsElements& argElements) {
        for (int slot = 0; slot < slots; ++slot) argElements.SetGoalChecked(slot, isSeen(slot), true);
        argElements.SetBonusAchieved(hasBonus, true);
    });

    const auto flipsLeft = std::make_shared<std::size_t>(GetInstancedLayouts().size());
    const Action onLastFlipped{this, [this, flipsLeft, argOnDone] {
                                   if (--*flipsLeft > 0) return;
                                   OnFlipToNextGoalsCompleted();
                                   argOnDone();
                               }};
    for (int slot = 0; slot < slots; ++slot) {
        const Action onFlipped = slot == slots - 1 ? onLastFlipped : nullptr;
        const Ref<QDZGoal> goal = goals.GetActiveGoalAtIndex(slot);
        KRTTimerManager::instance->StartCountdownTimer(
            kSecondsBetweenFlips * static_cast<float>(slot),
            {this, [this, slot, goal, onFlipped](KRTTimerBase&) {
                 ForEachLayout([&](QDZGoalsElements& argElements) {
                     QDZGoalView* card = argElements.GetGoalViewAtIndex(slot);
                     argElements.ScrollToGoalAtIndex(
                         slot, true,
                         {card, [card, goal, onFlipped] { card->AnimateModelToNew(goal.Get(), onFlipped); }}, true);
                 });
             }});
    }
    goals.ClearOldGoals();
    goals.UpdateGoalsButtonBadgeIfNeeded();
    goals.DismissNewGoalsToasts();
}

void QDZGoalsController::ScrollToNextRelevantGoal() {
    for (const State wanted : {State::InProgress, State::Achieved}) {
        for (int slot = 0; slot < Goals().NumGoalSlots(); ++slot) {
            const QDZGoal* goal = Goals().GetActiveGoalAtIndex(slot);
            if (!goal || goal->CurrentGoalState() != wanted) continue;
            if (slot == 0) return;
            return ForEachLayout([=](QDZGoalsElements& argElements) { argElements.ScrollToGoalAtIndex(slot, true); });
        }
    }
}

void QDZGoalsController::RequestTutorial(const Action& argOnClosed) {
    onTutorialRequested.HasListeners() ? onTutorialRequested.Trigger(argOnClosed) : argOnClosed();
}

// --- Playing for a goal ---

void QDZGoalsController::HandlePlayButtonClicked(int argSlot) {
    if (!Goals().IsGameInProgress()) return DealGoalGame(argSlot);
    const QDZGoal* goal = Goals().GetActiveGoalAtIndex(argSlot);
    const bool isGameForGoal = Goals().IsSpecificDealRequiredForGoal(goal) && Goals().IsCurrentGameValidForGoal(goal);
    AskPlayer(LocKey::QDZ_DEAL_IN_PROGRESS_TITLE,
              isGameForGoal ? LocKey::QDZ_GOAL_DEAL_IN_PROGRESS_MESSAGE : LocKey::QDZ_DEAL_IN_PROGRESS_MESSAGE,
              "img_messagebox_warning", isGameForGoal ? LocKey::QDZ_REDEAL : LocKey::QDZ_NEW_DEAL,
              {this, [this, argSlot] { DealGoalGame(argSlot); }});
}

void QDZGoalsController::DealGoalGame(int argSlot) {
    Dismiss();
    onCloseToDealGoalGame.Trigger();
    // The goal may have been replaced at midnight, while the player was asked whether to end the current game.
    QDZGoal* goal = Goals().GetActiveGoalAtIndex(argSlot);
    if (!goal) return;
    Goals().onGameStartedFromGoal.Trigger(*goal);
    Goals().DealGameForGoal(*goal);
    // The goals may have been opened from the map of an event, which would cover the game.
    KRTUIManager& ui = *KRTUIManager::instance;
    if (auto* map = ui.GetShowingUI<QDZISagaMapScreen>()) ui.DismissView(map);
}

// --- Skipping a goal ---

bool QDZGoalsController::ShouldShowSkipInProgressGoalPrompt(int argSlot) const {
    const QDZGoal* goal = Goals().GetActiveGoalAtIndex(argSlot);
    return goal && goal->HasActiveProgress();
}

void QDZGoalsController::HandleSkipButtonClicked(int argSlot) {
    if (ShouldShowSkipInfoPrompt())
        ShowSkipInfoPrompt(argSlot);
    else if (ShouldShowSkipInProgressGoalPrompt(argSlot))
        ShowSkipInProgressGoalPrompt(argSlot);
    else
        SkipGoal(argSlot);
}

void QDZGoalsController::ShowSkipInfoPrompt(int argSlot) {
    AskPlayer(LocKey::QDZ_GOAL_SKIP_TITLE, LocKey::QDZ_GOAL_SKIP_MESSAGE_UNLIMITED, "img_messagebox_skip",
              LocKey::QDZ_YES, SkipActionForCurrentGoal(argSlot));
}

void QDZGoalsController::ShowSkipInProgressGoalPrompt(int argSlot) {
    AskPlayer(LocKey::QDZ_GOAL_SKIP_IN_PROGRESS_TITLE, LocKey::QDZ_GOAL_SKIP_IN_PROGRESS_MESSAGE,
              "img_messagebox_warning", LocKey::QDZ_GOAL_SKIP_IN_PROGRESS_CONFIRM_BUTTON,
              SkipActionForCurrentGoal(argSlot));
}

Action QDZGoalsController::SkipActionForCurrentGoal(int argSlot) {
    const Ref<QDZGoal> goal = Goals().GetActiveGoalAtIndex(argSlot);
    return {this, [this, argSlot, goal] {
                if (goal && Goals().GetActiveGoalAtIndex(argSlot) == goal) SkipGoal(argSlot);
            }};
}

void QDZGoalsController::SkipGoal(int argSlot) {
    if (std::ranges::any_of(GetInstancedLayouts(), [](const auto& elements) { return elements->IsScrolling(); }))
        return;
    Goals().SkipGoalAtIndex(argSlot);
    const Ref<QDZGoal> goal = Goals().GetActiveGoalAtIndex(argSlot);
    ForEachLayout([&](QDZGoalsElements& argElements) {
        QDZGoalView* card = argElements.GetGoalViewAtIndex(argSlot);
        argElements.ScrollToGoalAtIndex(argSlot, true, {card, [card, goal] { card->AnimateModelToNew(goal.Get()); }});
    });
}

}  // namespace QDZ
