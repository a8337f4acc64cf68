#pragma once

#include "platform/draw/sprite.h"
#include "ui/multi_layout_element.h"
#include "ui/tmp_button.h"
#include "ui/view.h"

#include <array>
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

    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    const Parts parts;

private:
    KRTHandedness currentHandedness = KRTHandedness::Right;
};

}  // namespace QDZ
