#pragma once

#include "foundation/shuffle.h"
#include "platform/base/callback.h"

#include <cstddef>
#include <memory>
#include <utility>
#include <vector>

namespace engine {
class AudioClip;
}

namespace KRT {

class KRTAudioRequest;

// One sound of the game: a clip and its playback settings. Screens play hooks, never clips. KRTAudioHookTable loads
// hooks from a file.
//
//   sounds.tilePlaced.Play();
//   request = sounds.counting.Play(nullptr, 0.0f, KRTAudioHook::INFINITE_LOOP);
//
// If the sound can't play (sounds are off, there is no clip, or maxInstances is reached), Play returns null and calls
// argOnPlayed at once, so that a caller waiting for it continues.
class KRTAudioHook : public Tracked {
public:
    static constexpr int INFINITE_LOOP = -1;

    KRTAudioHook() = default;  // silent
    explicit KRTAudioHook(std::shared_ptr<AudioClip> argClip, bool argKeepInMemory = false)
        : clip(std::move(argClip)), keepInMemory(argKeepInMemory) {}

    std::shared_ptr<KRTAudioRequest> Play(Action argOnPlayed = nullptr, float argDelay = 0.0f, int argTimes = 1) const;

    void Preload(bool argLoadIfSoundDisabled = false) const;
    void LoadClip() const;
    bool IsClipLoaded() const;
    void UnloadClip() const;

    float Pitch() const { return 1.0f + pitchShift; }
    bool LimitInstances() const { return maxInstances > 0; }

    std::shared_ptr<AudioClip> clip;
    float volume = 1.0f;
    float pitchShift = 0.0f;
    int maxInstances = 0;       // waiting or playing at the same time; 0 for no limit
    bool keepInMemory = false;  // otherwise the clip is unloaded after a few unused seconds
};

// Variants of one sound. PlayNextRandom plays all of them in random order before it repeats any, and never the same one
// twice in a row.
class KRTAudioHookArray {
public:
    KRTAudioHookArray() = default;
    explicit KRTAudioHookArray(std::vector<KRTAudioHook> argHooks) : hooks(std::move(argHooks)) {}

    std::shared_ptr<KRTAudioRequest> PlayNextRandom(Action argOnPlayed = nullptr, float argDelay = 0.0f,
                                                    int argTimes = 1) const {
        return PlayNextRandom(true, std::move(argOnPlayed), argDelay, argTimes);
    }
    std::shared_ptr<KRTAudioRequest> PlayNextRandom(bool argReshuffleOnRestart, Action argOnPlayed, float argDelay,
                                                    int argTimes) const;
    void PreloadAll(bool argLoadIfSoundDisabled = false) const;

    std::size_t Count() const { return hooks.size(); }
    const KRTAudioHook& operator[](std::size_t argIndex) const { return hooks[argIndex]; }
    auto begin() const { return hooks.begin(); }
    auto end() const { return hooks.end(); }

private:
    std::vector<KRTAudioHook> hooks;
    mutable ShuffledCycle cycle;
};

}  // namespace KRT
