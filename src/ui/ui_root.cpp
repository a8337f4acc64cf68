#include "ui/ui_root.h"

#include "platform/scene/layers.h"

namespace KRT {

KRTUIManager::Parts AddUIRoot(Node& argParent) {
    Camera& camera = argParent.AddChild("uiCamera").Add<Camera>(Camera::Parts{.layers = 1u << layer::kUI, .order = 10});
    Canvas& canvas = argParent.AddRectChild("uiCanvas").Add<Canvas>(Canvas::Parts{.camera = &camera});
    const auto dimmer = AddDimmer<KRTBackgroundDimmerShared>(Build(canvas.GetNode()), "dimmer");
    return {.uiCamera = &camera, .uiRootCanvas = &canvas, .sharedBackgroundDimmer = dimmer};
}

}  // namespace KRT
