#pragma once

#include "platform/audio/audio_keeper.h"

#include <future>
#include <string>

namespace engine {

// The system's sound device, which asks a mixer for sound from a thread of its own. It is opened and closed by other
// threads, since a sound server that hangs never answers.
class AudioDevice : public AudioOutlet {
public:
    struct Result {
        unsigned device = 0;
        std::string problem;
    };

    explicit AudioDevice(Mixer& argMixer) : mixer(argMixer) {}
    ~AudioDevice() override;

    State Look() override;
    void Open() override;
    void Close() override;

private:
    Mixer& mixer;  // outlives what hangs
    std::future<Result> work;
    unsigned device = 0;     // when no work was begun since
    bool isMissing = false;  // which is told once
};

}  // namespace engine
