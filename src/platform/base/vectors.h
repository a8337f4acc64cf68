#pragma once

#include "platform/base/families.h"

#include <algorithm>
#include <cmath>

namespace engine {

inline constexpr float kPi = 3.14159265358979323846f;
inline constexpr float kDegreesToRadians = kPi / 180.0f;

struct Vec2 {
    float x = 0.0f, y = 0.0f;

    constexpr Vec2() = default;
    constexpr Vec2(float argX, float argY) : x(argX), y(argY) {}

    constexpr Vec2 operator+(Vec2 argOther) const { return {x + argOther.x, y + argOther.y}; }
    constexpr Vec2 operator-(Vec2 argOther) const { return {x - argOther.x, y - argOther.y}; }
    constexpr Vec2 operator*(Vec2 argOther) const { return {x * argOther.x, y * argOther.y}; }
    constexpr Vec2 operator*(float argFactor) const { return {x * argFactor, y * argFactor}; }
    constexpr Vec2 operator/(float argDivisor) const { return {x / argDivisor, y / argDivisor}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 argOther) { return *this = *this + argOther; }
    constexpr Vec2& operator-=(Vec2 argOther) { return *this = *this - argOther; }
    constexpr bool operator==(const Vec2&) const = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
    float x = 0.0f, y = 0.0f, z = 0.0f;

    constexpr Vec3() = default;
    constexpr Vec3(float argX, float argY, float argZ = 0.0f) : x(argX), y(argY), z(argZ) {}
    constexpr Vec3(Vec2 argFlat, float argZ = 0.0f) : x(argFlat.x), y(argFlat.y), z(argZ) {}

    constexpr Vec2 XY() const { return {x, y}; }
    constexpr Vec3 operator+(Vec3 argOther) const { return {x + argOther.x, y + argOther.y, z + argOther.z}; }
    constexpr Vec3 operator-(Vec3 argOther) const { return {x - argOther.x, y - argOther.y, z - argOther.z}; }
    constexpr Vec3 operator*(Vec3 argOther) const { return {x * argOther.x, y * argOther.y, z * argOther.z}; }
    constexpr Vec3 operator*(float argFactor) const { return {x * argFactor, y * argFactor, z * argFactor}; }
    constexpr Vec3 operator/(float argDivisor) const { return {x / argDivisor, y / argDivisor, z / argDivisor}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3& operator+=(Vec3 argOther) { return *this = *this + argOther; }
    constexpr Vec3& operator-=(Vec3 argOther) { return *this = *this - argOther; }
    constexpr bool operator==(const Vec3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Vec4 {
    float x = 0.0f, y = 0.0f, z = 0.0f, w = 0.0f;
    constexpr bool operator==(const Vec4&) const = default;
};

// Not premultiplied; components from 0 to 1.
struct Color {
    float r = 1.0f, g = 1.0f, b = 1.0f, a = 1.0f;

    constexpr Color() = default;
    constexpr Color(float argR, float argG, float argB, float argA = 1.0f) : r(argR), g(argG), b(argB), a(argA) {}

    static constexpr Color Hex(unsigned argRgb, float argAlpha = 1.0f) {
        return {static_cast<float>((argRgb >> 16) & 255u) / 255.0f, static_cast<float>((argRgb >> 8) & 255u) / 255.0f,
                static_cast<float>(argRgb & 255u) / 255.0f, argAlpha};
    }
    constexpr Color WithAlpha(float argAlpha) const { return {r, g, b, argAlpha}; }
    constexpr Color operator*(Color argOther) const {
        return {r * argOther.r, g * argOther.g, b * argOther.b, a * argOther.a};
    }
    constexpr bool operator==(const Color&) const = default;
};

constexpr float Lerp(float argFrom, float argTo, float argFactor) {
    return argFrom + (argTo - argFrom) * argFactor;
}
constexpr Vec2 Lerp(Vec2 argFrom, Vec2 argTo, float argFactor) {
    return argFrom + (argTo - argFrom) * argFactor;
}
constexpr Vec3 Lerp(Vec3 argFrom, Vec3 argTo, float argFactor) {
    return argFrom + (argTo - argFrom) * argFactor;
}
constexpr Color Lerp(Color argFrom, Color argTo, float argFactor) {
    return {Lerp(argFrom.r, argTo.r, argFactor), Lerp(argFrom.g, argTo.g, argFactor),
            Lerp(argFrom.b, argTo.b, argFactor), Lerp(argFrom.a, argTo.a, argFactor)};
}

// Position is the lower left corner; y goes up.
struct Rect {
    float x = 0.0f, y = 0.0f, width = 0.0f, height = 0.0f;

    static constexpr Rect Between(Vec2 argMin, Vec2 argMax) {
        return {argMin.x, argMin.y, argMax.x - argMin.x, argMax.y - argMin.y};
    }
    constexpr Vec2 Position() const { return {x, y}; }
    constexpr Vec2 Size() const { return {width, height}; }
    constexpr Vec2 Min() const { return {x, y}; }
    constexpr Vec2 Max() const { return {x + width, y + height}; }
    constexpr Vec2 Center() const { return {x + width * 0.5f, y + height * 0.5f}; }
    constexpr float XMax() const { return x + width; }
    constexpr float YMax() const { return y + height; }
    constexpr bool Contains(Vec2 argPoint) const {
        return argPoint.x >= x && argPoint.x < x + width && argPoint.y >= y && argPoint.y < y + height;
    }
    constexpr bool Overlaps(const Rect& argOther) const {
        return argOther.x < XMax() && argOther.XMax() > x && argOther.y < YMax() && argOther.YMax() > y;
    }
    constexpr bool operator==(const Rect&) const = default;
};

// Distances inwards from the four edges of a rectangle.
struct Edges {
    float left = 0.0f, bottom = 0.0f, right = 0.0f, top = 0.0f;
    constexpr bool operator==(const Edges&) const = default;
};

struct Quaternion {
    float x = 0.0f, y = 0.0f, z = 0.0f, w = 1.0f;

    // Rotates about z, then x, then y, by angles in degrees.
    static Quaternion Euler(Vec3 argDegrees);
    // Returns three angles from which Euler makes the same rotation, each from 0 to below 360.
    Vec3 ToEuler() const;

    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion operator*(const Quaternion& argOther) const;
    Vec3 operator*(Vec3 argPoint) const;
    constexpr bool operator==(const Quaternion&) const = default;
};

// A matrix of three columns and an offset: a node's axes and origin in another coordinate system.
struct Transform {
    Vec3 right{1.0f, 0.0f, 0.0f};
    Vec3 up{0.0f, 1.0f, 0.0f};
    Vec3 forward{0.0f, 0.0f, 1.0f};
    Vec3 origin;

    static Transform From(Vec3 argPosition, const Quaternion& argRotation, Vec3 argScale);

    Vec3 Point(Vec3 argPoint) const { return origin + Direction(argPoint); }
    Vec3 Direction(Vec3 argVector) const { return right * argVector.x + up * argVector.y + forward * argVector.z; }
    Transform operator*(const Transform& argInner) const;
    Transform Inverse() const;  // all zeros if the scale of an axis is 0
};

}  // namespace engine
