#pragma once

#include "platform/base/vectors.h"

#include <ostream>

namespace engine {

// GoogleTest prints the values of failed comparisons with these.
inline std::ostream& operator<<(std::ostream& argStream, Vec2 argPoint) {
    return argStream << argPoint.x << ", " << argPoint.y;
}
inline std::ostream& operator<<(std::ostream& argStream, const Rect& argRect) {
    return argStream << argRect.Position() << " size " << argRect.Size();
}

}  // namespace engine
