#pragma once

#include "platform/base/tracked.h"
#include "platform/draw/bitmap.h"
#include "platform/draw/pixel_source.h"

#include <cstddef>
#include <memory>
#include <string>

namespace engine {

enum class Wrap { Clamp, Repeat, Mirror };

// A picture that can be drawn. It reaches the graphics memory when it is first drawn, so making one needs no display.
class Texture : public Tracked {
public:
    struct Options {
        Wrap wrap = Wrap::Clamp;
        bool mipmaps = true;
        bool premultiplied = false;  // the pixels already are
        bool keepPixels = false;     // reading back is then exact and needs no display
    };

    explicit Texture(Bitmap argPixels, const Options& argOptions);
    explicit Texture(Bitmap argPixels) : Texture(std::move(argPixels), Options()) {}
    ~Texture() override;

    // Null when the file cannot be read or decoded. Most are decoded later, on another thread where they can wait for
    // it.
    static std::shared_ptr<Texture> Load(const std::string& argPath, const Options& argOptions);
    static std::shared_ptr<Texture> Load(const std::string& argPath) { return Load(argPath, Options()); }

    // A page of the picture atlas: premultiplied pixels, followed by their smaller levels. Read when first drawn.
    static std::shared_ptr<Texture> AtlasPage(const std::string& argPath, std::size_t argOffset, int argWidth,
                                              int argHeight, int argLevels);

    int Width() const { return width; }
    int Height() const { return height; }
    void SetWrap(Wrap argWrap);
    void SetPixels(Bitmap argPixels);  // of any size, premultiplied as those before
    Bitmap ReadPixels() const;         // not premultiplied

    // Reaches the graphics memory with the next frames, a little with each, so that none waits for it when it shows.
    void UploadSoon();
    static bool AreSomeWanted();  // some are still on their way

    std::string name;

    // The longest side that the device takes; 4096 without a display.
    static int LargestSize();

private:
    static std::shared_ptr<Texture> From(std::shared_ptr<const PixelSource> argSource, const Options& argOptions);
    friend class Renderer;

    unsigned Handle();  // in graphics memory, where it now is
    bool IsThere() const;
    bool BeginUpload();  // false where there is nothing to upload
    void Upload(const PixelStrip& argStrip) const;
    void FinishUpload(bool argIsWhole);
    Bitmap FromDevice() const;  // premultiplied
    static void LeaveDevice();  // the pixels come back, for the next one
    static void UploadWanted(double argSeconds);

    static int changes;  // of any texture's looks so far

    int width = 0;
    int height = 0;
    Options options;
    std::shared_ptr<const PixelSource> source;  // null while only the graphics memory has the pixels
    std::unique_ptr<PixelStream> stream;        // while they are on their way there
    int levels = 1;
    bool isUploaded = false;
    bool isWrapSet = false;
    unsigned handle = 0;
    int deviceAge = 0;  // what the handle belongs to
};

}  // namespace engine
