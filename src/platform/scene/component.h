#pragma once

#include "platform/base/tracked.h"

namespace engine {

class ComponentVisitor;
class Node;
class RectNode;

// Behaviour that sits on a node. Fields are filled before the first hook runs; hooks run inside the call that creates,
// activates or destroys, parents before children, in the order in which components were added.
//
// Life: Wake once, when first active in the tree; Enable and Disable with every change of that; Start once, in the first
// frame after Wake, before any update; Destroyed last, after Disable.
class Component : public Tracked {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    Node& GetNode() const { return *node; }
    RectNode& GetRect() const;            // for components that only live on interface nodes
    bool IsActiveAndEnabled() const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool argEnabled);

    // Reads as none at once; memory goes at the end of the frame.
    void DestroyComponent();

    // Kinds that matter for drawing show themselves.
    virtual void Accept(ComponentVisitor&) {}

protected:
    virtual void Wake() {}
    virtual void Enable() {}
    virtual void Start() {}
    virtual void Disable() {}
    virtual void Destroyed() {}
    virtual void RectChanged() {}         // the node's rectangle has another size
    virtual void ParentChanged() {}

private:
    friend class Node;
    friend class Stage;

    Node* node = nullptr;
    bool enabled = true;
    bool woken = false;
    bool running = false;  // between Enable and Disable
    bool started = false;
    bool destroyed = false;
};

// A component that wants every frame, after all starts. Few do: managers are driven by the application manager.
class UpdatedComponent : public Component {
protected:
    virtual void Update() = 0;

private:
    friend class Stage;
};

}  // namespace engine
