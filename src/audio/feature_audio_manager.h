#pragma once

#include "audio/audio_manager.h"
#include "audio/feature_audio_hooks.h"

namespace QDZ {

// An audio manager with the sounds of the standard screens.
//
//   QDZAudioManager::Play(&QDZAudioHooks::windowInSound);
class QDZAudioManager : public KRTAudioManager {
public:
    static inline Ref<QDZAudioManager> qdzInstance;

    virtual const QDZAudioHooks& QdzAudioHooks() const = 0;

    // Returns null if the sound can't play, or if there is no audio manager, as in the test of a single screen.
    static std::shared_ptr<KRTAudioRequest> Play(QDZAudioHook QDZAudioHooks::*argSound, int argTimes = 1) {
        return qdzInstance ? (qdzInstance->QdzAudioHooks().*argSound).Play(nullptr, 0.0f, argTimes) : nullptr;
    }

protected:
    void RegisterInstance() override {
        KRTAudioManager::RegisterInstance();
        if (instance == this) qdzInstance = this;
    }
};

}  // namespace QDZ
