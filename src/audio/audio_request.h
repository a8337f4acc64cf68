#pragma once

#include "audio/audio_hook.h"
#include "platform/audio/voice.h"
#include "tween/sequence_sound.h"

#include <memory>

namespace KRT {

// One play of one hook. Whoever started it may keep it, to stop it or to fade its voice; once it is over it does
// nothing and its voice reads as none.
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
    int timesToPlay;  // 0 once the last pass has begun
    float timeRemainingUntilLoopClear = 0.0f;
    float remainingDelay;  // seconds; 0 once it sounds or its start is fixed on the audio clock
};

}  // namespace KRT
