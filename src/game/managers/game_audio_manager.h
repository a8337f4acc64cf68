#pragma once

#include "audio/feature_audio_manager.h"
#include "game/managers/audio_hooks.h"

#include <memory>

namespace Tessaron {

// Plays the game's sounds if the player has not switched them off.
//
//   TessaronAudioManager::Play(&TessaronAudioHooks::tessaronPassButtonSound);
class TessaronAudioManager : public QDZAudioManager {
public:
    static inline Ref<TessaronAudioManager> gameInstance;

    TessaronAudioManager();
    ~TessaronAudioManager() override;

    // Both do nothing if there is no audio manager, for example in the test of a single screen. The second one plays
    // the next random variant.
    static void Play(QDZAudioHook TessaronAudioHooks::*argSound);
    static void Play(QDZAudioHookArray TessaronAudioHooks::*argVariants, float argDelaySeconds = 0.0f);

    const TessaronAudioHooks& AudioHooks() const { return *audioHooks; }
    const QDZAudioHooks& QdzAudioHooks() const override;
    bool IsAudioEnabled() const override;

    Callback<bool()> areSoundsEnabled;  // the player's setting; if not set, sounds are on

protected:
    void RegisterInstance() override;

private:
    std::unique_ptr<const TessaronAudioHooks> audioHooks;
};

}  // namespace Tessaron
