#pragma once

#include "platform/base/tracked.h"
#include "platform/draw/bitmap.h"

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

    // Null when the file cannot be read or decoded.
    static std::shared_ptr<Texture> Load(const std::string& argPath, const Options& argOptions);
    static std::shared_ptr<Texture> Load(const std::string& argPath) { return Load(argPath, Options()); }

    // A page of the picture atlas: premultiplied pixels, followed by their smaller levels. Read when first drawn.
    static std::shared_ptr<Texture> AtlasPage(const std::string& argPath, std::size_t argOffset, int argWidth,
                                              int argHeight, int argLevels);

    int Width() const { return width; }
    int Height() const { return height; }
    Wrap GetWrap() const { return options.wrap; }
    void SetWrap(Wrap argWrap);
    void SetPixels(Bitmap argPixels);  // of any size, premultiplied as those before
    Bitmap ReadPixels() const;         // not premultiplied

    // Reaches the graphics memory with one of the next frames, one texture a frame, so that none waits for it when it
    // shows.
    void UploadSoon();

    std::string name;

    // The longest side that the device takes; 4096 without a display.
    static int LargestSize();

private:
    friend class Renderer;

    struct Page {
        std::string path;
        std::size_t offset = 0;
        int levels = 0;
    };

    unsigned Handle();  // in graphics memory, where it now is
    void Upload();
    void UploadPixels();
    void UploadPage();
    Bitmap ReadPage() const;
    Bitmap FromDevice() const;
    static void LeaveDevice();  // the pixels come back, for the next one
    static void UploadNext();

    static int changes;  // of any texture's looks so far

    int width = 0;
    int height = 0;
    Options options;
    Page page;
    Bitmap pixels;  // empty while only the graphics memory has them
    bool arePremultiplied = false;
    bool isUploaded = false;
    bool isWrapSet = false;
    unsigned handle = 0;
    int deviceAge = 0;  // what the handle belongs to
};

}  // namespace engine
