#pragma once

#include "platform/base/vectors.h"

namespace KRT::KRTUtil {

// Ignores rounding errors, since some colours are written in hexadecimal and others as fractions.
constexpr bool AreAlmostEqual(Color argA, Color argB) {
    const auto square = [](float argDifference) { return argDifference * argDifference; };
    return square(argA.r - argB.r) + square(argA.g - argB.g) + square(argA.b - argB.b) + square(argA.a - argB.a) <
           1e-10f;
}

}  // namespace KRT::KRTUtil
