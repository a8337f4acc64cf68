#pragma once

#include "platform/draw/texture.h"
#include "platform/program/headless_run.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"

#include <gtest/gtest.h>

#include <cmath>

namespace painting {

using namespace engine;

constexpr float kUnits = 8.0f;  // canvas units per pixel

// Fixture with a canvas on a screen of 256 by 256 pixels.
class Painting : public testing::Test {
protected:
    Painting() { Begin(); }

    void Begin() {
        run.Surface().size = {256, 256};
        run.StepSeconds(0.5);
        camera = &AddCamera({.layers = 0, .order = 10});
        canvas = &AddCanvas({.camera = camera});
    }

    static Camera& AddCamera(const Camera::Parts& argParts) {
        return TheStage().Root().AddChild("camera").Add<Camera>(argParts);
    }
    static Node& AddCanvas(const Canvas::Parts& argParts) {
        return TheStage().Root().AddRectChild("canvas").Add<Canvas>(argParts).GetNode();
    }
    Build At() const { return Build(*canvas); }

    // Returns a rectangle in pixels, measured from the upper left corner.
    static Place Pixels(float argX, float argY, float argWidth, float argHeight) {
        return Pinned(Pin::TopLeft, Vec2{argWidth, argHeight} * kUnits, Vec2{argX, argY} * kUnits);
    }

    HeadlessRun run;
    Ref<Camera> camera;
    Node* canvas = nullptr;
};

inline unsigned ColorAt(const Bitmap& argPicture, int argX, int argY) {
    const std::uint8_t* pixel = argPicture.At(argX, argY);
    return static_cast<unsigned>(pixel[0]) << 16 | static_cast<unsigned>(pixel[1]) << 8 | pixel[2];
}

inline int BrightnessAt(const Bitmap& argPicture, int argX, int argY) {
    const std::uint8_t* pixel = argPicture.At(argX, argY);
    return (pixel[0] + pixel[1] + pixel[2]) / 3;
}

// Compares colours with a tolerance, because devices round differently.
inline testing::AssertionResult IsLike(unsigned argColor, unsigned argExpected, int argTolerance = 3) {
    for (int shift = 0; shift < 24; shift += 8) {
        const int difference =
            static_cast<int>(argColor >> shift & 255u) - static_cast<int>(argExpected >> shift & 255u);
        if (std::abs(difference) > argTolerance)
            return testing::AssertionFailure() << std::hex << argColor << " is not " << argExpected;
    }
    return testing::AssertionSuccess();
}

// Creates a texture with one pixel per letter: r, g, b, w, or a space for a transparent pixel.
inline std::shared_ptr<Texture> Pattern(std::initializer_list<const char*> argRows,
                                        Texture::Options argOptions = {.mipmaps = false}) {
    Bitmap bitmap(static_cast<int>(std::string_view(*argRows.begin()).size()), static_cast<int>(argRows.size()));
    int y = 0;
    for (const char* row : argRows) {
        for (int x = 0; x < bitmap.width; ++x) {
            std::uint8_t* pixel = bitmap.At(x, y);
            pixel[0] = row[x] == 'r' || row[x] == 'w' ? 255 : 0;
            pixel[1] = row[x] == 'g' || row[x] == 'w' ? 255 : 0;
            pixel[2] = row[x] == 'b' || row[x] == 'w' ? 255 : 0;
            pixel[3] = row[x] == ' ' ? 0 : 255;
        }
        ++y;
    }
    return std::make_shared<Texture>(std::move(bitmap), argOptions);
}

}  // namespace painting
