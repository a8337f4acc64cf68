#pragma once

#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

namespace engine {

// Fades everything below its node, and decides whether that can be touched.
class CanvasGroup : public Component {
public:
    struct Parts {
        float alpha = 1.0f;
        bool interactable = true;    // off: widgets below show and act as disabled
        bool catchesTouches = true;  // off: touches pass through everything below
        bool ignoresParents = false;
    };

    CanvasGroup() = default;
    explicit CanvasGroup(const Parts& argParts) : parts(argParts) {}

    float Alpha() const { return parts.alpha; }
    void SetAlpha(float argAlpha);
    bool IsInteractable() const { return parts.interactable; }
    // Widgets that can't be touched only for a moment, while their screen leaves, had better look as before.
    void SetInteractable(bool argInteractable, bool argShowsDisabled = true);
    bool CatchesTouches() const { return parts.catchesTouches; }
    void SetCatchesTouches(bool argCatches);
    bool IgnoresParents() const { return parts.ignoresParents; }
    void SetIgnoresParents(bool argIgnores);

    // The product of all groups above, the nearest that ignores its parents being the last.
    static float AlphaAt(const Node& argNode);
    static bool IsInteractableAt(const Node& argNode);
    static bool ShowsDisabledAt(const Node& argNode);
    static bool CatchesTouchesAt(const Node& argNode);

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

protected:
    void Enable() override;
    void Disable() override;

private:
    void TellTree();

    Parts parts;
    bool showsDisabled = true;
};

}  // namespace engine
