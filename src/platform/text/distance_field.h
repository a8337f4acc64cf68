#pragma once

#include "platform/base/vectors.h"

#include <cstdint>
#include <vector>

namespace engine {

// The outline of a letter as straight pieces, in texels, y up. What winds around a point any number of times is inside.
struct Outline {
    struct Piece {
        Vec2 from, to;
    };
    std::vector<Piece> pieces;
    std::vector<std::size_t> contours;  // the first piece of each
};

// How far each texel's centre lies from the outline: one half on it, more inside, less outside.
struct DistanceField {
    int width = 0, height = 0;
    int left = 0, bottom = 0;          // where the lower left texel begins
    std::vector<std::uint8_t> texels;  // the top row first

    // argReach texels are the whole range to either side.
    static DistanceField Of(Outline argOutline, int argReach);
};

}  // namespace engine
