#pragma once

#include "platform/base/tracked.h"
#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

namespace engine {

class Camera;

// The root of a tree of rectangles. It always fills the view of its camera, so the world positions of its nodes are
// valid for that camera. Its short side is always 2048 units long.
class Canvas : public Component {
public:
    struct Parts {
        Ref<Camera> camera;
        int order = 0;                 // among the canvases of one camera; higher ones draw later
        float planeDistance = 100.0f;  // from the camera
    };
    static constexpr float kShortSide = 2048.0f;

    explicit Canvas(const Parts& argParts) : parts(argParts) {}

    Parts parts;

    // Adapts the node to the size of the window. Called by the engine whenever that changes.
    void Fit();
    float PixelsPerUnit() const;

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

protected:
    void Wake() override;
    void Enable() override;
    void Disable() override;
};

}  // namespace engine
