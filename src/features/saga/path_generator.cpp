#include "features/saga/path_generator.h"

#include "foundation/logger.h"
#include "platform/draw/draw_list.h"

#include <exception>

namespace QDZ {

void QDZWeeklyEventsPathGenerator::SetPathPoints(const KRTBezierPath& argPath, float argScaleAdjustment) {
    const auto count = static_cast<float>(parts.numberOfPips);
    const float total = count + parts.pipGapLengthScale * (count - 1.0f);
    if (total <= 0.0f || parts.numberOfPointsPerPip == 1) {
        KRTLogger::LogError(
            "QDZWeeklyEventsPathGenerator.SetPathPoints - This will cause a divide by zero or a negative pip length");
        return;
    }
    const float length = 1.0f / total, gap = length * parts.pipGapLengthScale;
    const float step = length / static_cast<float>(parts.numberOfPointsPerPip - 1);
    if (gap >= 1.0f || step <= 0.0f) {
        KRTLogger::LogError("QDZWeeklyEventsPathGenerator.SetPathPoints - This will result in an invalid path");
        return;
    }
    scaleAdjustedPipWidth = parts.pipWidthScale * argScaleAdjustment;
    pathPoints.clear();
    try {
        for (int pip = 0; pip < parts.numberOfPips; ++pip) {
            auto& points = pathPoints.emplace_back();
            for (int point = 0; point < parts.numberOfPointsPerPip; ++point) {
                const float share = (length + gap) * static_cast<float>(pip) + step * static_cast<float>(point);
                points.push_back({argPath.GetPointOnPath(share).XY(), share, {}});
            }
            for (std::size_t i = 0; i < points.size(); ++i) points[i].edge = CalculateEdge(points, i);
        }
    } catch (const std::exception& error) {
        KRTLogger::LogErrorFormat("QDZWeeklyEventsPathGenerator.SetPathPoints - {0}", error.what());
    }
}

void QDZWeeklyEventsPathGenerator::ForceMeshRedraw(float argStart, float argEnd) {
    pathStartSamplePoint = argStart;
    pathEndSamplePoint = argEnd;
}

QDZWeeklyEventsPathGenerator::Edge QDZWeeklyEventsPathGenerator::CalculateEdge(
    const std::vector<PathPointVertexInfo>& argPip, std::size_t argPoint) const {
    const Vec2 point = argPip[argPoint].pathPoint;
    Vec2 direction;
    if (argPoint + 1 < argPip.size()) direction += argPip[argPoint + 1].pathPoint - point;
    if (argPoint > 0) direction += point - argPip[argPoint - 1].pathPoint;
    const float length = direction.Length();
    direction = length > 0.00001f ? direction / length : Vec2();
    const Vec2 across = Vec2(-direction.y, direction.x) * scaleAdjustedPipWidth;
    return {point - across, point + across};
}

QDZWeeklyEventsPathGenerator::Edge QDZWeeklyEventsPathGenerator::GetVertexCoordinatesForPoint(int argPip,
                                                                                              int argPoint) const {
    const auto pip = static_cast<std::size_t>(argPip), point = static_cast<std::size_t>(argPoint);
    if (argPip < 0 || argPoint < 0 || pip >= pathPoints.size() || point >= pathPoints[pip].size()) return {};
    return pathPoints[pip][point].edge;
}

void QDZWeeklyEventsPathGenerator::Draw(DrawList& argList, Color argColor) {
    const Sprite* sprite = parts.pathTexture.sprite.get();
    const Rect uv = sprite ? sprite->uv : Rect{0.0f, 0.0f, 1.0f, 1.0f};
    for (const auto& pip : pathPoints) {
        const float quads = static_cast<float>(pip.size()) - 1.0f;
        for (std::size_t i = 0; i + 1 < pip.size(); ++i) {
            const float share = pip[i].samplePointValue;
            if (share < pathStartSamplePoint || share > pathEndSamplePoint) continue;
            const Rect part{uv.x, uv.y + uv.height * static_cast<float>(i) / quads, uv.width, uv.height / quads};
            const Edge &from = pip[i].edge, &to = pip[i + 1].edge;
            argList.AddConvexQuad(sprite ? sprite->texture.get() : nullptr, {from[0], to[0], to[1], from[1]}, part,
                                  argColor);
        }
    }
}

}  // namespace QDZ
