#pragma once

#include "platform/base/families.h"

namespace engine {

// The times of the running frame, in seconds. The main loop advances them; a headless run and the tests step them.
class FrameClock {
public:
    // Begins a frame that lasted this long by the wall.
    void Advance(double argRealSeconds);

    float RealDelta() const { return realDelta; }                    // unscaled length of the last frame
    float SmoothDelta() const { return smoothDelta; }                // the same, smoothed over the last frames
    float GameTime() const { return static_cast<float>(gameTime); }  // scaled, since start
    double RealTime() const { return realTime; }                     // since start; counts time asleep as well

    float timeScale = 1.0f;

private:
    float realDelta = 0.0f;
    float smoothDelta = 0.0f;
    double gameTime = 0.0;
    double realTime = 0.0;
    int frameCount = 0;
};

// The program's one frame clock.
FrameClock& Clock();

// Seconds on a clock that goes on while the machine sleeps; only the main loop and measurements ask it.
double SecondsSinceBoot();

}  // namespace engine
