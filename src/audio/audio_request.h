#pragma once

#include "audio/audio_hook.h"
#include "platform/audio/voice.h"
#include "tween/sequence_sound.h"

#include <memory>

namespace KRT {

// One playback of a hook. The caller may keep it to stop the sound or to fade its voice. After the sound has ended,
// UsedAudioSource returns null and stopping has no effect.
class KRTAudioRequest : public KRTISequenceSound {
public:
    KRTAudioRequest(const KRTAudioHook& argHook, Action argOnPlayed, float argDelay, int argTimes)
        : hook(&argHook),
          voice(std::make_unique<Voice>()),
          onAudioHookPlayed(std::move(argOnPlayed)),
          timesToPlay(argTimes),
          remainingDelay(argDelay) {}

    Ref<Voice> UsedAudioSource() const { return voice.get(); }
    const KRTAudioHook* RequestedHook() const { return hook.Get(); }
    bool IsCompleted() const { return voice == nullptr; }

    float RemainingDelay() const override { return remainingDelay; }
    void StopAndComplete() override;

private:
    friend class KRTAudioManager;

    Ref<const KRTAudioHook> hook;
    std::unique_ptr<Voice> voice;
    Action onAudioHookPlayed;
    int timesToPlay;  // 0 once looping is switched off for the last pass
    float timeRemainingUntilLoopClear = 0.0f;
    float remainingDelay;  // in seconds; 0 once the sound is playing or scheduled on the audio clock
};

}  // namespace KRT
