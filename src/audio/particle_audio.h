#pragma once

#include "audio/audio_hook.h"
#include "platform/scene/component.h"

namespace engine {
class ParticleEffect;
}

namespace KRT {

// Plays a sound when a particle effect has gained particles and another when it has lost some, one a frame at most. A
// subclass says which.
class KRTParticleAudioBase : public UpdatedComponent {
public:
    Ref<ParticleEffect> targetParticleSystem;  // none given: the one on the same node

protected:
    virtual void AssignAudioHooks() = 0;
    virtual void PlayBirthSound();
    virtual void PlayDeathSound();

    void Start() override;
    void Update() override;

    const KRTAudioHookArray* onBirthSoundsHooks = nullptr;  // of a table that lives as long as the game
    const KRTAudioHookArray* onDeathSoundsHooks = nullptr;

private:
    int lastUpdateParticleCount = 0;
};

}  // namespace KRT
