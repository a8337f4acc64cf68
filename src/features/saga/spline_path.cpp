#include "features/saga/spline_path.h"

#include "platform/scene/node.h"

namespace QDZ {

std::optional<KRTBezierPath> QDZSplinePath::GetBezierSplinePath(const Node* argSpace) const {
    std::vector<Vec3> points;
    for (const Ref<Node>& point : parts.points) {
        if (point) points.push_back(argSpace ? argSpace->ToLocalPoint(point->Position()) : point->Position());
    }
    if (points.size() < 2) return std::nullopt;
    KRTBezierPath path;
    if (points.size() == 2) {
        path.AddBezierCurve({points[0], points[1]});
        return path;
    }
    const std::vector<Vec3> tangents = CalculateHermiteTangents(points, parts.curvature);
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        path.AddBezierCurve(HermiteSplineToCubicBezierCurve(points[i], tangents[i], tangents[i + 1], points[i + 1]));
    }
    return path;
}

std::vector<Vec3> QDZSplinePath::CalculateHermiteTangents(const std::vector<Vec3>& argPoints, float argCurvature) {
    std::vector<Vec3> tangents;
    if (argPoints.size() < 2) return tangents;
    const std::size_t last = argPoints.size() - 1;
    for (std::size_t i = 0; i <= last; ++i) {
        tangents.push_back((argPoints[i == last ? last : i + 1] - argPoints[i == 0 ? 0 : i - 1]) * argCurvature);
    }
    return tangents;
}

KRTBezierCurve QDZSplinePath::HermiteSplineToCubicBezierCurve(Vec3 argStart, Vec3 argStartTangent, Vec3 argEndTangent,
                                                              Vec3 argEnd) {
    return {argStart, argStart + argStartTangent / 3.0f, argEnd - argEndTangent / 3.0f, argEnd};
}

}  // namespace QDZ
