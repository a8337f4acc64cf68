#pragma once

#include "platform/audio/audio_output_switch.h"

#include <future>
#include <string>

namespace engine {

// The system's sound device, which requests samples from the mixer on its own thread. It is opened and closed on other
// threads, because these calls never return if the sound server hangs.
class AudioDevice : public AudioOutput {
public:
    struct Result {
        unsigned device = 0;
        std::string problem;
    };

    explicit AudioDevice(Mixer& argMixer) : mixer(argMixer) {}
    ~AudioDevice() override;

    State PollState() override;
    void Open() override;
    void Close() override;

private:
    Mixer& mixer;  // must outlive threads that hang
    std::future<Result> work;
    unsigned device = 0;     // valid until the next call of Open or Close
    bool isMissing = false;  // true once the missing device is logged
};

}  // namespace engine
