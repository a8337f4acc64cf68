#pragma once

#include "platform/base/families.h"

namespace engine {

// The times of the current frame, in seconds. The main loop advances them by the time that has passed or, in runs
// without a display, by a fixed step. Tests may also advance them.
class FrameClock {
public:
    // Begins a frame, argRealSeconds after the last one.
    void Advance(double argRealSeconds);

    float RealDelta() const { return realDelta; }                    // unscaled length of the last frame
    float SmoothDelta() const { return smoothDelta; }                // the same, smoothed over the last frames
    float GameTime() const { return static_cast<float>(gameTime); }  // scaled, since start
    double RealTime() const { return realTime; }                     // since start, including the machine's sleep

    // Called in each frame in which a scroll view or a burst of particles moves, to keep the full frame rate.
    void NoteMotion() { lastMotion = frameCount; }
    bool HasJustMoved() const { return frameCount - lastMotion <= 1; }  // in this frame or the previous one

    float timeScale = 1.0f;

private:
    float realDelta = 0.0f;
    float smoothDelta = 0.0f;
    double gameTime = 0.0;
    double realTime = 0.0;
    int frameCount = 0;
    int lastMotion = -2;  // frame of the last call of NoteMotion
};

// The program's one frame clock.
FrameClock& Clock();

// Seconds since the machine was started, including time when it was asleep. Only for the main loop, for time limits
// within a frame, and for measurements.
double SecondsSinceBoot();

}  // namespace engine
