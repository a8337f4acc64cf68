#include "meta/customization/screens/customize_picker_elements.h"

#include "app/app_manager.h"
#include "localization/loc_string.h"
#include "platform/scene/build.h"
#include "screens/standard_ui_manager.h"
#include "tween/transform_tweeners.h"
#include "ui/scroll_view_functions.h"

#include <algorithm>

namespace QDZ {

void QDZCustomizePickerElements::Wake() {
    Listen(parts.scrollRect->onChanged, [](Vec2) {
        if (KRTAppManager* app = KRTAppManager::instance.Get()) app->FrameRateLimiter().ResetTimer(0.1f);
    });
}

void QDZCustomizePickerElements::Enable() {
    SelectItem(selectedItemView.Get());
}

// --- Tabs ---

void QDZCustomizePickerElements::LoadTabsForPage(const QDZCustomizationCategories& argCategories, int argSelected) {
    const bool hasTabs = argCategories.size() > 1;
    parts.tabView->GetNode().SetActive(hasTabs);
    parts.noTabView->GetNode().SetActive(!hasTabs);
    if (!argCategories.empty()) parts.noTabView->SetText(LocStringExtentions::Get(argCategories.front()->nameKey));
    if (!hasTabs) return;
    std::vector<std::string> names;
    for (const auto& category : argCategories) names.push_back(LocStringExtentions::Get(category->nameKey));
    parts.tabView->Populate(names, argSelected);
    parts.tabView->onSelectionChanged = {this, [this](int index) { tabChanged(index); }};
}

void QDZCustomizePickerElements::SetTabIndex(int argIndex) const {
    if (parts.tabView->IsInitialized()) parts.tabView->SetToggleActive(argIndex);
}

void QDZCustomizePickerElements::SetTabBadgeEnabled(int argIndex, bool argShowBadge) const {
    KRTToggle* tab = parts.tabView->GetToggleAtIndex(argIndex);
    if (!tab) return;
    if (!argShowBadge) return KRTBadge::Remove(&tab->GetNode());
    if (!tab->GetNode().GetInChildren<KRTBadge>(true))
        KRTBadge::Attach(QDZStandardUIManager::QdzInstance()->BadgePrefab(), &tab->GetNode());
}

// --- Options ---

void QDZCustomizePickerElements::LoadContentForType(QDZCustomizationCategory& argCategory) {
    DestroyActiveItems();
    const QDZCustomizePickerLayoutParams& look = argCategory.GetLayoutParams(LayoutType());
    const Build grid =
        Build(*parts.optionsLayout)
            .Grid("options", FlowingWide(),
                  {.cell = look.gridCellSize, .spacing = look.gridCellSpacing, .columns = look.columnCount});
    std::vector<Option> options = argCategory.options;
    std::ranges::stable_sort(options, {}, [](const Option& argOption) { return argOption->sortNumber; });
    const Option active = argCategory.ActiveOption();
    Ref<QDZCustomizeItem> chosen;
    for (const Option& option : options) {
        const Ref<QDZCustomizeItem> item = argCategory.CreateOptionUiItem(grid.GetNode());
        if (!item) continue;
        item->SetOption(option, look.gridCellSize);
        item->itemClicked = {this, &QDZCustomizePickerElements::HandleItemPressed};
        activeItemViews.push_back(item);
        if (active && option->uniqueId == active->uniqueId) chosen = item;
    }
    SelectItem(chosen.Get());
    ScrollViewExtensions::ResetToTop(*parts.scrollRect);
    if (chosen) ScrollToItem(*chosen);
}

void QDZCustomizePickerElements::DestroyActiveItems() {
    if (scrollTweener) std::exchange(scrollTweener, nullptr)->Remove(false, false);
    SelectItem(nullptr);
    activeItemViews.clear();
    parts.optionsLayout->DestroyChildren();
}

void QDZCustomizePickerElements::HandleItemPressed(QDZCustomizeItem& argItem) {
    SelectItem(&argItem);
    itemSelectedCB(argItem);
}

void QDZCustomizePickerElements::SelectItem(QDZCustomizeItem* argItem) {
    selectedItemView = argItem;
    parts.selector->GetNode().SetActive(argItem != nullptr);
    if (argItem) parts.selector->TargetSelection(argItem->GetRect());
}

void QDZCustomizePickerElements::SetSelectedItemWithOption(const QDZCustomizationOption& argOption) {
    if (QDZCustomizeItem* item = FindItem(argOption.uniqueId)) SelectItem(item);
}

QDZCustomizeItem* QDZCustomizePickerElements::FindItem(int argCustomizationId) const {
    const auto found = std::ranges::find_if(activeItemViews, [=](const Ref<QDZCustomizeItem>& argItem) {
        return argItem && argItem->GetOption()->uniqueId == argCustomizationId;
    });
    return found == activeItemViews.end() ? nullptr : found->Get();
}

// --- Scrolling ---

void QDZCustomizePickerElements::ScrollToItem(const QDZCustomizeItem& argItem) const {
    if (!ScrollViewExtensions::isItemVisible(*parts.scrollRect, argItem.GetRect()))
        ScrollViewExtensions::AutoPositionToItem(*parts.scrollRect, argItem.GetRect());
}

void QDZCustomizePickerElements::SetScrollToId(int argCustomizationId) {
    if (const QDZCustomizeItem* item = FindItem(argCustomizationId)) ScrollToItem(*item);
}

void QDZCustomizePickerElements::SetAnimateScrollToId(int argCustomizationId) {
    constexpr float kSeconds = 1.5f, kDelay = 0.25f;
    const QDZCustomizeItem* item = FindItem(argCustomizationId);
    if (!item) return;
    RectNode& content = *parts.scrollRect->Content();
    const Vec2 from = content.AnchoredPosition();
    const Vec2 to = ScrollViewExtensions::AutoPositionToItem(*parts.scrollRect, item->GetRect());
    content.SetAnchoredPosition(from);
    if (scrollTweener) scrollTweener->Remove(false, false);
    scrollTweener =
        KRTAnchoredPositionTweener::GetPooledTween(from, to, &content, kSeconds, kDelay, KRTTweenEasing::CubeOut,
                                                   Action(this, [this] { scrollTweener = nullptr; }));
    scrollTweener->Start();
}

}  // namespace QDZ
