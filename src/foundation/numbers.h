#pragma once

#include "foundation/shuffle.h"
#include "platform/base/random.h"
#include "platform/base/vectors.h"

#include <span>
#include <type_traits>

namespace KRT {

namespace KRTUtil {

// Maps a value linearly from one range to another, without clamping. Returns argToMin if the first range is empty.
constexpr float TranslateRange(float argValue, float argFromMin, float argFromMax, float argToMin, float argToMax) {
    const float range = argFromMax - argFromMin;
    return range == 0.0f ? argToMin : (argValue - argFromMin) * (argToMax - argToMin) / range + argToMin;
}

// Returns an opaque colour. Red, green and blue are chosen separately between the two values.
Color GetRandomColor(float argMinVal, float argMaxVal);

// argAllValues contains all values of the enumeration. Throws std::out_of_range if it is empty.
template <typename EnumType>
EnumType GetRandomEnumValue(std::span<const EnumType> argAllValues) {
    static_assert(std::is_enum_v<EnumType>);
    return ListExtensions::SelectRandom(argAllValues, SharedRandom());
}

}  // namespace KRTUtil

namespace KRTRandomUtil {

struct FloatRange {
    float min = 0.0f;
    float max = 0.0f;

    float Range() const { return max - min; }
};

// Returns a random number from any of the ranges, in proportion to their lengths, or 0 if there are no ranges.
float RandomFromFloatRanges(std::span<const FloatRange> argRanges);

}  // namespace KRTRandomUtil

}  // namespace KRT
