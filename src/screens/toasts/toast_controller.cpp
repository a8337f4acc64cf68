#include "screens/toasts/toast_controller.h"

#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/ui_manager.h"

#include <utility>

namespace QDZ {

// --- One layout ---

void QDZToastElements::ConfigToast(const QDZToastBaseConfig& argConfig) {
    const bool isUnderlined = argConfig.tappedCB && argConfig.shouldUnderlineTextIfTappable;
    parts.toastLabel->SetText(isUnderlined ? "<u>" + argConfig.text + "</u>" : argConfig.text);
    parts.toastIcon->GetNode().SetActive(argConfig.icon.sprite != nullptr);
    if (const auto& sprite = argConfig.icon.sprite) {
        RectNode& place = parts.toastIcon->GetRect();
        parts.toastIcon->SetSprite(sprite);
        place.SetSize(Axis::Horizontal, place.Size().y * sprite->size.x / sprite->size.y);
    }
    parts.clickableArea->onClick.Replace(argConfig.tappedCB);
    portraitYPosition = argConfig.portraitYPosition;
    landscapeYPosition = argConfig.landscapeYPosition;
}

// Removes the safe area's margins at the sides, because the toast does not reach them.
void QDZToastElements::FitToSafeArea() {
    KRTUIManager::instance->UpdateFullscreenRectTransformToSafeAreaSize(GetRect());
    GetRect().SetOffsetMin({0.0f, GetRect().OffsetMin().y});
    GetRect().SetOffsetMax({0.0f, GetRect().OffsetMax().y});
}

Vec2 QDZToastElements::GetDesiredPos() const {
    const bool isPortrait = KRTUIManager::currentLayout.orientation == KRTLayout::Portrait;
    const float wanted = isPortrait ? portraitYPosition : landscapeYPosition;
    return wanted == 0.0f ? defaultToastPos : Vec2{defaultToastPos.x, wanted - KRTUIManager::safeAreaBottomOffset};
}

Vec2 QDZToastElements::GetHiddenPos() const {
    const RectNode& toast = parts.clickableArea->GetRect();
    return {defaultToastPos.x, -toast.Size().y * toast.LocalScale().y - KRTUIManager::safeAreaBottomOffset};
}

// --- All layouts ---

void QDZToastController::ConfigToast(const QDZToastBaseConfig& argConfig) {
    ForEachLayout([&](QDZToastElements& argElements) { argElements.ConfigToast(argConfig); });
}

void QDZToastController::Animate(bool argIsComingIn) {
    StopTweens(false);
    isComingIn = argIsComingIn;
    const QDZToastElements& shown = *CurrentlyDisplayedElement();
    RectNode& toast = shown.parts.clickableArea->GetRect();
    CanvasGroup& group = *GetNode().Get<CanvasGroup>();
    if (isComingIn) {
        toast.SetAnchoredPosition(shown.GetHiddenPos());
        group.SetAlpha(0.0f);
    }
    const KRTTweenEasing easing = isComingIn ? KRTTweenEasing::CubeOut : KRTTweenEasing::QuadIn;
    currentTweens = std::make_shared<KRTTweenTracker>(std::vector<KRTTweenerPtr>{
        KRTAnchoredPositionTweener::GetPooledTween(toast.AnchoredPosition(),
                                                   isComingIn ? shown.GetDesiredPos() : shown.GetHiddenPos(), &toast,
                                                   TWEEN_DURATION, 0.0f, easing),
        KRTCanvasGroupAlphaTweener::GetPooledTween(group.Alpha(), isComingIn ? 1.0f : 0.0f, &group, TWEEN_DURATION,
                                                   0.0f, easing)});
    currentTweens->onAllTweensComplete.Add(
        {this, isComingIn ? &QDZToastController::OnAnimatedIn : &QDZToastController::OnAnimatedOut});
    currentTweens->StartAllTweens(false);
}

void QDZToastController::StopTweens(bool argCallOnAllTweensComplete) {
    if (const auto running = std::exchange(currentTweens, nullptr); running && running->HasActiveTweeners())
        running->StopAllTweens(argCallOnAllTweensComplete, true, false);
}

// The toast continues at its place in the new layout.
void QDZToastController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    StopTweens(true);
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    QDZToastElements& shown = *CurrentlyDisplayedElement();
    shown.FitToSafeArea();
    shown.parts.clickableArea->GetRect().SetAnchoredPosition(isComingIn ? shown.GetDesiredPos() : shown.GetHiddenPos());
}

}  // namespace QDZ
