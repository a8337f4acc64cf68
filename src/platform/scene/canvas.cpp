#include "platform/scene/canvas.h"

#include "platform/device/screen.h"
#include "platform/scene/camera.h"
#include "platform/scene/rect_node.h"
#include "platform/scene/stage.h"

#include <algorithm>

namespace engine {

void Canvas::Wake() {
    TheScreen().onShown.Add(Action(this, &Canvas::Fit));
    Fit();
}

void Canvas::Enable() {
    TheStage().canvases.push_back(this);
}
void Canvas::Disable() {
    std::erase(TheStage().canvases, this);
}

float Canvas::PixelsPerUnit() const {
    return static_cast<float>(std::min(TheScreen().Width(), TheScreen().Height())) / kShortSide;
}

void Canvas::Fit() {
    const Vec2 pixels{static_cast<float>(TheScreen().Width()), static_cast<float>(TheScreen().Height())};
    const Vec2 size = pixels / PixelsPerUnit();
    RectNode& rect = GetRect();
    rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSize(size);
    const Camera* camera = parts.camera.Get();
    if (!camera) return;
    rect.SetPosition(camera->ViewportToWorld({0.5f, 0.5f, parts.planeDistance}));
    rect.SetRotation(camera->GetNode().Rotation());
    const float scale = 2.0f * camera->parts.halfHeight / size.y;
    rect.SetLocalScale({scale, scale, scale});
}

}  // namespace engine
