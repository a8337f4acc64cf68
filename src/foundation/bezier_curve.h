#pragma once

#include "platform/base/vectors.h"

#include <array>
#include <vector>

namespace KRT {

// A linear, quadratic or cubic Bezier curve. argTime runs from 0 at its start to 1 at its end.
class KRTBezierCurve {
public:
    static constexpr int LENGTH_CALCULATION_STEPS = 10;

    KRTBezierCurve(Vec3 argStart, Vec3 argEnd) : points{argStart, argEnd}, degree(1) {}
    KRTBezierCurve(Vec3 argStart, Vec3 argControl, Vec3 argEnd) : points{argStart, argControl, argEnd}, degree(2) {}
    KRTBezierCurve(Vec3 argStart, Vec3 argControlA, Vec3 argControlB, Vec3 argEnd)
        : points{argStart, argControlA, argControlB, argEnd}, degree(3) {}

    Vec3 GetStartPoint() const { return points.front(); }
    Vec3 GetEndPoint() const { return points[static_cast<std::size_t>(degree)]; }

    Vec3 operator[](float argTime) const { return GetPointAlongCurve(std::clamp(argTime, 0.0f, 1.0f)); }
    Vec3 GetPointAlongCurve(float argTime) const;                           // argTime is not clamped
    Vec3 GetTangentAlongCurve(float argTime) const;                         // the derivative, not normalised
    float GetLengthOfCurve(int argSteps = LENGTH_CALCULATION_STEPS) const;  // approximated by argSteps lines

private:
    std::array<Vec3, 4> points;
    int degree;
};

// A sequence of curves. Positions on it are fractions of its total length. If the path is empty, reading a point or
// tangent throws std::out_of_range.
class KRTBezierPath {
public:
    KRTBezierPath() = default;
    explicit KRTBezierPath(std::vector<KRTBezierCurve> argCurves);

    void AddBezierCurve(const KRTBezierCurve& argCurve);
    int TotalCurves() const { return static_cast<int>(bezierCurves.size()); }
    const std::vector<KRTBezierCurve>& BezierCurves() const { return bezierCurves; }

    Vec3 GetPointOnPath(float argNormalizedDistance) const;  // clamped to the ends of the path
    Vec3 GetTangentAlongPath(float argNormalizedDistance) const;
    void GetPointAndTanAlongPath(float argNormalizedDistance, Vec3& argPoint, Vec3& argTangent) const;

private:
    struct Place {
        const KRTBezierCurve& curve;
        float time;
    };
    Place Find(float argDistance) const;

    std::vector<KRTBezierCurve> bezierCurves;
    float totalCurveLength = 0.0f;
};

}  // namespace KRT
