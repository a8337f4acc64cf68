#include "game/managers/game_audio_manager.h"

namespace Tessaron {

TessaronAudioManager::TessaronAudioManager()
    : audioHooks(KRTAudioHookTable::Load<TessaronAudioHooks>("config/game_sounds")) {}

TessaronAudioManager::~TessaronAudioManager() = default;

void TessaronAudioManager::Play(QDZAudioHook TessaronAudioHooks::*argSound) {
    if (gameInstance) (gameInstance->AudioHooks().*argSound).Play();
}

void TessaronAudioManager::Play(QDZAudioHookArray TessaronAudioHooks::*argVariants, float argDelaySeconds) {
    if (gameInstance) (gameInstance->AudioHooks().*argVariants).PlayNextRandom(nullptr, argDelaySeconds);
}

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
