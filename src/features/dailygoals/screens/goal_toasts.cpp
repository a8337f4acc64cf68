#include "features/dailygoals/screens/goal_toasts.h"

#include "app/timer.h"
#include "features/dailygoals/goals_manager.h"
#include "screens/standard_ui_manager.h"
#include "tween/color_tweeners.h"
#include "tween/curve_tweeners.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <utility>

namespace QDZ {

namespace {

constexpr float kAboveToolbar = 40.0f;  // in canvas units
constexpr float SLIDE_ANIMATION_DURATION = 1.0f / 3.0f;
constexpr float BOUNCE_DURATION = 0.26666667f;
constexpr float POST_BOUNCE_DELAY = 0.05f;
constexpr float GO_TO_GOALBUTTON_ANIMATION_DURATION = 0.5f;
constexpr float ANIMATION_DELAY = 2.35f;  // after the toast has appeared
constexpr float FADE_DELAY = 0.4f, FADE_DURATION = 0.1f;

Vec3 MiddleOf(const Node& argNode) {
    const RectNode* rect = argNode.AsRect();
    return rect ? rect->WorldPoint({0.5f, 0.5f}) : argNode.Position();
}

}  // namespace

float QDZGoalToastElement::GetDesiredYPos() const {
    const float above = QDZStandardUIManager::QdzInstance()->GetToolbarTop() + kAboveToolbar;
    const bool isToolbarVertical = above > GetRect().Size().y / 2.0f;
    return isToolbarVertical ? QDZToastElements::GetDesiredYPos() + KRTUIManager::safeAreaBottomOffset : above;
}

// --- Achieved goal ---

void QDZGoalProgressToastElement::ConfigToast(const QDZToastBaseConfig& argConfig) {
    QDZGoalToastElement::ConfigToast(argConfig);
    const auto* goal = dynamic_cast<const QDZGoalsProgressToastConfig*>(&argConfig);
    if (!goal) return;
    const int number = std::clamp(goal->goalNumber, 1, QDZGoalsManager::MAX_NUM_GOAL_SLOTS);
    const QDZGoalColors& colors = look.goalColors;
    const std::array byNumber{colors.goal1Color, colors.goal2Color, colors.goal3Color, colors.goal4Color};
    for (const Ref<Image>& image : look.colorImages) image->SetColor(byNumber[static_cast<std::size_t>(number - 1)]);
    const bool showsStar = look.starGoalImage && goal->isStarGoal;
    look.goalNumberLabel->SetText(std::to_string(number));
    look.goalNumberLabel->GetNode().SetActive(!showsStar);
    if (look.starGoalImage) look.starGoalImage->GetNode().SetActive(showsStar);
}

// --- New goals ---

void QDZNewGoalToastElement::ConfigToast(const QDZToastBaseConfig& argConfig) {
    QDZGoalToastElement::ConfigToast(argConfig);
    parts.toastLabel->SetText(argConfig.text);
    look.group->SetAlpha(1.0f);
    if (const auto* goals = dynamic_cast<const QDZNewGoalsToastConfig*>(&argConfig))
        goalCheckmark = goals->targetGoalsIcon;
}

void QDZNewGoalToastElement::StartNewGoalBadgeAnimationAfterDelay() {
    animating = true;
    wait = std::make_shared<KRTCountdownTimer>(
        ANIMATION_DELAY, KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { DoSlideAnimation(); }));
    wait->Start();
}

// The animation ends early if a view opens, because the view covers the goals button.
bool QDZNewGoalToastElement::ContinuesAnimating() {
    const bool continues = animating && goalCheckmark && !KRTUIManager::instance->WillAnyViewBeShowing();
    if (!continues) CleanUpAnimations();
    return continues;
}

void QDZNewGoalToastElement::StartTweens(const std::vector<KRTTweenerPtr>& argTweens) {
    currentTweens = argTweens;
    for (const KRTTweenerPtr& tween : argTweens) tween->Start();
}

void QDZNewGoalToastElement::DoSlideAnimation() {
    if (!ContinuesAnimating()) return;
    for (Node* node : std::initializer_list<Node*>{look.maskContainer.Get(), look.textBar.Get(), look.checkCircle.Get(),
                                                   &parts.clickableArea->GetNode()}) {
        originalPositions.emplace_back(node, node->LocalPosition());
    }
    const float half = look.maskContainer->Size().x / 2.0f;
    const float distance = half - look.maskContainer->LocalPosition().x;
    const auto slide = [](RectNode& argNode, float argAcross, Action argThen = nullptr) {
        const Vec3 from = argNode.LocalPosition();
        return KRTPositionTweener::GetPooledTween(from, from + Vec3{argAcross, 0.0f, 0.0f}, &argNode, false,
                                                  SLIDE_ANIMATION_DURATION, 0.0f, KRTTweenEasing::Linear,
                                                  std::move(argThen));
    };
    // The text fades out first, because the checkmark moves across it.
    Label& words = *parts.toastLabel;
    StartTweens({KRTUIGraphicColorTweener::GetPooledTween(words.GetColor(), words.GetColor().WithAlpha(0.0f), &words,
                                                          SLIDE_ANIMATION_DURATION / 4.0f),
                 slide(*look.maskContainer, distance), slide(*look.checkCircle, 2.0f * distance),
                 slide(*look.textBar, -2.0f * distance,
                       {this, [this] {
                            look.openFace->SetActive(false);
                            look.closedFace->SetActive(true);
                            DoBounceAnimation(*look.checkImageTransform,
                                              {this, &QDZNewGoalToastElement::DoMoveToGoalButtonAnimation});
                        }})});
}

void QDZNewGoalToastElement::DoBounceAnimation(Node& argTarget, Action argThen) {
    if (!ContinuesAnimating()) return;
    const auto times = [](float argTime, float argFactor) {
        return KRTBounceTweener::Key{argTime, {argFactor, argFactor, argFactor}};
    };
    StartTweens({KRTBounceTweener::GetPooledTween(
        std::vector{times(0.0f, 1.0f), times(0.4375f, 1.35f), times(0.875f, 0.8f), times(1.0f, 1.0f)}, &argTarget,
        BOUNCE_DURATION, 0.0f, KRTTweenEasing::Linear, std::move(argThen))});
}

void QDZNewGoalToastElement::DoMoveToGoalButtonAnimation() {
    if (!ContinuesAnimating()) return;
    if (const QDZGoalAudioHooks* sounds = QDZGoalsManager::AudioHooks()) sounds->newGoalsFlyUp.Play();
    Node& area = parts.clickableArea->GetNode();
    const Vec3 from = area.Position();
    const Vec3 to = from + MiddleOf(*goalCheckmark) - MiddleOf(*look.checkCircle);
    const Vec3 between{Lerp(from.x, to.x, 0.25f), Lerp(from.y, to.y, 0.75f), to.z};
    StartTweens(
        {KRTBezierCurvePositionTweener::GetPooledTween(
             KRTBezierCurve(from, between, to), &area, true, GO_TO_GOALBUTTON_ANIMATION_DURATION, POST_BOUNCE_DELAY,
             KRTTweenEasing::QuadOut,
             Action(this,
                    [this] {
                        DoBounceAnimation(*goalCheckmark, {this, &QDZNewGoalToastElement::BadgeAndEndAnimation});
                        UpdateCheckMarkStatus();
                    })),
         KRTCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, look.group.Get(), FADE_DURATION, FADE_DELAY)});
}

void QDZNewGoalToastElement::BadgeAndEndAnimation() {
    if (QDZGoalsManager::instance) QDZGoalsManager::instance->SetGoalsButtonBadged(true);
    CleanUpAnimations();
}

void QDZNewGoalToastElement::CleanUpAnimations() {
    if (!std::exchange(animating, false)) return;
    UpdateCheckMarkStatus();
    if (const auto timer = std::exchange(wait, nullptr)) timer->Stop();
    for (const KRTTweenerPtr& running : std::exchange(currentTweens, {})) running->EndTween(true, false);
    look.group->SetAlpha(0.0f);
    for (const auto& [node, position] : std::exchange(originalPositions, {})) node->SetLocalPosition(position);
    parts.toastLabel->SetAlpha(1.0f);
    look.openFace->SetActive(true);
    look.closedFace->SetActive(false);
}

void QDZNewGoalToastController::OnAnimatedIn() {
    Shown().StartNewGoalBadgeAnimationAfterDelay();
}

void QDZNewGoalToastController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    ForEachLayout(
        [](QDZToastElements& argElements) { static_cast<QDZNewGoalToastElement&>(argElements).CleanUpAnimations(); });
    QDZToastController::HandleLayoutChanged(argCurrentLayout);
}

void QDZNewGoalToastController::Disable() {
    if (CurrentlyDisplayedElement()) Shown().CleanUpAnimations();
}

}  // namespace QDZ
