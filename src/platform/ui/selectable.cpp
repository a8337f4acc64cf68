#include "platform/ui/selectable.h"

#include "platform/draw/image.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/rect_node.h"

namespace engine {

Color ColorBlock::For(SelectableState argState) const {
    switch (argState) {
        case SelectableState::Normal:
            return normal;
        case SelectableState::Highlighted:
            return highlighted;
        case SelectableState::Pressed:
            return pressed;
        case SelectableState::Selected:
            return selected;
        case SelectableState::Disabled:
            return disabled;
    }
    return normal;
}

bool Selectable::IsInteractable() const {
    return parts.interactable && CanvasGroup::IsInteractableAt(GetNode());
}

void Selectable::SetInteractable(bool argInteractable) {
    if (parts.interactable == argInteractable) return;
    parts.interactable = argInteractable;
    ShowState(false);
}

void Selectable::SetLooksDisabled(bool argLooksDisabled) {
    if (looksDisabled == argLooksDisabled) return;
    looksDisabled = argLooksDisabled;
    ShowState(false);
}

void Selectable::SetColors(const ColorBlock& argColors) {
    if (parts.colors == argColors) return;
    parts.colors = argColors;
    if (IsActiveAndEnabled()) DoStateTransition(shown, true);
}

void Selectable::SetPictures(Picture argPressed, Picture argDisabled) {
    parts.pressed = std::move(argPressed);
    parts.disabled = std::move(argDisabled);
    if (IsActiveAndEnabled()) DoStateTransition(shown, true);
}

SelectableState Selectable::State() const {
    if (looksDisabled) return SelectableState::Disabled;
    if (!IsInteractable()) {
        const bool shows = !parts.interactable || CanvasGroup::ShowsDisabledAt(GetNode());
        return shows ? SelectableState::Disabled : SelectableState::Normal;
    }
    if (isFingerDown && isFingerInside) return SelectableState::Pressed;
    if (isFocused) return SelectableState::Selected;
    return isFingerInside ? SelectableState::Highlighted : SelectableState::Normal;
}

void Selectable::SetFocused(bool argFocused) {
    isFocused = argFocused;
    ShowState(false);
}

void Selectable::HandlePointerDown(const PointerEvent&) {
    isFingerDown = true;
    ShowState(false);
}

void Selectable::HandlePointerUp(const PointerEvent&) {
    isFingerDown = false;
    ShowState(false);
}

void Selectable::HandlePointerEnter(const PointerEvent&) {
    isFingerInside = true;
    ShowState(false);
}

void Selectable::HandlePointerExit(const PointerEvent&) {
    isFingerInside = false;
    ShowState(false);
}

void Selectable::Enable() {
    ShowState(true);
}

void Selectable::Disable() {
    isFingerDown = isFingerInside = false;
    SlideTo({});
}

void Selectable::ShowState(bool argInstant) {
    if (!IsActiveAndEnabled()) return;
    const SelectableState state = State();
    if (state == shown && !argInstant) return;
    shown = state;
    DoStateTransition(state, argInstant);
}

void Selectable::DoStateTransition(SelectableState argState, bool argInstant) {
    SlideTo(argState == SelectableState::Pressed    ? parts.slidePressed
            : argState == SelectableState::Disabled ? parts.slideDisabled
                                                    : Vec2());
    Graphic* target = parts.target.Get();
    if (!target) return;
    const auto& picture = argState == SelectableState::Pressed    ? parts.pressed.sprite
                          : argState == SelectableState::Disabled ? parts.disabled.sprite
                                                                  : nullptr;
    if (Image* image = dynamic_cast<Image*>(target); image && (parts.pressed.sprite || parts.disabled.sprite)) {
        image->SetOverrideSprite(picture);
    }
    Color color = picture ? Color() : parts.colors.For(argState);
    const float multiplier = parts.colors.multiplier;
    color = {color.r * multiplier, color.g * multiplier, color.b * multiplier, color.a * multiplier};
    target->CrossFade(color, argInstant || picture ? 0.0f : parts.colors.fadeSeconds);
}

void Selectable::SlideTo(Vec2 argOffset) {
    RectNode* content = parts.content.Get();
    if (!content || argOffset == slid) return;
    content->SetAnchoredPosition(content->AnchoredPosition() + argOffset - slid);
    slid = argOffset;
}

}  // namespace engine
