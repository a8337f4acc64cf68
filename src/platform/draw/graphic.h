#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

#include <memory>

namespace engine {

class DrawList;
class Material;

// Something of the user interface that is drawn in its node's rectangle, and that can catch touches there, also while
// it is transparent. The order in the tree is the order of drawing, and the reverse order of touching.
class Graphic : public Component {
public:
    Color GetColor() const { return color; }
    void SetColor(Color argColor) { color = argColor; }
    void SetAlpha(float argAlpha) { color.a = argAlpha; }

    // Null: the plain one. A graphic that changes values holds a copy of its own.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> argMaterial) { material = std::move(argMaterial); }

    // A second colour that multiplies the first, for what fades apart from it: a button's states.
    void CrossFade(Color argTint, float argSeconds, bool argAlphaToo = true);
    Color Tint() const;  // at this instant

    bool catchesTouches = true;
    bool fadesWithGroups = true;  // off for one whose material follows the canvas groups by itself

    // Adds what is to be seen. argColor is colour, tint and the groups' alpha together.
    virtual void Draw(DrawList& argList, Color argColor) = 0;

    // Does this point of the node's own space touch the graphic? The rectangle, unless a graphic knows better.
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
