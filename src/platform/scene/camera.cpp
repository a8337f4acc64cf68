#include "platform/scene/camera.h"

#include "platform/device/screen.h"
#include "platform/scene/node.h"
#include "platform/scene/stage.h"

#include <cmath>

namespace engine {

int Camera::PixelWidth() const {
    return TheScreen().Width();
}
int Camera::PixelHeight() const {
    return TheScreen().Height();
}

Vec3 Camera::WorldToViewport(Vec3 argWorld) const {
    const Vec3 seen = GetNode().Rotation().Inverse() * (argWorld - GetNode().Position());
    const Vec2 place = seen.XY() + parts.slant * (seen.z - parts.slantFrom);
    const float height = 2.0f * parts.halfHeight;
    return {place.x / (height * Aspect()) + 0.5f, place.y / height + 0.5f, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 argViewport) const {
    const float height = 2.0f * parts.halfHeight;
    const Vec2 place{(argViewport.x - 0.5f) * height * Aspect(), (argViewport.y - 0.5f) * height};
    const Vec2 seen = place - parts.slant * (argViewport.z - parts.slantFrom);
    return GetNode().Position() + GetNode().Rotation() * Vec3(seen, argViewport.z);
}

Vec3 Camera::WorldToScreen(Vec3 argWorld) const {
    const Vec3 viewport = WorldToViewport(argWorld);
    return {viewport.x * static_cast<float>(PixelWidth()), viewport.y * static_cast<float>(PixelHeight()), viewport.z};
}

Vec3 Camera::ScreenToWorld(Vec3 argScreen) const {
    return ViewportToWorld(
        {argScreen.x / static_cast<float>(PixelWidth()), argScreen.y / static_cast<float>(PixelHeight()), argScreen.z});
}

std::optional<Vec2> Camera::ScreenToLocal(Vec2 argScreen, const Node& argNode) const {
    const Transform& world = argNode.ToWorld();
    const Quaternion toView = GetNode().Rotation().Inverse();
    const auto acrossView = [&](Vec3 argWay) {
        const Vec3 way = toView * argWay;
        return way.XY() + parts.slant * way.z;
    };
    const Vec2 right = acrossView(world.right);
    const Vec2 up = acrossView(world.up);
    const float area = right.x * up.y - right.y * up.x;
    // Relative to the lengths of the axes, because canvas units are small and must not count as 0.
    if (std::abs(area) <= 1e-4f * (world.right.Length() * world.up.Length()) || area == 0.0f) return std::nullopt;
    const Vec2 point = acrossView(ScreenToWorld(argScreen) - world.origin);
    return Vec2{point.x * up.y - point.y * up.x, right.x * point.y - right.y * point.x} / area;
}

void Camera::Enable() {
    TheStage().cameras.push_back(this);
}
void Camera::Disable() {
    std::erase(TheStage().cameras, this);
}

}  // namespace engine
