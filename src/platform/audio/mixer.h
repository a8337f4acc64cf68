#pragma once

#include "platform/audio/voice.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

namespace engine {

// Adds all voices up. The audio device asks it for sound from a thread of its own; headless runs and tests ask as their
// own clock goes.
class Mixer {
public:
    explicit Mixer(int argRate = 48000) : rate(argRate) {}

    // The next stereo frames, interleaved; the clock goes on by as much.
    void Fill(float* argOut, int argFrames);

    double Time() const;  // seconds of sound asked for so far
    int Rate() const { return rate; }

private:
    friend class Voice;

    void Add(std::shared_ptr<Voice::State> argState);

    mutable std::mutex lock;
    int rate;
    std::int64_t framesDone = 0;
    std::vector<std::shared_ptr<Voice::State>> playing;
};

// The program's one mixer.
Mixer& TheMixer();

}  // namespace engine
