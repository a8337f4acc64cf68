#include "audio/audio_hook_set.h"

#include "audio/audio_manager.h"

#include <algorithm>

namespace KRT {

std::shared_ptr<KRTAudioRequest> KRTAudioHookSet::Play(Action argOnPlayed, float argDelay, int argTimes) const {
    if (KRTAudioManager::instance) {
        return KRTAudioManager::instance->PlayAudioHookSet(*this, std::move(argOnPlayed), argDelay, argTimes);
    }
    argOnPlayed();
    return nullptr;
}

const KRTAudioHook* KRTAudioHookSet::SelectNextElement() const {
    const auto count = static_cast<int>(audioHooks.size());
    const int place = playMode == KRTAudioHookSetPlayMode::Sequence
                          ? inOrder.Next(count)
                          : shuffled.Next(count, playMode == KRTAudioHookSetPlayMode::RandomNoRepeat);
    return place < 0 ? nullptr : &audioHooks[static_cast<std::size_t>(place)];
}

void KRTAudioHookSet::ResetPlaySequence() {
    shuffled.Reset();
    inOrder.Reset();
}

bool KRTAudioHookSet::Contains(const KRTAudioHook* argHook) const {
    return std::any_of(audioHooks.begin(), audioHooks.end(),
                       [=](const KRTAudioHook& argOne) { return &argOne == argHook; });
}

}  // namespace KRT
