#pragma once

#include "foundation/bezier_curve.h"
#include "foundation/pool.h"
#include "platform/base/curve.h"
#include "platform/draw/image.h"
#include "platform/scene/template.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace KRT {
class KRTAudioRequest;
}

namespace QDZ {

// The coins of an award, which fly to the experience bar one after the other, each on its own path. They fly in front
// of everything else on their node, and play sounds when they arrive.
class QDZProgressionParticles : public Component {
public:
    static constexpr int MAX_PARTICLE_SOUNDS_COUNT = 7;

    struct Parts {
        Template<Image> particle;
        Ref<RectNode> destination;
        float particleLifetime = 0.5f;           // in seconds
        float animationSpawnDuration = 0.6f;     // seconds from the first particle to the last
        float travelPerpindicularOffset = 0.0f;  // maximum bend of a path to either side
        std::uint32_t experiencePointsPerParticle = 10;
        int maxParticlesCount = 15;
        Curve scaleCurve;     // over a particle's life, 0 to 1
        Curve positionCurve;  // completed fraction of the path
    };

    explicit QDZProgressionParticles(Parts argParts) : parts(std::move(argParts)) {}

    void Begin(const Node& argSpawnPoint, std::uint32_t argExperience, Action argOnFirstArrival);
    void DoUpdate(float argSeconds);
    void ShutDown(bool argStopSound);

    const Parts parts;

private:
    struct Particle {
        Ref<Image> image;
        float ageSeconds = 0.0f;
        KRTBezierCurve path;
    };

    void Spawn(float argAgeSeconds);
    bool Fly(Particle& argParticle, float argSeconds);  // false once it has arrived
    void HandleArrival();
    KRTBezierCurve FindPath() const;

    KRTPool<Ref<Image>> pool;
    std::vector<Particle> flying;
    Ref<const Node> spawnPoint;
    Action onFirstArrival;
    std::shared_ptr<KRTAudioRequest> loopingSound;
    bool isRunning = false;
    bool hasOneArrived = false;
    int particlesToSpawn = 0;
    float secondsBetween = 0.0f;
    float secondsToNext = 0.0f;
    float runningSeconds = 0.0f;
    float soundsPerParticle = 0.0f;
    float soundCounter = 0.0f;
};

}  // namespace QDZ
