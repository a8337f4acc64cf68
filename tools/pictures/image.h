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

// For opaque pictures of one colour in many shades, such as cloth: a palette of 256 shades, read four times as fast.
void WriteShades(const Image& argImage, const std::string& argPath);

void Premultiply(Image& argImage);

// The next mip level of an image with even sides.
Image Half(const Image& argImage);

// Lets colours run on under what is transparent, so that filtering without premultiplied colours shows no dark rim.
void SpreadColours(Image& argImage);

}  // namespace pictures
