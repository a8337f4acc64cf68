#include "features/saga/world_space_button.h"

#include "platform/device/screen.h"
#include "ui/rect_node_functions.h"

namespace QDZ {

namespace {

template <typename Targets>
void SetColors(Targets& argTargets, int argIndex, const ColorBlock& argColors) {
    if (argIndex < 0 || static_cast<std::size_t>(argIndex) >= argTargets.size()) return;
    argTargets[static_cast<std::size_t>(argIndex)].colorBlock = argColors;
}

Color ColorOf(const ColorBlock& argColors, QDZWorldSpaceButton2D::ButtonState argState) {
    using State = QDZWorldSpaceButton2D::ButtonState;
    const Color color = argState == State::Highlighted ? argColors.highlighted
                        : argState == State::Disabled  ? argColors.disabled
                        : argState == State::Selected  ? argColors.selected
                                                       : argColors.normal;
    const float all = argColors.multiplier;
    return color * Color{all, all, all, all};
}

}  // namespace

void QDZWorldSpaceButton2D::SetInteractable(bool argInteractable) {
    button.isInteractable = argInteractable;
    onInteractiveStateChanged.Trigger(argInteractable);
    triggeredPointerExit = false;
}

void QDZWorldSpaceButton2D::SetColorBlockForSprite(int argIndex, const ColorBlock& argColors) {
    SetColors(button.targetSprites, argIndex, argColors);
}

void QDZWorldSpaceButton2D::SetColorBlockForText(int argIndex, const ColorBlock& argColors) {
    SetColors(button.targetTexts, argIndex, argColors);
}

void QDZWorldSpaceButton2D::SetButtonState(ButtonState argState) {
    if (argState == ButtonState::Pressed) return;
    currentButtonState = argState;
    for (const TargetSprite& target : button.targetSprites) {
        if (target.spriteRenderer) target.spriteRenderer->SetColor(ColorOf(target.colorBlock, argState));
    }
    for (const TargetText& target : button.targetTexts) {
        if (target.textMesh) target.textMesh->SetColor(ColorOf(target.colorBlock, argState));
    }
}

bool QDZWorldSpaceButton2D::ContainsScreenPoint(Vec2 argScreenPoint, const Camera& argCamera) const {
    return ContainsWorldPoint(argCamera.ScreenToWorld({argScreenPoint, 0.0f}));
}

bool QDZWorldSpaceButton2D::ContainsWorldPoint(Vec3 argWorldPoint) const {
    return UIRectExtensions::GetWorldSpaceRect(GetRect()).Contains(argWorldPoint.XY());
}

// --- Touches ---

// The edges of the screen are reserved for the phone's own gestures.
bool QDZWorldSpaceButton2D::IsBlocked(const PointerEvent& argEvent) {
    return !TheScreen().SafeArea().Contains(argEvent.position);
}

void QDZWorldSpaceButton2D::HandlePointerDown(const PointerEvent& argEvent) {
    cancelButtonClick = false;
    triggeredPointerExit = false;
    if (IsBlocked(argEvent)) return;
    (button.isInteractable ? pointerEvents.onPointerDownEvent : pointerEvents.onPointerDownWhileNotInteractable)
        .Trigger(argEvent.position);
}

void QDZWorldSpaceButton2D::HandlePointerUp(const PointerEvent& argEvent) {
    if (IsBlocked(argEvent)) return;
    (button.isInteractable ? pointerEvents.onPointerUpEvent : pointerEvents.onPointerUpWhileNotInteractable)
        .Trigger(argEvent.position);
}

void QDZWorldSpaceButton2D::HandlePointerExit(const PointerEvent& argEvent) {
    if (!IsBlocked(argEvent)) triggeredPointerExit = true;
}

void QDZWorldSpaceButton2D::HandlePointerClick(const PointerEvent& argEvent) {
    const bool isCancelled = cancelButtonClick || (button.cancelOnPointerExit && triggeredPointerExit);
    if (!IsBlocked(argEvent)) {
        if (!button.isInteractable)
            pointerEvents.onPointerClickWhileNotInteractable.Trigger();
        else if (!isCancelled)
            pointerEvents.onPointerClickEvent.Trigger(argEvent.position);
    }
    triggeredPointerExit = false;
    cancelButtonClick = false;
}

void QDZWorldSpaceButton2D::HandleBeginDrag(const PointerEvent& argEvent) {
    pointerEvents.onPointerDragStarted.Trigger(argEvent.position);
}

void QDZWorldSpaceButton2D::HandleDrag(const PointerEvent& argEvent) {
    pointerEvents.onPointerDrag.Trigger(argEvent.position);
}

void QDZWorldSpaceButton2D::HandleEndDrag(const PointerEvent& argEvent) {
    pointerEvents.onPointerDragEnded.Trigger(argEvent.position);
}

}  // namespace QDZ
