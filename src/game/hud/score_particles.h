#pragma once

#include "platform/draw/particles.h"
#include "platform/scene/build.h"

// Particle effects of score cards and flying scores, centred on the node to which they are added.
namespace Tessaron::particles {

Ref<ParticleEffect> Confetti(const Build& argAt, float argScale);  // when a game is won
Ref<ParticleEffect> Stars(const Build& argAt, float argScale);     // when points are added
Ref<ParticleEffect> Ring(const Build& argAt, float argScale);

}  // namespace Tessaron::particles
