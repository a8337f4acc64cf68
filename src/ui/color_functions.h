#pragma once

#include "platform/base/vectors.h"

namespace KRT::KRTUtil {

// But for rounding: colours are written in hexadecimals here and in fractions there.
constexpr bool AreSame(Color argA, Color argB) {
    const auto square = [](float argDifference) { return argDifference * argDifference; };
    return square(argA.r - argB.r) + square(argA.g - argB.g) + square(argA.b - argB.b) + square(argA.a - argB.a) <
           1e-10f;
}

}  // namespace KRT::KRTUtil
