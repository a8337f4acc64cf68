#pragma once

#include "platform/base/vectors.h"

namespace engine {

// One of nine places in a rectangle.
enum class Pin { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

// As a fraction of the rectangle, from the lower left.
constexpr Vec2 FractionOf(Pin argPin) {
    const int index = static_cast<int>(argPin);
    return {static_cast<float>(index % 3) * 0.5f, 1.0f - static_cast<float>(index / 3) * 0.5f};
}

}  // namespace engine
