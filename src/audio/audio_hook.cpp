#include "audio/audio_hook.h"

#include "audio/audio_manager.h"
#include "platform/audio/audio_clip.h"

namespace KRT {

std::shared_ptr<KRTAudioRequest> KRTAudioHook::Play(Action argOnPlayed, float argDelay, int argTimes) const {
    if (KRTAudioManager::instance) {
        return KRTAudioManager::instance->PlayAudioHook(this, std::move(argOnPlayed), argDelay, argTimes);
    }
    argOnPlayed();
    return nullptr;
}

void KRTAudioHook::Preload(bool argLoadIfSoundDisabled) const {
    if (KRTAudioManager::instance) KRTAudioManager::instance->PreloadAudioHook(this, argLoadIfSoundDisabled);
}

void KRTAudioHook::LoadClip() const {
    if (clip) clip->Load();
}

bool KRTAudioHook::IsClipLoaded() const {
    return clip && clip->IsLoaded();
}

void KRTAudioHook::UnloadClip() const {
    if (clip) clip->Unload();
}

std::shared_ptr<KRTAudioRequest> KRTAudioHookArray::PlayNextRandom(bool argReshuffleOnRestart, Action argOnPlayed,
                                                                   float argDelay, int argTimes) const {
    const KRTAudioHook* next = ArrayExtensions::GetNextRandomElement(hooks, cycle, argReshuffleOnRestart);
    if (next) return next->Play(std::move(argOnPlayed), argDelay, argTimes);
    argOnPlayed();
    return nullptr;
}

void KRTAudioHookArray::PreloadAll(bool argLoadIfSoundDisabled) const {
    for (const KRTAudioHook& hook : hooks) hook.Preload(argLoadIfSoundDisabled);
}

}  // namespace KRT
