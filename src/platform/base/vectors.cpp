#include "platform/base/vectors.h"

namespace engine {

namespace {

Vec3 Cross(Vec3 argA, Vec3 argB) {
    return {argA.y * argB.z - argA.z * argB.y, argA.z * argB.x - argA.x * argB.z, argA.x * argB.y - argA.y * argB.x};
}

float Dot(Vec3 argA, Vec3 argB) {
    return argA.x * argB.x + argA.y * argB.y + argA.z * argB.z;
}

Quaternion About(Vec3 argAxis, float argDegrees) {
    const float half = argDegrees * kDegreesToRadians * 0.5f;
    const float sine = std::sin(half);
    return {argAxis.x * sine, argAxis.y * sine, argAxis.z * sine, std::cos(half)};
}

float ToPositiveDegrees(float argRadians) {
    float degrees = argRadians / kDegreesToRadians;
    if (degrees < 0.0f) degrees += 360.0f;
    // Small rounding errors around a full turn give 0.
    return degrees >= 360.0f - 1e-4f || degrees < 1e-4f ? 0.0f : degrees;
}

}  // namespace

Quaternion Quaternion::Euler(Vec3 argDegrees) {
    return About({0, 1, 0}, argDegrees.y) * About({1, 0, 0}, argDegrees.x) * About({0, 0, 1}, argDegrees.z);
}

Vec3 Quaternion::ToEuler() const {
    const float sineX = std::clamp(2.0f * (w * x - y * z), -1.0f, 1.0f);
    if (std::abs(sineX) > 0.99999f) {
        // Gimbal lock: y and z turn about the same axis.
        const float turn = 2.0f * std::atan2(y, w);
        return {ToPositiveDegrees(std::asin(sineX)), ToPositiveDegrees(turn), 0.0f};
    }
    return {ToPositiveDegrees(std::asin(sineX)),
            ToPositiveDegrees(std::atan2(2.0f * (w * y + x * z), 1.0f - 2.0f * (x * x + y * y))),
            ToPositiveDegrees(std::atan2(2.0f * (w * z + x * y), 1.0f - 2.0f * (x * x + z * z)))};
}

Quaternion Quaternion::operator*(const Quaternion& argOther) const {
    return {w * argOther.x + x * argOther.w + y * argOther.z - z * argOther.y,
            w * argOther.y - x * argOther.z + y * argOther.w + z * argOther.x,
            w * argOther.z + x * argOther.y - y * argOther.x + z * argOther.w,
            w * argOther.w - x * argOther.x - y * argOther.y - z * argOther.z};
}

Vec3 Quaternion::operator*(Vec3 argPoint) const {
    const Vec3 axis{x, y, z};
    const Vec3 twice = Cross(axis, argPoint) * 2.0f;
    return argPoint + twice * w + Cross(axis, twice);
}

Transform Transform::From(Vec3 argPosition, const Quaternion& argRotation, Vec3 argScale) {
    return {argRotation * Vec3(argScale.x, 0, 0), argRotation * Vec3(0, argScale.y, 0),
            argRotation * Vec3(0, 0, argScale.z), argPosition};
}

Transform Transform::operator*(const Transform& argInner) const {
    return {Direction(argInner.right), Direction(argInner.up), Direction(argInner.forward), Point(argInner.origin)};
}

Transform Transform::Inverse() const {
    const float determinant = Dot(right, Cross(up, forward));
    const float scale = std::abs(determinant) < 1e-20f ? 0.0f : 1.0f / determinant;
    const Vec3 rowX = Cross(up, forward) * scale;
    const Vec3 rowY = Cross(forward, right) * scale;
    const Vec3 rowZ = Cross(right, up) * scale;
    Transform result{{rowX.x, rowY.x, rowZ.x}, {rowX.y, rowY.y, rowZ.y}, {rowX.z, rowY.z, rowZ.z}, {}};
    result.origin = -result.Direction(origin);
    return result;
}

}  // namespace engine
