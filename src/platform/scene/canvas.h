#pragma once

#include "platform/base/tracked.h"
#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

namespace engine {

class Camera;

// The top of a tree of rectangles. Its short side is always 2048 units, the long side in proportion; it fills its
// camera's view, so a node's world position is true in that camera's space. Re-applied at once when the window changes.
class Canvas : public Component {
public:
    struct Parts {
        Ref<Camera> camera;
        int order = 0;                 // among the canvases of one camera; higher ones draw later
        float planeDistance = 100.0f;  // before the camera
    };
    static constexpr float kShortSide = 2048.0f;

    explicit Canvas(const Parts& argParts) : parts(argParts) {}

    Parts parts;

    // Sizes the node after the window; the engine calls it on every change.
    void Fit();
    float PixelsPerUnit() const;

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

protected:
    void Wake() override;
    void Enable() override;
    void Disable() override;
};

}  // namespace engine
