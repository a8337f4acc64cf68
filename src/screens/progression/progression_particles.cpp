#include "screens/progression/progression_particles.h"

#include "audio/audio_request.h"
#include "audio/feature_audio_manager.h"
#include "platform/audio/audio_clip.h"
#include "platform/base/random.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace QDZ {

namespace {

constexpr int kInitialPoolSize = 10;

int CountFor(std::uint32_t argExperience, const QDZProgressionParticles::Parts& argParts) {
    if (argParts.experiencePointsPerParticle == 0) return argParts.maxParticlesCount;
    const double count = std::nearbyint(static_cast<double>(argExperience) / argParts.experiencePointsPerParticle);
    return static_cast<int>(std::min<double>(count, argParts.maxParticlesCount));
}

}  // namespace

void QDZProgressionParticles::Begin(const Node& argSpawnPoint, std::uint32_t argExperience, Action argOnFirstArrival) {
    ShutDown(true);
    if (pool.Count() == 0) {
        pool.Init([this] { return parts.particle.Instantiate(GetNode()); }, nullptr,
                  [](const Ref<Image>& argImage) { argImage->GetNode().SetActive(true); },
                  [](const Ref<Image>& argImage) { argImage->GetNode().SetActive(false); });
        pool.Prepopulate(kInitialPoolSize);
    }
    spawnPoint = &argSpawnPoint;
    onFirstArrival = std::move(argOnFirstArrival);
    const int count = CountFor(argExperience, parts);
    particlesToSpawn = std::max(count, 1);
    secondsBetween = count > 1 ? parts.animationSpawnDuration / static_cast<float>(count - 1) : 0.0f;
    secondsToNext = count > 1 ? 0.0f : parts.animationSpawnDuration;
    soundsPerParticle = static_cast<float>(MAX_PARTICLE_SOUNDS_COUNT) / static_cast<float>(particlesToSpawn);
    soundCounter = 0.0f;
    runningSeconds = 0.0f;
    hasOneArrived = false;
    isRunning = true;
}

void QDZProgressionParticles::DoUpdate(float argSeconds) {
    if (!isRunning) return;
    runningSeconds += argSeconds;
    for (std::size_t i = flying.size(); i-- > 0;) {
        if (Fly(flying[i], argSeconds)) continue;
        pool.Return(flying[i].image);
        flying.erase(flying.begin() + static_cast<std::ptrdiff_t>(i));
        HandleArrival();
        if (!isRunning) return;
    }
    secondsToNext -= argSeconds;
    while (particlesToSpawn > 0 && secondsToNext <= 0.0f) {
        Spawn(-secondsToNext);
        --particlesToSpawn;
        secondsToNext += secondsBetween;
    }
    const bool hasNoneLeft = flying.empty() && particlesToSpawn == 0;
    if (hasNoneLeft || runningSeconds > parts.particleLifetime + parts.animationSpawnDuration) ShutDown(false);
}

void QDZProgressionParticles::ShutDown(bool argStopSound) {
    for (const Particle& particle : flying) pool.Return(particle.image);
    flying.clear();
    particlesToSpawn = 0;
    isRunning = false;
    onFirstArrival = nullptr;
    const auto sound = std::exchange(loopingSound, nullptr);
    if (sound && argStopSound && KRTAudioManager::instance) KRTAudioManager::instance->StopRequest(sound, false);
}

KRTBezierCurve QDZProgressionParticles::FindPath() const {
    const Vec3 from = spawnPoint ? GetNode().ToLocalPoint(spawnPoint->Position()) : Vec3();
    const Vec3 to = GetNode().ToLocalPoint(parts.destination->WorldPoint({0.5f, 0.5f}));
    const Vec2 distance = (to - from).XY();
    const float length = distance.Length();
    if (length == 0.0f) return {from, to};
    const Vec2 sideways = Vec2{-distance.y, distance.x} / length;
    const float bend = (static_cast<float>(SharedRandom().NextReal()) * 2.0f - 1.0f) * parts.travelPerpindicularOffset;
    const Vec2 middle = from.XY() + distance * 0.5f + sideways * bend;
    return {from, {middle.x, middle.y, 0.0f}, to};
}

void QDZProgressionParticles::Spawn(float argAgeSeconds) {
    Particle particle{pool.Fetch(), 0.0f, FindPath()};
    particle.image->GetNode().SetLocalScale({0.0f, 0.0f, 1.0f});
    Fly(particle, argAgeSeconds);
    flying.push_back(std::move(particle));
}

bool QDZProgressionParticles::Fly(Particle& argParticle, float argSeconds) {
    argParticle.ageSeconds += argSeconds;
    const float age = std::min(argParticle.ageSeconds / parts.particleLifetime, 1.0f);
    const float progress = parts.positionCurve.Evaluate(age);
    if (progress >= 1.0f) return false;
    const Vec3 place = argParticle.path[progress];
    const float scale = parts.scaleCurve.Evaluate(age);
    argParticle.image->GetNode().SetLocalPosition({place.x, place.y, 0.0f});
    argParticle.image->GetNode().SetLocalScale({scale, scale, 1.0f});
    return true;
}

void QDZProgressionParticles::HandleArrival() {
    const QDZAudioManager* audio = QDZAudioManager::qdzInstance.Get();
    const QDZAudioHooks* sounds = audio ? &audio->QdzAudioHooks() : nullptr;
    const bool isLooping = sounds && sounds->shouldProgressionBarXpAddedLoop && sounds->progressionBarXpAdded.clip;
    if (!std::exchange(hasOneArrived, true)) {
        if (isLooping) {
            const float length = sounds->progressionBarXpAdded.clip->Length();
            const int times = std::max(static_cast<int>(std::nearbyint(parts.animationSpawnDuration / length)), 1);
            loopingSound = sounds->progressionBarXpAdded.Play(
                {this, [] { QDZAudioManager::Play(&QDZAudioHooks::progressionBarXpAddDone); }}, 0.0f, times);
        }
        std::exchange(onFirstArrival, nullptr)();
    }
    if (isLooping) return;
    // Only some of the coins play a sound, because many sounds would be heard as a rattle.
    const float before = std::floor(soundCounter);
    soundCounter += soundsPerParticle;
    if (std::floor(soundCounter) > before) QDZAudioManager::Play(&QDZAudioHooks::progressionBarXpAddDone);
}

}  // namespace QDZ
