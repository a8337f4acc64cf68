#pragma once

#include "foundation/json.h"
#include "image.h"

#include <string>
#include <vector>

namespace pictures {

// The margin around every picture, in which its outermost texels are repeated. The smallest mip level is filtered this
// far beyond an edge.
constexpr int kMargin = 8;
constexpr int kLevels = 4;
constexpr int kLongestSide = 2048;  // of a page

struct Picture {
    std::string name;
    std::string sheet;               // each sheet has pages of its own, which are loaded only when they are needed
    int longestSide = kLongestSide;  // of its page
    Image image;                     // premultiplied
    int page = 0;
    int x = 0, y = 0;  // of its upper left texel, without the margin
};

struct Page {
    std::string sheet;
    int width = 0, height = 0;
};

// Sets the page and position of every picture, and returns the pages. Throws if a picture is larger than a page.
std::vector<Page> Arrange(std::vector<Picture>& argPictures);

// Returns a setting of a picture from assets/pictures/pictures.json. The last entry that has the key and a matching
// name counts; names may contain *. Returns null if there is none.
const KRT::Json& Setting(const KRT::Json& argSettings, const std::string& argName, const char* argKey);

// Writes the pages with their mip levels, and returns the table with the positions of the pictures.
KRT::Json WriteAtlas(const std::vector<Picture>& argPictures, const std::vector<Page>& argPages,
                     const KRT::Json& argSettings, const std::string& argPath);

}  // namespace pictures
