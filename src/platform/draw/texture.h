#pragma once

#include "platform/base/tracked.h"
#include "platform/draw/bitmap.h"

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

    int Width() const { return width; }
    int Height() const { return height; }
    Wrap GetWrap() const { return options.wrap; }
    void SetWrap(Wrap argWrap);
    void SetPixels(Bitmap argPixels);  // of any size
    Bitmap ReadPixels() const;         // empty when they are neither kept nor in graphics memory

    std::string name;

    // The longest side that the device takes; 4096 without a display.
    static int LargestSize();

private:
    friend class Renderer;

    void Upload();

    int width = 0;
    int height = 0;
    Options options;
    Bitmap pixels;  // given up once uploaded, unless kept
    bool isWaiting = true;
    bool wrapChanged = false;
    unsigned handle = 0;
    int deviceAge = 0;  // the device that the handle belongs to
};

}  // namespace engine
