#pragma once

#include "platform/base/random.h"
#include "platform/base/vectors.h"

#include <span>

namespace KRT {

namespace KRTUtil {

// Where a value of one range lies in another, also beyond its ends. An empty range gives the other's beginning.
constexpr float TranslateRange(float argValue, float argFromMin, float argFromMax, float argToMin, float argToMax) {
    const float range = argFromMax - argFromMin;
    return range == 0.0f ? argToMin : (argValue - argFromMin) * (argToMax - argToMin) / range + argToMin;
}

// Each part on its own between the two values; opaque.
Color GetRandomColor(float argMinVal, float argMaxVal);

}  // namespace KRTUtil

namespace KRTRandomUtil {

struct FloatRange {
    float min = 0.0f;
    float max = 0.0f;

    float Range() const { return max - min; }
};

// From all ranges, as likely in each as it is long; 0 without any.
float RandomFromFloatRanges(std::span<const FloatRange> argRanges);

}  // namespace KRTRandomUtil

}  // namespace KRT
