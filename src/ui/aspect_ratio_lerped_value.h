#pragma once

#include "platform/base/vectors.h"

#include <vector>

namespace KRT {

// A value that depends on the aspect ratio of the screen. It is given for some ratios and interpolated between them.
class KRTAspectRatioLerpedValue {
public:
    struct KRTAspectRatioValue {
        float aspectRatio = 0.0f;  // long side divided by short side
        float value = 0.0f;
    };

    KRTAspectRatioLerpedValue() : entries(1) {}                                       // always 0
    explicit KRTAspectRatioLerpedValue(std::vector<KRTAspectRatioValue> argEntries);  // in any order

    float GetValue(float argAspectRatio) const;
    float GetValue(const Rect& argRect) const;

private:
    std::vector<KRTAspectRatioValue> entries;
};

}  // namespace KRT
