#include "screens/toolbar_elements.h"

#include "foundation/logger.h"
#include "screens/standard_ui_manager.h"
#include "ui/image_flasher.h"
#include "ui/press_release_tmp_button.h"

#include <algorithm>
#include <cmath>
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
    KRTTMPButton* button = GetButton(argSlot);
    if (!button) return;
    button->SetInteractable(argInteractable);
    if (flashingButtons.contains(button)) FlashButton(argSlot);
}

void QDZToolbarElements::SetVisibility(bool argVisible) {
    if (parts.toolbarContainerRect) parts.toolbarContainerRect->SetActive(argVisible);
}

void QDZToolbarElements::AttachButtonBadge(QDZToolbarButtonSlot argSlot, const Template<KRTBadge>& argTemplate) {
    KRTTMPButton* button = GetButton(argSlot);
    if (button && button->Target()) KRTBadge::Attach(argTemplate, &button->Target()->GetNode());
}

void QDZToolbarElements::RemoveButtonBadge(QDZToolbarButtonSlot argSlot) {
    if (KRTTMPButton* button = GetButton(argSlot)) KRTBadge::Remove(&button->GetNode());
}

void QDZToolbarElements::SetPressReleaseToolbarButtonCallbacks(QDZToolbarButtonSlot argSlot, Action argOnPress,
                                                               Action argOnRelease) {
    auto* button = dynamic_cast<KRTPressReleaseTMPButton*>(GetButton(argSlot));
    if (!button) return;
    button->onPress.Replace(std::move(argOnPress));
    button->onRelease.Replace(std::move(argOnRelease));
}

// --- Flashing ---

void QDZToolbarElements::SetButtonFlashing(QDZToolbarButtonSlot argSlot, bool argFlashing) {
    KRTTMPButton* button = GetButton(argSlot);
    if (!button) return;
    if (argFlashing) {
        flashingButtons.insert(button);
        if (button->IsInteractable()) FlashButton(argSlot);
        return;
    }
    flashingButtons.erase(button);
    if (auto* flasher = button->GetNode().Get<KRTImageFlasher>()) flasher->SetFlashing(false, 0.9f, 1.5f, 0.2f, true);
}

void QDZToolbarElements::SetButtonFlashData(QDZToolbarButtonSlot argSlot, const ButtonFlashData& argData) {
    GetFlashData(argSlot) = argData;
}

QDZToolbarElements::ButtonFlashData& QDZToolbarElements::GetFlashData(QDZToolbarButtonSlot argSlot) {
    const auto index = static_cast<std::size_t>(argSlot);
    if (index < flashData.size()) return flashData[index];
    KRTLogger::LogErrorFormat("QDZToolbarElements - Unable to get flash data for button: {0}",
                              static_cast<int>(argSlot));
    return flashData.front();
}

void QDZToolbarElements::FlashButton(QDZToolbarButtonSlot argSlot) {
    auto* flasher = GetButton(argSlot)->GetNode().Get<KRTImageFlasher>();
    if (!flasher) {
        KRTLogger::LogError("Attempted to flash a button that has no KRTImageFlasher component.");
        return;
    }
    const ButtonFlashData& data = GetFlashData(argSlot);
    flasher->SetFlashing(true, data.fullIntensity, data.flashCycleDurSecs, data.flashFullIntesityTime, false);
}

// --- Handedness ---

// Mirrors the positions: the first slot swaps places with the last, the second with the second to last, and so on.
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

void QDZVerticalToolbarElements::HandleHandednessChanged(KRTHandedness argHandedness) {
    RectNode* bar = parts.toolbarContainerRect.Get();
    if (!bar) return;
    const bool isAtLeft = argHandedness == KRTHandedness::Left;
    const float side = isAtLeft ? 0.0f : 1.0f;
    const float fromEdge = std::abs(bar->AnchoredPosition().x);
    const float y = bar->AnchoredPosition().y;

    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    const KRTLayout& layout = KRTUIManager::currentLayout;
    const bool isBelowBanner = ui && ui->ShouldCurrentLayoutEnableHeaderBannerAds() &&
                               layout.device == KRTLayout::Tablet && layout.orientation == KRTLayout::Landscape;
    bar->SetPivot({side, 0.5f});
    bar->SetAnchors({side, bar->AnchorMin().y},
                    {side, isBelowBanner ? VERTICAL_TOOLBAR_CONTAINER_OFFSET : bar->AnchorMax().y});
    bar->SetAnchoredPosition({isAtLeft ? fromEdge : -fromEdge, y});
}

}  // namespace QDZ
