#pragma once

#include "platform/base/vectors.h"

#include <memory>
#include <span>
#include <vector>

namespace Tessaron {

// Where the pips of a tile lie, in tile units. The smaller value is the upper half of an unturned tile.
struct TilePipsPositioner {
    struct PipData {
        int pipCount = 0;
        std::vector<Vec3> pipPositions;  // from the middle of the half
    };

    float pipScale = 1.0f;  // of a pip at rest; one that pulses grows from here
    Vec3 majorPipCenterOffset;
    Vec3 minorPipCenterOffset;
    std::vector<PipData> pipData;

    // None for a blank half. Of two entries for one count the later holds.
    std::span<const Vec3> GetPositionDataForPipCount(int argPipCount) const;

    static std::shared_ptr<const TilePipsPositioner> OfThisGame();
};

}  // namespace Tessaron
