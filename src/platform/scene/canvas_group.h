#pragma once

#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

namespace engine {

// Fades everything below its node, and decides whether that can be touched.
class CanvasGroup : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float argAlpha) { alpha = argAlpha; }

    bool interactable = true;       // off: widgets below show and act as disabled
    bool catchesTouches = true;     // off: touches pass through everything below
    bool ignoresParents = false;

    // The product of all groups above, the nearest that ignores its parents being the last.
    static float AlphaAt(const Node& argNode);
    static bool IsInteractableAt(const Node& argNode);
    static bool CatchesTouchesAt(const Node& argNode);

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

private:
    float alpha = 1.0f;
};

}  // namespace engine
