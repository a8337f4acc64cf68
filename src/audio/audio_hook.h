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

// One sound of the game: a clip and how it is played. Screens play hooks and never clips; tables of them are data.
//
//   sounds.tilePlaced.Play();
//   request = sounds.counting.Play(nullptr, 0.0f, KRTAudioHook::INFINITE_LOOP);
//
// Where nothing can play (sounds off, no clip, enough of it at once) the result is null and the completion runs at
// once, so that whoever waits for it goes on.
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
    int maxInstances = 0;       // that wait or play at once; 0 for any number
    bool keepInMemory = false;  // else its samples go after a few silent seconds
};

// Variants of one sound. PlayNextRandom plays each of them once before any comes again, and none twice in a row.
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
