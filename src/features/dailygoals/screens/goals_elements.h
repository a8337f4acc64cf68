#pragma once

#include "app/timer.h"
#include "features/dailygoals/screens/goal_view.h"
#include "platform/ui/scroll_view.h"
#include "ui/multi_layout_element.h"

#include <memory>
#include <string_view>
#include <vector>

namespace QDZ {

// A goal's place in the row, or that of the bonus, with two hidden lights behind it for a celebration.
struct QDZGoalPlace {
    Ref<QDZGoalTick> tick;
    Ref<Image> radialGlow, starGlow;
};

// One variant of the goals screen: a row with a place for each goal, the day's bonus and the time that is left, and
// below it the goals' cards, which scroll.
class QDZGoalsElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;

        // The row. Time and background have other colours once the bonus is reached.
        Ref<Label> textCountdownTimer;
        Color bonusCompleteTimerTextColor;
        Ref<Image> goalProgressBarBackground;
        Color bonusCompleteProgressBarColor;
        Ref<CanvasGroup> bonusIncompleteBackground;  // fades away
        std::vector<QDZGoalPlace> places;
        QDZGoalPlace bonus;
        std::vector<Ref<Label>> bonusAmountTexts;
        Ref<Node> bonusCoinIconTransform;  // here the bonus' flight starts

        Ref<ScrollView> goalScrollRect;
        std::vector<Ref<QDZGoalView>> goalViews;  // by place
        Ref<KRTTMPButton> buttonDone, infoButton;
    };
    static constexpr float LOOK_DURATION = 1.083f;  // of a place or the bonus that turns without a tick

    explicit QDZGoalsElements(const Parts& argParts);

    virtual void Init();
    void Refresh();  // the day before, as long as it hasn't been seen to end
    void SetTimeLeft(std::string_view argText) { parts.textCountdownTimer->SetText(argText); }

    // --- What is reached. Nothing happens, and nobody is called, where it looks so already ---
    virtual void SetGoalChecked(int argSlot, bool argIsChecked, bool argAnimated);
    virtual void SetBonusAchieved(bool argIsAchieved, bool argAnimated, Action argOnDone = nullptr);

    // --- Celebrations. Cut short they end as they would have, with their callback only where asked ---
    virtual void AnimateGoalCompletion(int argSlot, Action argOnDone);
    void CancelAnimateGoalCompletion(int argSlot, bool argPerformCallback);
    virtual void AnimateBonusAchieved(Action argOnDone);
    virtual void CancelAnimateBonusAchieved(bool argUseOnCompleteCallback);

    // --- Cards ---
    QDZGoalView* GetGoalViewAtIndex(int argSlot) const;
    template <typename Call>
    void ForEachView(Call argCall) const {
        for (const Ref<QDZGoalView>& view : parts.goalViews) argCall(*view);
    }
    // Always calls back: at once where the card stands there already, unless a delay is wanted all the same.
    void ScrollToGoalAtIndex(int argSlot, bool argAnimated, Action argOnDone = nullptr, bool argAlwaysDelay = false);
    void CancelScrollToGoal(bool argPerformCallback);
    bool IsScrolling() const { return scrollTweener != nullptr; }

    void SetAllButtonsInteractable(bool argIsInteractable);

    const Parts parts;

private:
    void AnimateGlowFX(const QDZGoalPlace& argPlace, float argSeconds, float argDelay);

    Color bonusIncompleteTimerTextColor, goalProgressBarBackgroundColor;
    std::vector<KRTTweenerPtr> colorTweeners;  // of time and background
    std::vector<KRTTweenerPtr> bonusGlowScaleTweeners, bonusGlowGraphicColorTweeners;
    std::shared_ptr<KRTTimerBase> bonusFadeTimer;
    KRTTweenerPtr scrollTweener;
};

}  // namespace QDZ
