#pragma once

#include "screens/menus/list_view_entry_views.h"
#include "services/ads/banner_ad.h"
#include "ui/multi_layout_element.h"
#include "ui/tmp_button.h"

#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace QDZ {

// One layout of a list menu. All layouts share the entries, but each has its own rows.
class QDZListViewElements : public KRTMultiLayoutElementBase {
public:
    // A type of row and the template that builds it.
    struct EntryPrefab {
        std::type_index viewType;
        Template<QDZListViewEntryBase> build;

        template <typename View>
        static EntryPrefab Of(Ref<View> (*argTemplate)(Build)) {
            return {typeid(View),
                    Template<QDZListViewEntryBase>([argTemplate](Build argAt) { return argTemplate(argAt); })};
        }
    };
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        std::vector<EntryPrefab> viewElementPrefabs;  // one for each type of row
        Ref<Label> titleLabel;
        Ref<ScrollView> scrollRect;
        Ref<KRTBannerAd> bannerAd = {};  // above the title; without a banner, the list uses its space
        BVBannerAdPosition bannerAdPosition = BVBannerAdPosition::TopCenter;  // of bannerAd
        Ref<KRTTMPButton> doneButton;
        Ref<KRTTMPButton> resetButton = {};
        int sectionIndent = 0;
    };
    static constexpr int CONTAINER_INDENT_PHONE = 50, CONTAINER_INDENT_TABLET = 25;  // in canvas units

    explicit QDZListViewElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;

    // In the order of the entries. Null for entries whose type of row is missing.
    const std::vector<Ref<QDZListViewEntryBase>>& EntryViews() const { return entryViews; }
    template <typename Call>
    void ForEachEntryView(Call argCall) const {
        const std::vector<Ref<QDZListViewEntryBase>> views = entryViews;
        for (const Ref<QDZListViewEntryBase>& view : views) {
            if (view) argCall(*view);
        }
    }

    void AddEntries(const QDZListViewEntries& argEntries);  // the list must be empty
    void ClearEntries();
    void UpdateLines();  // between rows; call it after a row was shown or hidden

    // Scrolls only as far as necessary to make a row visible. A row below the window is moved to its lower edge, or to
    // its upper edge if argAlignWithTop is true.
    void FocusOnEntry(const QDZListViewEntryBase& argView, float argSeconds, bool argAlignWithTop = false);
    void FocusOnEntry(const QDZListViewEntryModelBase& argEntry, float argSeconds, bool argAlignWithTop = false);
    void ResetScrollRect();
    bool IsScrollable() const;

    // Moves the rows between argHeader and the next header into a container.
    Ref<QDZListViewCollapsibleContainer> GatherSection(const QDZListViewEntryViewHeader& argHeader,
                                                       const Ref<Node>& argArrow);

protected:
    void Enable() override;  // updates the rows, since values may have changed

private:
    Ref<QDZListViewEntryBase> MakeView(const QDZListViewEntryModelBase& argModel);
    void Indent(const Node& argRow) const;

    std::map<std::type_index, Template<QDZListViewEntryBase>> viewPrefabsByType;
    std::vector<Ref<QDZListViewEntryBase>> entryViews;
};

}  // namespace QDZ
