#pragma once

#include "platform/base/families.h"

namespace engine {

class Camera;
class Canvas;
class CanvasGroup;
class Graphic;
class MeshRenderer;
class RectClip;

// Tells the kinds of components apart that matter for drawing, once for each of them in every frame.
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
