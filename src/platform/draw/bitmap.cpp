#include "platform/draw/bitmap.h"

#include <SDL_image.h>
#include <zlib.h>

#include <cstdio>
#include <memory>

namespace engine {

namespace {

struct FreeSurface {
    void operator()(SDL_Surface* argSurface) const { SDL_FreeSurface(argSurface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Returns a surface that uses the bitmap's pixels without copying them. The bitmap must outlive it.
Surface Over(const Bitmap& argBitmap) {
    return Surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(argBitmap.pixels.data()),
                                                      argBitmap.width, argBitmap.height, 32, argBitmap.width * 4,
                                                      SDL_PIXELFORMAT_RGBA32));
}

// Reads width and height from the file's header, so that a small file cannot cause a huge allocation. Returns (0, 0) if
// they are not found.
std::pair<int, int> ClaimedSize(std::span<const std::byte> argFile) {
    const auto at = [&](std::size_t argIndex) { return std::to_integer<int>(argFile[argIndex]); };
    const auto word = [&](std::size_t argIndex) { return at(argIndex) << 8 | at(argIndex + 1); };
    if (argFile.size() >= 24 && at(0) == 0x89 && at(1) == 'P') {
        if (at(16) > 0 || at(20) > 0) return {0, 0};
        return {at(17) << 16 | word(18), at(21) << 16 | word(22)};
    }
    if (argFile.size() >= 4 && at(0) == 0xFF && at(1) == 0xD8) {
        std::size_t marker = 2;
        while (marker + 9 < argFile.size() && at(marker) == 0xFF) {
            const int kind = at(marker + 1);
            const bool isFrame = kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC;
            if (isFrame) return {word(marker + 7), word(marker + 5)};
            marker += 2 + static_cast<std::size_t>(word(marker + 2));
        }
    }
    return {0, 0};
}

std::pair<int, int> AcceptedSize(std::span<const std::byte> argFile) {
    const auto [width, height] = ClaimedSize(argFile);
    const bool isAccepted = width > 0 && height > 0 && width <= Bitmap::kLongestSide &&
                            height <= Bitmap::kLongestSide && width <= Bitmap::kMaxPixels / height;
    return isAccepted ? std::pair(width, height) : std::pair(0, 0);
}

enum class PngEnd { NoPng, Whole, Cut };

// Checks whether a PNG file is complete, and with argWithSums also its checksums. The decoder would hang on a file that
// ends within a text chunk.
PngEnd FindPngEnd(std::span<const std::byte> argFile, bool argWithSums) {
    constexpr std::size_t kSignature = 8, kAroundChunk = 12;
    const auto word = [&](std::size_t argIndex) {
        std::size_t value = 0;
        for (std::size_t i = 0; i < 4; ++i) value = value << 8 | std::to_integer<std::size_t>(argFile[argIndex + i]);
        return value;
    };
    if (argFile.size() < kSignature || argFile[0] != std::byte{0x89}) return PngEnd::NoPng;
    std::size_t chunk = kSignature;
    while (argFile.size() - chunk >= kAroundChunk) {
        const std::size_t length = word(chunk);
        if (length > argFile.size() - chunk - kAroundChunk) return PngEnd::Cut;
        if (argWithSums) {
            const auto* content = reinterpret_cast<const Bytef*>(argFile.data() + chunk + 4);
            if (crc32(0, content, static_cast<uInt>(length + 4)) != word(chunk + 8 + length)) return PngEnd::Cut;
        }
        constexpr std::size_t kIend = 0x49454E44;
        if (word(chunk + 4) == kIend) return PngEnd::Whole;
        chunk += length + kAroundChunk;
    }
    return PngEnd::Cut;
}

}  // namespace

std::optional<Bitmap> Bitmap::Decode(std::span<const std::byte> argFile) {
    if (FindPngEnd(argFile, false) == PngEnd::Cut || AcceptedSize(argFile).first == 0) return {};

    SDL_RWops* stream = SDL_RWFromConstMem(argFile.data(), static_cast<int>(argFile.size()));
    const Surface decoded(IMG_Load_RW(stream, 1));
    if (!decoded) return {};

    // Converts directly into the bitmap: for a large picture, the first access to new memory takes most of the time.
    Bitmap bitmap(decoded->w, decoded->h);
    const Surface surface = Over(bitmap);
    SDL_SetSurfaceBlendMode(decoded.get(), SDL_BLENDMODE_NONE);
    if (!surface || SDL_BlitSurface(decoded.get(), nullptr, surface.get(), nullptr) != 0) return {};
    return bitmap;
}

std::pair<int, int> Bitmap::SizeOfWholePng(std::span<const std::byte> argFile) {
    return FindPngEnd(argFile, true) == PngEnd::Whole ? AcceptedSize(argFile) : std::pair(0, 0);
}

std::optional<Bitmap> Bitmap::Load(const std::string& argPath) {
    std::size_t size = 0;
    const std::unique_ptr<void, decltype(&SDL_free)> file(SDL_LoadFile(argPath.c_str(), &size), SDL_free);
    if (!file) return {};
    return Decode({static_cast<const std::byte*>(file.get()), size});
}

std::vector<std::byte> Bitmap::EncodePng() const {
    if (pixels.empty()) return {};
    const Surface surface = Over(*this);
    if (!surface) return {};
    // Deflate makes incompressible data only slightly larger.
    std::vector<std::byte> file(pixels.size() + pixels.size() / 100 + static_cast<std::size_t>(height) + 4096);
    SDL_RWops* stream = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    const bool saved = IMG_SavePNG_RW(surface.get(), stream, 0) == 0;
    file.resize(saved ? static_cast<std::size_t>(SDL_RWtell(stream)) : 0);
    SDL_RWclose(stream);
    return file;
}

bool Bitmap::SavePng(const std::string& argPath) const {
    const std::vector<std::byte> file = EncodePng();
    if (file.empty()) return false;
    std::FILE* stream = std::fopen(argPath.c_str(), "wb");
    if (!stream) return false;
    const bool isWhole = std::fwrite(file.data(), 1, file.size(), stream) == file.size();
    return std::fclose(stream) == 0 && isWhole;  // a full disk may only be reported here
}

bool Bitmap::SaveJpeg(const std::string& argPath, int argQuality) const {
    const Surface surface = pixels.empty() ? nullptr : Over(*this);
    return surface && IMG_SaveJPG(surface.get(), argPath.c_str(), argQuality) == 0;
}

}  // namespace engine
