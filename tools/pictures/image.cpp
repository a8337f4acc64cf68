#include "image.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <memory>
#include <stdexcept>

namespace pictures {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

void Save(const Surface& argSurface, const std::string& argPath) {
    if (!argSurface || IMG_SavePNG(argSurface.get(), argPath.c_str()) != 0) {
        throw std::runtime_error("Cannot write " + argPath + ": " + SDL_GetError());
    }
}

int Brightness(const std::uint8_t* argTexel) {
    return 2 * argTexel[0] + 4 * argTexel[1] + argTexel[2];
}

}  // namespace

Image ReadPng(const std::string& argPath) {
    Surface read(IMG_Load(argPath.c_str()), SDL_FreeSurface);
    Surface surface(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface);
    if (!surface) throw std::runtime_error("Cannot read " + argPath + ": " + SDL_GetError());
    Image image(surface->w, surface->h);
    for (int y = 0; y < image.height; ++y) {
        const auto* row = static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch;
        std::copy(row, row + image.width * 4, image.At(0, y));
    }
    return image;
}

void WritePng(const Image& argImage, const std::string& argPath) {
    Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(argImage.texels.data()), argImage.width,
                                           argImage.height, 32, argImage.width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    Save(surface, argPath);
}

void WriteIndexedPng(const Image& argImage, const std::string& argPath) {
    int darkest = Brightness(argImage.At(0, 0)), brightest = darkest;
    for (std::size_t i = 0; i < argImage.texels.size(); i += 4) {
        const int brightness = Brightness(&argImage.texels[i]);
        darkest = std::min(darkest, brightness);
        brightest = std::max(brightest, brightness);
    }
    const auto shadeOf = [&](const std::uint8_t* argTexel) {
        return (Brightness(argTexel) - darkest) * 255 / std::max(brightest - darkest, 1);
    };

    // The colour of each shade is the mean of all its texels.
    std::array<std::array<long, 4>, 256> sums{};
    Surface surface(SDL_CreateRGBSurfaceWithFormat(0, argImage.width, argImage.height, 8, SDL_PIXELFORMAT_INDEX8),
                    SDL_FreeSurface);
    if (!surface) throw std::runtime_error(SDL_GetError());
    for (int y = 0; y < argImage.height; ++y) {
        auto* row = static_cast<std::uint8_t*>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < argImage.width; ++x) {
            const std::uint8_t* texel = argImage.At(x, y);
            row[x] = static_cast<std::uint8_t>(shadeOf(texel));
            std::array<long, 4>& sum = sums[row[x]];
            for (int c = 0; c < 3; ++c) sum[c] += texel[c];
            ++sum[3];
        }
    }
    std::array<SDL_Color, 256> palette{};
    for (std::size_t i = 0; i < palette.size(); ++i) {
        const auto mean = [&](int argChannel) {
            return static_cast<std::uint8_t>(sums[i][argChannel] / std::max(sums[i][3], 1L));
        };
        palette[i] = {mean(0), mean(1), mean(2), 255};
    }
    SDL_SetPaletteColors(surface->format->palette, palette.data(), 0, 256);
    Save(surface, argPath);
}

void Premultiply(Image& argImage) {
    for (std::size_t i = 0; i < argImage.texels.size(); i += 4) {
        const int alpha = argImage.texels[i + 3];
        for (std::size_t c = i; c < i + 3; ++c) argImage.texels[c] = (argImage.texels[c] * alpha + 127) / 255;
    }
}

Image Half(const Image& argImage) {
    Image half(argImage.width / 2, argImage.height / 2);
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            const std::uint8_t* upper = argImage.At(2 * x, 2 * y);
            const std::uint8_t* lower = argImage.At(2 * x, 2 * y + 1);
            for (int c = 0; c < 4; ++c) half.At(x, y)[c] = (upper[c] + upper[c + 4] + lower[c] + lower[c + 4] + 2) / 4;
        }
    }
    return half;
}

void SpreadColours(Image& argImage) {
    // Each pass gives the transparent neighbours of coloured texels their colour, until all texels have one.
    std::vector<char> coloured(static_cast<std::size_t>(argImage.width) * argImage.height);
    std::vector<std::pair<int, int>> rim;
    auto isColoured = [&](int x, int y) -> char& { return coloured[static_cast<std::size_t>(y) * argImage.width + x]; };
    for (int y = 0; y < argImage.height; ++y) {
        for (int x = 0; x < argImage.width; ++x) {
            if (argImage.At(x, y)[3] == 0) continue;
            isColoured(x, y) = 1;
            rim.emplace_back(x, y);
        }
    }
    constexpr std::array<std::pair<int, int>, 4> kSides{{{1, 0}, {-1, 0}, {0, 1}, {0, -1}}};
    while (!rim.empty()) {
        std::vector<std::pair<int, int>> next;
        for (auto [x, y] : rim) {
            for (auto [dx, dy] : kSides) {
                const int toX = x + dx, toY = y + dy;
                if (toX < 0 || toY < 0 || toX >= argImage.width || toY >= argImage.height || isColoured(toX, toY))
                    continue;
                isColoured(toX, toY) = 1;
                std::copy_n(argImage.At(x, y), 3, argImage.At(toX, toY));
                next.emplace_back(toX, toY);
            }
        }
        rim.swap(next);
    }
}

}  // namespace pictures
