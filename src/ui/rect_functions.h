#pragma once

#include "platform/base/random.h"
#include "platform/base/vectors.h"

#include <algorithm>

namespace KRT {

namespace RectExtensions {

// Rectangles that only touch do not intersect. A rectangle contains another one that reaches its edges.
constexpr bool Intersects(const Rect& argA, const Rect& argB) {
    return argA.Overlaps(argB);
}
Rect Intersection(const Rect& argA, const Rect& argB);  // empty if there is none
constexpr bool Contains(const Rect& argA, const Rect& argB) {
    return argA.x <= argB.x && argA.XMax() >= argB.XMax() && argA.y <= argB.y && argA.YMax() >= argB.YMax();
}

constexpr float Area(const Rect& argR) {
    return argR.width * argR.height;
}
constexpr float SmallerDimension(const Rect& argR) {
    return std::min(argR.width, argR.height);
}
constexpr float LargerDimension(const Rect& argR) {
    return std::max(argR.width, argR.height);
}
inline float Diagonal(const Rect& argR) {
    return argR.Size().Length();
}
constexpr float AspectRatio(const Rect& argR) {  // longer side divided by the shorter one; 0 if that is 0
    return SmallerDimension(argR) == 0.0f ? 0.0f : LargerDimension(argR) / SmallerDimension(argR);
}

// Returns the point at this distance along the edge, counter-clockwise from the lower left corner. Distances beyond the
// perimeter continue with the next round.
Vec3 GetPointOnPerimeterSegment(const Rect& argR, float argDistance);
Vec3 GetRandomPointOnPerimeter(const Rect& argR);

}  // namespace RectExtensions

namespace KRTUtil {

float DistPointRect(Vec2 argPoint, const Rect& argRect);  // 0 inside
void ExpandRectToContainRect(Rect& argRectA, const Rect& argRectB);
constexpr Rect CreateRectWithSizeAndCenter(Vec2 argSize, Vec2 argCenter) {
    return {argCenter.x - argSize.x * 0.5f, argCenter.y - argSize.y * 0.5f, argSize.x, argSize.y};
}

}  // namespace KRTUtil

namespace KRTVec2Util {

Vec2 Rotate(Vec2 argVector, float argDegrees);  // counter-clockwise

}  // namespace KRTVec2Util

}  // namespace KRT
