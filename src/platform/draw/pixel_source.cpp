#include "platform/draw/pixel_source.h"

#include "platform/files/files.h"

#include <zstd.h>

#include <algorithm>
#include <bit>
#include <cstring>
#include <fstream>
#include <span>
#include <utility>

namespace engine {

namespace {

// Strips are small, because the first access to the memory of a whole picture takes longer than reading the picture.
constexpr int kRows = 32;
constexpr std::size_t kMaxWaitingStrips = 32;

void Premultiply(std::vector<std::uint8_t>& argPixels) {
    for (std::size_t i = 0; i < argPixels.size(); i += 4) {
        std::uint8_t* pixel = argPixels.data() + i;
        const unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        for (int channel = 0; channel < 3; ++channel) {
            const unsigned product = pixel[channel] * alpha + 128;
            pixel[channel] = static_cast<std::uint8_t>((product + (product >> 8)) >> 8);
        }
    }
}

void Unpremultiply(Bitmap& argBitmap) {
    for (std::size_t i = 0; i < argBitmap.pixels.size(); i += 4) {
        std::uint8_t* pixel = argBitmap.pixels.data() + i;
        const unsigned alpha = pixel[3];
        if (alpha == 255 || alpha == 0) continue;
        for (int channel = 0; channel < 3; ++channel) {
            pixel[channel] = static_cast<std::uint8_t>(std::min(255u, (pixel[channel] * 255u + alpha / 2) / alpha));
        }
    }
}

// Fills the rows of the next smaller level that correspond to this strip. Each pixel is the mean of four. If a side is
// odd, its last row or column is dropped.
void Halve(const PixelStrip& argStrip, Bitmap& argHalf) {
    const int rows = std::max(argStrip.rows, 2) / 2;
    const std::size_t stride = static_cast<std::size_t>(argStrip.width) * 4;
    const std::size_t down = argStrip.rows > 1 ? stride : 0, right = argStrip.width > 1 ? 4 : 0;
    for (int row = 0; row < rows && argStrip.y / 2 + row < argHalf.height; ++row) {
        const std::uint8_t* upper = argStrip.pixels.data() + static_cast<std::size_t>(2 * row) * stride;
        std::uint8_t* mean = argHalf.At(0, argStrip.y / 2 + row);
        for (int x = 0; x < argHalf.width; ++x, upper += 8) {
            for (std::size_t channel = 0; channel < 4; ++channel) {
                const std::uint8_t* at = upper + channel;
                *mean++ = static_cast<std::uint8_t>((at[0] + at[right] + at[down] + at[down + right] + 2) >> 2);
            }
        }
    }
}

void ProduceLevels(const Bitmap& argPixels, bool argArePremultiplied, int argLevels, const PixelSource::Sink& argSink) {
    Bitmap level, half;
    for (int i = 0; i < argLevels; ++i) {
        const Bitmap& from = i == 0 ? argPixels : level;
        if (i + 1 < argLevels) half = Bitmap(std::max(from.width / 2, 1), std::max(from.height / 2, 1));
        for (int y = 0; y < from.height; y += kRows) {
            const int rows = std::min(kRows, from.height - y);
            PixelStrip strip{i, y, from.width, rows, {from.At(0, y), from.At(0, y) + from.width * rows * 4}};
            if (i == 0 && !argArePremultiplied) Premultiply(strip.pixels);
            if (i + 1 < argLevels) Halve(strip, half);
            argSink(std::move(strip));
        }
        std::swap(level, half);
    }
}

// Decompresses a page of the atlas piece by piece.
class PageReader {
public:
    PageReader(const std::string& argPath, std::size_t argOffset)
        : file(argPath, std::ios::binary), decoder(ZSTD_createDStream(), ZSTD_freeDStream), packed(1u << 17) {
        file.seekg(static_cast<std::streamoff>(argOffset));
    }

    bool Read(void* argTo, std::size_t argSize) {
        ZSTD_outBuffer out{argTo, argSize, 0};
        while (out.pos < out.size) {
            if (in.pos == in.size) {
                file.read(packed.data(), static_cast<std::streamsize>(packed.size()));
                in = {packed.data(), static_cast<std::size_t>(file.gcount()), 0};
            }
            const std::size_t before = in.pos + out.pos;
            if (ZSTD_isError(ZSTD_decompressStream(decoder.get(), &out, &in)) || in.pos + out.pos == before)
                return false;
        }
        return true;
    }

private:
    std::ifstream file;
    std::unique_ptr<ZSTD_DStream, decltype(&ZSTD_freeDStream)> decoder;
    std::vector<char> packed;
    ZSTD_inBuffer in{};
};

}  // namespace

std::shared_ptr<const PixelSource> PixelSource::Of(Bitmap argPixels, bool argArePremultiplied) {
    auto source = std::make_shared<PixelSource>();
    source->width = argPixels.width;
    source->height = argPixels.height;
    source->bitmap = std::move(argPixels);
    source->arePremultiplied = argArePremultiplied;
    return source;
}

std::shared_ptr<const PixelSource> PixelSource::OfFile(const std::string& argPath) {
    std::string content;
    if (!files::Read(argPath, content)) return nullptr;
    const std::span<const std::byte> bytes = std::as_bytes(std::span(content));
    const auto [width, height] = Bitmap::SizeOfWholePng(bytes);
    if (width > 0) {
        auto source = std::make_shared<PixelSource>();
        source->width = width;
        source->height = height;
        source->file.assign(bytes.begin(), bytes.end());
        return source;
    }
    std::optional<Bitmap> decoded = Bitmap::Decode(bytes);
    return decoded ? Of(std::move(*decoded), false) : nullptr;
}

std::shared_ptr<const PixelSource> PixelSource::OfPage(std::string argPath, std::size_t argOffset, int argWidth,
                                                       int argHeight, int argLevels) {
    auto source = std::make_shared<PixelSource>();
    source->width = argWidth;
    source->height = argHeight;
    source->pagePath = std::move(argPath);
    source->pageOffset = argOffset;
    source->pageLevels = argLevels;
    return source;
}

int PixelSource::Levels(bool argWithSmaller) const {
    if (pageLevels > 0) return pageLevels;
    return argWithSmaller ? std::bit_width(static_cast<unsigned>(std::max({width, height, 1}))) : 1;
}

bool PixelSource::Produce(int argLevels, const Sink& argSink) const {
    if (pageLevels > 0) return ProducePage(argSink);
    if (file.empty()) {
        ProduceLevels(bitmap, arePremultiplied, argLevels, argSink);
        return true;
    }
    const std::optional<Bitmap> decoded = Bitmap::Decode(file);
    if (!decoded) return false;
    ProduceLevels(*decoded, false, argLevels, argSink);
    return true;
}

bool PixelSource::ProducePage(const Sink& argSink) const {
    PageReader reader(pagePath, pageOffset);
    for (int level = 0; level < pageLevels; ++level) {
        const int levelWidth = width >> level, levelHeight = height >> level;
        for (int y = 0; y < levelHeight; y += kRows) {
            PixelStrip strip{level, y, levelWidth, std::min(kRows, levelHeight - y), {}};
            strip.pixels.resize(static_cast<std::size_t>(strip.width) * static_cast<std::size_t>(strip.rows) * 4);
            if (!reader.Read(strip.pixels.data(), strip.pixels.size())) return false;
            argSink(std::move(strip));
        }
    }
    return true;
}

Bitmap PixelSource::Read() const {
    if (!file.empty()) return Bitmap::Decode(file).value_or(Bitmap(width, height));
    Bitmap copy = bitmap;
    if (pageLevels > 0) {
        copy = Bitmap(width, height);
        PageReader(pagePath, pageOffset).Read(copy.pixels.data(), copy.pixels.size());
    }
    if (arePremultiplied || pageLevels > 0) Unpremultiply(copy);
    return copy;
}

PixelStream::PixelStream(std::shared_ptr<const PixelSource> argSource, int argLevels)
    : producer([this, source = std::move(argSource), argLevels] {
          const bool isWhole = source->Produce(argLevels, [this](PixelStrip argStrip) { Put(std::move(argStrip)); });
          const std::scoped_lock lock(mutex);
          wasWhole = isWhole;
          isProduced = true;
          changed.notify_all();
      }) {}

PixelStream::~PixelStream() {
    {
        const std::scoped_lock lock(mutex);
        isCancelled = true;
        changed.notify_all();
    }
    producer.join();
}

void PixelStream::Put(PixelStrip argStrip) {
    std::unique_lock lock(mutex);
    changed.wait(lock, [&] { return isCancelled || strips.size() < kMaxWaitingStrips; });
    if (isCancelled) return;
    strips.push_back(std::move(argStrip));
    changed.notify_all();
}

std::optional<PixelStrip> PixelStream::Take(bool argWaits) {
    std::unique_lock lock(mutex);
    if (argWaits) changed.wait(lock, [&] { return isProduced || !strips.empty(); });
    if (strips.empty()) return {};
    PixelStrip next = std::move(strips.front());
    strips.pop_front();
    changed.notify_all();
    return next;
}

bool PixelStream::HasEnded() const {
    const std::scoped_lock lock(mutex);
    return isProduced && strips.empty();
}

}  // namespace engine
