#include "foundation/bezier_curve.h"

#include <stdexcept>
#include <utility>

namespace KRT {

Vec3 KRTBezierCurve::GetPointAlongCurve(float argTime) const {
    const float t = argTime;
    const float u = 1.0f - t;
    if (degree == 1) return points[0] * u + points[1] * t;
    if (degree == 2) return points[0] * (u * u) + points[1] * (2.0f * u * t) + points[2] * (t * t);
    return points[0] * (u * u * u) + points[1] * (3.0f * u * u * t) + points[2] * (3.0f * u * t * t) +
           points[3] * (t * t * t);
}

Vec3 KRTBezierCurve::GetTangentAlongCurve(float argTime) const {
    const float t = argTime;
    const float u = 1.0f - t;
    const Vec3 first = points[1] - points[0];
    const Vec3 second = points[2] - points[1];
    if (degree == 1) return first;
    if (degree == 2) return first * (2.0f * u) + second * (2.0f * t);
    return first * (3.0f * u * u) + second * (6.0f * u * t) + (points[3] - points[2]) * (3.0f * t * t);
}

float KRTBezierCurve::GetLengthOfCurve(int argSteps) const {
    if (degree == 1) return (points[1] - points[0]).Length();
    float length = 0.0f;
    Vec3 last = GetStartPoint();
    for (int i = 1; i <= argSteps; ++i) {
        const Vec3 next = GetPointAlongCurve(static_cast<float>(i) / static_cast<float>(argSteps));
        length += (next - last).Length();
        last = next;
    }
    return length;
}

KRTBezierPath::KRTBezierPath(std::vector<KRTBezierCurve> argCurves) : bezierCurves(std::move(argCurves)) {
    for (const KRTBezierCurve& curve : bezierCurves) totalCurveLength += curve.GetLengthOfCurve();
}

void KRTBezierPath::AddBezierCurve(const KRTBezierCurve& argCurve) {
    bezierCurves.push_back(argCurve);
    totalCurveLength += argCurve.GetLengthOfCurve();
}

Vec3 KRTBezierPath::GetPointOnPath(float argNormalizedDistance) const {
    const Place place = Find(std::clamp(argNormalizedDistance * totalCurveLength, 0.0f, totalCurveLength));
    return place.curve.GetPointAlongCurve(place.time);
}

Vec3 KRTBezierPath::GetTangentAlongPath(float argNormalizedDistance) const {
    const Place place = Find(argNormalizedDistance * totalCurveLength);
    return place.curve.GetTangentAlongCurve(place.time);
}

void KRTBezierPath::GetPointAndTanAlongPath(float argNormalizedDistance, Vec3& argPoint, Vec3& argTangent) const {
    const Place place = Find(argNormalizedDistance * totalCurveLength);
    argPoint = place.curve.GetPointAlongCurve(place.time);
    argTangent = place.curve.GetTangentAlongCurve(place.time);
}

KRTBezierPath::Place KRTBezierPath::Find(float argDistance) const {
    if (bezierCurves.empty()) throw std::out_of_range("The path has no curve");
    float end = 0.0f;
    for (const KRTBezierCurve& curve : bezierCurves) {
        const float length = curve.GetLengthOfCurve();
        end += length;
        if (end < argDistance && &curve != &bezierCurves.back()) continue;
        return {curve, length > 0.0f ? (length - (end - argDistance)) / length : 0.0f};
    }
    throw std::logic_error("The last curve takes every distance");
}

}  // namespace KRT
