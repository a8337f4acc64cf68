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
    void Pass(double argSeconds);  // the same with nobody listening

    // All voices fade and wait, and the clock with them, until they are let go again.
    void SetHeld(bool argHeld);

    double Time() const;            // seconds of sound asked for so far
    double SecondsToSound() const;  // until a voice begins; none while one plays, infinite where none does
    int Rate() const { return rate; }

private:
    friend class Voice;

    void Add(std::shared_ptr<Voice::State> argState);
    void GoOnSoftly();

    mutable std::mutex lock;
    int rate;
    std::int64_t framesDone = 0;
    std::vector<std::shared_ptr<Voice::State>> playing;
    bool isHeld = false;
    float loudness = 1.0f;  // of all together; moves to 0 while held, to 1 else, within one buffer
};

// The program's one mixer.
Mixer& TheMixer();

}  // namespace engine
