#include "features/saga/map_checkpoint.h"
#include "features/saga/path_generator.h"
#include "features/saga/spline_path.h"
#include "support/expected_log.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

namespace QDZ {
namespace {

void ExpectNear(Vec3 argActual, Vec3 argExpected, const char* argWhat) {
    EXPECT_LT((argActual - argExpected).Length(), 0.0001f)
        << argWhat << ": " << argActual.x << ", " << argActual.y << ", " << argActual.z;
}

class SplinePathTest : public FreshStage {
protected:
    const QDZSplinePath& Through(const std::vector<Vec3>& argPoints) {
        QDZSplinePath::Parts parts;
        for (const Vec3& point : argPoints) {
            Node& node = root.AddChild("point");
            node.SetLocalPosition(point);
            parts.points.push_back(&node);
        }
        return root.AddChild("path").Add<QDZSplinePath>(parts);
    }
};

TEST_F(SplinePathTest, RoundsCornersEvenly) {
    const auto tangents = QDZSplinePath::CalculateHermiteTangents({{0, 0}, {1, 0}, {1, 1}}, 0.5f);
    ExpectNear(tangents[0], {0.5f, 0.0f}, "first");
    ExpectNear(tangents[1], {0.5f, 0.5f}, "corner");
    ExpectNear(tangents[2], {0.0f, 0.5f}, "last");

    const auto path = Through({{0, 0}, {1, 0}, {1, 1}}).GetBezierSplinePath();
    ASSERT_EQ(path->TotalCurves(), 2);
    // The middle of a cubic curve: an eighth of each end, and three eighths of each control point.
    ExpectNear(path->BezierCurves()[0][0.5f], {0.5f, -0.0625f}, "between the first two");
}

TEST_F(SplinePathTest, IsStraightBetweenTwoPointsAndNullWithOne) {
    const auto path = Through({{1, 2}, {3, 6}}).GetBezierSplinePath();
    ExpectNear(path->GetPointOnPath(0.5f), {2.0f, 4.0f}, "middle");
    EXPECT_FALSE(Through({{1, 2}}).GetBezierSplinePath());
}

// --- Dashes and checkpoints ---

class PathGeneratorTest : public FreshStage {
protected:
    QDZWeeklyEventsPathGenerator& Along(const QDZWeeklyEventsPathGenerator::Parts& argParts) {
        auto& path = root.AddRectChild("path").Add<QDZWeeklyEventsPathGenerator>(argParts);
        path.SetPathPoints(KRTBezierPath({KRTBezierCurve({0, 0}, {10, 0})}));
        return path;
    }
    static Vec2 MiddleOf(const QDZWeeklyEventsPathGenerator::Edge& argEdge) { return (argEdge[0] + argEdge[1]) * 0.5f; }
};

TEST_F(PathGeneratorTest, BeginsAndEndsWithADash) {
    // Three dashes of 2 with two gaps of 2.
    const auto& path =
        Along({.numberOfPips = 3, .numberOfPointsPerPip = 3, .pipWidthScale = 0.5f, .pipGapLengthScale = 1.0f});
    EXPECT_NEAR(MiddleOf(path.GetVertexCoordinatesForPoint(0, 0)).x, 0.0f, 0.001f);
    EXPECT_NEAR(MiddleOf(path.GetVertexCoordinatesForPoint(1, 1)).x, 5.0f, 0.001f);
    EXPECT_NEAR(MiddleOf(path.GetVertexCoordinatesForPoint(2, 2)).x, 10.0f, 0.001f);
    EXPECT_NEAR(path.GetVertexCoordinatesForPoint(1, 1)[0].y, -0.5f, 0.001f) << "to the right of the path";
    EXPECT_EQ(path.GetVertexCoordinatesForPoint(3, 0)[1], Vec2()) << "no such dash";
}

TEST_F(PathGeneratorTest, RejectsInvalidParameters) {
    expected_log::Expect("divide by zero");
    EXPECT_EQ(Along({.numberOfPips = 2, .numberOfPointsPerPip = 1}).GetVertexCoordinatesForPoint(0, 0)[0], Vec2());
    expected_log::Expect("divide by zero");
    Along({.numberOfPips = 3, .numberOfPointsPerPip = 2, .pipGapLengthScale = -2.0f});
    expected_log::Expect("invalid path");
    Along({.numberOfPips = 2, .numberOfPointsPerPip = 0});
}

TEST_F(PathGeneratorTest, FillsCheckpointsAndHidesThemAtTheEnd) {
    RectNode& place = root.AddRectChild("mark");
    place.SetSizeDelta({20.0f, 10.0f});
    Image& image = place.Add<Image>();
    auto& mark = place.Add<QDZWeeklyEventsMapCheckpoint>(
        QDZWeeklyEventsMapCheckpoint::Parts{.checkpointRect = &place, .checkpointImage = &image});
    const Color grey = Color::Hex(0x808080), gold = Color::Hex(0xFFD36B);
    mark.Init({3.0f, 4.0f}, 2.0f, grey, gold);
    EXPECT_EQ(place.AnchoredPosition(), Vec2(3.0f, 4.0f));
    EXPECT_EQ(place.Size(), Vec2(40.0f, 20.0f));
    EXPECT_EQ(image.GetColor(), grey);
    mark.CheckPointAchieved();
    EXPECT_EQ(image.GetColor(), gold);
    mark.EndCheckPoint();
    EXPECT_EQ(place.LocalScale().x, 0.0f);
}

}  // namespace
}  // namespace QDZ
