#pragma once

#include "platform/scene/node.h"

#include <array>
#include <memory>

namespace engine {

enum class Axis { Horizontal, Vertical };

struct LayoutRole;

// A node of the user interface: a rectangle that is attached to its parent's by anchors. y points up, and sizes are in
// canvas units.
//
// Anchors are fractions of the parent's rectangle. If the two differ on an axis, the rectangle stretches with the
// parent: its size is the distance between the anchors plus sizeDelta. The pivot is a fraction of the rectangle itself.
// It is the point that is placed, and around which the rectangle rotates and scales.
//
// All values are up to date whenever they are read, even on inactive nodes and directly after a change of the parent:
// pending layouts are run first.
class RectNode : public Node {
public:
    ~RectNode() override;

    RectNode* AsRect() override { return this; }
    RectNode* ParentRect() const { return Parent() ? Parent()->AsRect() : nullptr; }

    Vec2 AnchorMin() const;
    Vec2 AnchorMax() const;
    void SetAnchors(Vec2 argMin, Vec2 argMax);  // keeps anchored position and size delta
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 argPivot);  // likewise, so the rectangle moves

    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 argPosition);
    Vec2 SizeDelta() const;
    void SetSizeDelta(Vec2 argSize);
    // Distance of the lower left corner from the lower left anchor, and of the upper right from the upper right.
    Vec2 OffsetMin() const;
    void SetOffsetMin(Vec2 argOffset);
    Vec2 OffsetMax() const;
    void SetOffsetMax(Vec2 argOffset);

    // The rectangle in the node's own space, in which the pivot is at (0, 0).
    Rect LocalRect() const;
    Vec2 Size() const { return LocalRect().Size(); }
    void SetSize(Axis argAxis, float argSize);  // keeps the anchors
    void SetSize(Vec2 argSize);

    // Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;
    Vec3 WorldPoint(Vec2 argFraction) const;  // (0, 0) is the lower left corner, (1, 1) the upper right

    // Moves the node so that one point of its rectangle is at a point of the other one. Both points are fractions.
    void AlignTo(Vec2 argOwnPoint, const RectNode& argOther, Vec2 argOtherPoint);

    // Returns the rectangle around this node and all active nodes below it, in the space of argSpace.
    Rect BoundsIn(const Node& argSpace) const;

    // Runs all layout groups from this node downwards. Only needed after changes that do not call MarkForLayout.
    void LayoutNow();
    // Called by components when the size that this node requests from layout groups has changed.
    void MarkForLayout();

    Vec3 LocalPosition() const override;
    void SetLocalPosition(Vec3 argPosition) override;

protected:
    friend class LayoutGroup;
    friend class Node;
    friend class Stage;

    RectNode(std::string argName, Node* argParent);

    Transform MakeLocalTransform() const override;
    void RunPendingLayouts() const override;
    void ChildrenChanged() override;
    void ComponentAdded(Component& argComponent) override;
    void ComponentRemoved(Component& argComponent) override;
    void ComponentSwitched() override;
    void BecameActive() override;
    void Reparented() override;

private:
    friend struct LayoutRole;

    // These use the current values, without running pending layouts.
    Rect LocalRectWithoutLayout() const;
    Vec2 AnchorPoint() const;  // place of the pivot, in the parent's space, if the anchored position is (0, 0)

    void InvalidateSize();                                    // of this node and all that stretch with it
    void Place(Axis argAxis, float argStart, float argSize);  // from the parent's left or upper edge

    void ListAsResized();     // for RectChanged, which is called with the frame's layout
    bool IsArranged() const;  // by a group above
    bool HasController() const;
    void RequestLayout();
    void RunLayout();
    void MeasureTree(Axis argAxis);
    void ArrangeTree(Axis argAxis);

    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    Vec2 anchoredPosition;
    Vec2 sizeDelta{100.0f, 100.0f};
    float depth = 0.0f;  // local z

    mutable Vec2 size;
    mutable bool sizeIsKnown = false;
    Vec2 reportedSize{-1.0f, -1.0f};

    std::unique_ptr<LayoutRole> layout;  // null if no component takes part in layout
    bool needsLayout = false;
    bool isListedForLayout = false;
    bool isListedAsResized = false;
};

}  // namespace engine
