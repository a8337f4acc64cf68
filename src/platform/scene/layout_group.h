#pragma once

#include "platform/scene/layout.h"
#include "platform/scene/pin.h"

#include <vector>

namespace engine {

// Space inside each side of a group, in whole units.
struct Padding {
    int left = 0, right = 0, top = 0, bottom = 0;

    constexpr Padding() = default;
    constexpr Padding(int argAll) : Padding(argAll, argAll) {}
    constexpr Padding(int argSides, int argEnds) : Padding(argSides, argSides, argEnds, argEnds) {}
    constexpr Padding(int argLeft, int argRight, int argTop, int argBottom)
        : left(argLeft), right(argRight), top(argTop), bottom(argBottom) {}

    constexpr float Along(Axis argAxis) const {
        return static_cast<float>(argAxis == Axis::Horizontal ? left + right : top + bottom);
    }
    constexpr bool operator==(const Padding&) const = default;
};

// Places the active children of its node, and requests a size from the group above. Base class of all layout groups.
class LayoutGroup : public LayoutController, public LayoutSource {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& argPadding);

    LayoutSize Measure(Axis argAxis) const override { return argAxis == Axis::Horizontal ? wanted[0] : wanted[1]; }

protected:
    friend class RectNode;

    explicit LayoutGroup(const Padding& argPadding) : padding(argPadding) {}

    // Returns the size that the group requests: that of its children, including padding.
    virtual LayoutSize Calculate(Axis argAxis) const = 0;

    // The children to place, in order: active ones that do not ignore the layout.
    const std::vector<RectNode*>& LaidOutChildren() const { return laidOutChildren; }

    // The room within the padding.
    float Inside(Axis argAxis) const;

    // Sets a child's distance from the left or upper edge, and its size.
    static void Place(RectNode& argChild, Axis argAxis, float argStart, float argSize);

private:
    void MeasureChildren(Axis argAxis);

    Padding padding;
    LayoutSize wanted[2];
    std::vector<RectNode*> laidOutChildren;
};

enum class Flow { Row, Column };

// Places children one after the other, from left to right or from top to bottom.
class FlowGroup : public LayoutGroup {
public:
    struct Parts {
        Flow flow = Flow::Column;
        Padding padding = {};
        float spacing = 0.0f;
        Pin align = Pin::Center;  // position of the children if there is unused space
        bool share = false;       // children share unused space along the flow, as if each were flexible
        bool stretch = false;     // every child is as wide as the column, or as high as the row
        bool backwards = false;   // the last child comes first
    };

    explicit FlowGroup(const Parts& argParts) : LayoutGroup(argParts.padding), parts(argParts) {}

    float Spacing() const { return parts.spacing; }

    void Arrange(Axis argAxis) override;

protected:
    LayoutSize Calculate(Axis argAxis) const override;

private:
    Axis Along() const { return parts.flow == Flow::Row ? Axis::Horizontal : Axis::Vertical; }
    LayoutSize SizeOf(const RectNode& argChild, Axis argAxis) const;
    void ArrangeAlong(Axis argAxis) const;
    void ArrangeAcross(Axis argAxis) const;

    Parts parts;
};

// Places children in cells of equal size, row by row from the upper left.
class GridGroup : public LayoutGroup {
public:
    struct Parts {
        Vec2 cell{100.0f, 100.0f};
        Vec2 spacing = {};
        Padding padding = {};
        Pin align = Pin::TopLeft;
        int columns = 0;  // 0 for as many as fit
    };

    explicit GridGroup(const Parts& argParts) : LayoutGroup(argParts.padding), parts(argParts) {}

    void Arrange(Axis argAxis) override;

protected:
    LayoutSize Calculate(Axis argAxis) const override;

private:
    int Columns() const;  // for the node's current width
    int Rows(int argColumns) const;

    Parts parts;
};

}  // namespace engine
