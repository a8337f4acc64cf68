#pragma once

#include "platform/ui/selectable.h"

namespace KRT {

// Colours that several buttons share. In the states that it doesn't name they look as buttons usually do.
struct KRTStateColors {
    Color normalColor = {}, highlightedColor = {}, disabledColor = {};

    operator ColorBlock() const {
        return {.normal = normalColor, .highlighted = highlightedColor, .disabled = disabledColor};
    }
};

}  // namespace KRT
