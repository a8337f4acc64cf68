#pragma once

#include "platform/scene/rect_node.h"

#include <optional>

namespace engine {

// Requested size along one axis. A layout group gives every child its minimum size, then lets all grow towards their
// preferred sizes, then distributes the remaining space in proportion to `flexible`.
struct LayoutSize {
    float min = 0.0f;
    float preferred = 0.0f;
    float flexible = 0.0f;

    // Returned by sources that make no request for this axis.
    static constexpr LayoutSize Any() { return {0.0f, -1.0f, 0.0f}; }
    constexpr bool IsAny() const { return preferred < 0.0f; }
};

// Interface of components that request a size for their node: labels, images, layout groups. Widths are set before
// heights are measured, so a height may depend on the node's width.
class LayoutSource {
public:
    virtual ~LayoutSource() = default;
    virtual LayoutSize Measure(Axis argAxis) const = 0;
};

// Overrides the requests of the node's other components, value by value. Negative values override nothing.
class LayoutElement : public Component {
public:
    struct Parts {
        Vec2 min{-1.0f, -1.0f};
        Vec2 preferred{-1.0f, -1.0f};
        Vec2 flexible{-1.0f, -1.0f};
        bool ignoresLayout = false;  // placed by its own anchors, even in a layout group
    };

    LayoutElement() = default;
    explicit LayoutElement(const Parts& argParts) : parts(argParts) {}

    const Parts& Requested() const { return parts; }
    void SetMin(Axis argAxis, float argSize);
    void SetPreferred(Axis argAxis, float argSize);
    void SetFlexible(Axis argAxis, float argShare);
    bool IgnoresLayout() const { return parts.ignoresLayout; }

private:
    void Change(Vec2& argField, Axis argAxis, float argValue);

    Parts parts;
};

// A component that sets rectangles during layout: its own, or those of its children. Children are measured before their
// parents, and parents are arranged before their children. All widths are set before any height.
class LayoutController : public Component {
public:
    virtual void Arrange(Axis argAxis) = 0;
};

// Keeps an aspect ratio: one side is calculated from the other, or both from the parent's rectangle. In a layout group
// only WidthControlsHeight has an effect, because the group sets widths before heights.
class AspectFit : public LayoutController, public LayoutSource {
public:
    enum class Mode {
        WidthControlsHeight,
        HeightControlsWidth,
        FitInParent,    // as large as possible inside the parent, centred
        EnvelopParent,  // as small as possible while covering the parent, centred
    };
    struct Parts {
        Mode mode = Mode::FitInParent;
        float ratio = 1.0f;  // width / height
    };

    explicit AspectFit(const Parts& argParts) : parts(argParts) {}

    void Arrange(Axis argAxis) override;
    LayoutSize Measure(Axis argAxis) const override;

private:
    Parts parts;
};

// Gives its node the preferred size of its other components: a panel is fitted to its texts, a bubble to its word. Has
// no effect in a layout group, which does this itself.
class ContentFit : public LayoutController {
public:
    struct Parts {
        bool width = false;
        bool height = true;
    };

    ContentFit() = default;
    explicit ContentFit(const Parts& argParts) : parts(argParts) {}

    void Arrange(Axis argAxis) override;

private:
    Parts parts;
};

namespace layout {

// Returns the size that a node requests from its layout group: the values of its layout element, and for those not set,
// the largest of its other components. Returns std::nullopt if nothing is requested; the node then keeps its size.
std::optional<LayoutSize> SizeOf(const RectNode& argNode, Axis argAxis);

}  // namespace layout

}  // namespace engine
