#pragma once

#include "platform/base/families.h"

namespace engine {

class Mixer;

// Plays what a mixer gives, from a thread of its own. Where there is no sound device the mixer is asked all the same,
// so that its clock goes on and sounds end.
class AudioDevice {
public:
    explicit AudioDevice(Mixer& argMixer);
    ~AudioDevice();
    AudioDevice(const AudioDevice&) = delete;
    AudioDevice& operator=(const AudioDevice&) = delete;

    void SetPaused(bool argPaused);  // holds the clock too

private:
    unsigned device = 0;
};

}  // namespace engine
