#pragma once

#include "audio/audio_hook.h"
#include "features/dailygoals/screens/goal_tick.h"
#include "features/goals/goal.h"
#include "platform/draw/image.h"
#include "platform/text/label.h"
#include "ui/horizontal_fill.h"
#include "ui/tmp_button.h"

namespace QDZ {

// The card of a goal: its description, reward and progress, or that it is achieved. The card can flip to another goal,
// and is covered by a veil while other cards are more important.
class QDZGoalView : public Component {
public:
    // The contents of the incomplete or the complete look.
    struct Look {
        Ref<Label> description;
        Ref<Image> image;  // in a layout group; its width is set from the picture
        Ref<Label> reward;
    };
    struct Parts {
        int goalIndex = 0;  // the slot of the goal
        Ref<QDZGoalTick> tick = {};
        Look incomplete = {}, complete = {};
        Ref<Node> parentProgress;
        Ref<Label> textProgress;
        Ref<KRTHorizontalFill> sliderProgress;
        Ref<Node> coinIconTransform = {};  // where the reward's flight starts
        Ref<KRTTMPButton> buttonSkip, buttonPlay;
        Ref<CanvasGroup> flipRootTransform = {};  // if null, the card changes at once
        float flipAnimationTime = 0.36f;          // in seconds, for both halves together
        Ref<CanvasGroup> disableOverlay = {};     // inactive at first
    };

    explicit QDZGoalView(const Parts& argParts) : parts(argParts) {}

    QDZGoal* Model() const { return model.Get(); }
    void LoadModelImmediate(QDZGoal* argGoal);
    void ReloadViewFromModel();

    // Flips the card to another goal. If argGoal is null, it shows the current goal again.
    void AnimateModelToNew(QDZGoal* argGoal, Action argOnFlipped = nullptr);

    void SetViewChecked(bool argIsChecked) { parts.tick->SetChecked(argIsChecked); }
    void AnimateGoalCompletion(Action argOnDone);
    void CancelAnimateGoalCompletion(bool argPerformCallback) { parts.tick->CancelCompletion(argPerformCallback); }

    void SetViewEnabled(bool argIsEnabled, bool argAnimate);
    void SetButtonsInteractable(bool argIsInteractable);
    void SetSkipButtonInteractable(bool argIsInteractable) { parts.buttonSkip->SetInteractable(argIsInteractable); }
    void SetPlayButtonInteractable(bool argIsInteractable) { parts.buttonPlay->SetInteractable(argIsInteractable); }
    void SetSkipButtonVisible(bool argIsVisible) { parts.buttonSkip->GetNode().SetActive(argIsVisible); }
    void SetPlayButtonVisible(bool argIsVisible) { parts.buttonPlay->GetNode().SetActive(argIsVisible); }
    void SetTMPSpriteAssetForDescText(const std::shared_ptr<const SpriteSet>& argSprites);
    void CleanUpImageData();

    bool isMuted = false;

    const Parts parts;

private:
    void EndFlip();
    void PlaySound(const KRTAudioHook& argSound) const;

    Ref<QDZGoal> model;
    KRTTweenerPtr flip, overlayFade;
    Action onFlipped;
    bool isEnabled = true;
};

}  // namespace QDZ
