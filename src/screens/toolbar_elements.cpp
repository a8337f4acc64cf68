#include "screens/toolbar_elements.h"

#include <algorithm>
#include <utility>

namespace QDZ {

const QDZToolbarIcon& QDZToolbarIconSet::GetIconForSlot(QDZToolbarButtonSlot argSlot) const {
    switch (argSlot) {
        case QDZToolbarButtonSlot::FarLeft:
            return farLeftButtonIcon;
        case QDZToolbarButtonSlot::MidLeft:
            return midLeftButtonIcon;
        case QDZToolbarButtonSlot::MidRight:
            return midRightButtonIcon;
        case QDZToolbarButtonSlot::FarRight:
            return farRightButtonIcon;
        case QDZToolbarButtonSlot::Center:
            break;
    }
    return centerButtonIcon;
}

KRTTMPButton* QDZToolbarElements::GetButton(QDZToolbarButtonSlot argSlot) const {
    const auto index = static_cast<std::size_t>(argSlot);
    constexpr auto kCenter = static_cast<std::size_t>(QDZToolbarButtonSlot::Center);
    return parts.buttons[index < parts.buttons.size() ? index : kCenter].Get();
}

void QDZToolbarElements::SetButton(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon,
                                   std::string_view argText, Action argCallback) {
    KRTTMPButton* button = GetButton(argSlot);
    if (!button) return;
    SetButtonSprite(argSlot, argIcon);
    if (argIcon.normal.sprite && button->Target()) {
        RectNode& face = button->Target()->GetRect();
        const Vec2 size = argIcon.normal.sprite->size;
        face.SetSize(Axis::Horizontal, face.Size().y * size.x / size.y);
    }
    if (button->label) button->label->SetText(argText);
    button->onClick.Replace(std::move(argCallback));
}

void QDZToolbarElements::SetButtonCallback(QDZToolbarButtonSlot argSlot, Action argCallback) {
    if (KRTTMPButton* button = GetButton(argSlot)) button->onClick.Replace(std::move(argCallback));
}

void QDZToolbarElements::SetButtonSprite(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon) {
    if (KRTTMPButton* button = GetButton(argSlot)) button->SetFace(argIcon.normal, argIcon.pressed);
}

void QDZToolbarElements::SetButtonInteractable(QDZToolbarButtonSlot argSlot, bool argInteractable) {
    if (KRTTMPButton* button = GetButton(argSlot)) button->SetInteractable(argInteractable);
}

void QDZToolbarElements::SetVisibility(bool argVisible) {
    if (parts.toolbarContainerRect) parts.toolbarContainerRect->SetActive(argVisible);
}

// The first slot changes places with the last one, the second with the one before it, and so on.
void QDZToolbarElements::HandleHandednessChanged(KRTHandedness argHandedness) {
    if (argHandedness == currentHandedness) return;
    currentHandedness = argHandedness;
    if (!parts.buttonParent) return;
    const int count = parts.buttonParent->ChildCount();
    for (int i = 0; i < count / 2; ++i) {
        RectNode* first = parts.buttonParent->Child(i).AsRect();
        RectNode* last = parts.buttonParent->Child(count - 1 - i).AsRect();
        if (!first || !last) continue;
        const Vec2 low = first->AnchorMin(), high = first->AnchorMax(), position = first->AnchoredPosition();
        first->SetAnchors(last->AnchorMin(), last->AnchorMax());
        first->SetAnchoredPosition(last->AnchoredPosition());
        last->SetAnchors(low, high);
        last->SetAnchoredPosition(position);
    }
}

}  // namespace QDZ
