#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

#include <cstdint>
#include <optional>

namespace engine {

// Looks along its node's +z without perspective; what has the smaller z is in front.
//
// Frames of reference: *screen* is in pixels from the lower left, *viewport* from 0 to 1 from the lower left. Canvas
// frames are in screen-space functions of ui/.
class Camera : public Component {
public:
    struct Parts {
        float halfHeight = 10.0f;    // world units from the centre to the upper edge
        std::uint32_t layers = ~0u;  // bit n: layer n
        int order = 0;               // higher ones draw later
        float nearest = 0.3f, farthest = 1000.0f;
        bool isMain = false;  // the one that shows the table
        // Nothing of what earlier ones show can be seen. They don't draw, and get their pictures ready meanwhile.
        bool coversOthers = false;
        // A slanted view: by how much every unit of depth moves a point across it, and the depth that stays in place.
        Vec2 slant = {};
        float slantFrom = 0.0f;
    };

    explicit Camera(const Parts& argParts) : parts(argParts) {}

    Parts parts;

    int PixelWidth() const;
    int PixelHeight() const;
    float Aspect() const { return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight()); }

    Vec3 WorldToViewport(Vec3 argWorld) const;  // z is the distance before the camera
    Vec3 ViewportToWorld(Vec3 argViewport) const;
    Vec3 WorldToScreen(Vec3 argWorld) const;
    Vec3 ScreenToWorld(Vec3 argScreen) const;
    // Where a screen point lies in a node's own plane; none where the node is seen edge-on or has shrunk to nothing.
    std::optional<Vec2> ScreenToLocal(Vec2 argScreen, const Node& argNode) const;
    bool Sees(int argLayer) const { return (parts.layers >> argLayer) & 1u; }

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

protected:
    void Enable() override;
    void Disable() override;
};

}  // namespace engine
