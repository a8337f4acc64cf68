#include "platform/draw/cut_out.h"

#include "platform/draw/sprite.h"
#include "platform/draw/texture.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

namespace {

// Reduces a bitmap. Each pixel is the mean of a square with sides of argFactor pixels.
Bitmap Shrink(const Bitmap& argLarge, int argFactor) {
    Bitmap small(argLarge.width / argFactor, argLarge.height / argFactor);
    for (int y = 0; y < small.height; ++y) {
        for (int x = 0; x < small.width; ++x) {
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0;
                for (int i = 0; i < argFactor * argFactor; ++i) {
                    sum += argLarge.At(x * argFactor + i % argFactor, y * argFactor + i / argFactor)[channel];
                }
                small.At(x, y)[channel] = static_cast<std::uint8_t>(sum / (argFactor * argFactor));
            }
        }
    }
    return small;
}

}  // namespace

Bitmap CutOut(const Sprite& argSprite, int argLongestSide) {
    const Bitmap page = argSprite.texture->ReadPixels();
    const auto texels = [](float argShare, int argSide) { return static_cast<int>(std::lround(argShare * argSide)); };
    const int left = texels(argSprite.uv.x, page.width), top = texels(1.0f - argSprite.uv.YMax(), page.height);
    Bitmap cut(texels(argSprite.uv.width, page.width), texels(argSprite.uv.height, page.height));
    for (int y = 0; y < cut.height; ++y) {
        std::memcpy(cut.At(0, y), page.At(left, top + y), static_cast<std::size_t>(cut.width) * 4);
    }
    const int longest = std::max(cut.width, cut.height);
    if (argLongestSide <= 0 || longest <= argLongestSide) return cut;
    return Shrink(cut, (longest + argLongestSide - 1) / argLongestSide);
}

}  // namespace engine
