#include "platform/text/distance_field.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

void AddBox(Outline& argOutline, Vec2 argMin, Vec2 argMax, bool argIsHole = false) {
    const Vec2 corners[] = {argMin, {argMin.x, argMax.y}, argMax, {argMax.x, argMin.y}};
    argOutline.contours.push_back(argOutline.pieces.size());
    for (int i = 0; i < 4; ++i) {
        const Vec2 from = corners[argIsHole ? 3 - i : i], to = corners[argIsHole ? (6 - i) % 4 : (i + 1) % 4];
        argOutline.pieces.push_back({from, to});
    }
}

// Returns the distance from the outline in texels, between -8 and 8, at a point in the coordinates of the outline.
float DistanceAt(const DistanceField& argField, float argX, float argY) {
    const int x = static_cast<int>(std::floor(argX)) - argField.left;
    const int row = argField.height - 1 - (static_cast<int>(std::floor(argY)) - argField.bottom);
    return (static_cast<float>(argField.texels[static_cast<std::size_t>(row * argField.width + x)]) / 127.5f - 1.0f) *
           8.0f;
}

TEST(DistanceField, ContainsTheDistanceOfEachTexelFromTheEdge) {
    Outline outline;
    AddBox(outline, {0, 0}, {20, 20});
    const DistanceField field = DistanceField::Of(outline, 8);
    struct Case {
        float x, y, distance;
    };
    for (const Case& row : {Case{2.5f, 10.5f, 2.5f}, Case{10.5f, 10.5f, 8.0f}, Case{-2.5f, 10.5f, -2.5f},
                            Case{22.5f, 23.5f, -4.3f}, Case{-7.5f, 10.5f, -7.5f}}) {
        EXPECT_NEAR(DistanceAt(field, row.x, row.y), row.distance, 0.08f) << row.x << ", " << row.y;
    }
}

TEST(DistanceField, IgnoresEdgesInsideOfOverlappingStrokesButNotHoles) {
    Outline cross;
    AddBox(cross, {0, 20}, {60, 40});
    AddBox(cross, {20, 0}, {40, 60});
    const DistanceField field = DistanceField::Of(cross, 8);
    EXPECT_NEAR(DistanceAt(field, 30.5f, 21.5f), 8.0f, 0.1f) << "near an edge that the other stroke covers";
    EXPECT_NEAR(DistanceAt(field, 10.5f, 21.5f), 1.5f, 0.1f);

    Outline ring;
    AddBox(ring, {0, 0}, {40, 40});
    AddBox(ring, {15, 15}, {25, 25}, true);
    EXPECT_NEAR(DistanceAt(DistanceField::Of(ring, 8), 20.5f, 20.5f), -4.5f, 0.1f);
}

}  // namespace
