#pragma once

#include "platform/draw/bitmap.h"

namespace engine {

struct Sprite;

// A picture by itself, its soft edge and lip included, for those who want it as a file. Where a longest side is given,
// it is made smaller by a whole number until it fits.
Bitmap CutOut(const Sprite& argSprite, int argLongestSide = 0);

}  // namespace engine
