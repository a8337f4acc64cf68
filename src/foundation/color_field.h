#pragma once

#include "platform/base/vectors.h"

#include <memory>

namespace KRT {

// A colour that several places share.
struct KRTColorSO {
    Color value;
};

// A colour of its own, or a shared one where that is set.
struct KRTColorField {
    Color GetColor() const { return colorObject ? colorObject->value : manualColor; }

    Color manualColor;  // white
    std::shared_ptr<const KRTColorSO> colorObject;
};

}  // namespace KRT
