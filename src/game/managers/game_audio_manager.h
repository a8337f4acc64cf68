#pragma once

#include "audio/feature_audio_manager.h"
#include "game/managers/audio_hooks.h"

#include <memory>

namespace Tessaron {

// Plays the game's sounds while the player has them switched on.
//
//   TessaronAudioManager::Play(&TessaronAudioHooks::tessaronPassButtonSound);
class TessaronAudioManager : public QDZAudioManager {
public:
    static inline Ref<TessaronAudioManager> gameInstance;

    TessaronAudioManager();
    ~TessaronAudioManager() override;

    // Nothing where there is no audio, as in a test of the table alone. Of variants the next random one.
    static void Play(QDZAudioHook TessaronAudioHooks::*argSound);
    static void Play(QDZAudioHookArray TessaronAudioHooks::*argVariants, float argDelaySeconds = 0.0f);

    const TessaronAudioHooks& AudioHooks() const { return *audioHooks; }
    const QDZAudioHooks& QdzAudioHooks() const override;
    bool IsAudioEnabled() const override;

    Callback<bool()> areSoundsEnabled;  // the player's switch; without one they are on

protected:
    void RegisterInstance() override;

private:
    std::unique_ptr<const TessaronAudioHooks> audioHooks;
};

}  // namespace Tessaron
