#include "platform/audio/audio_output_switch.h"

#include "platform/audio/mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

// In seconds.
constexpr double kSilenceBeforeClosing = 10.0;  // longer than most turns, so that few sounds must wait
constexpr double kRetryInterval = 2.0;          // between two attempts to open the output
constexpr double kLongestWait = 0.5;            // of a sound for the output; after that it runs on unheard
constexpr double kRequestTimeout = 2.0;         // an output that has requested nothing for this long is lost
constexpr double kLongestStep = 1.0;            // time step of an update, in case the machine was asleep

}  // namespace

AudioOutputSwitch::AudioOutputSwitch(Mixer& argMixer, std::unique_ptr<AudioOutput> argOutput)
    : mixer(argMixer), output(std::move(argOutput)), secondsSinceOpening(kRetryInterval) {}

AudioOutputSwitch::~AudioOutputSwitch() {
    mixer.SetPaused(true);  // fades out what is still playing
    output = nullptr;
    mixer.SetPaused(false);
}

void AudioOutputSwitch::SetPaused(bool argPaused) {
    mixer.SetPaused(argPaused);
    waitedSeconds = idleSeconds = 0.0;  // a paused mixer looks like an output that requests nothing
}

void AudioOutputSwitch::Update(double argNow, bool argIsTouched) {
    const double seconds = std::min(argNow - std::exchange(now, argNow), kLongestStep);
    if (mixer.Time() != mixerTime) waitedSeconds = idleSeconds = 0.0;
    UpdateOutput(seconds, argIsTouched);
    AdvanceMixer(seconds);
}

void AudioOutputSwitch::UpdateOutput(double argSeconds, bool argIsTouched) {
    const bool isQuiet = std::isinf(mixer.SecondsToNextSound());
    quietSeconds = isQuiet ? quietSeconds + argSeconds : 0.0;
    secondsSinceOpening += argSeconds;
    if (!isQuiet) opensOnTouch = true;
    const bool isWanted = !isQuiet || (argIsTouched && opensOnTouch);
    const AudioOutput::State state = output->PollState();
    idleSeconds = state == AudioOutput::State::Open ? idleSeconds + argSeconds : 0.0;
    const bool isLost = state == AudioOutput::State::Lost || (!isQuiet && idleSeconds > kRequestTimeout);
    if (isLost || (state == AudioOutput::State::Open && quietSeconds > kSilenceBeforeClosing)) {
        output->Close();
        waitedSeconds = 0.0;
    } else if (state == AudioOutput::State::Closed && isWanted && secondsSinceOpening >= kRetryInterval) {
        output->Open();
        secondsSinceOpening = waitedSeconds = quietSeconds = 0.0;
        opensOnTouch = !isQuiet;
    }
}

// An open output requests samples from the mixer, which advances its clock. Otherwise the clock is advanced here. While
// the output opens, the clock waits at the next sound, so that its beginning is not lost, but not longer than
// kLongestWait.
void AudioOutputSwitch::AdvanceMixer(double argSeconds) {
    const AudioOutput::State state = output->PollState();
    double passed = argSeconds;
    if (state != AudioOutput::State::Closed && waitedSeconds < kLongestWait) {
        passed = state == AudioOutput::State::Busy ? std::min(argSeconds, mixer.SecondsToNextSound()) : 0.0;
        waitedSeconds += argSeconds - passed;
    }
    mixer.AdvanceSilently(passed);
    mixerTime = mixer.Time();
}

}  // namespace engine
