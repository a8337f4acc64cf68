#pragma once

#include "platform/base/tracked.h"
#include "platform/draw/bitmap.h"
#include "platform/draw/pixel_source.h"

#include <cstddef>
#include <memory>
#include <string>

namespace engine {

enum class Wrap { Clamp, Repeat, Mirror };

// A picture that can be drawn. It is uploaded to graphics memory when first drawn, so creating one needs no display.
class Texture : public Tracked {
public:
    struct Options {
        Wrap wrap = Wrap::Clamp;
        bool mipmaps = true;
        bool premultiplied = false;  // the given pixels are premultiplied
        bool keepPixels = false;     // ReadPixels is then exact and needs no display
    };

    explicit Texture(Bitmap argPixels, const Options& argOptions);
    explicit Texture(Bitmap argPixels) : Texture(std::move(argPixels), Options()) {}
    ~Texture() override;

    // Returns null if the file cannot be read or decoded. PNG files are decoded later: on another thread if UploadSoon
    // was called, otherwise when first drawn.
    static std::shared_ptr<Texture> Load(const std::string& argPath, const Options& argOptions);
    static std::shared_ptr<Texture> Load(const std::string& argPath) { return Load(argPath, Options()); }

    // A page of the picture atlas: premultiplied pixels, followed by the smaller mip levels. Read when first drawn.
    static std::shared_ptr<Texture> AtlasPage(const std::string& argPath, std::size_t argOffset, int argWidth,
                                              int argHeight, int argLevels);

    int Width() const { return width; }
    int Height() const { return height; }
    void SetWrap(Wrap argWrap);
    void SetPixels(Bitmap argPixels);  // of any size; premultiplied if the first ones were
    Bitmap ReadPixels() const;         // not premultiplied

    // Uploads the texture in small steps during the next frames, so that its first appearance does not delay a frame.
    void UploadSoon();
    static bool HasPendingUploads();  // true until all of these are uploaded

    std::string name;

    // Returns the maximum width and height that the device supports; 4096 without a display.
    static int LargestSize();

private:
    static std::shared_ptr<Texture> From(std::shared_ptr<const PixelSource> argSource, const Options& argOptions);
    friend class Renderer;

    unsigned Handle();  // of the OpenGL texture; uploads it first if necessary
    bool IsOnDevice() const;
    bool BeginUpload();  // false if there is nothing to upload
    void Upload(const PixelStrip& argStrip) const;
    void FinishUpload(bool argIsWhole);
    Bitmap ReadFromDevice() const;    // premultiplied
    static void ReadAllFromDevice();  // saves pixels that are only in graphics memory, for the next device
    static void UploadPending(double argSeconds);

    static int changes;  // counts changes to the appearance of any texture

    int width = 0;
    int height = 0;
    Options options;
    std::shared_ptr<const PixelSource> source;  // null while only the graphics memory has the pixels
    std::unique_ptr<PixelStream> stream;        // set while the pixels are uploaded in several frames
    int levels = 1;
    bool isUploaded = false;
    bool isWrapSet = false;
    unsigned handle = 0;
    int deviceGeneration = 0;  // device::Generation() when the handle was created
};

}  // namespace engine
