#include "ui/screen_fitting.h"

#include "app/app_screen_manager.h"
#include "platform/scene/stage.h"
#include "ui/rect_node_functions.h"

#include <algorithm>
#include <cmath>

namespace KRT {

// --- Scaling ---

void KRTAspectRatioScaler::Enable() {
    const Vec2 size = GetRect().Size();
    initialSize = {std::max(1.0f, std::abs(size.x)), std::max(1.0f, std::abs(size.y))};
}

void KRTAspectRatioScaler::Update() {
    const RectNode* parent = GetRect().ParentRect();
    if (!parent) return;
    const Vec2 room = parent->Size();
    if (room.y <= 0.0f) return;
    const float scale = std::min(room.x / initialSize.x, room.y / initialSize.y);
    const Vec3 now = GetNode().LocalScale();
    if (now.x != scale || now.y != scale) GetNode().SetLocalScale({scale, scale, 1.0f});
}

void KRTRectScaledWorldSpaceObject::RectChanged() {
    Vec2 scale{GetRect().Size().x / parts.referenceSize.x, GetRect().Size().y / parts.referenceSize.y};
    if (parts.forceUniformScale) scale.x = scale.y = std::min(scale.x, scale.y);
    const Vec3 now = GetNode().LocalScale();
    if (now.x != scale.x || now.y != scale.y) GetNode().SetLocalScale({scale.x, scale.y, 1.0f});
}

void KRTPanelFit::Fit() {
    constexpr float kUsualMargin = 96.0f, kSmallestMargin = 40.0f;
    RectNode& panel = GetRect();
    const RectNode* above = panel.ParentRect();
    if (!above) return;
    const Vec2 room = above->Size();
    if (preferredWidth > 0.0f) {
        const float availableWidth = (room.x - 2.0f * kUsualMargin) / parts.scale - parts.lip;
        panel.SetSize(Axis::Horizontal, std::min(preferredWidth, availableWidth));
    }
    const Vec2 size = panel.Size() + Vec2{parts.lip, parts.lip};
    const float scale = std::min({parts.scale, (room.x - 2.0f * kSmallestMargin) / size.x,
                                  (room.y - reservedTop - 2.0f * kSmallestMargin) / size.y});
    const float spare = (room.y - size.y * scale) / 2.0f - kSmallestMargin;
    const float rise = std::max(-spare, std::min(parts.rise * scale, spare - reservedTop));
    panel.SetLocalScale({scale, scale, 1.0f});
    panel.SetAnchoredPosition(Vec2{-parts.lip, parts.lip} * (scale / 2.0f) + Vec2{0.0f, rise});
}

// --- World objects ---

void KRTAnchorWorldObjectToScreen::PositionElement() {
    const Camera* camera = parts.cameraReference ? parts.cameraReference.Get() : TheStage().MainCamera();
    if (!camera) return;
    Node& object = parts.objectTransform ? *parts.objectTransform : GetNode();
    const float depth = GetNode().Position().z - camera->GetNode().Position().z;
    const Vec3 place =
        camera->ScreenToWorld({parts.xPosition * static_cast<float>(camera->PixelWidth()) + parts.xOffset,
                               parts.yPosition * static_cast<float>(camera->PixelHeight()) + parts.yOffset, depth});
    object.SetPosition({place.x, place.y, GetNode().Position().z});
}

void KRTFullscreenSpriteScaler::SetSpriteFullscreen() {
    const Camera* camera = TheStage().MainCamera();
    if (!camera || !parts.spriteRenderer || !parts.spriteRenderer->mesh) return;
    const Vec2 corner = camera->ViewportToWorld({1.0f, 1.0f, 0.0f}).XY();
    const Vec2 size = DrawableExtensions::GetBounds(*parts.spriteRenderer->mesh).Size();
    parts.spriteRenderer->GetNode().SetLocalScale({2.0f * corner.x / size.x, 2.0f * corner.y / size.y, 1.0f});
}

// --- Orientation ---

const Camera* KRTOrientationChangeEvent::ActiveCamera() const {
    return parts.mainCamera ? parts.mainCamera.Get() : TheStage().MainCamera();
}

int KRTOrientationChangeEvent::ViewWidth() const {
    return ActiveCamera() ? ActiveCamera()->PixelWidth() : 0;
}
int KRTOrientationChangeEvent::ViewHeight() const {
    return ActiveCamera() ? ActiveCamera()->PixelHeight() : 0;
}

void KRTOrientationChangeEvent::RectChanged() {
    const int width = ViewWidth(), height = ViewHeight();
    if (isLandscape && ((*isLandscape && height < width) || (!*isLandscape && width < height))) return;
    isLandscape = width >= height;
    (*isLandscape ? changedToLandscape : changedToPortrait).Trigger();
}

void KRTOrientationAnchors::Wake() {
    if (!parts.orientationReference) return;
    Listen(parts.orientationReference->changedToLandscape, &KRTOrientationAnchors::SetLandscapeOrientation);
    Listen(parts.orientationReference->changedToPortrait, &KRTOrientationAnchors::SetPortraitOrientation);
}

void KRTOrientationAnchors::UpdateOrientationAnchors() {
    if (parts.orientationReference && parts.orientationReference->IsLandscape()) {
        SetLandscapeOrientation();
    } else {
        SetPortraitOrientation();
    }
}

void KRTOrientationAnchors::Apply(const Anchors& argUsual, const std::optional<Anchors>& argOnTablet) {
    if (!IsActiveAndEnabled()) return;
    const KRTAppScreenManager* screen = KRTAppScreenManager::instance.Get();
    const Anchors& anchors = argOnTablet && screen && screen->IsTablet() ? *argOnTablet : argUsual;
    GetRect().SetAnchors(anchors.min, anchors.max);
}

}  // namespace KRT
