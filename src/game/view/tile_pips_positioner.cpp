#include "game/view/tile_pips_positioner.h"

#include <algorithm>

namespace Tessaron {

namespace {

// Distances of columns and rows from the centre of a half. The pips are arranged as on a die; 2 and 3 run from the
// upper left to the lower right.
constexpr float kColumn = 0.5f, kRow = 0.465f;

TilePipsPositioner MakePositioner() {
    constexpr Vec3 kMiddle, kUpperLeft{-kColumn, kRow}, kUpperRight{kColumn, kRow}, kLeft{-kColumn, 0.0f},
        kRight{kColumn, 0.0f}, kLowerLeft{-kColumn, -kRow}, kLowerRight{kColumn, -kRow};
    return {
        .pipScale = 5.0f / 3.0f,  // pips are half a tile unit wide
        .majorPipCenterOffset = {0.0f, -0.965f},
        .minorPipCenterOffset = {0.0f, 0.965f},
        .pipData = {{1, {kMiddle}},
                    {2, {kUpperLeft, kLowerRight}},
                    {3, {kUpperLeft, kMiddle, kLowerRight}},
                    {4, {kUpperLeft, kUpperRight, kLowerLeft, kLowerRight}},
                    {5, {kUpperLeft, kUpperRight, kMiddle, kLowerLeft, kLowerRight}},
                    {6, {kUpperLeft, kUpperRight, kLeft, kRight, kLowerLeft, kLowerRight}}},
    };
}

}  // namespace

std::span<const Vec3> TilePipsPositioner::GetPositionDataForPipCount(int argPipCount) const {
    const auto found = std::find_if(pipData.rbegin(), pipData.rend(),
                                    [&](const PipData& argData) { return argData.pipCount == argPipCount; });
    if (found == pipData.rend()) return {};
    return found->pipPositions;
}

std::shared_ptr<const TilePipsPositioner> TilePipsPositioner::OfThisGame() {
    static const auto positioner = std::make_shared<const TilePipsPositioner>(MakePositioner());
    return positioner;
}

}  // namespace Tessaron
