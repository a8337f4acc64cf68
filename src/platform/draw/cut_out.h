#pragma once

#include "platform/draw/bitmap.h"

namespace engine {

struct Sprite;

// Copies a sprite, including its margin, out of its texture, for use as a picture file. If argLongestSide is given, the
// copy is reduced by a whole factor until it fits.
Bitmap CutOut(const Sprite& argSprite, int argLongestSide = 0);

}  // namespace engine
