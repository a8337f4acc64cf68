#pragma once

#include "platform/draw/particles.h"
#include "platform/scene/build.h"

// What bursts from score cards and flying scores. Each effect lies around the middle of the node it is put on.
namespace Tessaron::particles {

Ref<ParticleEffect> Confetti(const Build& argAt, float argScale);  // up and down again: a game is won
Ref<ParticleEffect> Stars(const Build& argAt, float argScale);     // points arrive
Ref<ParticleEffect> Ring(const Build& argAt, float argScale);

}  // namespace Tessaron::particles
