#pragma once

#include "platform/base/vectors.h"

#include <memory>

namespace KRT {

// A colour that can be shared by several fields.
struct KRTColorSO {
    Color value;
};

// A colour: colorObject if it is set, otherwise manualColor.
struct KRTColorField {
    Color GetColor() const { return colorObject ? colorObject->value : manualColor; }

    Color manualColor;  // white by default
    std::shared_ptr<const KRTColorSO> colorObject;
};

}  // namespace KRT
