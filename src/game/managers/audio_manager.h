#pragma once

#include "audio/feature_audio_manager.h"
#include "game/managers/audio_hooks.h"

#include <memory>

namespace Tessaron {

// Plays the game's sounds while the player has them switched on.
//
//   TessaronAudioManager::gameInstance->AudioHooks().tessaronPassButtonSound.Play();
class TessaronAudioManager : public QDZAudioManager {
public:
    static inline Ref<TessaronAudioManager> gameInstance;

    TessaronAudioManager();
    ~TessaronAudioManager() override;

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
