#pragma once

#include "foundation/bezier_curve.h"
#include "platform/scene/component.h"

#include <optional>
#include <vector>

namespace QDZ {

// A smooth curve through points that are nodes, so that it moves with them.
class QDZSplinePath : public Component {
public:
    struct Parts {
        std::vector<Ref<Node>> points = {};
        float curvature = 0.5f;  // how long the tangents are; one half takes every corner evenly
    };

    explicit QDZSplinePath(const Parts& argParts) : parts(argParts) {}

    // None with fewer than two points. In the world, or as a node sees it.
    std::optional<KRTBezierPath> GetBezierSplinePath(const Node* argSpace = nullptr) const;

    static std::vector<Vec3> CalculateHermiteTangents(const std::vector<Vec3>& argPoints, float argCurvature);
    static KRTBezierCurve HermiteSplineToCubicBezierCurve(Vec3 argStart, Vec3 argStartTangent, Vec3 argEndTangent,
                                                          Vec3 argEnd);

private:
    Parts parts;
};

}  // namespace QDZ
