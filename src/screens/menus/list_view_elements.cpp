#include "screens/menus/list_view_elements.h"

#include "foundation/logger.h"
#include "platform/draw/rect_clip.h"
#include "tween/transform_tweeners.h"
#include "ui/scroll_view_functions.h"

#include <algorithm>

namespace QDZ {

// --- Entries ---

Ref<QDZListViewEntryBase> QDZListViewElements::MakeView(const QDZListViewEntryModelBase& argModel) {
    if (viewPrefabsByType.empty()) {
        for (const EntryPrefab& prefab : parts.viewElementPrefabs) {
            if (viewPrefabsByType.emplace(prefab.viewType, prefab.build).second) continue;
            KRTLogger::LogErrorFormat(
                "Prefab of type {0} already exists. Only one prefab of each type should be in the list of view element "
                "prefabs.",
                prefab.viewType.name());
        }
    }
    const auto found = viewPrefabsByType.find(argModel.ViewType());
    if (found != viewPrefabsByType.end()) return found->second.Instantiate(*parts.scrollRect->Content());
    KRTLogger::LogErrorFormat("Could not find prefab that matches type {0}.", argModel.ViewType().name());
    return nullptr;
}

// All rows must exist before the first one is filled, because a header moves the rows that follow it.
void QDZListViewElements::AddEntries(const QDZListViewEntries& argEntries) {
    entryViews.clear();
    for (const auto& entry : argEntries) entryViews.push_back(MakeView(*entry));
    for (std::size_t i = 0; i < argEntries.size(); ++i) {
        if (entryViews[i]) entryViews[i]->PopulateWithData(argEntries[i]);
    }
    UpdateLines();
}

void QDZListViewElements::ClearEntries() {
    if (entryViews.empty()) return;
    parts.scrollRect->Content()->DestroyChildren();
    entryViews.clear();
}

void QDZListViewElements::Enable() {
    ForEachEntryView([](QDZListViewEntryBase& argView) { argView.Refresh(); });
}

// There is no line below the last row of a section or of the list.
void QDZListViewElements::UpdateLines() {
    bool isLast = true;
    for (auto view = entryViews.rbegin(); view != entryViews.rend(); ++view) {
        if (!*view || !(*view)->GetNode().IsActiveSelf()) continue;
        (*view)->SetLineVisible(!isLast);
        isLast = dynamic_cast<const QDZListViewEntryViewHeader*>(view->Get()) != nullptr;
    }
}

// --- Sections ---

Ref<QDZListViewCollapsibleContainer> QDZListViewElements::GatherSection(const QDZListViewEntryViewHeader& argHeader,
                                                                        const Ref<Node>& argArrow) {
    const auto& model = static_cast<const QDZListViewEntryModelHeader&>(*argHeader.DataModel());
    const Build section = Build(*parts.scrollRect->Content()).Add(model.header + "_Collapsible_Container", Flowing());
    section.GetNode().SetSiblingIndex(argHeader.GetNode().SiblingIndex() + 1);
    section.Attach<RectClip>();
    const Ref<CanvasGroup> group = section.Attach<CanvasGroup>();

    const auto isHeader = [](const Ref<QDZListViewEntryBase>& argView) {
        return dynamic_cast<const QDZListViewEntryViewHeader*>(argView.Get()) != nullptr;
    };
    const auto header = std::find(entryViews.begin(), entryViews.end(), &argHeader);
    for (auto view = header + 1; view != entryViews.end() && !isHeader(*view); ++view) {
        if (!*view) continue;
        (*view)->GetNode().SetParent(section.GetNode(), false);
        Indent((*view)->GetNode());
    }
    return section.Attach<QDZListViewCollapsibleContainer>(
        {.canvasGroup = group, .arrow = argArrow, .scrollView = parts.scrollRect});
}

void QDZListViewElements::Indent(const Node& argRow) const {
    for (const auto& child : argRow.Children()) {
        auto* group = child->Get<FlowGroup>();
        if (!group) continue;
        Padding padding = group->GetPadding();
        padding.left += parts.sectionIndent;
        group->SetPadding(padding);
    }
}

// --- Scrolling ---

bool QDZListViewElements::IsScrollable() const {
    return parts.scrollRect->Content()->Size().y > parts.scrollRect->Viewport().Size().y;
}

void QDZListViewElements::ResetScrollRect() {
    parts.scrollRect->StopMovement();
    ScrollViewExtensions::ResetToTop(*parts.scrollRect);
}

void QDZListViewElements::FocusOnEntry(const QDZListViewEntryBase& argView, float argSeconds, bool argAlignWithTop) {
    RectNode& content = *parts.scrollRect->Content();
    const auto heightOf = [&](const RectNode& argRect, float argFraction) {
        return content.Parent()->ToLocalPoint(argRect.WorldPoint({0.5f, argFraction})).y;
    };
    const RectNode& window = parts.scrollRect->Viewport();
    const RectNode& row = argView.GetRect();
    const float toTop = heightOf(window, 1.0f) - heightOf(row, 1.0f);
    const float toBottom = heightOf(window, 0.0f) - heightOf(row, 0.0f);
    float distance = 0.0f;
    if (toTop < 0.0f)
        distance = toTop;
    else if (toBottom > 0.0f)
        distance = argAlignWithTop ? toTop : toBottom;
    const Vec2 from = content.AnchoredPosition();
    KRTAnchoredPositionTweener::GetPooledTween(from, from + Vec2{0.0f, distance}, &content, argSeconds, 0.0f,
                                               KRTTweenEasing::QuadOut)
        ->Start();
}

void QDZListViewElements::FocusOnEntry(const QDZListViewEntryModelBase& argEntry, float argSeconds,
                                       bool argAlignWithTop) {
    const auto view = std::ranges::find_if(entryViews, [&](const Ref<QDZListViewEntryBase>& argView) {
        return argView && argView->DataModel().get() == &argEntry;
    });
    if (view != entryViews.end()) FocusOnEntry(**view, argSeconds, argAlignWithTop);
}

}  // namespace QDZ
