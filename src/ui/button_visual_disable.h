#pragma once

#include "platform/ui/selectable.h"

namespace KRT {

// Makes a button look disabled although it still works, so that a tap on it can explain why.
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
