#pragma once

#include "platform/text/label.h"
#include "platform/ui/button.h"

#include <vector>

namespace KRT {

// A button with a label, and with further graphics that have their own colours for each state.
class KRTTMPButton : public Button {
public:
    struct TransitionTarget {
        Ref<Graphic> graphic;
        ColorBlock colors = {};
    };
    struct Parts {
        Button::Parts button;
        Ref<Label> label = {};
        std::vector<TransitionTarget> additionalTransitionTargets = {};
    };

    explicit KRTTMPButton(Parts argParts)
        : Button(argParts.button),
          label(argParts.label),
          additionalTransitionTargets(std::move(argParts.additionalTransitionTargets)) {}

    Ref<Label> label;

    // Sets the colour of the label, and its colour while the button is disabled.
    void SetLabelColor(Color argColor, Color argDisabled) { SetColorOf(label, argColor, argDisabled); }
    void SetColorOf(const Ref<Graphic>& argGraphic, Color argColor, Color argDisabled);  // the same for any graphic

    // Changes the pictures for the normal and the pressed state.
    void SetFace(const Picture& argNormal, const Picture& argPressed);

protected:
    void DoStateTransition(SelectableState argState, bool argInstant) override;

private:
    std::vector<TransitionTarget> additionalTransitionTargets;
};

// For buttons with a plain text or without a text.
using KRTButton = KRTTMPButton;

}  // namespace KRT
