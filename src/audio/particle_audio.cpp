#include "audio/particle_audio.h"

#include "platform/base/random.h"
#include "platform/draw/particles.h"
#include "platform/scene/node.h"

namespace KRT {

namespace {

void PlayAny(const KRTAudioHookArray& argHooks) {
    argHooks[static_cast<std::size_t>(SharedRandom().NextInt(static_cast<int>(argHooks.Count())))].Play();
}

bool HasSounds(const KRTAudioHookArray* argHooks) {
    return argHooks && argHooks->Count() > 0;
}

}  // namespace

void KRTParticleAudioBase::Start() {
    if (!targetParticleSystem) targetParticleSystem = GetNode().Get<ParticleEffect>();
    AssignAudioHooks();
}

void KRTParticleAudioBase::Update() {
    if (!targetParticleSystem) return;
    const int count = targetParticleSystem->LiveCount();
    if (count > lastUpdateParticleCount && HasSounds(onBirthSoundsHooks)) {
        PlayBirthSound();
    } else if (count < lastUpdateParticleCount && HasSounds(onDeathSoundsHooks)) {
        PlayDeathSound();
    }
    lastUpdateParticleCount = count;
}

void KRTParticleAudioBase::PlayBirthSound() {
    PlayAny(*onBirthSoundsHooks);
}
void KRTParticleAudioBase::PlayDeathSound() {
    PlayAny(*onDeathSoundsHooks);
}

}  // namespace KRT
