#include "platform/scene/layout.h"

#include "platform/scene/layout_role.h"

#include <algorithm>

namespace engine {

namespace {

float On(Vec2 argPair, Axis argAxis) {
    return argAxis == Axis::Horizontal ? argPair.x : argPair.y;
}

}  // namespace

// --- Layout element ---

void LayoutElement::SetMin(Axis argAxis, float argSize) {
    Change(parts.min, argAxis, argSize);
}
void LayoutElement::SetPreferred(Axis argAxis, float argSize) {
    Change(parts.preferred, argAxis, argSize);
}
void LayoutElement::SetFlexible(Axis argAxis, float argShare) {
    Change(parts.flexible, argAxis, argShare);
}

void LayoutElement::Change(Vec2& argField, Axis argAxis, float argValue) {
    float& value = argAxis == Axis::Horizontal ? argField.x : argField.y;
    if (value == argValue) return;
    value = argValue;
    MarkForLayout();
}

std::optional<LayoutSize> layout::SizeOf(const RectNode& argNode, Axis argAxis) {
    const LayoutRole* role = LayoutRole::Of(argNode);
    if (!role) return std::nullopt;
    LayoutSize size;
    bool isRequested = false;
    for (const auto& [component, source] : role->sources) {
        if (!component->IsEnabled()) continue;
        const LayoutSize wish = source->Measure(argAxis);
        if (wish.IsAny()) continue;
        size = {std::max(size.min, wish.min), std::max(size.preferred, wish.preferred),
                std::max(size.flexible, wish.flexible)};
        isRequested = true;
    }
    if (const LayoutElement* element = role->Element()) {
        const LayoutElement::Parts& layoutElement = element->Requested();
        const auto overrule = [&](float& argFigure, float argRequested, bool argCounts) {
            if (argRequested < 0.0f) return;
            argFigure = argRequested;
            isRequested |= argCounts;
        };
        overrule(size.min, On(layoutElement.min, argAxis), true);
        overrule(size.preferred, On(layoutElement.preferred, argAxis), true);
        overrule(size.flexible, On(layoutElement.flexible, argAxis), On(layoutElement.flexible, argAxis) > 0.0f);
    }
    size.preferred = std::max(size.preferred, size.min);
    return isRequested ? std::optional(size) : std::nullopt;
}

// --- Aspect fit ---

void AspectFit::Arrange(Axis argAxis) {
    RectNode& rect = GetRect();
    if (parts.mode == Mode::WidthControlsHeight) {
        if (argAxis == Axis::Vertical) rect.SetSize(argAxis, rect.Size().x / parts.ratio);
        return;
    }
    if (parts.mode == Mode::HeightControlsWidth) {
        if (argAxis == Axis::Horizontal) rect.SetSize(argAxis, rect.Size().y * parts.ratio);
        return;
    }
    const RectNode* above = rect.ParentRect();
    if (!above) return;
    const Vec2 room = above->Size();
    const bool isRoomWider = room.x > room.y * parts.ratio;
    const bool takesHeight = isRoomWider == (parts.mode == Mode::FitInParent);
    const Vec2 wanted = takesHeight ? Vec2{room.y * parts.ratio, room.y} : Vec2{room.x, room.x / parts.ratio};
    // Stretched anchors, so that this is called again when the parent's size changes.
    rect.SetAnchors({0.0f, 0.0f}, {1.0f, 1.0f});
    rect.SetSizeDelta(wanted - room);
    rect.SetAnchoredPosition((rect.Pivot() - Vec2{0.5f, 0.5f}) * (wanted - room));
}

LayoutSize AspectFit::Measure(Axis argAxis) const {
    if (parts.mode != Mode::WidthControlsHeight || argAxis == Axis::Horizontal) return LayoutSize::Any();
    return {0.0f, GetRect().Size().x / parts.ratio, 0.0f};
}

// --- Content fit ---

void ContentFit::Arrange(Axis argAxis) {
    if (!(argAxis == Axis::Horizontal ? parts.width : parts.height)) return;
    if (const auto wanted = layout::SizeOf(GetRect(), argAxis)) GetRect().SetSize(argAxis, wanted->preferred);
}

}  // namespace engine
