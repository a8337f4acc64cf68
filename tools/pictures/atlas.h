#pragma once

#include "foundation/json.h"
#include "image.h"

#include <string>
#include <vector>

namespace pictures {

// Around every picture, with its outermost texels repeated: as far as the smallest mip level may look beyond an edge.
constexpr int kMargin = 8;
constexpr int kLevels = 4;
constexpr int kLongestSide = 2048;  // of a page

struct Picture {
    std::string name;
    std::string sheet;               // shares its pages with no other, so that a page is only loaded where it shows
    int longestSide = kLongestSide;  // of its page
    Image image;                     // premultiplied
    int page = 0;
    int x = 0, y = 0;  // of its first texel, without the margin
};

struct Page {
    std::string sheet;
    int width = 0, height = 0;
};

// Gives every picture its place and returns the pages. Throws when a picture is larger than a page may be.
std::vector<Page> Arrange(std::vector<Picture>& argPictures);

// What assets/pictures/pictures.json says of one picture: the last entry that has the key and whose name, which may
// contain a *, fits. Null when there is none.
const KRT::Json& Setting(const KRT::Json& argSettings, const std::string& argName, const char* argKey);

// Writes the pages, each with its mip levels, and returns the table that finds the pictures in them.
KRT::Json WriteAtlas(const std::vector<Picture>& argPictures, const std::vector<Page>& argPages,
                     const KRT::Json& argSettings, const std::string& argPath);

}  // namespace pictures
