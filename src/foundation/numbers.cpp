#include "foundation/numbers.h"

namespace KRT {

namespace {

// Includes both ends.
float RandomBetween(float argMin, float argMax) {
    constexpr double kMaxNext32 = 4294967295.0;
    return Lerp(argMin, argMax, static_cast<float>(SharedRandom().Next32() / kMaxNext32));
}

}  // namespace

Color KRTUtil::GetRandomColor(float argMinVal, float argMaxVal) {
    const float red = RandomBetween(argMinVal, argMaxVal);
    const float green = RandomBetween(argMinVal, argMaxVal);
    return {red, green, RandomBetween(argMinVal, argMaxVal), 1.0f};
}

float KRTRandomUtil::RandomFromFloatRanges(std::span<const FloatRange> argRanges) {
    float total = 0.0f;
    for (const FloatRange& range : argRanges) total += range.Range();
    float place = RandomBetween(0.0f, total);
    for (const FloatRange& range : argRanges) {
        if (place <= range.Range()) return place + range.min;
        place -= range.Range();
    }
    return argRanges.empty() ? 0.0f : argRanges.back().max;
}

}  // namespace KRT
