// Determines when and in which order the rectangles of layout groups are measured and placed.
//
// A change marks the topmost group whose arrangement it can affect. That group is laid out when a rectangle below it is
// read, otherwise with the frame's layout. A hidden tree is therefore not laid out until it is shown or one of its
// rectangles is read.

#include "platform/scene/layout_role.h"
#include "platform/scene/stage.h"

#include <algorithm>

namespace engine {

// --- Who takes part ---

void LayoutRole::Add(Component& argComponent) {
    if (auto* wished = dynamic_cast<LayoutElement*>(&argComponent)) element = wished;
    if (auto* source = dynamic_cast<LayoutSource*>(&argComponent)) sources.emplace_back(&argComponent, source);
    if (auto* placing = dynamic_cast<LayoutGroup*>(&argComponent))
        group = placing;
    else if (auto* fitter = dynamic_cast<LayoutController*>(&argComponent))
        fitters.push_back(fitter);
}

void LayoutRole::Remove(const Component& argComponent) {
    if (element == &argComponent) element = nullptr;
    if (group == &argComponent) group = nullptr;
    std::erase(fitters, &argComponent);
    std::erase_if(sources, [&](const auto& argSource) { return argSource.first == &argComponent; });
}

void RectNode::ComponentAdded(Component& argComponent) {
    if (dynamic_cast<LayoutSource*>(&argComponent) || dynamic_cast<LayoutController*>(&argComponent) ||
        dynamic_cast<LayoutElement*>(&argComponent)) {
        if (!layout) layout = std::make_unique<LayoutRole>();
        layout->Add(argComponent);
    }
    ComponentSwitched();
}

void RectNode::ComponentRemoved(Component& argComponent) {
    if (!layout) return;
    layout->Remove(argComponent);
    MarkForLayout();
}

void RectNode::ComponentSwitched() {
    MarkForLayout();
    reportedSize = {-1.0f, -1.0f};  // the component may have missed the last RectChanged
    ListAsResized();
}

bool RectNode::HasController() const {
    return layout && (layout->Group() || !layout->fitters.empty());
}

bool RectNode::IsArranged() const {
    const RectNode* above = ParentRect();
    return above && above->layout && above->layout->Group() && !(layout && layout->IsIgnored());
}

// --- What is due ---

void RectNode::ChildrenChanged() {
    if (layout && layout->Group()) MarkForLayout();
}

void RectNode::MarkForLayout() {
    RectNode* top = HasController() ? this : nullptr;
    for (RectNode* at = this; at->IsArranged(); at = top) top = at->ParentRect();
    if (top) top->RequestLayout();
}

void RectNode::RequestLayout() {
    needsLayout = true;
    if (!IsActive() || isListedForLayout) return;
    isListedForLayout = true;
    TheStage().toLayOut.push_back(this);
}

void RectNode::BecameActive() {
    if (needsLayout) RequestLayout();
    ListAsResized();
}

void RectNode::ListAsResized() {
    if (isListedAsResized || !IsActive() || Components().empty()) return;
    isListedAsResized = true;
    TheStage().resized.push_back(this);
}

void RectNode::RunPendingLayouts() const {
    const Stage& stage = TheStage();
    if (stage.isLayingOut || (IsActive() && stage.toLayOut.empty())) return;
    // Placing one group can resize another one below it. The limit is for groups that keep resizing each other.
    for (int round = 0; round < 32; ++round) {
        RectNode* top = nullptr;
        for (const Node* at = this; at; at = at->Parent()) {
            RectNode* rect = const_cast<Node*>(at)->AsRect();
            if (rect && rect->needsLayout) top = rect;
        }
        if (!top) return;
        top->RunLayout();
    }
}

void RectNode::LayoutNow() {
    const auto request = [](const auto& argSelf, RectNode& argNode) -> void {
        if (argNode.HasController()) argNode.needsLayout = true;
        for (const auto& child : argNode.Children()) {
            if (RectNode* rect = child->AsRect()) argSelf(argSelf, *rect);
        }
    };
    const auto run = [](const auto& argSelf, RectNode& argNode) -> void {
        if (argNode.needsLayout) argNode.RunLayout();
        for (const auto& child : argNode.Children()) {
            if (RectNode* rect = child->AsRect(); rect && rect->IsActiveSelf()) argSelf(argSelf, *rect);
        }
    };
    RunPendingLayouts();
    request(request, *this);
    MarkForLayout();
    RunPendingLayouts();
    run(run, *this);
}

// --- The passes ---

void RectNode::RunLayout() {
    Stage& stage = TheStage();
    struct Laying {
        bool& flag;
        explicit Laying(bool& argFlag) : flag(argFlag) { flag = true; }
        ~Laying() { flag = false; }
    };
    const Laying laying(stage.isLayingOut);
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        MeasureTree(axis);
        ArrangeTree(axis);
    }
}

void RectNode::MeasureTree(Axis argAxis) {
    LayoutGroup* group = layout ? layout->Group() : nullptr;
    if (!group) return;
    for (const auto& child : Children()) {
        if (RectNode* rect = child->AsRect(); rect && rect->IsActiveSelf()) rect->MeasureTree(argAxis);
    }
    group->MeasureChildren(argAxis);
}

void RectNode::ArrangeTree(Axis argAxis) {
    if (!layout) return;
    if (!IsArranged()) {
        for (LayoutController* fitter : layout->fitters) {
            if (fitter->IsEnabled()) fitter->Arrange(argAxis);
        }
    }
    if (LayoutGroup* group = layout->Group()) {
        group->Arrange(argAxis);
        for (RectNode* child : group->LaidOutChildren()) child->ArrangeTree(argAxis);
    }
    // The changes made by this layout have marked this node again.
    if (argAxis == Axis::Vertical) needsLayout = false;
}

void RectNode::Place(Axis argAxis, float argStart, float argSize) {
    const bool isHorizontal = argAxis == Axis::Horizontal;
    const float fraction = isHorizontal ? 0.0f : 1.0f;
    const auto on = [isHorizontal](Vec2& argPair) -> float& { return isHorizontal ? argPair.x : argPair.y; };
    if (on(anchorMin) != fraction || on(anchorMax) != fraction || on(sizeDelta) != argSize) {
        on(anchorMin) = on(anchorMax) = fraction;
        on(sizeDelta) = argSize;
        InvalidateSize();
        MarkMoved();
    }
    const float position = isHorizontal ? argStart + argSize * pivot.x : -argStart - argSize * (1.0f - pivot.y);
    if (on(anchoredPosition) != position) {
        on(anchoredPosition) = position;
        MarkMoved();
    }
}

}  // namespace engine
