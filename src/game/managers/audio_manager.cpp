#include "game/managers/audio_manager.h"

namespace Tessaron {

TessaronAudioManager::TessaronAudioManager()
    : audioHooks(KRTAudioHookTable::Load<TessaronAudioHooks>("config/game_sounds")) {}

TessaronAudioManager::~TessaronAudioManager() = default;

const QDZAudioHooks& TessaronAudioManager::QdzAudioHooks() const {
    return *audioHooks;
}

bool TessaronAudioManager::IsAudioEnabled() const {
    return !areSoundsEnabled || areSoundsEnabled();
}

void TessaronAudioManager::RegisterInstance() {
    QDZAudioManager::RegisterInstance();
    if (instance == this) gameInstance = this;
}

}  // namespace Tessaron
