#include "platform/scene/camera.h"

#include "platform/device/screen.h"
#include "platform/scene/node.h"
#include "platform/scene/stage.h"

namespace engine {

int Camera::PixelWidth() const { return TheScreen().Width(); }
int Camera::PixelHeight() const { return TheScreen().Height(); }

Vec3 Camera::WorldToViewport(Vec3 argWorld) const {
    const Vec3 seen = GetNode().Rotation().Inverse() * (argWorld - GetNode().Position());
    const float height = 2.0f * parts.halfHeight;
    return {seen.x / (height * Aspect()) + 0.5f, seen.y / height + 0.5f, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 argViewport) const {
    const float height = 2.0f * parts.halfHeight;
    const Vec3 seen{(argViewport.x - 0.5f) * height * Aspect(), (argViewport.y - 0.5f) * height, argViewport.z};
    return GetNode().Position() + GetNode().Rotation() * seen;
}

Vec3 Camera::WorldToScreen(Vec3 argWorld) const {
    const Vec3 viewport = WorldToViewport(argWorld);
    return {viewport.x * static_cast<float>(PixelWidth()), viewport.y * static_cast<float>(PixelHeight()), viewport.z};
}

Vec3 Camera::ScreenToWorld(Vec3 argScreen) const {
    return ViewportToWorld({argScreen.x / static_cast<float>(PixelWidth()), argScreen.y / static_cast<float>(PixelHeight()),
                            argScreen.z});
}

void Camera::Enable() { TheStage().cameras.push_back(this); }
void Camera::Disable() { std::erase(TheStage().cameras, this); }

}  // namespace engine
