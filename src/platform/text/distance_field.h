#pragma once

#include "platform/base/vectors.h"

#include <cstdint>
#include <vector>

namespace engine {

// The outline of a letter as straight pieces, in texels, with y up. A winding number other than 0 means inside.
struct Outline {
    struct Piece {
        Vec2 from, to;
    };
    std::vector<Piece> pieces;
    std::vector<std::size_t> contours;  // the first piece of each
};

// Distance of each texel's centre from the outline. Half of the maximum is on the outline, larger values are inside.
struct DistanceField {
    int width = 0, height = 0;
    int left = 0, bottom = 0;          // position of the lower left texel
    std::vector<std::uint8_t> texels;  // the top row first

    // Values reach their minimum and maximum at a distance of argReach texels.
    static DistanceField Of(Outline argOutline, int argReach);
};

}  // namespace engine
