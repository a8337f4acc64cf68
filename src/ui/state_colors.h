#pragma once

#include "platform/ui/selectable.h"

namespace KRT {

// Colours that several buttons share. All other states have the default colours of buttons.
struct KRTStateColors {
    Color normalColor = {}, highlightedColor = {}, disabledColor = {};

    operator ColorBlock() const {
        return {.normal = normalColor, .highlighted = highlightedColor, .disabled = disabledColor};
    }
};

}  // namespace KRT
