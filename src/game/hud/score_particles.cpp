#include "game/hud/score_particles.h"

#include "ui/kit.h"

namespace Tessaron::particles {

namespace {

using kit::kHoney;
using kit::kIvory;
constexpr Color kBrass = Color::Hex(0xF6D17C);
constexpr Color kBlue = Color::Hex(0x6FB0E8);
constexpr Color kGreen = Color::Hex(0x7CCB8A);
constexpr Color kRed = Color::Hex(0xE8755E);

// The effects stay visible while the number that they belong to fades.
Ref<ParticleEffect> AddEffect(const Build& argAt, std::string argName, const ParticleEffect::Parts& argParts) {
    const auto effect = argAt.Put<ParticleEffect>(std::move(argName), Center(Vec2()), argParts);
    effect->fadesWithGroups = false;
    return effect;
}

}  // namespace

Ref<ParticleEffect> Confetti(const Build& argAt, float argScale) {
    const float s = argScale;
    return AddEffect(argAt, "confetti",
                     {.sprites = {"particle_confetti", "particle_confetti", "particle_curl"},
                      .colors = {kBrass, kIvory, kBlue, kGreen, kRed},
                      .burst = 90,
                      .life = {1.8f, 3.0f},
                      .size = {36.0f * s, 60.0f * s},
                      .area = {-240.0f * s, -40.0f * s, 480.0f * s, 80.0f * s},
                      .speed = {900.0f * s, 3000.0f * s},
                      .direction = {50.0f, 130.0f},
                      .drag = 2.2f,
                      .pull = {0.0f, -1700.0f * s},
                      .angle = {0.0f, 360.0f},
                      .spin = {-220.0f, 220.0f},
                      .tumble = {200.0f, 620.0f},
                      .alphaOverLife = Curve::Linear({{0.0f, 1.0f}, {0.8f, 1.0f}, {1.0f, 0.0f}})});
}

Ref<ParticleEffect> Stars(const Build& argAt, float argScale) {
    const float s = argScale;
    return AddEffect(argAt, "stars",
                     {.sprites = {"particle_star", "particle_star", "particle_spark"},
                      .colors = {kHoney, kBrass, kIvory},
                      .burst = 16,
                      .life = {0.5f, 0.9f},
                      .size = {36.0f * s, 84.0f * s},
                      .area = {-60.0f * s, -20.0f * s, 120.0f * s, 40.0f * s},
                      .speed = {500.0f * s, 1300.0f * s},
                      .drag = 3.5f,
                      .pull = {0.0f, -300.0f * s},
                      .angle = {0.0f, 72.0f},
                      .spin = {-160.0f, 160.0f},
                      .sizeOverLife = Curve::Linear({{0.0f, 0.4f}, {0.15f, 1.0f}, {0.6f, 0.9f}, {1.0f, 0.0f}})});
}

Ref<ParticleEffect> Ring(const Build& argAt, float argScale) {
    return AddEffect(argAt, "ring",
                     {.sprites = {"particle_ring"},
                      .colors = {kHoney},
                      .burst = 1,
                      .life = 0.55f,
                      .size = 720.0f * argScale,
                      .sizeOverLife = Curve{{0.0f, 0.2f, 0.0f, 2.4f}, {1.0f, 1.0f, 0.0f, 0.0f}},
                      .alphaOverLife = Curve::Linear({{0.0f, 0.85f}, {0.3f, 0.7f}, {1.0f, 0.0f}})});
}

}  // namespace Tessaron::particles
