#pragma once

#include "platform/audio/audio_clip.h"
#include "platform/audio/voice.h"

#include <cstdint>
#include <memory>

namespace engine {

// The mixer's data about a voice, guarded by the mixer's lock.
struct Voice::State {
    std::shared_ptr<const AudioClip::Samples> samples;  // null while stopped
    double position = 0.0;
    float volume = 1.0f;
    float currentVolume = 1.0f;  // volume at the end of the last buffer; reaches `volume` within the next one
    float pitch = 1.0f;
    bool looping = false;
    bool playing = false;         // in the mixer's list, possibly still waiting for its start
    bool leaving = false;         // fading out, and no longer used by a Voice
    std::int64_t startFrame = 0;  // on the mixer's clock

    // Adds this many stereo frames to argOut. Returns false once the sound has ended.
    bool MixInto(float* argOut, int argFrames, int argRate);
};

}  // namespace engine
