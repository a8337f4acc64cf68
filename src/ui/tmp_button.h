#pragma once

#include "platform/text/label.h"
#include "platform/ui/button.h"

#include <vector>

namespace KRT {

// A button with a text, and with further graphics that follow its states in colours of their own.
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

    // Of the label, in every state but the disabled one.
    void SetLabelColor(Color argColor, Color argDisabled) { SetColorOf(label, argColor, argDisabled); }
    void SetColorOf(const Ref<Graphic>& argGraphic, Color argColor, Color argDisabled);  // likewise, of any part

    // Another face, and the one that it shows while pressed.
    void SetFace(const Picture& argNormal, const Picture& argPressed);

protected:
    void DoStateTransition(SelectableState argState, bool argInstant) override;

private:
    std::vector<TransitionTarget> additionalTransitionTargets;
};

// For those with a plain text or none.
using KRTButton = KRTTMPButton;

}  // namespace KRT
