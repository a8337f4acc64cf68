#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

#include <cstdint>
#include <optional>

namespace engine {

// A camera without perspective that looks along the +z axis of its node. Smaller z is in front.
//
// Coordinate systems: *screen* is in pixels, *viewport* from 0 to 1, both from the lower left.
class Camera : public Component {
public:
    struct Parts {
        float halfHeight = 10.0f;    // world units from the centre to the upper edge
        std::uint32_t layers = ~0u;  // bit n: layer n
        int order = 0;               // higher ones draw later
        float nearest = 0.3f, farthest = 1000.0f;
        bool isMain = false;  // the one that shows the table
        // Covers everything that cameras with a lower order show. These are not drawn, but their textures are uploaded.
        bool coversOthers = false;
        // Slanted view: each unit of depth beyond slantFrom moves a point by this much across the view.
        Vec2 slant = {};
        float slantFrom = 0.0f;
    };

    explicit Camera(const Parts& argParts) : parts(argParts) {}

    Parts parts;

    int PixelWidth() const;
    int PixelHeight() const;
    float Aspect() const { return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight()); }

    Vec3 WorldToViewport(Vec3 argWorld) const;  // z is the distance from the camera
    Vec3 ViewportToWorld(Vec3 argViewport) const;
    Vec3 WorldToScreen(Vec3 argWorld) const;
    Vec3 ScreenToWorld(Vec3 argScreen) const;
    // Converts a screen position to a position in the node's plane. Returns std::nullopt if the node is seen edge-on or
    // is scaled to 0.
    std::optional<Vec2> ScreenToLocal(Vec2 argScreen, const Node& argNode) const;
    bool Sees(int argLayer) const { return (parts.layers >> argLayer) & 1u; }

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

protected:
    void Enable() override;
    void Disable() override;
};

}  // namespace engine
