#pragma once

#include "platform/audio/voice.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

namespace engine {

// Mixes all voices. The audio device calls Fill on its own thread. While no device requests sound, and in runs without
// a display, AdvanceSilently is called instead.
class Mixer {
public:
    explicit Mixer(int argRate = 48000) : rate(argRate) {}

    // Writes the next stereo frames, interleaved, and advances the clock by their length.
    void Fill(float* argOut, int argFrames);
    void AdvanceSilently(double argSeconds);  // does the same and discards the sound

    // While paused, all voices and the clock stop, after a short fade.
    void SetPaused(bool argPaused);

    double Time() const;  // seconds of sound mixed so far
    // Returns the time until the next voice begins: 0 while one plays, infinity while paused or if none will begin.
    double SecondsToNextSound() const;
    int Rate() const { return rate; }

private:
    friend class Voice;

    void Add(std::shared_ptr<Voice::State> argState);
    void FadeInRunningSounds();

    mutable std::mutex lock;
    int rate;
    std::int64_t framesDone = 0;
    std::vector<std::shared_ptr<Voice::State>> playing;
    bool isPaused = false;
    float masterVolume = 1.0f;  // total volume; fades to 0 while paused, otherwise to 1, within one buffer
};

// The program's one mixer.
Mixer& TheMixer();

}  // namespace engine
