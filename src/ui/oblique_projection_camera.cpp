#include "ui/oblique_projection_camera.h"

#include "platform/scene/node.h"
#include "ui/rect_functions.h"

namespace KRT {

Camera& KRTObliqueProjectionCamera::TheCamera() const {
    return *GetNode().Get<Camera>();
}

void KRTObliqueProjectionCamera::ApplyObliqueProjection() {
    Camera::Parts& camera = TheCamera().parts;
    camera.slant = KRTVec2Util::Rotate({parts.camObliqueScale, 0.0f}, parts.camObliqueAngle);
    camera.slantFrom = parts.camObliqueCenterDistance;
}

void KRTObliqueProjectionCamera::SetObliqueRecedingAngle(float argDegrees) {
    parts.camObliqueAngle = argDegrees;
    ApplyObliqueProjection();
}

void KRTObliqueProjectionCamera::SetObliqueScale(float argScale) {
    parts.camObliqueScale = argScale;
    ApplyObliqueProjection();
}

KRTObliqueProjectionCamera::Ray KRTObliqueProjectionCamera::ScreenPointToRay(Vec2 argScreen) const {
    const Camera& camera = TheCamera();
    const Vec3 origin = camera.ScreenToWorld({argScreen.x, argScreen.y, camera.parts.nearest});
    const Vec3 ray = camera.ScreenToWorld({argScreen.x, argScreen.y, camera.parts.farthest}) - origin;
    return {origin, ray / ray.Length()};
}

}  // namespace KRT
