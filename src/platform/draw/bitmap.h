#pragma once

#include "platform/base/families.h"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// Pixels in memory: four bytes each, red, green, blue, alpha, the top row first. Colours are not premultiplied.
struct Bitmap {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    Bitmap() = default;
    Bitmap(int argWidth, int argHeight)
        : width(argWidth),
          height(argHeight),
          pixels(static_cast<std::size_t>(argWidth) * static_cast<std::size_t>(argHeight) * 4) {}

    std::uint8_t* At(int argX, int argY) { return pixels.data() + (static_cast<std::size_t>(argY) * width + argX) * 4; }
    const std::uint8_t* At(int argX, int argY) const { return const_cast<Bitmap*>(this)->At(argX, argY); }

    // PNG or JPEG. None when it cannot be decoded or is larger than the two limits.
    static std::optional<Bitmap> Decode(std::span<const std::byte> argFile);
    // Of a PNG that can be decoded, as far as its check sums tell; zero for anything else.
    static std::pair<int, int> SizeOfWholePng(std::span<const std::byte> argFile);
    static std::optional<Bitmap> Load(const std::string& argPath);
    std::vector<std::byte> EncodePng() const;  // empty on failure
    bool SavePng(const std::string& argPath) const;
    bool SaveJpeg(const std::string& argPath, int argQuality) const;  // from 0 to 100; without alpha

    static constexpr int kLongestSide = 16384;
    static constexpr int kMostPixels = 8192 * 8192;
};

}  // namespace engine
