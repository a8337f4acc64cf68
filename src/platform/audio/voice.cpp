#include "platform/audio/voice.h"

#include "platform/audio/audio_clip.h"
#include "platform/audio/mixer.h"
#include "platform/audio/voice_state.h"

#include <algorithm>
#include <cmath>

namespace engine {

Voice::Voice() : Voice(TheMixer()) {}

Voice::Voice(Mixer& argMixer) : mixer(argMixer), state(std::make_shared<State>()) {}

Voice::~Voice() {
    Stop();
}

void Voice::SetClip(std::shared_ptr<AudioClip> argClip) {
    if (argClip == clip) return;
    Stop();
    clip = std::move(argClip);
}

template <typename T>
T Voice::Read(T State::*argValue) const {
    const std::lock_guard guard(mixer.lock);
    return (*state).*argValue;
}

template <typename T>
void Voice::Write(T State::*argValue, T argNew) {
    const std::lock_guard guard(mixer.lock);
    (*state).*argValue = argNew;
}

float Voice::Volume() const {
    return Read(&State::volume);
}
void Voice::SetVolume(float argVolume) {
    Write(&State::volume, std::clamp(argVolume, 0.0f, 1.0f));
}
float Voice::Pitch() const {
    return Read(&State::pitch);
}
void Voice::SetPitch(float argPitch) {
    Write(&State::pitch, std::clamp(argPitch, 0.0f, 16.0f));
}
void Voice::SetLooping(bool argLooping) {
    Write(&State::looping, argLooping);
}
double Voice::SamplePosition() const {
    return Read(&State::position);
}
float Voice::Position() const {
    return clip ? static_cast<float>(SamplePosition() / clip->SampleRate()) : 0.0f;
}
void Voice::SetPosition(float argSeconds) {
    if (clip) SetSamplePosition(static_cast<double>(argSeconds) * clip->SampleRate());
}
void Voice::SetSamplePosition(double argSample) {
    const double last = clip ? std::max(clip->SampleCount() - 1, 0) : 0;
    Write(&State::position, std::clamp(argSample, 0.0, last));
}

void Voice::Play() {
    PlayAt(0.0);
}

void Voice::PlayAt(double argTime) {
    if (!clip) return;
    clip->Load();
    if (!clip->IsLoaded() || clip->SampleCount() == 0) return;
    if (IsPlaying()) Stop();
    const std::lock_guard guard(mixer.lock);
    state->samples = clip->GetSamples();
    state->startFrame = std::max<std::int64_t>(std::llround(argTime * mixer.rate), mixer.framesDone);
    state->currentVolume = state->volume;
    mixer.Add(state);
}

void Voice::Pause() {
    FadeOut();
}

void Voice::Resume() {
    const std::lock_guard guard(mixer.lock);
    if (!state->samples || state->playing) return;
    state->currentVolume = 0.0f;
    mixer.Add(state);
}

void Voice::Stop() {
    FadeOut();
    const std::lock_guard guard(mixer.lock);
    state->samples = nullptr;
    state->position = 0.0;
}

// Fades the sound out within the next buffer, because it would click if it stopped at once. The voice continues with a
// copy of the state.
void Voice::FadeOut() {
    const std::lock_guard guard(mixer.lock);
    if (!state->playing) return;
    auto next = std::make_shared<State>(*state);
    next->playing = false;
    state->leaving = true;
    state = std::move(next);
}

bool Voice::IsPlaying() const {
    return Read(&State::playing);
}

}  // namespace engine
