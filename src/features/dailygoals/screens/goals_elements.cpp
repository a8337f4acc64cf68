#include "features/dailygoals/screens/goals_elements.h"

#include "features/dailygoals/goals_manager.h"
#include "tween/color_tweeners.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/scroll_view_functions.h"

#include <utility>

namespace QDZ {

namespace {

constexpr float kScrollSeconds = 0.25f;
constexpr float kPlaceInterval = 0.16f;  // seconds between the glows of two places
constexpr float kTickDelay = 0.083f;
constexpr float kPlaceGlowSeconds = 0.5f, kBonusGlowSeconds = 0.66f;
constexpr float kBonusFadeDelay = 0.66f, kBonusGlowDelay = 0.916f;
constexpr Color kWhite{1.0f, 1.0f, 1.0f, 1.0f}, kTransparent{1.0f, 1.0f, 1.0f, 0.0f};

}  // namespace

QDZGoalsElements::QDZGoalsElements(const Parts& argParts)
    : KRTMultiLayoutElementBase(argParts.screen),
      parts(argParts),
      bonusIncompleteTimerTextColor(argParts.textCountdownTimer->GetColor()),
      goalProgressBarBackgroundColor(argParts.goalProgressBarBackground->GetColor()) {}

void QDZGoalsElements::Init() {
    if (!QDZGoalsManager::instance) return;
    for (const Ref<Label>& amount : parts.bonusAmountTexts)
        amount->SetText(std::to_string(QDZGoalsManager::instance->BonusExperience()));
    Refresh();
}

void QDZGoalsElements::Refresh() {
    if (!QDZGoalsManager::IsGoalsEnabled()) return;
    const QDZGoalsManager& goals = *QDZGoalsManager::instance;
    bool hasBonus = true;  // the star goal does not count for it
    ForEachView([&](QDZGoalView& argView) {
        const int slot = argView.parts.goalIndex;
        QDZGoal* goal = goals.HasOldGoals() ? goals.GetOldGoalAtIndex(slot) : goals.GetActiveGoalAtIndex(slot);
        if (!goal) return;
        const bool isSeen = goal->CurrentGoalState() == QDZGoal::GoalState::AwardedAndSeen;
        argView.LoadModelImmediate(goal);
        SetGoalChecked(slot, isSeen, false);
        hasBonus &= isSeen || goal->isStarGoal;
    });
    SetBonusAchieved(hasBonus, false);
}

// --- Completion ---

void QDZGoalsElements::SetGoalChecked(int argSlot, bool argIsChecked, bool argAnimated) {
    if (!GetGoalViewAtIndex(argSlot)) return;
    QDZGoalTick& place = *parts.places[static_cast<std::size_t>(argSlot)].tick;
    if (argAnimated)
        place.FadeTo(argIsChecked, LOOK_DURATION);
    else if (place.IsChecked() != argIsChecked)
        place.SetChecked(argIsChecked);
}

void QDZGoalsElements::SetBonusAchieved(bool argIsAchieved, bool argAnimated, Action argOnDone) {
    QDZGoalTick& bonus = *parts.bonus.tick;
    if (bonus.IsChecked() == argIsAchieved) return;
    for (const KRTTweenerPtr& running : std::exchange(colorTweeners, {})) running->EndTween(false, false);

    const float seconds = argAnimated ? LOOK_DURATION : 0.0f;
    constexpr auto kEasing = KRTTweenEasing::IOSEaseInOut;
    const auto recolor = [&](Graphic& argGraphic, Color argOpen, Color argReached) {
        colorTweeners.push_back(KRTUIGraphicColorTweener::GetPooledTween(argIsAchieved ? argOpen : argReached,
                                                                         argIsAchieved ? argReached : argOpen,
                                                                         &argGraphic, seconds, 0.0f, kEasing));
    };
    recolor(*parts.textCountdownTimer, bonusIncompleteTimerTextColor, parts.bonusCompleteTimerTextColor);
    recolor(*parts.goalProgressBarBackground, goalProgressBarBackgroundColor, parts.bonusCompleteProgressBarColor);
    colorTweeners.push_back(
        KRTCanvasGroupAlphaTweener::GetPooledTween(argIsAchieved ? 1.0f : 0.0f, argIsAchieved ? 0.0f : 1.0f,
                                                   parts.bonusIncompleteBackground.Get(), seconds, 0.0f, kEasing));
    if (argAnimated) {
        for (const KRTTweenerPtr& tweener : colorTweeners) tweener->Start();
        bonus.FadeTo(argIsAchieved, seconds, std::move(argOnDone));
    } else {
        for (const KRTTweenerPtr& tweener : colorTweeners) tweener->EndTween(true, false);
        bonus.SetChecked(argIsAchieved);
        argOnDone();
    }
}

// --- Celebrations ---

void QDZGoalsElements::AnimateGoalCompletion(int argSlot, Action argOnDone) {
    parts.places[static_cast<std::size_t>(argSlot)].tick->AnimateCompletion();
    GetGoalViewAtIndex(argSlot)->AnimateGoalCompletion(std::move(argOnDone));
}

void QDZGoalsElements::CancelAnimateGoalCompletion(int argSlot, bool argPerformCallback) {
    parts.places[static_cast<std::size_t>(argSlot)].tick->CancelCompletion(false);
    GetGoalViewAtIndex(argSlot)->CancelAnimateGoalCompletion(argPerformCallback);
}

void QDZGoalsElements::AnimateGlowFX(const QDZGoalPlace& argPlace, float argSeconds, float argDelay) {
    constexpr auto kEasing = KRTTweenEasing::IOSEaseInOut;
    const auto shine = [&](const Ref<Image>& argLight, Vec3 argFrom, Vec3 argTo, float argGrowth, float argFade) {
        const auto grow =
            KRTScaleTweener::GetPooledTween(argFrom, argTo, &argLight->GetNode(), false, argGrowth, argDelay, kEasing);
        grow->onTweenBegan.Add({argLight.Get(), [light = argLight.Get()] {
                                    light->SetColor(kWhite);
                                    light->GetNode().SetActive(true);
                                }});
        const auto fade = KRTUIGraphicColorTweener::GetPooledTween(
            kWhite, kTransparent, argLight.Get(), argFade, argDelay + 0.32f * argSeconds, kEasing,
            Action(argLight.Get(), [light = argLight.Get()] { light->GetNode().SetActive(false); }));
        grow->Start();
        fade->Start();
        bonusGlowScaleTweeners.push_back(grow);
        bonusGlowGraphicColorTweeners.push_back(fade);
    };
    shine(argPlace.radialGlow, {1.0f, 1.0f, 1.0f}, {6.0f, 6.0f, 1.0f}, 0.66f * argSeconds, 0.32f * argSeconds);
    shine(argPlace.starGlow, {0.0f, 0.0f, 0.0f}, {4.0f, 4.0f, 1.0f}, argSeconds, 0.66f * argSeconds);
}

void QDZGoalsElements::AnimateBonusAchieved(Action argOnDone) {
    CancelAnimateBonusAchieved(false);
    float delay = 0.0f;
    for (const QDZGoalPlace& place : parts.places) {
        AnimateGlowFX(place, kPlaceGlowSeconds, delay);
        place.tick->Pulse(delay + kTickDelay);
        delay += kPlaceInterval;
    }
    AnimateGlowFX(parts.bonus, kBonusGlowSeconds, kBonusGlowDelay);
    bonusFadeTimer = std::make_shared<KRTCountdownTimer>(
        kBonusFadeDelay, KRTTimerBase::OnTimerCompleteCallback(this, [this, argOnDone](KRTTimerBase&) {
            bonusFadeTimer.reset();
            SetBonusAchieved(true, true, argOnDone);
        }));
    bonusFadeTimer->Start();
    const QDZGoalAudioHooks* sounds = QDZGoalsManager::AudioHooks();
    if (sounds && GetNode().IsActive()) sounds->goalBonus.Play();
}

void QDZGoalsElements::CancelAnimateBonusAchieved(bool argUseOnCompleteCallback) {
    for (const QDZGoalPlace& place : parts.places) place.tick->EndPulse(false);
    for (const KRTTweenerPtr& running : std::exchange(bonusGlowScaleTweeners, {})) running->EndTween(true, false);
    for (const KRTTweenerPtr& running : std::exchange(bonusGlowGraphicColorTweeners, {})) running->EndTween(true, true);
    const std::shared_ptr<KRTTimerBase> timer = std::exchange(bonusFadeTimer, nullptr);
    if (!timer) return;
    argUseOnCompleteCallback ? timer->StopAndCallCompleteDelegate() : timer->Stop();
}

// --- Cards ---

QDZGoalView* QDZGoalsElements::GetGoalViewAtIndex(int argSlot) const {
    const auto slot = static_cast<std::size_t>(argSlot);
    return argSlot >= 0 && slot < parts.goalViews.size() ? parts.goalViews[slot].Get() : nullptr;
}

void QDZGoalsElements::ScrollToGoalAtIndex(int argSlot, bool argAnimated, Action argOnDone, bool argAlwaysDelay) {
    CancelScrollToGoal(true);
    RectNode& content = *parts.goalScrollRect->Content();
    const Vec2 from = content.AnchoredPosition();
    // Positioning requires vertical scrolling, which may be disabled for the player.
    const bool mayScroll = std::exchange(parts.goalScrollRect->parts.vertical, true);
    const Vec2 to = ScrollViewExtensions::AutoPositionToItem(*parts.goalScrollRect,
                                                             GetGoalViewAtIndex(argSlot)->GetRect(), {}, true);
    parts.goalScrollRect->parts.vertical = mayScroll;
    if (!argAlwaysDelay && !(argAnimated && (to - from).Length() >= 1.0f)) return argOnDone();
    scrollTweener = KRTAnchoredPositionTweener::GetPooledTween(
        from, to, &content, kScrollSeconds, 0.0f, KRTTweenEasing::IOSEaseInOut, Action(this, [this, argOnDone] {
            scrollTweener = nullptr;
            argOnDone();
        }));
    scrollTweener->Start();
}

void QDZGoalsElements::CancelScrollToGoal(bool argPerformCallback) {
    if (const KRTTweenerPtr running = std::exchange(scrollTweener, nullptr))
        running->EndTween(true, argPerformCallback);
}

void QDZGoalsElements::SetAllButtonsInteractable(bool argIsInteractable) {
    parts.buttonDone->SetInteractable(argIsInteractable);
    if (parts.infoButton) parts.infoButton->SetInteractable(argIsInteractable);
    ForEachView([&](QDZGoalView& argView) { argView.SetButtonsInteractable(argIsInteractable); });
    parts.goalScrollRect->parts.vertical = argIsInteractable;
    parts.goalScrollRect->StopMovement();
}

}  // namespace QDZ
