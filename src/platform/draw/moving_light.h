#pragma once

#include "platform/base/families.h"

#include <array>
#include <cstddef>

namespace engine {

// Light that runs over a picture from left to right, in strips that lean: stripes on a bar that fills, a gleam on a
// button. Strips are measured across, in canvas units of the picture's node.
class MovingLight {
public:
    struct Strip {
        float from, to;
        float fromLight, toLight;  // 0 to 1, even between the two
    };
    class Strips {
    public:
        void Add(const Strip& argStrip) {
            if (count < strips.size()) strips[count++] = argStrip;
        }
        const Strip* begin() const { return strips.data(); }
        const Strip* end() const { return strips.data() + count; }

    private:
        std::array<Strip, 64> strips;
        std::size_t count = 0;
    };

    MovingLight() = default;
    // How strong the stripes are, from 0 to 1, and how many gleams come in a second.
    MovingLight(float argStripes, float argGleams) : stripes(argStripes), gleams(argGleams) {}

    bool IsOn() const { return stripes > 0.0f || gleams > 0.0f; }

    // Where a point lies across the strips.
    static float Across(float argX, float argY) { return argX - argY * kLean; }
    // Those of this instant that touch a stretch.
    Strips Between(float argFrom, float argTo, double argSeconds) const;

private:
    static constexpr float kLean = 0.5f;

    void AddStripes(float argFrom, float argTo, double argSeconds, Strips& argStrips) const;
    void AddGleam(double argSeconds, Strips& argStrips) const;

    float stripes = 0.0f;
    float gleams = 0.0f;
};

}  // namespace engine
