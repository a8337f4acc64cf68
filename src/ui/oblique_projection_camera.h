#pragma once

#include "platform/scene/camera.h"

namespace KRT {

// Makes the camera of its node look at a slant, as in a drawing where the edges that lead away all run the same way.
class KRTObliqueProjectionCamera : public Component {
public:
    struct Parts {
        float camObliqueAngle = 45.0f;          // degrees: where those edges run to, 0 to the right, 90 up
        float camObliqueScale = 0.4f;           // how long they are drawn
        float camObliqueCenterDistance = 0.0f;  // what lies this far before the camera stays in place
    };

    struct Ray {
        Vec3 origin, direction;  // from the nearest thing that can be seen; of length 1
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
