#pragma once

#include "foundation/bezier_curve.h"
#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"

#include <array>
#include <cstddef>
#include <vector>

namespace QDZ {

// A path of dashes that follow a curve; a single one without gaps is a whole strip. The curve is sampled once, and what
// shows of it may then change in every frame.
class QDZWeeklyEventsPathGenerator : public Graphic {
public:
    struct Parts {
        int numberOfPips = 1;
        int numberOfPointsPerPip = 2;
        float pipWidthScale = 1.0f;      // half the width
        float pipGapLengthScale = 0.0f;  // of a pip's length
        Picture pathTexture = {};        // its width across the path, its height along a pip; none: the plain colour
        Color color = {};
    };

    explicit QDZWeeklyEventsPathGenerator(const Parts& argParts) : parts(argParts) {
        SetColor(argParts.color);
        catchesTouches = false;
    }

    // In this node's own space. What can't be drawn is logged, and the path stays as it was.
    void SetPathPoints(const KRTBezierPath& argPath, float argScaleAdjustment = 1.0f);
    // Shows the quads that begin within these shares of the path.
    void ForceMeshRedraw(float argStart, float argEnd);

    using Edge = std::array<Vec2, 2>;                                   // left and right of the way
    Edge GetVertexCoordinatesForPoint(int argPip, int argPoint) const;  // 0, 0 for one that isn't there

    void Draw(DrawList& argList, Color argColor) override;

private:
    struct PathPointVertexInfo {
        Vec2 pathPoint;
        float samplePointValue;  // share of the path
        Edge edge;
    };

    Edge CalculateEdge(const std::vector<PathPointVertexInfo>& argPip, std::size_t argPoint) const;

    Parts parts;
    float scaleAdjustedPipWidth = 0.0f;
    std::vector<std::vector<PathPointVertexInfo>> pathPoints;
    float pathStartSamplePoint = 0.0f, pathEndSamplePoint = 1.0f;
};

}  // namespace QDZ
