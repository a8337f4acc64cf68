#pragma once

#include "platform/base/tracked.h"

#include <memory>

namespace engine {

class AudioClip;
class Mixer;

// Plays one clip at a time. There may be any number of voices; a silent one costs nothing.
class Voice : public Tracked {
public:
    explicit Voice(Mixer& argMixer);
    Voice();  // on TheMixer()
    ~Voice() override;
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    const std::shared_ptr<AudioClip>& Clip() const { return clip; }
    void SetClip(std::shared_ptr<AudioClip> argClip);  // stops the previous one

    // These may be changed while the voice plays.
    float Volume() const;
    void SetVolume(float argVolume);  // 0 to 1
    float Pitch() const;
    void SetPitch(float argPitch);     // 1 as recorded, 2 an octave higher and in half the time
    void SetLooping(bool argLooping);  // if switched off, the current pass is the last
    double SamplePosition() const;     // in samples from the beginning of the clip
    void SetSamplePosition(double argSample);
    float Position() const;  // in seconds
    void SetPosition(float argSeconds);

    void Play();                  // starts now, at the position that was set, or from the beginning if it is playing
    void PlayAt(double argTime);  // starts exactly at this time of the mixer's clock
    void Pause();
    void Resume();
    void Stop();  // and resets the position

    // True from the call of Play or PlayAt until the clip has ended, except while paused.
    bool IsPlaying() const;

private:
    friend class Mixer;
    struct State;

    template <typename T>
    T Read(T State::*argValue) const;
    template <typename T>
    void Write(T State::*argValue, T argNew);
    void FadeOut();

    Mixer& mixer;
    std::shared_ptr<AudioClip> clip;
    std::shared_ptr<State> state;
};

}  // namespace engine
