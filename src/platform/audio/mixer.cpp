#include "platform/audio/mixer.h"

#include "platform/audio/voice_state.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <limits>

namespace engine {

namespace {

// Returns the value of a channel at argPosition, interpolated between two samples.
float Between(const AudioClip::Samples& argSamples, double argPosition, int argChannel, bool argLooping) {
    const int count = argSamples.Count();
    const int first = static_cast<int>(argPosition);
    const float share = static_cast<float>(argPosition - first);
    const auto at = [&](int argIndex) {
        if (argIndex == count && !argLooping) return 0.0f;
        return argSamples.values[static_cast<std::size_t>(argIndex % count * argSamples.channels + argChannel)];
    };
    return share == 0.0f ? at(first) : at(first) + (at(first + 1) - at(first)) * share;
}

}  // namespace

bool Voice::State::MixInto(float* argOut, int argFrames, int argRate) {
    const double step = static_cast<double>(pitch) * samples->rate / argRate;
    const int right = samples->channels > 1 ? 1 : 0;
    const float target = leaving ? 0.0f : volume;
    const float volumeStep = (target - currentVolume) / static_cast<float>(argFrames);
    for (int i = 0; i < argFrames; ++i) {
        currentVolume += volumeStep;
        argOut[2 * i] += currentVolume * Between(*samples, position, 0, looping);
        argOut[2 * i + 1] += currentVolume * Between(*samples, position, right, looping);
        position += step;
        if (position < samples->Count()) continue;
        if (!looping) return false;
        position = std::fmod(position, samples->Count());
    }
    currentVolume = target;
    return !leaving;
}

void Mixer::Fill(float* argOut, int argFrames) {
    std::fill_n(argOut, 2 * static_cast<std::ptrdiff_t>(argFrames), 0.0f);
    const std::lock_guard guard(lock);
    const float target = isPaused ? 0.0f : 1.0f;
    if (isPaused && masterVolume == target) return;
    std::erase_if(playing, [&](const std::shared_ptr<Voice::State>& argState) {
        const std::int64_t wait = std::clamp<std::int64_t>(argState->startFrame - framesDone, 0, argFrames);
        if (argState->leaving && wait > 0) return true;
        const int frames = argFrames - static_cast<int>(wait);
        if (frames == 0) return false;
        if (argState->MixInto(argOut + 2 * wait, frames, rate)) return false;
        argState->playing = false;
        argState->samples = nullptr;
        argState->position = 0.0;
        return true;
    });
    framesDone += argFrames;
    const float step = (target - masterVolume) / static_cast<float>(argFrames);
    for (int i = 0; i < argFrames; ++i) {
        masterVolume += step;
        for (float* sample : {argOut + 2 * i, argOut + 2 * i + 1})
            *sample = std::clamp(*sample * masterVolume, -1.0f, 1.0f);
    }
    masterVolume = target;
}

void Mixer::AdvanceSilently(double argSeconds) {
    long frames = std::lround(argSeconds * rate);
    if (frames <= 0) return;
    std::array<float, 1024> unheard;
    constexpr long kBlockFrames = unheard.size() / 2;
    for (; frames > 0; frames -= kBlockFrames) Fill(unheard.data(), static_cast<int>(std::min(frames, kBlockFrames)));
    const std::lock_guard guard(lock);
    if (!isPaused) FadeInRunningSounds();
}

void Mixer::SetPaused(bool argPaused) {
    const std::lock_guard guard(lock);
    if (isPaused && !argPaused) FadeInRunningSounds();
    isPaused = argPaused;
}

// A sound that continues in the middle would click, so the volume fades in. A sound that is only beginning does not,
// and keeps its attack.
void Mixer::FadeInRunningSounds() {
    const auto hasStarted = [&](const auto& argState) { return argState->startFrame < framesDone; };
    masterVolume = std::ranges::any_of(playing, hasStarted) ? 0.0f : 1.0f;
}

double Mixer::SecondsToNextSound() const {
    const std::lock_guard guard(lock);
    double seconds = std::numeric_limits<double>::infinity();
    if (isPaused) return seconds;
    for (const auto& state : playing) {
        seconds = std::min(seconds, std::max(0.0, static_cast<double>(state->startFrame - framesDone) / rate));
    }
    return seconds;
}

double Mixer::Time() const {
    const std::lock_guard guard(lock);
    return static_cast<double>(framesDone) / rate;
}

void Mixer::Add(std::shared_ptr<Voice::State> argState) {
    argState->playing = true;
    playing.push_back(std::move(argState));
}

// Never destroyed, because a device that hangs may still use it when the program ends.
Mixer& TheMixer() {
    static Mixer& mixer = *new Mixer;
    return mixer;
}

}  // namespace engine
