#pragma once

#include "platform/base/tracked.h"

#include <memory>

namespace engine {

class AudioClip;
class Mixer;

// Plays one clip at a time. There may be any number of them; a silent one costs nothing.
class Voice : public Tracked {
public:
    explicit Voice(Mixer& argMixer);
    Voice();  // on the program's mixer
    ~Voice() override;
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    const std::shared_ptr<AudioClip>& Clip() const { return clip; }
    void SetClip(std::shared_ptr<AudioClip> argClip);  // stops another

    // All four may change while it plays.
    float Volume() const;
    void SetVolume(float argVolume);  // 0 to 1
    float Pitch() const;
    void SetPitch(float argPitch);     // 1 as recorded, 2 an octave higher and in half the time
    void SetLooping(bool argLooping);  // switched off, the pass that plays is the last
    double SamplePosition() const;     // in the clip
    void SetSamplePosition(double argSample);
    float Position() const;  // in seconds
    void SetPosition(float argSeconds);

    void Play();                  // now, from the position that was set, else from the beginning
    void PlayAt(double argTime);  // on the sample, on the mixer's clock
    void Pause();
    void Resume();
    void Stop();  // and back to the beginning

    // From the moment it was scheduled until the clip has ended; not while paused.
    bool IsPlaying() const;

private:
    friend class Mixer;
    struct State;

    template <typename T>
    T Read(T State::*argValue) const;
    template <typename T>
    void Write(T State::*argValue, T argNew);
    void Leave();

    Mixer& mixer;
    std::shared_ptr<AudioClip> clip;
    std::shared_ptr<State> state;
};

}  // namespace engine
