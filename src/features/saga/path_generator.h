#pragma once

#include "foundation/bezier_curve.h"
#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"

#include <array>
#include <cstddef>
#include <vector>

namespace QDZ {

// Draws a path of dashes ("pips") along a curve. A single pip gives a continuous strip. The curve is sampled once in
// SetPathPoints; its visible part can change every frame.
class QDZWeeklyEventsPathGenerator : public Graphic {
public:
    struct Parts {
        int numberOfPips = 1;
        int numberOfPointsPerPip = 2;
        float pipWidthScale = 1.0f;      // half the width
        float pipGapLengthScale = 0.0f;  // relative to the length of a pip
        Picture pathTexture = {};  // its width is across the path, its height along a pip; by default a plain colour
        Color color = {};
    };

    explicit QDZWeeklyEventsPathGenerator(const Parts& argParts) : parts(argParts) {
        SetColor(argParts.color);
        catchesTouches = false;
    }

    // argPath is in the local space of this node. If the settings give no valid path, logs an error and keeps the old
    // one.
    void SetPathPoints(const KRTBezierPath& argPath, float argScaleAdjustment = 1.0f);
    // Shows only the quads that begin between these positions on the path, from 0 to 1.
    void ForceMeshRedraw(float argStart, float argEnd);

    using Edge = std::array<Vec2, 2>;                                   // the points on both sides of the path
    Edge GetVertexCoordinatesForPoint(int argPip, int argPoint) const;  // zeros if there is no such point

    void Draw(DrawList& argList, Color argColor) override;

private:
    struct PathPointVertexInfo {
        Vec2 pathPoint;
        float samplePointValue;  // position on the path, from 0 to 1
        Edge edge;
    };

    Edge CalculateEdge(const std::vector<PathPointVertexInfo>& argPip, std::size_t argPoint) const;

    Parts parts;
    float scaleAdjustedPipWidth = 0.0f;
    std::vector<std::vector<PathPointVertexInfo>> pathPoints;
    float pathStartSamplePoint = 0.0f, pathEndSamplePoint = 1.0f;
};

}  // namespace QDZ
