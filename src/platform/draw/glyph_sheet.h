#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace engine {

// The texture with all letters, as distance fields: a texel is 0.5 on the edge of its letter, 0 at kReach texels
// outside and 1 at kReach texels inside. The texture grows downwards, so places never change.
class GlyphSheet {
public:
    static constexpr int kWidth = 2048;
    static constexpr int kReach = 12;

    struct Place {
        int x = 0, y = 0;  // from the upper left
    };
    // Returns std::nullopt if the sheet has no room left and cannot grow further.
    std::optional<Place> Add(int argWidth, int argHeight, const std::uint8_t* argTexels);

    int Height() const { return static_cast<int>(texels.size()) / kWidth; }

private:
    friend class Renderer;

    unsigned Handle();

    // Letters of similar height are side by side in a row.
    struct Row {
        int y, height, used;
    };
    std::vector<Row> rows;
    std::vector<std::uint8_t> texels;
    int changedFrom = 0, changedTo = 0;
    int uploadedHeight = 0;
    unsigned handle = 0;
    int deviceGeneration = 0;
};

// Returns the program's only glyph sheet.
GlyphSheet& Glyphs();

}  // namespace engine
