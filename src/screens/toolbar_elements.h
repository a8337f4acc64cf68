#pragma once

#include "platform/draw/sprite.h"
#include "ui/badge.h"
#include "ui/multi_layout_element.h"
#include "ui/tmp_button.h"
#include "ui/view.h"

#include <array>
#include <set>
#include <string_view>

namespace QDZ {

enum class QDZToolbarButtonSlot { FarLeft = 0, MidLeft = 1, Center = 2, MidRight = 3, FarRight = 4 };

// A button's picture and the one that it shows while it is pressed.
struct QDZToolbarIcon {
    Picture normal;
    Picture pressed = {};
};

struct QDZToolbarIconSet {
    QDZToolbarIcon farLeftButtonIcon, midLeftButtonIcon, centerButtonIcon, midRightButtonIcon, farRightButtonIcon;

    const QDZToolbarIcon& GetIconForSlot(QDZToolbarButtonSlot argSlot) const;
};

// One variant of the toolbar: five buttons with their names on a bar.
class QDZToolbarElements : public KRTMultiLayoutElementBase, public KRTIHandednessChangedHandler {
public:
    struct ButtonFlashData {
        float fullIntensity = 0.7f;
        float flashCycleDurSecs = 1.5f;
        float flashFullIntesityTime = 0.2f;  // as a share of the cycle
    };
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> toolbarContainerRect;        // the bar
        Ref<Node> buttonParent;                    // its children change sides with the player's hand
        std::array<Ref<KRTTMPButton>, 5> buttons;  // by slot
    };

    explicit QDZToolbarElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    // What is no slot is the centre. Null where the bar lacks that button.
    KRTTMPButton* GetButton(QDZToolbarButtonSlot argSlot) const;
    void SetButton(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon, std::string_view argText,
                   Action argCallback);
    void SetButtonCallback(QDZToolbarButtonSlot argSlot, Action argCallback);
    void SetButtonSprite(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon);
    void SetButtonInteractable(QDZToolbarButtonSlot argSlot, bool argInteractable);
    void SetVisibility(bool argVisible);
    void AttachButtonBadge(QDZToolbarButtonSlot argSlot, const Template<KRTBadge>& argTemplate);
    void RemoveButtonBadge(QDZToolbarButtonSlot argSlot);

    // Only for a slot that has a button of that kind.
    void SetPressReleaseToolbarButtonCallbacks(QDZToolbarButtonSlot argSlot, Action argOnPress, Action argOnRelease);

    // A button that can't be pressed flashes as soon as it can.
    void SetButtonFlashing(QDZToolbarButtonSlot argSlot, bool argFlashing);
    void SetButtonFlashData(QDZToolbarButtonSlot argSlot, const ButtonFlashData& argData);

    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    const Parts parts;

private:
    ButtonFlashData& GetFlashData(QDZToolbarButtonSlot argSlot);
    void FlashButton(QDZToolbarButtonSlot argSlot);

    KRTHandedness currentHandedness = KRTHandedness::Right;
    std::array<ButtonFlashData, 5> flashData;
    std::set<const KRTTMPButton*> flashingButtons;
};

// A bar that stands at the side where the player's hand is. Its buttons stay in their order.
class QDZVerticalToolbarElements : public QDZToolbarElements {
public:
    static constexpr float VERTICAL_TOOLBAR_CONTAINER_OFFSET = 0.85f;  // of the screen's height, below a banner

    using QDZToolbarElements::QDZToolbarElements;

    void HandleHandednessChanged(KRTHandedness argHandedness) override;
};

}  // namespace QDZ
