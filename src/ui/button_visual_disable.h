#pragma once

#include "platform/ui/selectable.h"

namespace KRT {

// Lets a button look disabled and work all the same, so that a tap on it can tell why.
class KRTButtonVisualDisable : public Component {
public:
    struct Parts {
        Ref<Selectable> targetButton;
    };

    explicit KRTButtonVisualDisable(const Parts& argParts) : parts(argParts) {}

    Selectable* TargetButton() const { return parts.targetButton.Get(); }
    bool ShowDisabled() const { return parts.targetButton && parts.targetButton->LooksDisabled(); }
    void SetShowDisabled(bool argShowDisabled) {
        if (parts.targetButton) parts.targetButton->SetLooksDisabled(argShowDisabled);
    }

private:
    Parts parts;
};

}  // namespace KRT
