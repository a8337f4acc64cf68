#pragma once

#include "screens/menus/list_view_elements.h"
#include "services/ads/banner_screen.h"

#include <string_view>

namespace QDZ {

// A scrolling menu, such as settings, statistics or legal pages. Its owner adds the entries, shows it, and dismisses it
// when the done button is pressed.
//
//   menu->SetLabelStrings("Statistics", "Done");
//   menu->AddEntries({ListEntry<QDZListViewEntryModelLink>("More", "More", &ShowMore)});
//   menu->delOnDoneButtonPressed = [menu] { KRTUIManager::instance->DismissView(menu); };
class QDZListViewController : public QDZBannerScreen<QDZListViewElements> {
public:
    using QDZBannerScreen::QDZBannerScreen;

    Action delOnDoneButtonPressed;  // also called for the back key and for a tap outside the menu
    Action delOnFirstScrolled;      // called for the first scrolling each time the menu is shown
    bool destroyOnDismiss = false;
    bool onlyDimTablet = true;

    void SetLabelStrings(std::string_view argTitle, std::string_view argDoneButtonText);
    void ConfigureResetButton(std::string_view argTitle, const Action& argAction);  // also shows it

    // --- Entries ---
    void AddEntries(const QDZListViewEntries& argEntries);  // the menu must be empty
    void ClearEntries();
    void Refresh();  // updates all rows from their entries

    std::vector<QDZListViewEntryBase*> GetAllListViewEntriesForID(std::string_view argID) const;  // one per layout
    void ForEachEntryModel(const Callback<void(QDZListViewEntryModelBase&)>& argAction) const;    // one call per entry
    void RefreshEntry(std::string_view argID);
    void UpdateEntrySettingName(std::string_view argID, const std::string& argName);
    void UpdateEntrySettingDescription(std::string_view argID, const std::string& argDescription);
    void ToggleEntrySetting(std::string_view argID, bool argIsShown);  // shows or hides the row
    // Collapse or expand sections. Must not be called while one of them is still moving.
    void ToggleHeaderCollapseState(std::string_view argID, bool argCollapse);
    void SetAllHeadersCollapseState(bool argCollapse);
    void CollapseAllHeaders() { SetAllHeadersCollapseState(true); }
    void ExpandAllHeaders() { SetAllHeadersCollapseState(false); }

    // --- For the view stack ---
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void ViewWillBeShown() override;
    void ViewWasShown() override { viewWasShown = true; }
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override;
    // A menu that fills the screen needs no dimmed background.
    bool OnlyDimTablet() const override { return onlyDimTablet && IsCovering(); }
    bool ClickingDimmerDismissesView() const override;
    void ViewDismissedByClickingDimmer() override { OnDoneButtonPressed(); }
    BVBannerAdPosition GetBannerAdPosition() const override {
        return CurrentlyDisplayedElement()->parts.bannerAdPosition;
    }

protected:
    void SetUpElements(QDZListViewElements& argElements) override;

private:
    template <typename Call>
    void ForEachEntryView(Call argCall) const;
    void UpdateSetting(std::string_view argID, std::string QDZListViewEntryModelSettingBase::*argField,
                       const std::string& argText);
    void OnDoneButtonPressed() { delOnDoneButtonPressed(); }
    void OnScrollRectValueChanged(const QDZListViewElements& argElements, Vec2 argPosition);

    bool viewWasScrolled = false;
    bool viewWasShown = false;
};

// "screens/list_view"
extern const Template<QDZListViewController> kListViewTemplate;

}  // namespace QDZ
