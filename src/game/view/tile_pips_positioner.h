#pragma once

#include "platform/base/vectors.h"

#include <memory>
#include <span>
#include <vector>

namespace Tessaron {

// The places of a tile's pips, in tile units. The smaller value is on the upper half of an unrotated tile.
struct TilePipsPositioner {
    struct PipData {
        int pipCount = 0;
        std::vector<Vec3> pipPositions;  // relative to the centre of the half
    };

    float pipScale = 1.0f;  // the normal scale of a pip, from which pulses start
    Vec3 majorPipCenterOffset;
    Vec3 minorPipCenterOffset;
    std::vector<PipData> pipData;

    // Returns an empty span for a blank half. If there are several entries for a count, the last one is used.
    std::span<const Vec3> GetPositionDataForPipCount(int argPipCount) const;

    static std::shared_ptr<const TilePipsPositioner> OfThisGame();
};

}  // namespace Tessaron
