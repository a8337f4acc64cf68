#pragma once

#include "platform/scene/camera.h"

namespace KRT {

// Gives the camera on its node an oblique projection: edges that lead away from the viewer stay parallel.
class KRTObliqueProjectionCamera : public Component {
public:
    struct Parts {
        float camObliqueAngle = 45.0f;          // direction of these edges in degrees: 0 is right, 90 is up
        float camObliqueScale = 0.4f;           // their drawn length per unit of depth
        float camObliqueCenterDistance = 0.0f;  // distance from the camera at which nothing is shifted
    };

    struct Ray {
        Vec3 origin, direction;  // starts at the near plane; the direction has length 1
    };

    explicit KRTObliqueProjectionCamera(const Parts& argParts) : parts(argParts) {}

    void SetObliqueRecedingAngle(float argDegrees);
    void SetObliqueScale(float argScale);

    Vec3 ViewportToWorldPoint(Vec3 argViewport) const { return TheCamera().ViewportToWorld(argViewport); }
    Ray ScreenPointToRay(Vec2 argScreen) const;

protected:
    void Start() override { ApplyObliqueProjection(); }

private:
    Camera& TheCamera() const;
    void ApplyObliqueProjection();

    Parts parts;
};

}  // namespace KRT
