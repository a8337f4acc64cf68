#pragma once

#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/rect_node.h"
#include "platform/scene/stage.h"

namespace KRT {

// The anchors of a rectangle in its parent. The first nine are points, in the same order as in PivotPreset.
enum class AnchorPreset {
    TopLeft,
    TopCenter,
    TopRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    BottomLeft,
    BottomCenter,
    BottomRight,
    BottomStretch,
    VerticalStretchLeft,
    VerticalStretchRight,
    VerticalStretchCenter,
    HorizontalStretchTop,
    HorizontalStretchMiddle,
    HorizontalStretchBottom,
    StretchAll,
};

enum class PivotPreset {
    TopLeft,
    TopCenter,
    TopRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    BottomLeft,
    BottomCenter,
    BottomRight,
};

// Return the position of UI rectangles in the world, on the screen and on the canvas. Unless stated otherwise, the
// origin is at the lower left and y points up. "From the top" means that y points down from the zero point of the world
// or canvas, so that the y of a rectangle is its upper edge.
//
//   // The part of the table that a popup covers:
//   UIRectExtensions::GetWorldSpaceRectRelativeToCamera(panel, ui.GetUiCamera(), *TheStage().MainCamera());
namespace UIRectExtensions {

// --- Placing ---
void SetAnchor(RectNode& argRect, AnchorPreset argAnchor);
void SetPivot(RectNode& argRect, PivotPreset argPivot);
void SetPivotAndKeepPosition(RectNode& argRect, Vec2 argPivot);
void SetAnchoredPositionX(RectNode& argRect, float argX);
void SetAnchoredPositionY(RectNode& argRect, float argY);
void SetSizeDeltaX(RectNode& argRect, float argX);
void SetSizeDeltaY(RectNode& argRect, float argY);

// --- In the world ---
Rect GetWorldSpaceRect(const RectNode& argRect);
Rect GetWorldRect(const RectNode& argRect);  // from the top
// Returns the area in the world of argWorldCamera that the rectangle covers on the screen.
Rect GetWorldSpaceRectRelativeToCamera(const RectNode& argRect, const Camera& argUICamera,
                                       const Camera& argWorldCamera);

// --- On the screen, in pixels ---
Rect GetScreenSpaceRect(const RectNode& argRect, const Camera& argUICamera);
Rect GetScreenSpaceRect(const RectNode& argRect, const Canvas& argCanvas, const Camera& argUICamera);
Rect GetScreenSpaceRect(const RectNode& argRect);  // from the screen's middle, with y pointing down
bool CoversScreenPoint(const RectNode& argRect, const Camera& argUICamera, Vec2 argScreenPoint);

// --- On the canvas, in its units and from its middle ---
Rect GetCanvasSpaceRect(const RectNode& argRect, bool argBottomLeftOrigin);    // otherwise from the top
Vec2 GetCanvasSpacePivotPoint(const RectNode& argRect, PivotPreset argPivot);  // from the top

// --- Alignment: the offset to add to the rectangle's world position ---
Vec3 AlignToContainer(const RectNode& argRect, const Canvas& argCanvas, const Camera& argUICamera,
                      const RectNode& argTarget, PivotPreset argOwnPivot, PivotPreset argTargetPivot);
Vec3 AlignToPoint(const RectNode& argRect, const Canvas& argCanvas, const Camera& argUICamera, Vec3 argWorldPoint,
                  PivotPreset argPivot);

// Updates all layout groups from this node down at once.
void ForceCompleteRebuildLayoutImmediate(RectNode& argRect);

}  // namespace UIRectExtensions

// Convert points between canvas, screen and world. Canvas points are in canvas units, from the middle or from a corner
// of the canvas.
//
// ScreenPointToWorldPoint and CanvasPointToWorldPoint take a point from the upper left, with y pointing down. They
// return its offset from the upper left corner of the canvas, in world units and with y pointing up.
namespace KRTCoordinatesUtil {

Vec2 CanvasPointToScreenPoint(const Canvas& argCanvas, const Camera& argUICamera, Vec2 argCanvasPoint);
Vec3 ScreenPointToWorldPoint(const Canvas& argCanvas, const Camera& argWorldCamera, Vec2 argScreenPoint);
Vec2 WorldPointToScreenPoint(const Camera& argWorldCamera, Vec3 argWorldPoint);  // from the screen's middle, y down
Vec2 ScreenPointToCanvasPoint(const Canvas& argCanvas, const Camera& argUICamera,
                              Vec2 argScreenPoint);  // from the middle
Vec3 CanvasPointToWorldPoint(const Canvas& argCanvas, const Camera& argCamera, Vec2 argCanvasPoint);
Vec3 WorldPointToCanvasPoint(const Canvas& argCanvas, const Camera& argWorldCamera, const Camera& argUICamera,
                             Vec3 argWorldPoint);
inline Vec3 WorldPointToCanvasPoint(const Canvas& argCanvas, const Camera& argUICamera, Vec3 argWorldPoint) {
    return WorldPointToCanvasPoint(argCanvas, argUICamera, argUICamera, argWorldPoint);
}

}  // namespace KRTCoordinatesUtil

// Return the area of the screen that a world object covers, in pixels from the upper left, with y pointing down. The
// default is the main camera, which must exist.
namespace BoundingBoxExtensions {

Rect ToScreenSpace(const Rect& argWorldBox, const Camera& argCamera = *TheStage().MainCamera());

}  // namespace BoundingBoxExtensions

namespace DrawableExtensions {

Rect GetBounds(const Mesh& argMesh, const Transform& argPlacement = {});  // ignores z; empty without vertices
Rect ToScreenSpace(const MeshRenderer& argDrawable, const Camera& argCamera = *TheStage().MainCamera());

}  // namespace DrawableExtensions

}  // namespace KRT
