#pragma once

#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

namespace engine {

// Fades its node and everything below it, and controls whether they can be touched.
class CanvasGroup : public Component {
public:
    struct Parts {
        float alpha = 1.0f;
        bool interactable = true;    // false: widgets below look and act disabled
        bool catchesTouches = true;  // false: touches pass through everything below
        bool ignoresParents = false;
    };

    CanvasGroup() = default;
    explicit CanvasGroup(const Parts& argParts) : parts(argParts) {}

    float Alpha() const { return parts.alpha; }
    void SetAlpha(float argAlpha);
    bool IsInteractable() const { return parts.interactable; }
    // Without argShowsDisabled, widgets look the same as before. Use this if they are disabled only briefly, for
    // example while their screen closes.
    void SetInteractable(bool argInteractable, bool argShowsDisabled = true);
    bool CatchesTouches() const { return parts.catchesTouches; }
    void SetCatchesTouches(bool argCatches);
    bool IgnoresParents() const { return parts.ignoresParents; }
    void SetIgnoresParents(bool argIgnores);

    // Combined state of the groups that affect a node: its own and those above, up to one that ignores its parents.
    static float AlphaAt(const Node& argNode);
    static bool IsInteractableAt(const Node& argNode);
    static bool ShowsDisabledAt(const Node& argNode);
    static bool CatchesTouchesAt(const Node& argNode);

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

protected:
    void Enable() override;
    void Disable() override;

private:
    void NotifyTree();

    Parts parts;
    bool showsDisabled = true;
};

}  // namespace engine
