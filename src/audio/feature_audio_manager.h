#pragma once

#include "audio/audio_manager.h"
#include "audio/feature_audio_hooks.h"

namespace QDZ {

// An audio manager that knows the sounds of the standard screens.
//
//   QDZAudioManager::qdzInstance->QdzAudioHooks().windowInSound.Play();
class QDZAudioManager : public KRTAudioManager {
public:
    static inline Ref<QDZAudioManager> qdzInstance;

    virtual const QDZAudioHooks& QdzAudioHooks() const = 0;

protected:
    void RegisterInstance() override {
        KRTAudioManager::RegisterInstance();
        if (instance == this) qdzInstance = this;
    }
};

}  // namespace QDZ
