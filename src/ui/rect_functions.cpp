#include "ui/rect_functions.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace RectExtensions {

Rect Intersection(const Rect& argA, const Rect& argB) {
    if (!Intersects(argA, argB)) return {};
    return Rect::Between({std::max(argA.x, argB.x), std::max(argA.y, argB.y)},
                         {std::min(argA.XMax(), argB.XMax()), std::min(argA.YMax(), argB.YMax())});
}

Vec3 GetPointOnPerimeterSegment(const Rect& argR, float argDistance) {
    float rest = std::fmod(argDistance, 2.0f * (argR.width + argR.height));
    const auto walk = [&](float argLength) {
        const float leg = std::clamp(rest, 0.0f, argLength);
        rest -= leg;
        return leg;
    };
    const float right = walk(argR.width), up = walk(argR.height), left = walk(argR.width), down = walk(argR.height);
    return {argR.x + right - left, argR.y + up - down};
}

Vec3 GetRandomPointOnPerimeter(const Rect& argR) {
    const double share = SharedRandom().NextReal();
    return GetPointOnPerimeterSegment(argR, static_cast<float>(share) * 2.0f * (argR.width + argR.height));
}

}  // namespace RectExtensions

namespace KRTUtil {

float DistPointRect(Vec2 argPoint, const Rect& argRect) {
    const Vec2 nearest{std::clamp(argPoint.x, argRect.x, argRect.XMax()),
                       std::clamp(argPoint.y, argRect.y, argRect.YMax())};
    return (argPoint - nearest).Length();
}

void ExpandRectToContainRect(Rect& argRectA, const Rect& argRectB) {
    argRectA = Rect::Between({std::min(argRectA.x, argRectB.x), std::min(argRectA.y, argRectB.y)},
                             {std::max(argRectA.XMax(), argRectB.XMax()), std::max(argRectA.YMax(), argRectB.YMax())});
}

}  // namespace KRTUtil

namespace KRTVec2Util {

Vec2 Rotate(Vec2 argVector, float argDegrees) {
    const float angle = argDegrees * kDegreesToRadians;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    return {argVector.x * cosine - argVector.y * sine, argVector.x * sine + argVector.y * cosine};
}

}  // namespace KRTVec2Util

}  // namespace KRT
