#pragma once

#include "app/sequence_queue.h"
#include "features/dailygoals/goals_manager.h"
#include "features/dailygoals/screens/goals_elements.h"
#include "ui/popup.h"

#include <string>

namespace QDZ {

// Shows the daily goals. First it plays what has happened since the last visit, step by step: the awards of achieved
// goals, the daily bonus, and new goals that replace the old ones. The buttons are disabled meanwhile, but only for a
// limited time.
//
//   auto screen = ui.InstantiateMultiLayoutUI(kGoalsTemplate);
//   Listen(screen->onTutorialRequested, &Game::ShowGoalsTutorial);
//   ui.ShowView(screen);
class QDZGoalsController : public KRTPopup<QDZGoalsElements, KRTIFullScreenCover> {
public:
    using KRTPopup::KRTPopup;

    Action delOnDoneButtonPressed;
    KRTEvent<> onCloseToDealGoalGame;
    KRTEvent<const Action&> onTutorialRequested;  // the listener calls the action when the tutorial has closed
    bool shouldAwardGoalsIfNeeded = true;

    void SetTimeLeftLabelString(std::string argText) { timeLeftLabelString = std::move(argText) + " "; }
    void SetButtonsInteractable(bool argIsInteractable);
    void SetSkipButtonsVisible(bool argIsVisible);
    void SetPlayButtonsVisible(bool argIsVisible);
    void SetTMPSpriteAssetForDescText(const std::shared_ptr<const SpriteSet>& argSprites);

    // --- For the view stack ---
    void ViewWillBeShown() override;
    void ViewWasShown() override;
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override;
    bool IsCovering() const override { return KRTPopup::IsCovering(); }
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void SetUpElements(QDZGoalsElements& argElements) override;

    virtual void OnFlipToNextGoalsCompleted() {}
    virtual void HandleSkipButtonClicked(int argSlot);
    bool ShouldShowSkipInfoPrompt() const { return !QDZGoalsManager::instance->HasEverSkippedGoal(); }
    bool ShouldShowSkipInProgressGoalPrompt(int argSlot) const;  // true if progress would be lost
    virtual void ShowSkipInfoPrompt(int argSlot);
    virtual void ShowSkipInProgressGoalPrompt(int argSlot);
    virtual void AddGoalAwardAnimationToSequences(bool argIsAwardingOldGoals);

    void SkipGoal(int argSlot);
    // Returns an action that skips the current goal, unless it has been replaced by then, for example at midnight.
    Action SkipActionForCurrentGoal(int argSlot);

private:
    using Step = KRTSequenceableAction;
    enum class Skipping { Never, Allowed };

    void AddStep(Skipping argSkipping, Step::SequencedAction argAction, Step::CleanupAction argCleanup = nullptr);
    void AddAwardSteps(int argSlot, const Ref<QDZGoal>& argGoal, bool argIsAwardingOldGoals);
    void AddBonusStep();
    void ShowReward(const Ref<Node>& argFrom, const Action& argOnDone);
    void HandleRewardShown(bool argWasInterrupted);
    void SetCardEnabled(int argSlot, bool argIsEnabled, bool argAnimate);
    void StopAwardSequence();
    void HandleAwardAnimationSequenceInterrupted();

    void FlipToNextGoals(const Action& argOnDone);
    void ScrollToNextRelevantGoal();
    void RequestTutorial(const Action& argOnClosed);
    void OnNewGoalsReady();
    void OnSequencesComplete() { SetButtonsInteractable(true); }

    void HandleDoneButtonClicked();
    void HandlePlayButtonClicked(int argSlot);
    void DealGoalGame(int argSlot);
    void UpdateTimeLeftLabel();

    KRTSequenceQueue sequencesQueue;
    bool awardSequenceRunning = false;
    std::string timeLeftLabelString, timeLeft;  // the text before the time, and both together
    int prevTimeLeftSeconds = -1;
    float secondsToFailsafe = 0.0f;  // after this time the buttons are enabled, even if an animation is still playing
};

// "goals/screen"
extern const Template<QDZGoalsController> kGoalsTemplate;

}  // namespace QDZ
