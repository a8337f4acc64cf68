#include "platform/phone/overlay.h"

#include "platform/device/screen.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"

#include <algorithm>

namespace engine::phone {

namespace {
constexpr int kOverlayOrder = 1000;
}  // namespace

Build OpenOverlay(const char* argName, Overlay argKind) {
    Node& root = TheStage().Root().AddRectChild(argName);
    const int order = kOverlayOrder + static_cast<int>(argKind);
    Camera& camera = root.AddChild("camera").Add<Camera>(Camera::Parts{.layers = 0, .order = order});
    return Build(root.AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());
}

void CloseOverlay(Node& argInside) {
    Node* node = &argInside;
    while (node->Parent() != &TheStage().Root()) node = node->Parent();
    node->Destroy();
}

Edges SafeAreaInsets() {
    const Screen& screen = TheScreen();
    const Rect safe = screen.SafeArea();
    const float unit = Canvas::kShortSide / static_cast<float>(std::min(screen.Width(), screen.Height()));
    return {.left = safe.x * unit,
            .bottom = safe.y * unit,
            .right = (static_cast<float>(screen.Width()) - safe.XMax()) * unit,
            .top = (static_cast<float>(screen.Height()) - safe.YMax()) * unit};
}

}  // namespace engine::phone
