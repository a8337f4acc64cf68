#include "screens/toasts/toast_controller.h"

#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/ui_manager.h"

#include <utility>

namespace QDZ {

// --- One layout ---

void QDZToastElements::ConfigToast(const QDZToastBaseConfig& argConfig, bool argSizeToSafeArea) {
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
    isSizedToSafeArea = argSizeToSafeArea;
    FitToScreen();
}

// Uses only the lower margin of the safe area, because the toast does not reach the others.
void QDZToastElements::FitToScreen() {
    GetRect().SetOffsetMin({0.0f, isSizedToSafeArea ? KRTUIManager::safeAreaBottomOffset : 0.0f});
    GetRect().SetOffsetMax({});
}

float QDZToastElements::GetDesiredYPos() const {
    const bool isPortrait = KRTUIManager::currentLayout.orientation == KRTLayout::Portrait;
    const float wanted = isPortrait ? portraitYPosition : landscapeYPosition;
    return wanted == 0.0f ? defaultToastPos.y : wanted - GetRect().OffsetMin().y;
}

Vec2 QDZToastElements::GetHiddenPos() const {
    const RectNode& toast = parts.clickableArea->GetRect();
    return {GetDesiredXPos(), -toast.Size().y * toast.LocalScale().y - GetRect().OffsetMin().y};
}

// --- All layouts ---

void QDZToastController::ConfigToast(const QDZToastBaseConfig& argConfig) {
    ForEachLayout([&](QDZToastElements& argElements) { argElements.ConfigToast(argConfig); });
}

void QDZToastController::AnimateIn() {
    GetNode().GetOrAdd<CanvasGroup>().SetAlpha(0.0f);
    StartTweens(GetSimpleToastAnimationTweens(0.0f, 1.0f), {this, &QDZToastController::OnAnimatedIn});
}

void QDZToastController::AnimateOut() {
    StartTweens(GetSimpleToastAnimationTweens(1.0f, 0.0f), {this, &QDZToastController::OnAnimatedOut});
}

std::vector<KRTTweenerPtr> QDZToastController::GetSimpleToastAnimationTweens(float argFrom, float argTo) const {
    using Style = KRTTweenerBase::PlayStyle;
    const QDZToastElements& shown = *CurrentlyDisplayedElement();
    const Vec2 hidden = shown.GetHiddenPos(), way = shown.GetDesiredPos() - hidden;
    CanvasGroup& group = GetNode().GetOrAdd<CanvasGroup>();
    return {KRTAnchoredPositionTweener::GetPooledTween(hidden + way * argFrom, hidden + way * argTo,
                                                       &shown.parts.clickableArea->GetRect(), tweenDuration, 0.0f,
                                                       KRTTweenEasing::Linear, nullptr, Style::Once, tweenCurve),
            KRTCanvasGroupAlphaTweener::GetPooledTween(group.Alpha(), argTo, &group, tweenDuration, 0.0f,
                                                       KRTTweenEasing::Linear, nullptr, Style::Once, tweenCurve)};
}

void QDZToastController::StartTweens(const std::vector<KRTTweenerPtr>& argTweens, Action argOnComplete) {
    StopTweens(false);
    currentTweens = std::make_shared<KRTTweenTracker>(argTweens);
    currentTweens->onAllTweensComplete.Add(std::move(argOnComplete));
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
    shown.FitToScreen();
    shown.parts.clickableArea->GetRect().SetAnchoredPosition(shown.GetDesiredPos());
}

}  // namespace QDZ
