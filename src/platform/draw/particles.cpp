#include "platform/draw/particles.h"

#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/draw/draw_list.h"
#include "platform/scene/node.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

float Pick(Range argRange) {
    return Lerp(argRange.from, argRange.to, static_cast<float>(SharedRandom().NextReal()));
}

template <typename T>
const T* PickOne(const std::vector<T>& argChoices) {
    return argChoices.empty()
               ? nullptr
               : &argChoices[static_cast<std::size_t>(SharedRandom().NextInt(static_cast<int>(argChoices.size())))];
}

Vec2 Direction(float argDegrees) {
    return {std::cos(argDegrees * kDegreesToRadians), std::sin(argDegrees * kDegreesToRadians)};
}

float FactorAt(const Curve& argCurve, float argLife) {
    return argCurve.IsEmpty() ? 1.0f : argCurve.Evaluate(argLife);
}

}  // namespace

template <typename Call>
void ParticleEffect::ForEach(Node& argNode, bool argChildrenToo, Call argCall) {
    for (const auto& component : argNode.Components()) {
        if (auto* effect = dynamic_cast<ParticleEffect*>(component.get())) argCall(*effect);
    }
    if (!argChildrenToo) return;
    for (const auto& child : argNode.Children()) ForEach(*child, true, argCall);
}

void ParticleEffect::Play(bool argChildrenToo) {
    ForEach(GetNode(), argChildrenToo, [](ParticleEffect& argEffect) {
        if (!argEffect.IsActiveAndEnabled()) return;
        argEffect.isPlaying = true;
        argEffect.started = argEffect.nextBirth = Clock().RealTime();
        for (int i = 0; i < argEffect.parts.burst; ++i) argEffect.Emit(argEffect.started);
        argEffect.SetUpdatesEnabled(true);
    });
}

void ParticleEffect::Stop(bool argChildrenToo) {
    ForEach(GetNode(), argChildrenToo, [](ParticleEffect& argEffect) { argEffect.isPlaying = false; });
}

void ParticleEffect::Clear(bool argChildrenToo) {
    ForEach(GetNode(), argChildrenToo, [](ParticleEffect& argEffect) {
        argEffect.isPlaying = false;
        argEffect.particles.clear();
    });
}

bool ParticleEffect::IsAlive(bool argChildrenToo) const {
    bool isAlive = false;
    ForEach(GetNode(), argChildrenToo,
            [&](const ParticleEffect& argEffect) { isAlive |= argEffect.isPlaying || !argEffect.particles.empty(); });
    return isAlive;
}

void ParticleEffect::Enable() {
    if (parts.playsAutomatically) Play(false);
}

void ParticleEffect::Disable() {
    Clear(false);
}

void ParticleEffect::Emit(double argBorn) {
    const Picture* picture = PickOne(parts.sprites);
    const Color* color = PickOne(parts.colors);
    const Vec2 place{Pick({parts.area.x, parts.area.XMax()}), Pick({parts.area.y, parts.area.YMax()})};
    particles.push_back({argBorn, std::max(Pick(parts.life), 0.001f), Pick(parts.size), place,
                         Direction(Pick(parts.direction)) * Pick(parts.speed), Pick(parts.angle), Pick(parts.spin),
                         Pick(parts.tumble), color ? *color : Color(), picture ? picture->sprite.get() : nullptr});
}

void ParticleEffect::Update() {
    const double now = Clock().RealTime();
    if (isPlaying) {
        const double end = parts.loops ? now : std::min(now, started + parts.seconds);
        // After a long pause, only particles that would still be alive are emitted.
        if (parts.perSecond > 0.0f) {
            for (nextBirth = std::max(nextBirth, now - std::max(parts.life.from, parts.life.to)); nextBirth < end;
                 nextBirth += 1.0 / parts.perSecond)
                Emit(nextBirth);
        }
        isPlaying = parts.loops || now < started + parts.seconds;
    }
    std::erase_if(particles, [&](const Particle& argParticle) { return now >= argParticle.born + argParticle.life; });
    if (!parts.loops && !particles.empty()) Clock().NoteMotion();
    if (!isPlaying && particles.empty()) SetUpdatesEnabled(false);
}

void ParticleEffect::Draw(DrawList& argList, Color argColor) {
    const double now = Clock().RealTime();
    for (const Particle& particle : particles) {
        const auto age = static_cast<float>(now - particle.born);
        const float life = age / particle.life;
        // Distance moved per unit of speed and per unit of pull, with air resistance.
        const float glide = parts.drag > 0.0f ? (1.0f - std::exp(-parts.drag * age)) / parts.drag : age;
        const float fall = parts.drag > 0.0f ? (age - glide) / parts.drag : age * age * 0.5f;
        const Vec2 middle = particle.place + particle.speed * glide + parts.pull * fall;

        const float size = particle.size * FactorAt(parts.sizeOverLife, life) * 0.5f;
        const Vec2 shape = particle.sprite
                               ? particle.sprite->size / std::max(particle.sprite->size.x, particle.sprite->size.y)
                               : Vec2{1.0f, 1.0f};
        const float turned = std::cos(particle.tumble * age * kDegreesToRadians);
        const Vec2 across = Direction(particle.angle + particle.spin * age);
        const Vec2 right = across * (size * shape.x), up = Vec2{-across.y, across.x} * (size * shape.y * turned);

        Color color = particle.color * argColor;
        color.a *= std::clamp(FactorAt(parts.alphaOverLife, life), 0.0f, 1.0f);
        // The back of a turning particle is darker.
        if (turned < 0.0f) color = color * Color{0.8f, 0.8f, 0.8f, 1.0f};
        argList.AddConvexQuad(particle.sprite ? particle.sprite->texture.get() : nullptr,
                              {middle - right - up, middle - right + up, middle + right + up, middle + right - up},
                              particle.sprite ? particle.sprite->uv : Rect(), color);
    }
}

}  // namespace engine
