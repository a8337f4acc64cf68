#pragma once

#include "app/singleton.h"
#include "audio/audio_hook.h"
#include "audio/audio_request.h"

#include <functional>
#include <memory>
#include <vector>

namespace KRT {

class KRTAudioHookSet;

// Plays the game's sounds. Updated at the end of each frame, in real time.
class KRTAudioManager : public KRTStatelessManagerBehaviour<KRTAudioManager> {
public:
    static constexpr float audioUnloadTimeoutDuration = 5.0f;  // seconds
    static constexpr float DELAYED_AUDIO_SCHEDULE_TIME = 0.5f;

    // Checked before each new sound. Sounds that are already playing continue.
    virtual bool IsAudioEnabled() const { return true; }

    // Usually called through KRTAudioHook::Play. A null hook plays nothing.
    std::shared_ptr<KRTAudioRequest> PlayAudioHook(const KRTAudioHook* argHook, Action argOnPlayed = nullptr,
                                                   float argDelay = 0.0f, int argTimes = 1);
    bool CanPlayAudioHook(const KRTAudioHook* argHook) const;
    void PreloadAudioHook(const KRTAudioHook* argHook, bool argLoadIfSoundDisabled = false) const;

    std::shared_ptr<KRTAudioRequest> PlayAudioHookSet(const KRTAudioHookSet& argSet, Action argOnPlayed = nullptr,
                                                      float argDelay = 0.0f, int argTimes = 1);
    bool CanPlayFromAudioHookSet(const KRTAudioHookSet& argSet) const;
    float GetCurrentMinimumDelayForAudioHookSet(const KRTAudioHookSet& argSet) const;

    // These also cancel sounds that are still waiting for their delay.
    void StopRequest(const std::shared_ptr<KRTAudioRequest>& argRequest, bool argCallComplete);
    void StopRequest(KRTAudioRequest& argRequest, bool argCallComplete);
    void StopRequestsForAudioHook(const KRTAudioHook& argHook, bool argCallComplete);
    void StopAllAudio(bool argCallComplete);

    void DoUpdate(KRTTimeVals argTimeVals) override;

private:
    struct IdleHook {
        Ref<const KRTAudioHook> hook;
        float seconds = 0.0f;
    };
    using Requests = std::vector<std::shared_ptr<KRTAudioRequest>>;

    Requests AllRequests() const;
    int CountRequests(const KRTAudioHook& argHook) const;  // waiting or playing
    int CountRequests(const std::function<bool(const KRTAudioHook*)>& argMatches) const;
    void DoPlayRequest(KRTAudioRequest& argRequest);
    void UpdateRequest(KRTAudioRequest& argRequest, float argSeconds);
    void OnRequestCompleted(KRTAudioRequest& argRequest, bool argCallComplete);
    void UnloadIdleHooks(float argSeconds);

    Requests requestsToAdd;   // added since the last update
    Requests activeRequests;  // completed ones are removed at the next update
    std::vector<IdleHook> pendingTimeouts;
};

}  // namespace KRT
