#pragma once

#include "platform/base/random.h"
#include "platform/base/vectors.h"

#include <algorithm>

namespace KRT {

namespace RectExtensions {

// Two that only touch don't intersect, while one contains what reaches its edges.
constexpr bool Intersects(const Rect& argA, const Rect& argB) {
    return argA.Overlaps(argB);
}
Rect Intersection(const Rect& argA, const Rect& argB);  // empty for none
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
constexpr float AspectRatio(const Rect& argR) {  // the longer side by the shorter; 0 without one
    return SmallerDimension(argR) == 0.0f ? 0.0f : LargerDimension(argR) / SmallerDimension(argR);
}

// Along the edge from the lower left corner: right, up, left and down. Further than once around begins again.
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
