#pragma once

#include "platform/base/families.h"

#include <memory>

namespace engine {

class Mixer;

// The output for the mixer's sound. Open and Close return at once and leave the output busy for a while.
class AudioOutput {
public:
    enum class State { Closed, Busy, Open, Lost };  // Lost: open, but without sound

    virtual ~AudioOutput() = default;
    virtual State PollState() = 0;
    virtual void Open() = 0;  // only while closed; if it fails, the output is closed again
    virtual void Close() = 0;
};

// Opens the output when the mixer has something to play, and closes it after some seconds of silence, because silence
// costs a laptop's battery as much as sound. Sounds end on time even if the output is closed.
class AudioOutputSwitch {
public:
    AudioOutputSwitch(Mixer& argMixer, std::unique_ptr<AudioOutput> argOutput);
    ~AudioOutputSwitch();
    AudioOutputSwitch(const AudioOutputSwitch&) = delete;
    AudioOutputSwitch& operator=(const AudioOutputSwitch&) = delete;

    // Called every frame, also while paused, with the current time in seconds. A touch is usually followed by a sound,
    // so the output is opened in advance.
    void Update(double argNow, bool argIsTouched = false);
    void SetPaused(bool argPaused);  // also stops the mixer's clock

private:
    void UpdateOutput(double argSeconds, bool argIsTouched);
    void AdvanceMixer(double argSeconds);

    Mixer& mixer;
    std::unique_ptr<AudioOutput> output;
    double now = 0.0;
    double quietSeconds = 0.0;
    bool opensOnTouch = true;  // false after a touch has opened the output, until the next sound
    double secondsSinceOpening;
    double waitedSeconds = 0.0;  // how long sounds have waited for the output
    double idleSeconds = 0.0;    // how long the open output has requested nothing
    double mixerTime = 0.0;      // after the last update
};

}  // namespace engine
