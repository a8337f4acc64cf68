#pragma once

#include "app/sequence_queue.h"
#include "features/dailygoals/goals_manager.h"
#include "features/dailygoals/screens/goals_elements.h"
#include "ui/popup.h"

#include <string>

namespace QDZ {

// Shows the day's goals, and step by step what has happened since it was last seen: goals that were reached earn their
// experience, the day's bonus comes, the goals of a new day take the place of the old ones. Its buttons wait for that,
// though not for ever.
//
//   auto screen = ui.InstantiateMultiLayoutUI(kGoalsTemplate);
//   Listen(screen->onTutorialRequested, &Game::ShowGoalsTutorial);
//   ui.ShowView(screen);
class QDZGoalsController : public KRTPopup<QDZGoalsElements, KRTIFullScreenCover> {
public:
    using KRTPopup::KRTPopup;

    Action delOnDoneButtonPressed;
    KRTEvent<> onCloseToDealGoalGame;
    KRTEvent<const Action&> onTutorialRequested;  // whoever shows it calls back when it has closed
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
    bool ShouldShowSkipInProgressGoalPrompt(int argSlot) const;  // something would be lost
    virtual void ShowSkipInfoPrompt(int argSlot);
    virtual void ShowSkipInProgressGoalPrompt(int argSlot);
    virtual void AddGoalAwardAnimationToSequences(bool argIsAwardingOldGoals);

    void SkipGoal(int argSlot);

private:
    using Step = KRTSequenceableAction;
    enum class Skipping { Never, Allowed };

    void AddStep(Skipping argSkipping, Step::SequencedAction argAction, Step::CleanupAction argCleanup = nullptr);
    void AddAwardSteps(int argSlot, const Ref<QDZGoal>& argGoal, bool argIsAwardingOldGoals);
    void AddBonusStep();
    void ShowReward(const Ref<Node>& argFrom, const Action& argOnDone);
    void TakeReward(bool argWasInterrupted);
    void SetCardEnabled(int argSlot, bool argIsEnabled, bool argAnimate);
    void LeaveAwards();
    void HandleAwardAnimationSequenceInterrupted();

    void FlipToNextGoals(const Action& argOnDone);
    void ScrollToNextRelevantGoal();
    void RequestTutorial(const Action& argOnClosed);
    void OnNewGoalsReady();
    void OnSequencesComplete() { SetButtonsInteractable(true); }

    void HandleDoneButtonClicked();
    void HandlePlayButtonClicked(int argSlot);
    void DealGoalGame(const Ref<QDZGoal>& argGoal);
    void UpdateTimeLeftLabel();

    KRTSequenceQueue sequencesQueue;
    bool awardSequenceRunning = false;
    std::string timeLeftLabelString, timeLeft;  // in front of the time, and both together
    int prevTimeLeftSeconds = -1;
    float secondsToFailsafe = 0.0f;  // then the buttons work, whatever still plays
};

// "goals/screen"
extern const Template<QDZGoalsController> kGoalsTemplate;

}  // namespace QDZ
