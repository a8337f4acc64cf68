#pragma once

#include "foundation/json.h"
#include "image.h"

#include <string>
#include <vector>

namespace pictures {

// Around every picture, with its outermost texels repeated: as far as the smallest mip level may look beyond an edge.
constexpr int kMargin = 8;
constexpr int kLevels = 4;
constexpr int kPageSide = 2048;

struct Picture {
    std::string name;
    Image image;  // premultiplied
    int page = 0;
    int x = 0, y = 0;  // of its first texel, without the margin
};

// Gives every picture its place and returns the heights of the pages. Throws when one is larger than a page.
std::vector<int> Arrange(std::vector<Picture>& argPictures);

// Writes the pages, each with its mip levels, and returns the table that finds the pictures in them. Settings are the
// entries that assets/pictures/pictures.json has for them.
KRT::Json WriteAtlas(const std::vector<Picture>& argPictures, const std::vector<int>& argPageHeights,
                     const KRT::Json& argSettings, const std::string& argPath);

}  // namespace pictures
