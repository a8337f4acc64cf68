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

// Rows of one level of a texture, ready for the device: premultiplied. Level 0 is the largest.
struct PixelStrip {
    int level = 0, y = 0;
    int width = 0, rows = 0;
    std::vector<std::uint8_t> pixels;
};

// Where a texture's pixels come from: memory, a file that nobody has decoded yet, or a page of the picture atlas. It
// never changes, so any thread may read it.
class PixelSource {
public:
    using Sink = std::function<void(PixelStrip)>;

    static std::shared_ptr<const PixelSource> Of(Bitmap argPixels, bool argArePremultiplied);
    // Null when the file cannot be read or decoded. A PNG is decoded when its pixels are wanted: whether it can be is
    // seen from its check sums.
    static std::shared_ptr<const PixelSource> OfFile(const std::string& argPath);
    static std::shared_ptr<const PixelSource> OfPage(std::string argPath, std::size_t argOffset, int argWidth,
                                                     int argHeight, int argLevels);

    int Width() const { return width; }
    int Height() const { return height; }
    bool IsOnDisk() const { return pageLevels > 0; }  // and costs no memory
    // How many levels there are where smaller ones are wanted, too.
    int Levels(bool argWithSmaller) const;

    // False when something is missing, which stays transparent.
    bool Produce(int argLevels, const Sink& argSink) const;
    Bitmap Read() const;  // not premultiplied

private:
    bool ProducePage(const Sink& argSink) const;

    int width = 0, height = 0;
    Bitmap bitmap;
    std::vector<std::byte> file;  // of an image that is still to be decoded
    bool arePremultiplied = false;
    std::string pagePath;
    std::size_t pageOffset = 0;
    int pageLevels = 0;
};

// The strips of a source, made by a thread of their own that is never far ahead.
class PixelStream {
public:
    PixelStream(std::shared_ptr<const PixelSource> argSource, int argLevels);
    ~PixelStream();
    PixelStream(const PixelStream&) = delete;
    PixelStream& operator=(const PixelStream&) = delete;

    // The next strip, or none: there is none yet, or, where one waits for it, all have been taken.
    std::optional<PixelStrip> Take(bool argWaits);
    bool HasEnded() const;
    bool WasWhole() const { return wasWhole; }  // once it has ended

private:
    void Put(PixelStrip argStrip);

    mutable std::mutex mutex;
    std::condition_variable changed;
    std::deque<PixelStrip> strips;
    bool isCancelled = false, isProduced = false, wasWhole = true;
    std::thread producer;
};

}  // namespace engine
