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

struct QDZToolbarIcon {
    Picture normal;
    Picture pressed = {};
};

struct QDZToolbarIconSet {
    QDZToolbarIcon farLeftButtonIcon, midLeftButtonIcon, centerButtonIcon, midRightButtonIcon, farRightButtonIcon;

    const QDZToolbarIcon& GetIconForSlot(QDZToolbarButtonSlot argSlot) const;
};

// One layout of the toolbar: a bar with five buttons and their names.
class QDZToolbarElements : public KRTMultiLayoutElementBase, public KRTIHandednessChangedHandler {
public:
    struct ButtonFlashData {
        float fullIntensity = 0.7f;
        float flashCycleDurSecs = 1.5f;
        float flashFullIntesityTime = 0.2f;  // fraction of the cycle
    };
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> toolbarContainerRect;        // the bar
        Ref<Node> buttonParent;                    // its children swap sides with the player's handedness
        std::array<Ref<KRTTMPButton>, 5> buttons;  // indexed by slot
    };

    explicit QDZToolbarElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    // Returns the centre button if argSlot is invalid, and null if the bar does not have the button.
    KRTTMPButton* GetButton(QDZToolbarButtonSlot argSlot) const;
    void SetButton(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon, std::string_view argText,
                   Action argCallback);
    void SetButtonCallback(QDZToolbarButtonSlot argSlot, Action argCallback);
    void SetButtonSprite(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon);
    void SetButtonInteractable(QDZToolbarButtonSlot argSlot, bool argInteractable);
    void SetVisibility(bool argVisible);
    void AttachButtonBadge(QDZToolbarButtonSlot argSlot, const Template<KRTBadge>& argTemplate);
    void RemoveButtonBadge(QDZToolbarButtonSlot argSlot);

    // Has no effect unless the slot contains a KRTPressReleaseTMPButton.
    void SetPressReleaseToolbarButtonCallbacks(QDZToolbarButtonSlot argSlot, Action argOnPress, Action argOnRelease);

    // A disabled button starts to flash at the next call of SetButtonInteractable.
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

// A vertical bar on the side of the player's hand. The order of its buttons does not change.
class QDZVerticalToolbarElements : public QDZToolbarElements {
public:
    static constexpr float VERTICAL_TOOLBAR_CONTAINER_OFFSET = 0.85f;  // fraction of the screen's height below a banner

    using QDZToolbarElements::QDZToolbarElements;

    void HandleHandednessChanged(KRTHandedness argHandedness) override;
};

}  // namespace QDZ
