#include "platform/audio/audio_keeper.h"

#include "platform/audio/mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

constexpr double kQuiet = 10.0;    // longer than most turns take, so that few sounds have to wait for the outlet
constexpr double kRetry = 2.0;     // between two attempts to open
constexpr double kPatience = 0.5;  // a sound that is later than this is better not heard
constexpr double kLost = 2.0;      // an outlet that has asked for nothing for so long never will again
constexpr double kLongest = 1.0;   // that counts of one update, as a machine may have slept since the last one

}  // namespace

AudioKeeper::AudioKeeper(Mixer& argMixer, std::unique_ptr<AudioOutlet> argOutlet)
    : mixer(argMixer), outlet(std::move(argOutlet)), secondsSinceOpening(kRetry) {}

AudioKeeper::~AudioKeeper() {
    mixer.SetHeld(true);  // fades what is still heard
    outlet = nullptr;
    mixer.SetHeld(false);
}

void AudioKeeper::SetPaused(bool argPaused) {
    mixer.SetHeld(argPaused);
    heldSeconds = unaskedSeconds = 0.0;  // a held clock looks as if nobody asked
}

void AudioKeeper::Update(double argNow, bool argIsTouched) {
    const double seconds = std::min(argNow - std::exchange(now, argNow), kLongest);
    if (mixer.Time() != mixerTime) heldSeconds = unaskedSeconds = 0.0;
    FollowSound(seconds, argIsTouched);
    PassTime(seconds);
}

void AudioKeeper::FollowSound(double argSeconds, bool argIsTouched) {
    const bool isQuiet = std::isinf(mixer.SecondsToSound());
    quietSeconds = isQuiet ? quietSeconds + argSeconds : 0.0;
    secondsSinceOpening += argSeconds;
    if (!isQuiet) doTouchesSound = true;
    const bool isWanted = !isQuiet || (argIsTouched && doTouchesSound);
    const AudioOutlet::State state = outlet->Look();
    unaskedSeconds = state == AudioOutlet::State::Open ? unaskedSeconds + argSeconds : 0.0;
    const bool isLost = state == AudioOutlet::State::Lost || (!isQuiet && unaskedSeconds > kLost);
    if (isLost || (state == AudioOutlet::State::Open && quietSeconds > kQuiet)) {
        outlet->Close();
        heldSeconds = 0.0;
    } else if (state == AudioOutlet::State::Closed && isWanted && secondsSinceOpening >= kRetry) {
        outlet->Open();
        secondsSinceOpening = heldSeconds = quietSeconds = 0.0;
        doTouchesSound = !isQuiet;
    }
}

// Whoever listens asks the mixer for sound, which moves its clock. Where nobody does, it goes on from here; but while
// the outlet opens, only as far as nothing of a sound is lost.
void AudioKeeper::PassTime(double argSeconds) {
    const AudioOutlet::State state = outlet->Look();
    double passed = argSeconds;
    if (state != AudioOutlet::State::Closed && heldSeconds < kPatience) {
        passed = state == AudioOutlet::State::Busy ? std::min(argSeconds, mixer.SecondsToSound()) : 0.0;
        heldSeconds += argSeconds - passed;
    }
    mixer.Pass(passed);
    mixerTime = mixer.Time();
}

}  // namespace engine
