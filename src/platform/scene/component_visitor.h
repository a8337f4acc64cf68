#pragma once

#include "platform/base/families.h"

namespace engine {

class Camera;
class Canvas;
class CanvasGroup;
class Graphic;
class MeshRenderer;
class RectClip;

// Distinguishes the kinds of components that matter for drawing. All active components are visited in every frame.
class ComponentVisitor {
public:
    virtual ~ComponentVisitor() = default;
    virtual void Visit(Camera&) {}
    virtual void Visit(Canvas&) {}
    virtual void Visit(CanvasGroup&) {}
    virtual void Visit(Graphic&) {}
    virtual void Visit(MeshRenderer&) {}
    virtual void Visit(RectClip&) {}
};

}  // namespace engine
