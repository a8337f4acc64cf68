#pragma once

#include "platform/base/vectors.h"

#include <array>
#include <vector>

namespace KRT {

// A curve through two, three or four points: straight, quadratic or cubic. Times run from 0 to 1.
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
    Vec3 GetPointAlongCurve(float argTime) const;                           // goes on beyond the ends
    Vec3 GetTangentAlongCurve(float argTime) const;                         // as long as the curve is fast there
    float GetLengthOfCurve(int argSteps = LENGTH_CALCULATION_STEPS) const;  // of as many chords

private:
    std::array<Vec3, 4> points;
    int degree;
};

// Curves one after another. Places along it are shares of its whole length. Asked for a place without any curve it
// throws.
class KRTBezierPath {
public:
    KRTBezierPath() = default;
    explicit KRTBezierPath(std::vector<KRTBezierCurve> argCurves);

    void AddBezierCurve(const KRTBezierCurve& argCurve);
    int TotalCurves() const { return static_cast<int>(bezierCurves.size()); }
    const std::vector<KRTBezierCurve>& BezierCurves() const { return bezierCurves; }

    Vec3 GetPointOnPath(float argNormalizedDistance) const;  // never beyond the ends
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
