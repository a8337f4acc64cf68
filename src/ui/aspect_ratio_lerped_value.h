#pragma once

#include "platform/base/vectors.h"

#include <vector>

namespace KRT {

// A figure that depends on the shape of the screen: given for some shapes, in between for others.
class KRTAspectRatioLerpedValue {
public:
    struct KRTAspectRatioValue {
        float aspectRatio = 0.0f;  // long side by short side
        float value = 0.0f;
    };

    KRTAspectRatioLerpedValue() : entries(1) {}                                       // nothing, whatever the shape
    explicit KRTAspectRatioLerpedValue(std::vector<KRTAspectRatioValue> argEntries);  // in any order

    float GetValue(float argAspectRatio) const;
    float GetValue(const Rect& argRect) const;

private:
    std::vector<KRTAspectRatioValue> entries;
};

}  // namespace KRT
