#pragma once

#include "platform/draw/bitmap.h"

#include <condition_variable>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// Some rows of one mip level of a texture, premultiplied and ready to be uploaded. Level 0 is the largest.
struct PixelStrip {
    int level = 0, y = 0;
    int width = 0, rows = 0;
    std::vector<std::uint8_t> pixels;
};

// The pixels of a texture: in memory, in a file that is not decoded yet, or in a page of the picture atlas. Immutable,
// so any thread may read it.
class PixelSource {
public:
    using Sink = std::function<void(PixelStrip)>;

    static std::shared_ptr<const PixelSource> Of(Bitmap argPixels, bool argArePremultiplied);
    // Returns null if the file cannot be read or decoded. A PNG file is only checked by its checksums, and decoded when
    // its pixels are needed.
    static std::shared_ptr<const PixelSource> OfFile(const std::string& argPath);
    static std::shared_ptr<const PixelSource> OfPage(std::string argPath, std::size_t argOffset, int argWidth,
                                                     int argHeight, int argLevels);

    int Width() const { return width; }
    int Height() const { return height; }
    bool IsOnDisk() const { return pageLevels > 0; }  // uses no memory for pixels
    // Number of mip levels. Without argWithSmaller, it is 1 for everything except pages of the atlas.
    int Levels(bool argWithSmaller) const;

    // Passes all strips to argSink. Returns false if some are missing; that part of the texture stays transparent.
    bool Produce(int argLevels, const Sink& argSink) const;
    Bitmap Read() const;  // not premultiplied

private:
    bool ProducePage(const Sink& argSink) const;

    int width = 0, height = 0;
    Bitmap bitmap;
    std::vector<std::byte> file;  // an encoded picture, which is decoded when needed
    bool arePremultiplied = false;
    std::string pagePath;
    std::size_t pageOffset = 0;
    int pageLevels = 0;
};

// Produces the strips of a source on a separate thread. The thread pauses while many strips are waiting to be taken.
class PixelStream {
public:
    PixelStream(std::shared_ptr<const PixelSource> argSource, int argLevels);
    ~PixelStream();
    PixelStream(const PixelStream&) = delete;
    PixelStream& operator=(const PixelStream&) = delete;

    // Returns the next strip, or std::nullopt if none is ready. With argWaits it waits for the next one, and returns
    // std::nullopt only after the last.
    std::optional<PixelStrip> Take(bool argWaits);
    bool HasEnded() const;
    bool WasWhole() const { return wasWhole; }  // false if strips were missing; valid after the last one

private:
    void Put(PixelStrip argStrip);

    mutable std::mutex mutex;
    std::condition_variable changed;
    std::deque<PixelStrip> strips;
    bool isCancelled = false, isProduced = false, wasWhole = true;
    std::thread producer;
};

}  // namespace engine
