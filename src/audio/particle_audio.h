#pragma once

#include "audio/audio_hook.h"
#include "platform/scene/component.h"

namespace engine {
class ParticleEffect;
}

namespace KRT {

// Plays a sound when the number of particles of an effect has grown, and another when it has shrunk, at most one per
// frame. Subclasses choose the sounds.
class KRTParticleAudioBase : public UpdatedComponent {
public:
    Ref<ParticleEffect> targetParticleSystem;  // by default the one on the same node

protected:
    virtual void AssignAudioHooks() = 0;
    virtual void PlayBirthSound();
    virtual void PlayDeathSound();

    void Start() override;
    void Update() override;

    const KRTAudioHookArray* onBirthSoundsHooks = nullptr;  // in a table that lives as long as the game
    const KRTAudioHookArray* onDeathSoundsHooks = nullptr;

private:
    int lastUpdateParticleCount = 0;
};

}  // namespace KRT
