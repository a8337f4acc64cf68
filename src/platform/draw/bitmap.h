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

// Pixels in memory, four bytes each: red, green, blue and alpha. The top row comes first. Colours are not premultiplied
// unless stated otherwise.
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

    // Decodes a PNG or JPEG file. Returns std::nullopt if it is damaged or larger than the two limits below.
    static std::optional<Bitmap> Decode(std::span<const std::byte> argFile);
    // Returns the size of a PNG file, or (0, 0) if it is not a PNG, fails its checksums or is too large.
    static std::pair<int, int> SizeOfWholePng(std::span<const std::byte> argFile);
    static std::optional<Bitmap> Load(const std::string& argPath);
    std::vector<std::byte> EncodePng() const;  // empty on failure
    bool SavePng(const std::string& argPath) const;
    bool SaveJpeg(const std::string& argPath, int argQuality) const;  // from 0 to 100; without alpha

    static constexpr int kLongestSide = 16384;
    static constexpr int kMaxPixels = 8192 * 8192;
};

}  // namespace engine
