#pragma once

#include "platform/scene/rect_node.h"

#include <optional>

namespace engine {

// What something would like to measure along one axis. A group gives everyone the smallest size, then lets all grow
// towards the preferred one, then shares out what is left by the flexible shares.
struct LayoutSize {
    float min = 0.0f;
    float preferred = 0.0f;
    float flexible = 0.0f;

    // From a source with nothing to say about the axis.
    static constexpr LayoutSize Any() { return {0.0f, -1.0f, 0.0f}; }
    constexpr bool IsAny() const { return preferred < 0.0f; }
};

// A component that knows how large its node should be: labels, pictures, groups. Widths are settled before heights are
// asked, so a height may follow from the node's width.
class LayoutSource {
public:
    virtual ~LayoutSource() = default;
    virtual LayoutSize Measure(Axis argAxis) const = 0;
};

// Overrules what the node's other components would like, figure by figure; what is below zero has no say.
class LayoutElement : public Component {
public:
    struct Parts {
        Vec2 min{-1.0f, -1.0f};
        Vec2 preferred{-1.0f, -1.0f};
        Vec2 flexible{-1.0f, -1.0f};
        bool ignoresLayout = false;  // placed by its own anchors, although it stands in a group
    };

    LayoutElement() = default;
    explicit LayoutElement(const Parts& argParts) : parts(argParts) {}

    const Parts& Wishes() const { return parts; }
    void SetMin(Axis argAxis, float argSize);
    void SetPreferred(Axis argAxis, float argSize);
    void SetFlexible(Axis argAxis, float argShare);
    bool IgnoresLayout() const { return parts.ignoresLayout; }

private:
    void Change(Vec2& argField, Axis argAxis, float argValue);

    Parts parts;
};

// A component that sets rectangles in a layout: its own, or those of its children. Children are measured before parents
// and parents arranged before children, all widths before any height.
class LayoutController : public Component {
public:
    virtual void Arrange(Axis argAxis) = 0;
};

// Keeps a shape: one side follows from the other, or both from the rectangle above. A group settles widths before
// heights and decides itself, so there only WidthControlsHeight has a say.
class AspectFit : public LayoutController, public LayoutSource {
public:
    enum class Mode {
        WidthControlsHeight,
        HeightControlsWidth,
        FitInParent,    // as large as fits, centred
        EnvelopParent,  // as small as covers, centred
    };
    struct Parts {
        Mode mode = Mode::FitInParent;
        float ratio = 1.0f;  // width by height
    };

    explicit AspectFit(const Parts& argParts) : parts(argParts) {}

    void Arrange(Axis argAxis) override;
    LayoutSize Measure(Axis argAxis) const override;

private:
    Parts parts;
};

// Gives its node the size that its other components prefer: a panel around its texts, a bubble around its word. A group
// above does that by itself and is not disturbed.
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

// What a node asks of the group that it stands in: figure by figure what its layout element says, or else the largest
// wish of its other components. None where nobody has a say; such a node keeps its size.
std::optional<LayoutSize> SizeOf(const RectNode& argNode, Axis argAxis);

}  // namespace layout

}  // namespace engine
