#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

#include <memory>

namespace engine {

class DrawList;
class Material;

// Base class of everything that is drawn in the rectangle of its node. It can also receive touches there, even while it
// is transparent. Graphics are drawn in the order of the tree, and touched in reverse order.
class Graphic : public Component {
public:
    Color GetColor() const { return color; }
    void SetColor(Color argColor) { color = argColor; }
    void SetAlpha(float argAlpha) { color.a = argAlpha; }

    // Null for the default material. To change values for one graphic only, give it a copy of the material.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> argMaterial) { material = std::move(argMaterial); }

    // Fades the tint, a second colour by which the first is multiplied. Buttons use it to show their states.
    void CrossFade(Color argTint, float argSeconds, bool argAlphaToo = true);
    Color Tint() const;  // at this moment of the fade

    bool catchesTouches = true;
    bool fadesWithGroups = true;  // false to ignore the alpha of canvas groups, or if the material contains it

    // Adds the graphic to argList. argColor is the colour to use: tint and canvas groups are already applied.
    virtual void Draw(DrawList& argList, Color argColor) = 0;

    // True if a touch at this point, in the node's space, hits the graphic. By default, the whole rectangle is hit.
    virtual bool IsHit(Vec2 argLocal) const;

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

private:
    Color color;
    std::shared_ptr<Material> material;
    Color tintFrom, tintTo;
    double tintStart = 0.0;
    float tintSeconds = 0.0f;
};

}  // namespace engine
