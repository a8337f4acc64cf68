#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace pictures {

// RGBA, 8 bits each, rows from the top.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> texels;

    Image() = default;
    Image(int argWidth, int argHeight)
        : width(argWidth), height(argHeight), texels(static_cast<std::size_t>(argWidth) * argHeight * 4) {}

    std::uint8_t* At(int argX, int argY) { return &texels[(static_cast<std::size_t>(argY) * width + argX) * 4]; }
    const std::uint8_t* At(int argX, int argY) const { return const_cast<Image*>(this)->At(argX, argY); }
};

// Both throw std::runtime_error with the file's name.
Image ReadPng(const std::string& argPath);
void WritePng(const Image& argImage, const std::string& argPath);

// Writes an opaque picture with a palette of 256 shades, which is read four times as fast. For pictures in shades of
// one colour, such as cloth.
void WriteIndexedPng(const Image& argImage, const std::string& argPath);

void Premultiply(Image& argImage);

// Returns the next mip level. Both sides of the image must be even.
Image Half(const Image& argImage);

// Extends colours into transparent areas, so that filtering without premultiplied alpha shows no dark edges.
void SpreadColours(Image& argImage);

}  // namespace pictures
