#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace engine {

// The texture that all letters are cut from. A texel says how far it lies from the edge of its letter: one half on the
// edge, 0 and 1 at kReach texels outside and inside. It grows downwards; places never move.
class GlyphSheet {
public:
    static constexpr int kWidth = 2048;
    static constexpr int kReach = 12;

    struct Place {
        int x = 0, y = 0;  // from the upper left
    };
    // None once the sheet is as large as a device may take.
    std::optional<Place> Add(int argWidth, int argHeight, const std::uint8_t* argTexels);

    int Height() const { return static_cast<int>(texels.size()) / kWidth; }

private:
    friend class Renderer;

    unsigned Handle();

    // Letters stand in rows of similar height, side by side.
    struct Row {
        int y, height, used;
    };
    std::vector<Row> rows;
    std::vector<std::uint8_t> texels;
    int changedFrom = 0, changedTo = 0;
    int uploadedHeight = 0;
    unsigned handle = 0;
    int deviceAge = 0;
};

// The program's one sheet.
GlyphSheet& Glyphs();

}  // namespace engine
