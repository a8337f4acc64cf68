#pragma once

#include "meta/customization/customization_category.h"
#include "meta/customization/screens/customize_item.h"
#include "meta/customization/screens/customize_selector.h"
#include "platform/ui/scroll_view.h"
#include "tween/tweener_base.h"
#include "ui/multi_layout_element.h"
#include "ui/toggle_group.h"

#include <memory>
#include <vector>

namespace QDZ {

using QDZCustomizationCategories = std::vector<std::shared_ptr<QDZCustomizationCategory>>;

// One layout of the picker: a tab for each category, and below them a grid with the options of the selected one.
class QDZCustomizePickerElements : public KRTMultiLayoutElementBase {
public:
    using Option = QDZCustomizeItem::Option;
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<KRTToggleGroup> tabView;
        Ref<Label> noTabView;  // replaces the tabs if there is only one category
        Ref<ScrollView> scrollRect;
        Ref<QDZCustomizeSelector> selector;
        Ref<Node> optionsLayout;  // parent of the grid
        Ref<KRTTMPButton> cancelButton;
    };
    explicit QDZCustomizePickerElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void LoadTabsForPage(const QDZCustomizationCategories& argCategories, int argSelected);  // called once
    void LoadContentForType(QDZCustomizationCategory& argCategory);
    void SetTabIndex(int argIndex) const;
    void SetTabBadgeEnabled(int argIndex, bool argShowBadge) const;

    // Both scroll to the option with this ID, if there is one.
    void SetScrollToId(int argCustomizationId);
    void SetAnimateScrollToId(int argCustomizationId);

    void SetSelectedItemWithOption(const QDZCustomizationOption& argOption);
    QDZCustomizeItem* SelectedItem() const { return selectedItemView.Get(); }
    const std::vector<Ref<QDZCustomizeItem>>& ActiveItems() const { return activeItemViews; }  // in display order
    void DestroyActiveItems();

    Callback<void(int)> tabChanged;
    Callback<void(QDZCustomizeItem&)> itemSelectedCB;

    const Parts parts;

protected:
    void Wake() override;
    void Enable() override;

private:
    void HandleItemPressed(QDZCustomizeItem& argItem);
    void SelectItem(QDZCustomizeItem* argItem);
    QDZCustomizeItem* FindItem(int argCustomizationId) const;
    void ScrollToItem(const QDZCustomizeItem& argItem) const;

    std::vector<Ref<QDZCustomizeItem>> activeItemViews;
    Ref<QDZCustomizeItem> selectedItemView;
    KRTTweenerPtr scrollTweener;
};

}  // namespace QDZ
