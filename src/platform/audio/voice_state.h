#pragma once

#include "platform/audio/audio_clip.h"
#include "platform/audio/voice.h"

#include <cstdint>
#include <memory>

namespace engine {

// What the mixer knows of a voice; guarded by the mixer's lock.
struct Voice::State {
    std::shared_ptr<const AudioClip::Samples> samples;  // none while stopped
    double position = 0.0;
    float volume = 1.0f;
    float heardVolume = 1.0f;  // at the end of the last buffer; moves to volume within one
    float pitch = 1.0f;
    bool looping = false;
    bool playing = false;         // in the mixer's list, which may mean waiting for its start
    bool leaving = false;         // fades out and is nobody's any more
    std::int64_t startFrame = 0;  // on the mixer's clock

    // Adds so many stereo frames. False once it has ended.
    bool AddTo(float* argOut, int argFrames, int argRate);
};

}  // namespace engine
