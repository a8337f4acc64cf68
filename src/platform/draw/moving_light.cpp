#include "platform/draw/moving_light.h"

#include <cmath>

namespace engine {

namespace {

constexpr double kStripeEvery = 56.0, kStripeWidth = 28.0;
constexpr double kStripeSpeed = 140.0;  // units per second

// A gleam moves further than the widest button, so that there is a pause before the next one.
constexpr double kGleamPath = 6000.0, kGleamWidth = 160.0;
constexpr float kGleamLight = 0.55f;

}  // namespace

MovingLight::Strips MovingLight::Between(float argFrom, float argTo, double argSeconds) const {
    Strips strips;
    if (stripes > 0.0f) AddStripes(argFrom, argTo, argSeconds, strips);
    if (gleams > 0.0f) AddGleam(argSeconds, strips);
    return strips;
}

void MovingLight::AddStripes(float argFrom, float argTo, double argSeconds, Strips& argStrips) const {
    const double moved = std::fmod(argSeconds * kStripeSpeed, kStripeEvery);
    double at = std::floor((argFrom - kStripeWidth - moved) / kStripeEvery) * kStripeEvery + moved;
    for (; at < argTo; at += kStripeEvery) {
        const auto from = static_cast<float>(at), to = static_cast<float>(at + kStripeWidth);
        if (to > argFrom) argStrips.Add({from, to, stripes, stripes});
    }
}

void MovingLight::AddGleam(double argSeconds, Strips& argStrips) const {
    const double share = argSeconds * gleams - std::floor(argSeconds * gleams);
    const auto at = static_cast<float>((share - 0.5) * kGleamPath), width = static_cast<float>(kGleamWidth);
    argStrips.Add({at - width, at, 0.0f, kGleamLight});
    argStrips.Add({at, at + width, kGleamLight, 0.0f});
}

}  // namespace engine
