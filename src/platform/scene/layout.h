#pragma once

#include "platform/scene/rect_node.h"

namespace engine {

// What something would like to measure along one axis. A group gives everyone the smallest size, then lets all grow
// towards the preferred one, then shares out what is left by the flexible shares.
struct LayoutSize {
    float min = 0.0f;
    float preferred = 0.0f;
    float flexible = 0.0f;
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
    void SetIgnoresLayout(bool argIgnores);

protected:
    void Enable() override;
    void Disable() override;

private:
    void Change(Vec2& argField, Axis argAxis, float argValue);

    Parts parts;
};

// A component that sets rectangles while the frame is laid out: its own, its children's or both. The engine measures
// children before parents and arranges parents before children, all widths before any height.
class LayoutController : public Component {
public:
    virtual void MeasureChildren(Axis) {}
    virtual void Arrange(Axis argAxis) = 0;

protected:
    void Enable() override;
    void Disable() override;
    void MarkForLayout();
};

// Keeps a shape: the rectangle's other side follows from the ratio, or both from the rectangle above.
class AspectFit : public LayoutController {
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

    float Ratio() const { return parts.ratio; }
    void SetRatio(float argRatio);

    void Arrange(Axis argAxis) override;

private:
    Parts parts;
};

// Gives its node the size that its contents prefer: a panel around its texts, a bubble around its word.
class ContentFit : public LayoutController {
public:
    struct Parts {
        bool width = false;
        bool height = true;
    };

    explicit ContentFit(const Parts& argParts) : parts(argParts) {}

    void Arrange(Axis argAxis) override;

private:
    Parts parts;
};

namespace layout {

// What a node asks of the group that it stands in: its layout element first, then the largest wish of its other
// components; a node without any keeps its size.
LayoutSize SizeOf(const RectNode& argNode, Axis argAxis);

}  // namespace layout

}  // namespace engine
