#include "screens/toolbar_controller.h"

#include "app/app_screen_manager.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/rect_node_functions.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <array>
#include <utility>

namespace QDZ {

void QDZToolbarController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    currentOrientation = argCurrentLayout.orientation;
    if (Elements* shown = CurrentlyDisplayedElement()) {
        shown->GetRect().SetAnchoredPosition(GetOffsetForOrientation(currentOrientation));
    }
    // A hidden bar must stay outside of the screen, even if the height of the screen has changed.
    if (!isShowing && !toggleAnimation) GetRect().SetAnchoredPosition({0.0f, -GetTopPosition()});
}

void QDZToolbarController::HandleHandednessChanged(KRTHandedness argHandedness) {
    ForEachLayout([&](Elements& argElements) { argElements.HandleHandednessChanged(argHandedness); });
}

// --- Buttons ---

void QDZToolbarController::SetButton(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon,
                                     std::string_view argText, Action argCallback) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButton(argSlot, argIcon, argText, argCallback); });
}

void QDZToolbarController::SetButtonCallback(QDZToolbarButtonSlot argSlot, Action argCallback) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonCallback(argSlot, argCallback); });
}

void QDZToolbarController::SetButtonSprite(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonSprite(argSlot, argIcon); });
}

void QDZToolbarController::SetButtonInteractable(QDZToolbarButtonSlot argSlot, bool argInteractable) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonInteractable(argSlot, argInteractable); });
}

void QDZToolbarController::SetAllButtonsInteractable(bool argInteractable) {
    using Slot = QDZToolbarButtonSlot;
    for (const Slot slot : {Slot::FarLeft, Slot::MidLeft, Slot::Center, Slot::MidRight, Slot::FarRight}) {
        SetButtonInteractable(slot, argInteractable);
    }
}

void QDZToolbarController::ShowToolbarButton(QDZToolbarButtonSlot argSlot, bool argShow) {
    ForEachLayout([&](const Elements& argElements) {
        if (KRTTMPButton* button = argElements.GetButton(argSlot)) button->GetNode().SetActive(argShow);
    });
}

void QDZToolbarController::SetPressReleaseToolbarButtonCallbacks(QDZToolbarButtonSlot argSlot, Action argOnPress,
                                                                 Action argOnRelease) {
    ForEachLayout([&](Elements& argElements) {
        argElements.SetPressReleaseToolbarButtonCallbacks(argSlot, argOnPress, argOnRelease);
    });
}

void QDZToolbarController::SetButtonFlashing(QDZToolbarButtonSlot argSlot, bool argFlashing) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonFlashing(argSlot, argFlashing); });
}

void QDZToolbarController::SetButtonFlashData(QDZToolbarButtonSlot argSlot, const Elements::ButtonFlashData& argData) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonFlashData(argSlot, argData); });
}

void QDZToolbarController::AttachButtonBadge(QDZToolbarButtonSlot argSlot, const Template<KRTBadge>& argTemplate) {
    ForEachLayout([&](Elements& argElements) { argElements.AttachButtonBadge(argSlot, argTemplate); });
}

void QDZToolbarController::RemoveButtonBadge(QDZToolbarButtonSlot argSlot) {
    ForEachLayout([&](Elements& argElements) { argElements.RemoveButtonBadge(argSlot); });
}

// --- Sliding in and out ---

void QDZToolbarController::ToggleToolbar(Action argOnCompletion) {
    const Vec2 start = GetRect().AnchoredPosition();
    isShowing = !isShowing;
    const Vec2 target{0.0f, isShowing ? 0.0f : -GetTopPosition()};
    if (toggleAnimation) {
        wasToggleInterrupted = true;
        const KRTTweenerPtr running = std::exchange(toggleAnimation, nullptr);
        running->Remove(false, true);
        wasToggleInterrupted = false;
    }
    if (isShowing) ForEachLayout([](Elements& argElements) { argElements.SetVisibility(true); });
    toggleAnimation = KRTAnchoredPositionTweener::GetPooledTween(
        start, target, &GetRect(), TOGGLE_ANIMATION_DURATION, 0.0f, KRTTweenEasing::IOSEaseInOut,
        Action(this, [this, onCompletion = std::move(argOnCompletion)] { HandleToggled(onCompletion); }));
    toggleAnimation->Start();
    if (!fadeInAndOut) return;
    auto& group = GetNode().GetOrAdd<CanvasGroup>();
    KRTCanvasGroupAlphaTweener::GetPooledTween(group.Alpha(), isShowing ? 1.0f : 0.0f, &group,
                                               TOGGLE_ANIMATION_DURATION, 0.0f, KRTTweenEasing::IOSEaseInOut)
        ->Start();
}

void QDZToolbarController::HandleToggled(const Action& argOnCompletion) {
    if (!wasToggleInterrupted && !isShowing) {
        ForEachLayout([](Elements& argElements) { argElements.SetVisibility(false); });
    }
    toggleAnimation = nullptr;
    argOnCompletion();
}

// --- Sizes ---

float QDZToolbarController::GetWidth() const {
    const Elements* shown = CurrentlyDisplayedElement();
    const RectNode* bar = shown ? shown->parts.toolbarContainerRect.Get() : nullptr;
    return bar ? bar->Size().x * bar->LocalScale().x : 0.0f;
}

float QDZToolbarController::GetTopPosition() const {
    return TopOf(CurrentlyDisplayedElement(), currentOrientation);
}

float QDZToolbarController::GetTopPositionForLayout(const KRTLayout& argLayout) const {
    return TopOf(GetMatchingLayout(argLayout), argLayout.orientation);
}

float QDZToolbarController::TopOf(const QDZToolbarElements* argElements,
                                  KRTLayout::LayoutOrientations argOrientation) const {
    const RectNode* bar = argElements ? argElements->parts.toolbarContainerRect.Get() : nullptr;
    return bar ? bar->Size().y * bar->LocalScale().y + GetOffsetForOrientation(argOrientation).y : 0.0f;
}

Vec2 QDZToolbarController::GetOffsetForOrientation(KRTLayout::LayoutOrientations argOrientation) const {
    const bool isLandscape = argOrientation == KRTLayout::Landscape;
    const KRTAppScreenManager* screen = KRTAppScreenManager::instance.Get();
    const float wanted = screen && screen->IsTablet() ? (isLandscape ? offsets.tabletLandscape : offsets.tabletPortrait)
                                                      : (isLandscape ? offsets.phoneLandscape : offsets.phonePortrait);
    return {0.0f, std::max(wanted, KRTUIManager::safeAreaBottomOffset + offsets.safeAreaBuffer)};
}

bool QDZToolbarController::BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const {
    const Elements* shown = CurrentlyDisplayedElement();
    const RectNode* bar = shown ? shown->parts.toolbarContainerRect.Get() : nullptr;
    return bar && bar->IsActive() && UIRectExtensions::CoversScreenPoint(*bar, argUiCamera, argScreenPoint);
}

}  // namespace QDZ
