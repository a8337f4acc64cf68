#include "foundation/numbers.h"

namespace KRT {

namespace {

// Includes both ends.
float Between(float argMin, float argMax) {
    constexpr double kMost = 4294967295.0;
    return Lerp(argMin, argMax, static_cast<float>(SharedRandom().Next32() / kMost));
}

}  // namespace

Color KRTUtil::GetRandomColor(float argMinVal, float argMaxVal) {
    const float red = Between(argMinVal, argMaxVal);
    const float green = Between(argMinVal, argMaxVal);
    return {red, green, Between(argMinVal, argMaxVal), 1.0f};
}

float KRTRandomUtil::RandomFromFloatRanges(std::span<const FloatRange> argRanges) {
    float total = 0.0f;
    for (const FloatRange& range : argRanges) total += range.Range();
    float place = Between(0.0f, total);
    for (const FloatRange& range : argRanges) {
        if (place <= range.Range()) return place + range.min;
        place -= range.Range();
    }
    return argRanges.empty() ? 0.0f : argRanges.back().max;
}

}  // namespace KRT
