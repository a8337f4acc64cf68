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

// One variant of a list menu. It has rows of its own for the entries that it shares with the others.
class QDZListViewElements : public KRTMultiLayoutElementBase {
public:
    // A kind of row, and how it is built below a list's content.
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
        std::vector<EntryPrefab> viewElementPrefabs;  // one for each kind
        Ref<Label> titleLabel;
        Ref<ScrollView> scrollRect;
        Ref<KRTBannerAd> bannerAd = {};  // above the title; the list has its room, too, while there is none
        Ref<KRTTMPButton> doneButton;
        Ref<KRTTMPButton> resetButton = {};
        int sectionIndent = 0;
    };
    static constexpr int CONTAINER_INDENT_PHONE = 50, CONTAINER_INDENT_TABLET = 25;  // canvas units

    explicit QDZListViewElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;

    // In the order of the list. An entry without a kind of row has none here.
    const std::vector<Ref<QDZListViewEntryBase>>& EntryViews() const { return entryViews; }
    template <typename Call>
    void ForEachEntryView(Call argCall) const {
        const std::vector<Ref<QDZListViewEntryBase>> views = entryViews;
        for (const Ref<QDZListViewEntryBase>& view : views) {
            if (view) argCall(*view);
        }
    }

    void AddEntries(const QDZListViewEntries& argEntries);  // to an empty list
    void ClearEntries();
    void UpdateLines();  // between rows, after one has been shown or hidden

    // Scrolls no further than it must; a row below the window comes to its lower edge, or to its upper one.
    void FocusOnEntry(const QDZListViewEntryBase& argView, float argSeconds, bool argAlignWithTop = false);
    void ResetScrollRect();
    bool IsScrollable() const;

    // The rows from a header to the next one move into a container of their own.
    Ref<QDZListViewCollapsibleContainer> GatherSection(const QDZListViewEntryViewHeader& argHeader,
                                                       const Ref<Node>& argArrow);

protected:
    void Enable() override;  // values may have changed elsewhere

private:
    Ref<QDZListViewEntryBase> MakeView(const QDZListViewEntryModelBase& argModel);
    void Indent(const Node& argRow) const;

    std::map<std::type_index, Template<QDZListViewEntryBase>> viewPrefabsByType;
    std::vector<Ref<QDZListViewEntryBase>> entryViews;
};

}  // namespace QDZ
