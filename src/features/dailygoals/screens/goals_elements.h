#pragma once

#include "app/timer.h"
#include "features/dailygoals/screens/goal_view.h"
#include "platform/ui/scroll_view.h"
#include "ui/multi_layout_element.h"

#include <memory>
#include <string_view>
#include <vector>

namespace QDZ {

// The place of a goal or of the bonus in the row, with two hidden glow images for celebrations.
struct QDZGoalPlace {
    Ref<QDZGoalTick> tick;
    Ref<Image> radialGlow, starGlow;
};

// One layout of the goals screen: a row with a place for each goal, the daily bonus and the remaining time, and below
// it the scrolling cards of the goals.
class QDZGoalsElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;

        // The row. The time and the background change their colours when the bonus is reached.
        Ref<Label> textCountdownTimer;
        Color bonusCompleteTimerTextColor;
        Ref<Image> goalProgressBarBackground;
        Color bonusCompleteProgressBarColor;
        Ref<CanvasGroup> bonusIncompleteBackground;  // fades out
        std::vector<QDZGoalPlace> places;
        QDZGoalPlace bonus;
        std::vector<Ref<Label>> bonusAmountTexts;
        Ref<Node> bonusCoinIconTransform;  // where the flight of the bonus starts

        Ref<ScrollView> goalScrollRect;
        std::vector<Ref<QDZGoalView>> goalViews;  // by slot
        Ref<KRTTMPButton> buttonDone, infoButton;
    };
    static constexpr float LOOK_DURATION = 1.083f;  // of animated changes by SetGoalChecked and SetBonusAchieved

    explicit QDZGoalsElements(const Parts& argParts);

    virtual void Init();
    void Refresh();  // shows the old goals if there are any, otherwise the current ones
    void SetTimeLeft(std::string_view argText) { parts.textCountdownTimer->SetText(argText); }

    // --- Completion. These do nothing, and call no callback, if the state is already shown ---
    virtual void SetGoalChecked(int argSlot, bool argIsChecked, bool argAnimated);
    virtual void SetBonusAchieved(bool argIsAchieved, bool argAnimated, Action argOnDone = nullptr);

    // --- Celebrations. Cancelling one ends its effects; the flag decides whether its callback is still called ---
    virtual void AnimateGoalCompletion(int argSlot, Action argOnDone);
    void CancelAnimateGoalCompletion(int argSlot, bool argPerformCallback);
    virtual void AnimateBonusAchieved(Action argOnDone);
    virtual void CancelAnimateBonusAchieved(bool argUseOnCompleteCallback);  // the flag is ignored once the bonus fades

    // --- Cards ---
    QDZGoalView* GetGoalViewAtIndex(int argSlot) const;
    template <typename Call>
    void ForEachView(Call argCall) const {
        for (const Ref<QDZGoalView>& view : parts.goalViews) argCall(*view);
    }
    // Calls argOnDone after the animation, or at once if there is none. With argAlwaysDelay, it always takes the time
    // of an animation.
    void ScrollToGoalAtIndex(int argSlot, bool argAnimated, Action argOnDone = nullptr, bool argAlwaysDelay = false);
    void CancelScrollToGoal(bool argPerformCallback);
    bool IsScrolling() const { return scrollTweener != nullptr; }

    void SetAllButtonsInteractable(bool argIsInteractable);

    const Parts parts;

private:
    void AnimateGlowFX(const QDZGoalPlace& argPlace, float argSeconds, float argDelay);

    Color bonusIncompleteTimerTextColor, goalProgressBarBackgroundColor;
    std::vector<KRTTweenerPtr> colorTweeners;  // for the time and the backgrounds
    std::vector<KRTTweenerPtr> bonusGlowScaleTweeners, bonusGlowGraphicColorTweeners;
    std::shared_ptr<KRTTimerBase> bonusFadeTimer;
    KRTTweenerPtr scrollTweener;
};

}  // namespace QDZ
