#include "platform/scene/layout_group.h"

#include "platform/scene/layout_role.h"

#include <algorithm>
#include <cmath>

namespace engine {

// --- Any group ---

void LayoutGroup::SetPadding(const Padding& argPadding) {
    if (padding == argPadding) return;
    padding = argPadding;
    MarkForLayout();
}

void LayoutGroup::MeasureChildren(Axis argAxis) {
    if (argAxis == Axis::Horizontal) {
        laidOutChildren.clear();
        for (const auto& child : GetNode().Children()) {
            RectNode* rect = child->AsRect();
            if (!rect || !rect->IsActiveSelf()) continue;
            const LayoutRole* role = LayoutRole::Of(*rect);
            if (!role || !role->IsIgnored()) laidOutChildren.push_back(rect);
        }
    }
    wanted[argAxis == Axis::Horizontal ? 0 : 1] = Calculate(argAxis);
}

float LayoutGroup::Inside(Axis argAxis) const {
    const Vec2 size = GetRect().Size();
    return (argAxis == Axis::Horizontal ? size.x : size.y) - padding.Along(argAxis);
}

void LayoutGroup::Place(RectNode& argChild, Axis argAxis, float argStart, float argSize) {
    argChild.Place(argAxis, argStart, argSize);
}

namespace {

float SizeNow(const RectNode& argNode, Axis argAxis) {
    return argAxis == Axis::Horizontal ? argNode.Size().x : argNode.Size().y;
}

float StartOf(const Padding& argPadding, Axis argAxis) {
    return static_cast<float>(argAxis == Axis::Horizontal ? argPadding.left : argPadding.top);
}

// Returns the fraction of unused space that is before the children: to the left or above.
float AlignmentFactor(Pin argAlign, Axis argAxis) {
    const Vec2 fraction = FractionOf(argAlign);
    return argAxis == Axis::Horizontal ? fraction.x : 1.0f - fraction.y;
}

}  // namespace

// --- Row and column ---

LayoutSize FlowGroup::SizeOf(const RectNode& argChild, Axis argAxis) const {
    const auto wish = layout::SizeOf(argChild, argAxis);
    if (!wish) {
        const float now = SizeNow(argChild, argAxis);
        return {now, now, 0.0f};
    }
    LayoutSize size = *wish;
    if (argAxis == Along() && parts.share) size.flexible = std::max(size.flexible, 1.0f);
    return size;
}

LayoutSize FlowGroup::Calculate(Axis argAxis) const {
    LayoutSize sum;
    for (const RectNode* child : LaidOutChildren()) {
        const LayoutSize size = SizeOf(*child, argAxis);
        if (argAxis == Along()) {
            sum = {sum.min + size.min, sum.preferred + size.preferred, sum.flexible + size.flexible};
        } else {
            sum = {std::max(sum.min, size.min), std::max(sum.preferred, size.preferred),
                   std::max(sum.flexible, size.flexible)};
        }
    }
    float extra = GetPadding().Along(argAxis);
    if (argAxis == Along() && !LaidOutChildren().empty())
        extra += parts.spacing * static_cast<float>(LaidOutChildren().size() - 1);
    return {sum.min + extra, sum.preferred + extra, sum.flexible};
}

void FlowGroup::Arrange(Axis argAxis) {
    if (argAxis == Along())
        ArrangeAlong(argAxis);
    else
        ArrangeAcross(argAxis);
}

void FlowGroup::ArrangeAlong(Axis argAxis) const {
    const LayoutSize wanted = Measure(argAxis);
    const float room = Inside(argAxis) + GetPadding().Along(argAxis);
    // Children grow from their minimum sizes towards the preferred ones, then beyond these in proportion to `flexible`.
    const float growth = wanted.preferred > wanted.min
                             ? std::clamp((room - wanted.min) / (wanted.preferred - wanted.min), 0.0f, 1.0f)
                             : 1.0f;
    const float spare = std::max(room - wanted.preferred, 0.0f);
    const float perShare = wanted.flexible > 0.0f ? spare / wanted.flexible : 0.0f;
    float at = StartOf(GetPadding(), argAxis);
    if (wanted.flexible <= 0.0f) at += spare * AlignmentFactor(parts.align, argAxis);
    const auto& children = LaidOutChildren();
    for (std::size_t i = 0; i < children.size(); ++i) {
        RectNode& child = *children[parts.backwards ? children.size() - 1 - i : i];
        const LayoutSize size = SizeOf(child, argAxis);
        const float length = Lerp(size.min, size.preferred, growth) + size.flexible * perShare;
        Place(child, argAxis, at, length);
        at += length + parts.spacing;
    }
}

void FlowGroup::ArrangeAcross(Axis argAxis) const {
    const float room = Inside(argAxis);
    const float start = StartOf(GetPadding(), argAxis);
    for (RectNode* child : LaidOutChildren()) {
        const auto wish = layout::SizeOf(*child, argAxis);
        float width = SizeNow(*child, argAxis);
        if (wish) {
            const float wanted = parts.stretch || wish->flexible > 0.0f ? room : wish->preferred;
            width = std::max(std::min(wanted, room), wish->min);
        }
        Place(*child, argAxis, start + (room - width) * AlignmentFactor(parts.align, argAxis), width);
    }
}

// --- Grid ---

int GridGroup::Columns() const {
    if (parts.columns > 0) return parts.columns;
    // The tolerance allows for rounding errors: a width that was calculated for n cells must have room for n cells.
    const float fitting = (Inside(Axis::Horizontal) + parts.spacing.x + 0.01f) / (parts.cell.x + parts.spacing.x);
    return std::max(static_cast<int>(std::floor(fitting)), 1);
}

int GridGroup::Rows(int argColumns) const {
    return (static_cast<int>(LaidOutChildren().size()) + argColumns - 1) / argColumns;
}

LayoutSize GridGroup::Calculate(Axis argAxis) const {
    const auto length = [&](int argCells) {
        const float cell = argAxis == Axis::Horizontal ? parts.cell.x : parts.cell.y;
        const float spacing = argAxis == Axis::Horizontal ? parts.spacing.x : parts.spacing.y;
        const auto cells = static_cast<float>(std::max(argCells, 0));
        return GetPadding().Along(argAxis) + cells * cell + std::max(cells - 1.0f, 0.0f) * spacing;
    };
    const int count = static_cast<int>(LaidOutChildren().size());
    if (argAxis == Axis::Vertical) {
        const float height = length(Rows(Columns()));
        return {height, height, 0.0f};
    }
    if (parts.columns > 0) {
        const float width = length(std::min(parts.columns, count));
        return {width, width, 0.0f};
    }
    // Without a given number of columns, about as many columns as rows are preferred.
    return {length(std::min(count, 1)), length(static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))))),
            0.0f};
}

void GridGroup::Arrange(Axis argAxis) {
    const int columns = Columns();
    const int count = static_cast<int>(LaidOutChildren().size());
    const bool isHorizontal = argAxis == Axis::Horizontal;
    const float cell = isHorizontal ? parts.cell.x : parts.cell.y;
    const float step = cell + (isHorizontal ? parts.spacing.x : parts.spacing.y);
    const int cells = isHorizontal ? std::min(columns, count) : Rows(columns);
    const float spare = Inside(argAxis) - (static_cast<float>(cells) * step - (step - cell));
    const float start = StartOf(GetPadding(), argAxis) + spare * AlignmentFactor(parts.align, argAxis);
    for (int i = 0; i < count; ++i) {
        const int index = isHorizontal ? i % columns : i / columns;
        Place(*LaidOutChildren()[static_cast<std::size_t>(i)], argAxis, start + static_cast<float>(index) * step, cell);
    }
}

}  // namespace engine
