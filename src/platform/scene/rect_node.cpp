#include "platform/scene/rect_node.h"

#include "platform/scene/layout_role.h"
#include "platform/scene/stage.h"

#include <limits>

namespace engine {

RectNode::RectNode(std::string argName, Node* argParent) : Node(std::move(argName), argParent) {}

RectNode::~RectNode() = default;

// --- Anchors ---

Vec2 RectNode::AnchorMin() const {
    RunPendingLayouts();
    return anchorMin;
}

Vec2 RectNode::AnchorMax() const {
    RunPendingLayouts();
    return anchorMax;
}

Vec2 RectNode::AnchoredPosition() const {
    RunPendingLayouts();
    return anchoredPosition;
}

Vec2 RectNode::SizeDelta() const {
    RunPendingLayouts();
    return sizeDelta;
}

void RectNode::SetAnchors(Vec2 argMin, Vec2 argMax) {
    if (anchorMin == argMin && anchorMax == argMax) return;
    anchorMin = argMin;
    anchorMax = argMax;
    InvalidateSize();
    MarkMoved();
    MarkForLayout();
}

void RectNode::SetPivot(Vec2 argPivot) {
    if (pivot == argPivot) return;
    pivot = argPivot;
    MarkMoved();
    MarkForLayout();
}

void RectNode::SetAnchoredPosition(Vec2 argPosition) {
    if (anchoredPosition == argPosition) return;
    anchoredPosition = argPosition;
    MarkMoved();
}

void RectNode::SetSizeDelta(Vec2 argSize) {
    if (sizeDelta == argSize) return;
    sizeDelta = argSize;
    InvalidateSize();
    MarkForLayout();
}

Vec2 RectNode::OffsetMin() const {
    return AnchoredPosition() - sizeDelta * pivot;
}

Vec2 RectNode::OffsetMax() const {
    return AnchoredPosition() + sizeDelta * (Vec2(1.0f, 1.0f) - pivot);
}

void RectNode::SetOffsetMin(Vec2 argOffset) {
    const Vec2 moved = argOffset - OffsetMin();
    SetAnchoredPosition(anchoredPosition + moved * (Vec2(1.0f, 1.0f) - pivot));
    SetSizeDelta(sizeDelta - moved);
}

void RectNode::SetOffsetMax(Vec2 argOffset) {
    const Vec2 moved = argOffset - OffsetMax();
    SetAnchoredPosition(anchoredPosition + moved * pivot);
    SetSizeDelta(sizeDelta + moved);
}

// --- Size and place ---

Rect RectNode::LocalRect() const {
    RunPendingLayouts();
    return LocalRectWithoutLayout();
}

Rect RectNode::LocalRectWithoutLayout() const {
    if (!sizeIsKnown) {
        const RectNode* above = ParentRect();
        size = above ? above->LocalRectWithoutLayout().Size() * (anchorMax - anchorMin) + sizeDelta : sizeDelta;
        sizeIsKnown = true;
    }
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

Vec2 RectNode::AnchorPoint() const {
    const RectNode* above = ParentRect();
    if (!above) return {};
    const Rect rect = above->LocalRectWithoutLayout();
    return rect.Min() + (anchorMin + (anchorMax - anchorMin) * pivot) * rect.Size();
}

void RectNode::InvalidateSize() {
    // Calculating a size calculates all sizes above it, too. So if this size is unknown, all sizes that depend on it
    // are unknown already.
    if (!sizeIsKnown) return;
    sizeIsKnown = false;
    ListAsResized();
    if (HasController()) RequestLayout();
    for (const auto& child : Children()) {
        RectNode* rect = child->AsRect();
        if (!rect) continue;
        rect->MarkMoved();
        if (rect->anchorMin != rect->anchorMax) rect->InvalidateSize();
    }
}

void RectNode::SetSize(Axis argAxis, float argSize) {
    const auto on = [argAxis](Vec2 argPair) { return argAxis == Axis::Horizontal ? argPair.x : argPair.y; };
    // The parent's size is needed only if the rectangle stretches. Reading it may run a layout.
    const float stretched = on(anchorMin) == on(anchorMax) ? 0.0f : on(Size()) - on(sizeDelta);
    const float delta = argSize - stretched;
    SetSizeDelta(argAxis == Axis::Horizontal ? Vec2{delta, sizeDelta.y} : Vec2{sizeDelta.x, delta});
}

void RectNode::SetSize(Vec2 argSize) {
    SetSize(Axis::Horizontal, argSize.x);
    SetSize(Axis::Vertical, argSize.y);
}

Vec3 RectNode::LocalPosition() const {
    RunPendingLayouts();
    return Vec3(AnchorPoint() + anchoredPosition, depth);
}

void RectNode::SetLocalPosition(Vec3 argPosition) {
    RunPendingLayouts();
    const Vec2 wanted = argPosition.XY() - AnchorPoint();
    if (anchoredPosition == wanted && depth == argPosition.z) return;
    anchoredPosition = wanted;
    depth = argPosition.z;
    MarkMoved();
}

Transform RectNode::MakeLocalTransform() const {
    return Transform::From(Vec3(AnchorPoint() + anchoredPosition, depth), LocalRotation(), LocalScale());
}

void RectNode::Reparented() {
    InvalidateSize();
    MarkMoved();
    MarkForLayout();
}

// --- Measures ---

std::array<Vec3, 4> RectNode::WorldCorners() const {
    const Rect rect = LocalRect();
    const Transform& world = ToWorldWithoutLayout();
    return {world.Point({rect.x, rect.y}), world.Point({rect.x, rect.YMax()}), world.Point({rect.XMax(), rect.YMax()}),
            world.Point({rect.XMax(), rect.y})};
}

Vec3 RectNode::WorldPoint(Vec2 argFraction) const {
    const Rect rect = LocalRect();
    return ToWorldWithoutLayout().Point(rect.Min() + argFraction * rect.Size());
}

void RectNode::AlignTo(Vec2 argOwnPoint, const RectNode& argOther, Vec2 argOtherPoint) {
    SetPosition(Position() + argOther.WorldPoint(argOtherPoint) - WorldPoint(argOwnPoint));
}

Rect RectNode::BoundsIn(const Node& argSpace) const {
    const Transform toSpace = argSpace.ToWorld().Inverse();
    constexpr float kFar = std::numeric_limits<float>::max();
    Vec2 low{kFar, kFar}, high{-kFar, -kFar};
    const auto include = [&](const auto& argSelf, const Node& argNode) -> void {
        if (RectNode* rect = const_cast<Node&>(argNode).AsRect()) {
            for (const Vec3 corner : rect->WorldCorners()) {
                const Vec3 point = toSpace.Point(corner);
                low = {std::min(low.x, point.x), std::min(low.y, point.y)};
                high = {std::max(high.x, point.x), std::max(high.y, point.y)};
            }
        }
        for (const auto& child : argNode.Children()) {
            if (child->IsActiveSelf()) argSelf(argSelf, *child);
        }
    };
    include(include, *this);
    return Rect::Between(low, high);
}

}  // namespace engine
