#include "screens/menus/list_view_controller.h"

#include <algorithm>

namespace QDZ {

namespace {

// Has no effect on other rows than headers.
void SetHeaderCollapsed(QDZListViewEntryBase& argRow, bool argCollapse) {
    auto* header = dynamic_cast<QDZListViewEntryViewHeader*>(&argRow);
    if (!header) return;
    header->SetCollapsibleContainerState(argCollapse);
    // The call above has no effect if the header of another layout has already changed the entry, which they share.
    header->Refresh();
}

}  // namespace

template <typename Call>
void QDZListViewController::ForEachEntryView(Call argCall) const {
    ForEachLayout([&](const QDZListViewElements& argElements) { argElements.ForEachEntryView(argCall); });
}

void QDZListViewController::SetUpElements(QDZListViewElements& argElements) {
    Listen(argElements.parts.doneButton->onClick, &QDZListViewController::OnDoneButtonPressed);
    Listen(argElements.parts.scrollRect->onChanged,
           [this, elements = &argElements](Vec2 position) { OnScrollRectValueChanged(*elements, position); });
}

void QDZListViewController::SetLabelStrings(std::string_view argTitle, std::string_view argDoneButtonText) {
    ForEachLayout([&](const QDZListViewElements& argElements) {
        argElements.parts.titleLabel->SetText(argTitle);
        argElements.parts.doneButton->label->SetText(argDoneButtonText);
    });
}

void QDZListViewController::ConfigureResetButton(std::string_view argTitle, const Action& argAction) {
    ForEachLayout([&](const QDZListViewElements& argElements) {
        const Ref<KRTTMPButton>& button = argElements.parts.resetButton;
        if (!button) return;
        button->GetNode().SetActive(true);
        button->label->SetText(argTitle);
        button->onClick.Add(argAction);
    });
}

// --- Entries ---

void QDZListViewController::AddEntries(const QDZListViewEntries& argEntries) {
    ForEachLayout([&](QDZListViewElements& argElements) { argElements.AddEntries(argEntries); });
}
void QDZListViewController::ClearEntries() {
    ForEachLayout([](QDZListViewElements& argElements) { argElements.ClearEntries(); });
}
void QDZListViewController::Refresh() {
    ForEachEntryView([](QDZListViewEntryBase& argView) { argView.Refresh(); });
}

std::vector<QDZListViewEntryBase*> QDZListViewController::GetAllListViewEntriesForID(std::string_view argID) const {
    std::vector<QDZListViewEntryBase*> found;
    ForEachEntryView([&](QDZListViewEntryBase& argView) {
        if (argView.DataModel()->ID == argID) found.push_back(&argView);
    });
    return found;
}

void QDZListViewController::ForEachEntryModel(const Callback<void(QDZListViewEntryModelBase&)>& argAction) const {
    QDZListViewEntries entries;
    ForEachEntryView([&](const QDZListViewEntryBase& argView) {
        if (std::ranges::find(entries, argView.DataModel()) == entries.end()) entries.push_back(argView.DataModel());
    });
    for (const auto& entry : entries) argAction(*entry);
}

void QDZListViewController::RefreshEntry(std::string_view argID) {
    for (QDZListViewEntryBase* view : GetAllListViewEntriesForID(argID)) view->Refresh();
}

void QDZListViewController::UpdateSetting(std::string_view argID,
                                          std::string QDZListViewEntryModelSettingBase::*argField,
                                          const std::string& argText) {
    for (QDZListViewEntryBase* view : GetAllListViewEntriesForID(argID)) {
        auto* setting = dynamic_cast<QDZListViewEntryModelSettingBase*>(view->DataModel().get());
        if (!setting) continue;
        setting->*argField = argText;
        view->Refresh();
    }
}
void QDZListViewController::UpdateEntrySettingName(std::string_view argID, const std::string& argName) {
    UpdateSetting(argID, &QDZListViewEntryModelSettingBase::name, argName);
}
void QDZListViewController::UpdateEntrySettingDescription(std::string_view argID, const std::string& argDescription) {
    UpdateSetting(argID, &QDZListViewEntryModelSettingBase::description, argDescription);
}

void QDZListViewController::ToggleEntrySetting(std::string_view argID, bool argIsShown) {
    for (QDZListViewEntryBase* view : GetAllListViewEntriesForID(argID)) view->GetNode().SetActive(argIsShown);
    ForEachLayout([](QDZListViewElements& argElements) { argElements.UpdateLines(); });
}

void QDZListViewController::ToggleHeaderCollapseState(std::string_view argID, bool argCollapse) {
    for (QDZListViewEntryBase* view : GetAllListViewEntriesForID(argID)) SetHeaderCollapsed(*view, argCollapse);
}

void QDZListViewController::SetAllHeadersCollapseState(bool argCollapse) {
    ForEachEntryView([&](QDZListViewEntryBase& argView) { SetHeaderCollapsed(argView, argCollapse); });
}

// --- Showing ---

void QDZListViewController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    const QDZListViewElements* before = CurrentlyDisplayedElement();
    QDZBannerScreen::HandleLayoutChanged(argCurrentLayout);
    QDZListViewElements* now = CurrentlyDisplayedElement();
    if (now && now != before) now->ResetScrollRect();
}

void QDZListViewController::ViewWillBeShown() {
    ForEachLayout([](QDZListViewElements& argElements) { argElements.ResetScrollRect(); });
}

void QDZListViewController::ViewWasDismissed() {
    viewWasScrolled = false;
    if (destroyOnDismiss) GetNode().Destroy();
}

bool QDZListViewController::HandleBackButtonPressed() {
    OnDoneButtonPressed();
    return true;
}

bool QDZListViewController::ClickingDimmerDismissesView() const {
    return CurrentlyDisplayedElement() && !IsCovering();
}

// --- Scrolling ---

void QDZListViewController::OnScrollRectValueChanged(const QDZListViewElements& argElements, Vec2 argPosition) {
    if (!viewWasShown || viewWasScrolled || argPosition.y >= 1.0f || !argElements.IsScrollable()) return;
    viewWasScrolled = true;
    delOnFirstScrolled();
}

}  // namespace QDZ
