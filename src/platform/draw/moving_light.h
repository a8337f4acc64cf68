#pragma once

#include "platform/base/families.h"

#include <array>
#include <cstddef>

namespace engine {

// Slanted strips of light that move over a picture from left to right: stripes on a progress bar, a gleam on a button.
// Positions are measured across the strips, in canvas units of the picture's node.
class MovingLight {
public:
    struct Strip {
        float from, to;
        float fromLight, toLight;  // 0 to 1, interpolated between the two ends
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
    // argStripes is the strength of the stripes, from 0 to 1, and argGleams the number of gleams per second.
    MovingLight(float argStripes, float argGleams) : stripes(argStripes), gleams(argGleams) {}

    bool IsOn() const { return stripes > 0.0f || gleams > 0.0f; }

    // Returns the position of a point, measured across the strips.
    static float Across(float argX, float argY) { return argX - argY * kLean; }
    // Returns the strips at this time. Stripes are limited to those that overlap this range; a gleam may be outside of
    // it.
    Strips Between(float argFrom, float argTo, double argSeconds) const;

private:
    static constexpr float kLean = 0.5f;

    void AddStripes(float argFrom, float argTo, double argSeconds, Strips& argStrips) const;
    void AddGleam(double argSeconds, Strips& argStrips) const;

    float stripes = 0.0f;
    float gleams = 0.0f;
};

}  // namespace engine
