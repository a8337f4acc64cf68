#pragma once

#include "platform/base/families.h"

#include <array>
#include <cstddef>
#include <span>

namespace engine {

// Light that runs over a picture from left to right, in strips that lean: stripes on a bar that fills, a gleam on a
// button. Strips are measured across, in canvas units of the picture's node.
class MovingLight {
public:
    struct Strip {
        float from, to;
        float fromLight, toLight;  // 0 to 1, even between the two
    };

    MovingLight() = default;
    // How strong the stripes are, from 0 to 1, and how many gleams come in a second.
    MovingLight(float argStripes, float argGleams) : stripes(argStripes), gleams(argGleams) {}

    bool IsOn() const { return stripes > 0.0f || gleams > 0.0f; }

    // Where a point lies across the strips.
    static float Across(float argX, float argY) { return argX - argY * kLean; }
    // Those of this instant that touch a stretch, good until the next call.
    std::span<const Strip> Between(float argFrom, float argTo, double argSeconds);

private:
    static constexpr float kLean = 0.5f;
    static constexpr std::size_t kMost = 64;

    void AddStripes(float argFrom, float argTo, double argSeconds);
    void AddGleam(double argSeconds);
    void Add(const Strip& argStrip) {
        if (count < kMost) strips[count++] = argStrip;
    }

    float stripes = 0.0f;
    float gleams = 0.0f;
    std::array<Strip, kMost> strips;
    std::size_t count = 0;
};

}  // namespace engine
