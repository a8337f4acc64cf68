#pragma once

#include "foundation/bezier_curve.h"
#include "platform/scene/component.h"

#include <optional>
#include <vector>

namespace QDZ {

// A smooth curve through the positions of nodes. It follows the nodes when they move.
class QDZSplinePath : public Component {
public:
    struct Parts {
        std::vector<Ref<Node>> points = {};
        float curvature = 0.5f;  // scales the tangents; 0.5 gives a Catmull-Rom spline
    };

    explicit QDZSplinePath(const Parts& argParts) : parts(argParts) {}

    // The curve in the local space of argSpace, by default in world space. Returns nullopt if there are fewer than two
    // points.
    std::optional<KRTBezierPath> GetBezierSplinePath(const Node* argSpace = nullptr) const;

    static std::vector<Vec3> CalculateHermiteTangents(const std::vector<Vec3>& argPoints, float argCurvature);
    static KRTBezierCurve HermiteSplineToCubicBezierCurve(Vec3 argStart, Vec3 argStartTangent, Vec3 argEndTangent,
                                                          Vec3 argEnd);

private:
    Parts parts;
};

}  // namespace QDZ
