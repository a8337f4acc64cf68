#pragma once

#include "platform/scene/node.h"

#include <array>
#include <memory>

namespace engine {

enum class Axis { Horizontal, Vertical };

struct LayoutRole;

// A node of the user interface: a rectangle tied to its parent's by anchors. y goes up; sizes are canvas units.
//
// Anchors are fractions of the parent's rectangle. Where the two lie apart on an axis the rectangle stretches with the
// parent, and sizeDelta is what it is larger than the stretch between them. The pivot is the fraction of the own
// rectangle that is placed, and around which it turns and scales.
//
// Whatever is read here is up to date at any time, also on inactive nodes, when the parent was resized in this very
// call and when a layout group has yet to place its children: that happens first, then.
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

    // The rectangle as its own node sees it: the pivot is at 0, 0.
    Rect LocalRect() const;
    Vec2 Size() const { return LocalRect().Size(); }
    void SetSize(Axis argAxis, float argSize);  // keeps the anchors
    void SetSize(Vec2 argSize);

    // Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;
    Vec3 WorldPoint(Vec2 argFraction) const;  // 0, 0 is the lower left corner, 1, 1 the upper right

    // Moves the node so that this fraction of its rectangle lies on that fraction of the other's.
    void AlignTo(Vec2 argOwn, const RectNode& argOther, Vec2 argOthers);

    // The rectangle around this node and everything shown below it, seen from argSpace.
    Rect BoundsIn(const Node& argSpace) const;

    // Measures and places anew what every layout group from here down holds. Only needed after changes that nobody
    // announces.
    void LayoutNow();
    // For components: what this node asks of the layout groups above has changed.
    void MarkForLayout();

    Vec3 LocalPosition() const override;
    void SetLocalPosition(Vec3 argPosition) override;

protected:
    friend class LayoutGroup;
    friend class Node;
    friend class Stage;

    RectNode(std::string argName, Node* argParent);

    Transform MakeLocalTransform() const override;
    void BringUpToDate() const override;
    void ChildrenChanged() override;
    void ComponentAdded(Component& argComponent) override;
    void ComponentRemoved(Component& argComponent) override;
    void ComponentSwitched() override;
    void BecameActive() override;
    void HangsElsewhere() override;

private:
    friend struct LayoutRole;

    // As everything stands, without asking whether a layout is due.
    Rect RectAsPlaced() const;
    Vec2 AnchorPoint() const;  // where the pivot lies while the anchored position is 0, 0; seen from the parent

    void ForgetSize();                                        // here and in all that stretches with it
    void Place(Axis argAxis, float argStart, float argSize);  // from the parent's left or upper edge

    void ListAsResized();     // for components to be told with the frame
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
    Vec2 toldSize{-1.0f, -1.0f};

    std::unique_ptr<LayoutRole> layout;  // only where a component has to do with it
    bool needsLayout = false;
    bool isListedForLayout = false;
    bool isListedAsResized = false;
};

}  // namespace engine
