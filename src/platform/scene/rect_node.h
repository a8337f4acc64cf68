#pragma once

#include "platform/scene/node.h"

#include <array>

namespace engine {

enum class Axis { Horizontal, Vertical };

// A node of the user interface: a rectangle tied to its parent's by anchors. y goes up; sizes are canvas units.
//
// Anchors are fractions of the parent's rectangle. Where the two lie apart on an axis the rectangle stretches with the
// parent, and sizeDelta is what it is larger than the stretch between them. The pivot is the fraction of the own
// rectangle that is placed, and around which it turns and scales.
class RectNode : public Node {
public:
    RectNode* AsRect() override { return this; }
    RectNode* ParentRect() const;  // null at the top and below plain nodes

    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 argMin, Vec2 argMax);  // keeps anchored position and size delta
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 argPivot);               // likewise, so the rectangle moves

    Vec2 AnchoredPosition() const { return anchoredPosition; }
    void SetAnchoredPosition(Vec2 argPosition);
    Vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vec2 argSize);
    // Distance of the lower left corner from the lower left anchor, and of the upper right from the upper right.
    Vec2 OffsetMin() const;
    void SetOffsetMin(Vec2 argOffset);
    Vec2 OffsetMax() const;
    void SetOffsetMax(Vec2 argOffset);

    // The rectangle as its own node sees it: the pivot is at 0, 0. Always up to date, also on inactive nodes and when
    // the parent was resized in this very call; layout groups are brought up to date first.
    Rect LocalRect() const;
    Vec2 Size() const { return LocalRect().Size(); }
    void SetSize(Axis argAxis, float argSize);  // keeps the anchors
    void SetSize(Vec2 argSize);

    // Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;

    // Moves the node so that this fraction of its rectangle lies on that fraction of the other's.
    void AlignTo(Vec2 argOwn, const RectNode& argOther, Vec2 argOthers);

    // The rectangle around this node and everything active below it, seen from argSpace.
    Rect BoundsIn(const Node& argSpace) const;

    // Places the children of every layout group from here down, sizes before places, children before parents. The frame
    // does it too; call it to measure now.
    void LayoutNow();
    // Something that a layout group above asks for has changed.
    void MarkForLayout();

    Vec3 LocalPosition() const override;
    void SetLocalPosition(Vec3 argPosition) override;

protected:
    friend class Node;
    friend class Stage;

    RectNode(std::string argName, Node* argParent);

    Transform MakeLocalTransform() const override;
    void ParentRectChanged() override;

private:
    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    Vec2 anchoredPosition;
    Vec2 sizeDelta{100.0f, 100.0f};
    float depth = 0.0f;  // local z

    mutable Vec2 size;
    mutable bool sizeIsKnown = false;
    Vec2 reportedSize;
    bool needsLayout = true;
};

}  // namespace engine
