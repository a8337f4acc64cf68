#include "screens/menus/list_view_section.h"

#include "tween/value_tweeners.h"
#include "ui/rect_node_functions.h"

namespace QDZ {

namespace {

float HeightOf(const RectNode& argRow) {
    const auto requested = layout::SizeOf(argRow, Axis::Vertical);
    return requested ? std::max(requested->min, requested->preferred) : argRow.Size().y;
}

}  // namespace

// --- Layout; the rows keep their full height, even if only a part of them is visible ---

LayoutSize QDZListViewCollapsibleContainer::Calculate(Axis argAxis) const {
    if (argAxis == Axis::Horizontal) return {0.0f, 0.0f, 1.0f};
    float height = 0.0f;
    for (const RectNode* row : LaidOutChildren()) height += HeightOf(*row);
    height *= openness;
    return {height, height, 0.0f};
}

void QDZListViewCollapsibleContainer::Arrange(Axis argAxis) {
    float at = 0.0f;
    for (RectNode* row : LaidOutChildren()) {
        if (argAxis == Axis::Horizontal) {
            Place(*row, argAxis, 0.0f, Inside(argAxis));
            continue;
        }
        const float height = HeightOf(*row);
        Place(*row, argAxis, at, height);
        at += height;
    }
}

// --- Collapsing and expanding ---

void QDZListViewCollapsibleContainer::Fold(bool argCollapse, bool argInstant) {
    isCollapsed = argCollapse;
    parts.canvasGroup->SetInteractable(!argCollapse, false);
    const float to = argCollapse ? 0.0f : 1.0f;
    if (tweener) tweener->Remove(false, false);
    if (argInstant || !IsActiveAndEnabled()) return SetOpenness(to);
    if (!argCollapse) KeepInSight();
    tweener = KRTFloatValueTweener::Create(
        openness, to, KRTFloatValueTweener::OnValueChanged(this, &QDZListViewCollapsibleContainer::SetOpenness),
        COLLAPSE_TWEEN_DURATION, 0.0f, KRTTweenEasing::IOSEaseInOut,
        Action(this, &QDZListViewCollapsibleContainer::ResetPivot));
    tweener->Start();
}

void QDZListViewCollapsibleContainer::SetOpenness(float argOpenness) {
    openness = argOpenness;
    parts.canvasGroup->SetAlpha(openness);
    if (parts.arrow) parts.arrow->SetLocalEuler({0.0f, 0.0f, Lerp(ARROW_COLLAPSED, ARROW_EXPANDED, openness)});
    MarkForLayout();
}

// A section in the lower half of the view expands upwards, so that its rows do not appear below the edge.
void QDZListViewCollapsibleContainer::KeepInSight() const {
    RectNode* content = parts.scrollView ? parts.scrollView->Content() : nullptr;
    if (!content) return;
    const RectNode& window = parts.scrollView->Viewport();
    if (content->Size().y <= window.Size().y) return;
    const bool isLow = GetRect().WorldPoint({0.5f, 0.5f}).y < window.WorldPoint({0.5f, 0.5f}).y;
    UIRectExtensions::SetPivotAndKeepPosition(*content, {0.5f, isLow ? 0.0f : 1.0f});
}

void QDZListViewCollapsibleContainer::ResetPivot() {
    RectNode* content = parts.scrollView ? parts.scrollView->Content() : nullptr;
    if (content) UIRectExtensions::SetPivotAndKeepPosition(*content, {0.5f, 1.0f});
}

// Completes a running animation, so that the section has its final size when the menu is shown again.
void QDZListViewCollapsibleContainer::Disable() {
    if (IsTweenInProgress()) tweener->Remove(true, true);
}

}  // namespace QDZ
