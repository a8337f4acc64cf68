#include "ui/rect_node_functions.h"

#include "platform/device/screen.h"
#include "ui/rect_functions.h"
#include "ui/ui_manager.h"

#include <optional>

namespace KRT {

namespace {

struct Anchors {
    Vec2 min, max;
};

Anchors AnchorsOf(AnchorPreset argAnchor) {
    const auto preset = static_cast<int>(argAnchor);
    if (argAnchor < AnchorPreset::BottomStretch) {
        const Vec2 point{static_cast<float>(preset % 3) * 0.5f, 1.0f - static_cast<float>(preset / 3) * 0.5f};
        return {point, point};
    }
    switch (argAnchor) {
        case AnchorPreset::VerticalStretchLeft:
            return {{0.0f, 0.0f}, {0.0f, 1.0f}};
        case AnchorPreset::VerticalStretchRight:
            return {{1.0f, 0.0f}, {1.0f, 1.0f}};
        case AnchorPreset::VerticalStretchCenter:
            return {{0.5f, 0.0f}, {0.5f, 1.0f}};
        case AnchorPreset::HorizontalStretchTop:
            return {{0.0f, 1.0f}, {1.0f, 1.0f}};
        case AnchorPreset::HorizontalStretchMiddle:
            return {{0.0f, 0.5f}, {1.0f, 0.5f}};
        case AnchorPreset::StretchAll:
            return {{0.0f, 0.0f}, {1.0f, 1.0f}};
        default:
            return {{0.0f, 0.0f}, {1.0f, 0.0f}};
    }
}

Vec2 PointOf(PivotPreset argPivot) {
    return AnchorsOf(static_cast<AnchorPreset>(argPivot)).min;
}

Rect FromTop(const Rect& argRect) {
    return {argRect.x, -argRect.YMax(), argRect.width, argRect.height};
}

}  // namespace

namespace UIRectExtensions {

// --- Placing ---

void SetAnchor(RectNode& argRect, AnchorPreset argAnchor) {
    const Anchors anchors = AnchorsOf(argAnchor);
    argRect.SetAnchors(anchors.min, anchors.max);
}

void SetPivot(RectNode& argRect, PivotPreset argPivot) {
    argRect.SetPivot(PointOf(argPivot));
}

void SetPivotAndKeepPosition(RectNode& argRect, Vec2 argPivot) {
    const Vec3 offset = Vec3((argPivot - argRect.Pivot()) * argRect.Size()) * argRect.LocalScale();
    const Vec3 position = argRect.LocalPosition() + argRect.LocalRotation() * offset;
    argRect.SetPivot(argPivot);
    argRect.SetLocalPosition(position);
}

void SetAnchoredPositionX(RectNode& argRect, float argX) {
    argRect.SetAnchoredPosition({argX, argRect.AnchoredPosition().y});
}
void SetAnchoredPositionY(RectNode& argRect, float argY) {
    argRect.SetAnchoredPosition({argRect.AnchoredPosition().x, argY});
}
void SetSizeDeltaX(RectNode& argRect, float argX) {
    argRect.SetSizeDelta({argX, argRect.SizeDelta().y});
}
void SetSizeDeltaY(RectNode& argRect, float argY) {
    argRect.SetSizeDelta({argRect.SizeDelta().x, argY});
}

// --- In the world ---

Rect GetWorldSpaceRect(const RectNode& argRect) {
    const auto [lowerLeft, upperLeft, upperRight, lowerRight] = argRect.WorldCorners();
    return {lowerLeft.x, lowerLeft.y, upperRight.x - upperLeft.x, upperLeft.y - lowerLeft.y};
}

Rect GetWorldRect(const RectNode& argRect) {
    return FromTop(GetWorldSpaceRect(argRect));
}

Rect GetWorldSpaceRectRelativeToCamera(const RectNode& argRect, const Camera& argUICamera,
                                       const Camera& argWorldCamera) {
    const Rect screen = GetScreenSpaceRect(argRect, argUICamera);
    return Rect::Between(argWorldCamera.ScreenToWorld(screen.Min()).XY(),
                         argWorldCamera.ScreenToWorld(screen.Max()).XY());
}

// --- On the screen ---

Rect GetScreenSpaceRect(const RectNode& argRect, const Camera& argUICamera) {
    const Rect world = GetWorldSpaceRect(argRect);
    return Rect::Between(argUICamera.WorldToScreen(world.Min()).XY(), argUICamera.WorldToScreen(world.Max()).XY());
}

Rect GetScreenSpaceRect(const RectNode& argRect, const Canvas& argCanvas, const Camera& argUICamera) {
    const Rect canvas = GetWorldSpaceRect(argCanvas.GetRect());
    const Rect rect = GetWorldSpaceRect(argRect);
    const Vec2 pixels{static_cast<float>(argUICamera.PixelWidth()) / canvas.width,
                      static_cast<float>(argUICamera.PixelHeight()) / canvas.height};
    return Rect::Between((rect.Min() - canvas.Min()) * pixels, (rect.Max() - canvas.Min()) * pixels);
}

Rect GetScreenSpaceRect(const RectNode& argRect) {
    const Rect all = GetWorldRect(KRTUIManager::instance->GetUiRoot());
    const Rect rect = GetWorldRect(argRect);
    const Vec2 pixels{static_cast<float>(TheScreen().Width()) / all.width,
                      static_cast<float>(TheScreen().Height()) / all.height};
    return Rect::Between(rect.Min() * pixels, rect.Max() * pixels);
}

bool CoversScreenPoint(const RectNode& argRect, const Camera& argUICamera, Vec2 argScreenPoint) {
    const std::optional<Vec2> point = argUICamera.ScreenToLocal(argScreenPoint, argRect);
    return point && argRect.LocalRect().Contains(*point);
}

// --- On the canvas ---

Rect GetCanvasSpaceRect(const RectNode& argRect, bool argBottomLeftOrigin) {
    const float scale = KRTUIManager::instance->GetUiRoot().LocalScale().x;
    const Rect world = argBottomLeftOrigin ? GetWorldSpaceRect(argRect) : GetWorldRect(argRect);
    return {world.x / scale, world.y / scale, world.width / scale, world.height / scale};
}

Vec2 GetCanvasSpacePivotPoint(const RectNode& argRect, PivotPreset argPivot) {
    const Rect rect = GetCanvasSpaceRect(argRect, false);
    const Vec2 point = PointOf(argPivot);
    return rect.Min() + rect.Size() * Vec2{point.x, 1.0f - point.y};
}

// --- Alignment ---

Vec3 AlignToContainer(const RectNode& argRect, const Canvas& argCanvas, const Camera& argUICamera,
                      const RectNode& argTarget, PivotPreset argOwnPivot, PivotPreset argTargetPivot) {
    const Vec2 target = GetCanvasSpacePivotPoint(argTarget, argTargetPivot);
    return AlignToPoint(argRect, argCanvas, argUICamera,
                        KRTCoordinatesUtil::CanvasPointToWorldPoint(argCanvas, argUICamera, target), argOwnPivot);
}

Vec3 AlignToPoint(const RectNode& argRect, const Canvas& argCanvas, const Camera& argUICamera, Vec3 argWorldPoint,
                  PivotPreset argPivot) {
    const Vec2 own = GetCanvasSpacePivotPoint(argRect, argPivot);
    return argWorldPoint - KRTCoordinatesUtil::CanvasPointToWorldPoint(argCanvas, argUICamera, own);
}

void ForceCompleteRebuildLayoutImmediate(RectNode& argRect) {
    argRect.LayoutNow();
}

}  // namespace UIRectExtensions

namespace KRTCoordinatesUtil {

Vec2 CanvasPointToScreenPoint(const Canvas& argCanvas, const Camera& argUICamera, Vec2 argCanvasPoint) {
    const Vec2 size = argCanvas.GetRect().SizeDelta();
    return {argCanvasPoint.x * static_cast<float>(argUICamera.PixelWidth()) / size.x,
            argCanvasPoint.y * static_cast<float>(argUICamera.PixelHeight()) / size.y};
}

Vec3 ScreenPointToWorldPoint(const Canvas& argCanvas, const Camera& argWorldCamera, Vec2 argScreenPoint) {
    const Vec3 world = argWorldCamera.ScreenToWorld(argScreenPoint);
    const Rect canvas = UIRectExtensions::GetWorldRect(argCanvas.GetRect());
    return {world.x - canvas.x, -(world.y - canvas.y), world.z + argCanvas.parts.planeDistance};
}

Vec2 WorldPointToScreenPoint(const Camera& argWorldCamera, Vec3 argWorldPoint) {
    const Vec3 screen = argWorldCamera.WorldToScreen({argWorldPoint.x, -argWorldPoint.y, argWorldPoint.z});
    return {screen.x - static_cast<float>(argWorldCamera.PixelWidth()) * 0.5f,
            screen.y - static_cast<float>(argWorldCamera.PixelHeight()) * 0.5f};
}

Vec2 ScreenPointToCanvasPoint(const Canvas& argCanvas, const Camera& argUICamera, Vec2 argScreenPoint) {
    return argUICamera.ScreenToLocal(argScreenPoint, argCanvas.GetNode()).value_or(Vec2());
}

Vec3 CanvasPointToWorldPoint(const Canvas& argCanvas, const Camera& argCamera, Vec2 argCanvasPoint) {
    return ScreenPointToWorldPoint(argCanvas, argCamera,
                                   CanvasPointToScreenPoint(argCanvas, argCamera, argCanvasPoint));
}

Vec3 WorldPointToCanvasPoint(const Canvas& argCanvas, const Camera& argWorldCamera, const Camera& argUICamera,
                             Vec3 argWorldPoint) {
    return ScreenPointToCanvasPoint(argCanvas, argUICamera, argWorldCamera.WorldToScreen(argWorldPoint).XY());
}

}  // namespace KRTCoordinatesUtil

namespace BoundingBoxExtensions {

Rect ToScreenSpace(const Rect& argWorldBox, const Camera& argCamera) {
    const Vec3 low = argCamera.WorldToScreen(argWorldBox.Min()), high = argCamera.WorldToScreen(argWorldBox.Max());
    return {low.x, static_cast<float>(argCamera.PixelHeight()) - high.y, high.x - low.x, high.y - low.y};
}

}  // namespace BoundingBoxExtensions

namespace DrawableExtensions {

Rect GetBounds(const Mesh& argMesh, const Transform& argPlacement) {
    if (argMesh.vertices.empty()) return {};
    const Vec2 first = argPlacement.Point(argMesh.vertices.front()).XY();
    Rect bounds = Rect::Between(first, first);
    for (const Vec3& vertex : argMesh.vertices) {
        const Vec2 place = argPlacement.Point(vertex).XY();
        KRTUtil::ExpandRectToContainRect(bounds, Rect::Between(place, place));
    }
    return bounds;
}

Rect ToScreenSpace(const MeshRenderer& argDrawable, const Camera& argCamera) {
    if (!argDrawable.mesh) return {};
    return BoundingBoxExtensions::ToScreenSpace(GetBounds(*argDrawable.mesh, argDrawable.GetNode().ToWorld()),
                                                argCamera);
}

}  // namespace DrawableExtensions

}  // namespace KRT
