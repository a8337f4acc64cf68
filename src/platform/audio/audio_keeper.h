#pragma once

#include "platform/base/families.h"

#include <memory>

namespace engine {

class Mixer;

// Where sound leaves the program. Opening and closing take their time, for which nobody waits.
class AudioOutlet {
public:
    enum class State { Closed, Busy, Open, Lost };  // lost is open, but nothing is heard from it any more

    virtual ~AudioOutlet() = default;
    virtual State Look() = 0;
    virtual void Open() = 0;  // while closed; it is so again where that fails
    virtual void Close() = 0;
};

// Keeps the outlet open while a mixer has something to be heard, since each second of silence costs a laptop's battery
// as much as one of sound. Sounds end in time whether anybody hears them or not.
class AudioKeeper {
public:
    AudioKeeper(Mixer& argMixer, std::unique_ptr<AudioOutlet> argOutlet);
    ~AudioKeeper();
    AudioKeeper(const AudioKeeper&) = delete;
    AudioKeeper& operator=(const AudioKeeper&) = delete;

    // Each frame, also while paused, with the time in seconds. A finger on the screen mostly means that a sound is
    // near, for which the outlet opens ahead.
    void Update(double argNow, bool argIsTouched = false);
    void SetPaused(bool argPaused);  // holds the mixer's clock too

private:
    void FollowSound(double argSeconds, bool argIsTouched);
    void PassTime(double argSeconds);

    Mixer& mixer;
    std::unique_ptr<AudioOutlet> outlet;
    double now = 0.0;
    double quietSeconds = 0.0;
    bool doTouchesSound = true;  // the last one did, so that a player who wants no sounds doesn't pay for them
    double secondsSinceOpening;
    double heldSeconds = 0.0;     // that sounds have waited to be heard
    double unaskedSeconds = 0.0;  // that the open outlet has asked for nothing
    double mixerTime = 0.0;       // after the last update
};

}  // namespace engine
