#include "app/app_manager.h"
#include "app/app_screen_manager.h"
#include "app/device.h"
#include "app/user_data_rights.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/menus/list_view_controller.h"
#include "screens/message_box_controller.h"
#include "screens/standard_ui_manager.h"

#include <utility>

// On phones, a menu covers the one from which it was opened. On tablets, only one menu is visible at a time, and
// closing it shows the previous one again.

namespace QDZ {

namespace {

using Link = QDZListViewEntryModelLink;

bool IsOnTablet() {
    return KRTAppScreenManager::instance && KRTAppScreenManager::instance->IsTablet();
}

std::shared_ptr<Link> EnglishLink(const char* argID, LocKey argName, Action argOnSelected) {
    return ListEntry<Link>(argID, LocStringExtentions::GetEnglish(argName), std::move(argOnSelected));
}

// Returns an action that starts one of the dialogs about the player's data.
Action DialogAction(void (KRTIUserDataRights::*argDialog)()) {
    return [argDialog] { ((*KRTIUserDataRights::instance).*argDialog)(); };
}

}  // namespace

// --- Any menu ---

Ref<QDZListViewController> QDZStandardUIManager::CreateListViewController() {
    return InstantiateMultiLayoutUI<QDZListViewController>(PrefabDefs().listViewPath);
}

Ref<QDZListViewController> QDZStandardUIManager::CreateASettingsMenu(const std::string& argTitle,
                                                                     const QDZListViewEntries& argEntries,
                                                                     Action argOnClose,
                                                                     const std::string& argButtonText,
                                                                     bool argDestroyOnDismiss) {
    const Ref<QDZListViewController> menu = CreateListViewController();
    menu->SetLabelStrings(argTitle, argButtonText.empty() ? LocStringExtentions::Get(LocKey::QDZ_DONE) : argButtonText);
    menu->AddEntries(argEntries);
    menu->delOnDoneButtonPressed = std::move(argOnClose);
    menu->destroyOnDismiss = argDestroyOnDismiss;
    menu->GetNode().SetActive(false);
    return menu;
}

Ref<QDZListViewController> QDZStandardUIManager::CreateAndShowListView(const std::string& argTitle,
                                                                       const QDZListViewEntries& argEntries,
                                                                       Action argOnClose,
                                                                       const std::string& argButtonText,
                                                                       bool argDestroyOnDismiss) {
    const Ref<QDZListViewController> menu =
        CreateASettingsMenu(argTitle, argEntries, std::move(argOnClose), argButtonText, argDestroyOnDismiss);
    ShowView(menu);
    return menu;
}

// --- Settings ---

void QDZStandardUIManager::CreateSettingsMenu() {
    settingsMenu = CreateListViewController();
}

void QDZStandardUIManager::SetUpSettingsMenu() {
    settingsMenu->ClearEntries();
    settingsMenu->SetLabelStrings(LocStringExtentions::Get(LocKey::QDZ_SETTINGS),
                                  LocStringExtentions::Get(LocKey::QDZ_DONE));
    settingsMenu->AddEntries(GetSettingsMenuEntries());
    settingsMenu->delOnDoneButtonPressed = {this, &QDZStandardUIManager::DismissSettingsMenu};
    settingsMenu->GetNode().SetActive(false);
    settingsMenu->GetNode().SetName("SETTINGS_MENU");
}

void QDZStandardUIManager::ShowSettingsMenu() {
    ShowSettingsMenu(nullptr);
}
void QDZStandardUIManager::ShowSettingsMenu(Action argOnTweenInComplete) {
    ShowView(settingsMenu, {.onShown = std::move(argOnTweenInComplete)});
}
// Saves at once, so that changed settings are kept however the game ends.
void QDZStandardUIManager::DismissSettingsMenu() {
    if (!DismissView(settingsMenu)) return;
    if (KRTAppManager* app = KRTAppManager::instance.Get()) app->SaveApplicationState(true, false, true);
}
void QDZStandardUIManager::RefreshSettingsMenu() {
    if (settingsMenu) settingsMenu->Refresh();
}

// --- Statistics ---

void QDZStandardUIManager::InitializeStatisticsMenu() {
    statisticsMenu = CreateStatisticsMenu();
    statisticsMenu->SetLabelStrings(LocStringExtentions::Get(LocKey::QDZ_STATISTICS),
                                    LocStringExtentions::Get(LocKey::QDZ_DONE));
    statisticsMenu->delOnDoneButtonPressed = {this, &QDZStandardUIManager::DismissStatisticsMenu};
    statisticsMenu->ConfigureResetButton(LocStringExtentions::Get(LocKey::QDZ_RESET),
                                         {this, &QDZStandardUIManager::ShowResetStatisticsPrompt});
    statisticsMenu->AddEntries(GetStatisticsMenuEntries());
}

void QDZStandardUIManager::ShowStatisticsMenu() {
    if (!statisticsMenu) InitializeStatisticsMenu();
    if (IsOnTablet()) DismissSettingsMenu();
    ShowView(statisticsMenu);
}

void QDZStandardUIManager::DismissStatisticsMenu() {
    DismissView(statisticsMenu);
    if (IsOnTablet()) ShowSettingsMenu();
}

void QDZStandardUIManager::ShowResetStatisticsPrompt() {
    ShowMessageBox({.headerText = LocStringExtentions::Get(LocKey::QDZ_RESET),
                    .bodyText = LocStringExtentions::Get(LocKey::QDZ_RESET_WARNING),
                    .iconResourceName = "img_messagebox_warning",
                    .button1Text = LocStringExtentions::Get(LocKey::QDZ_YES),
                    .button1Color = message_box::kRed,
                    .button1Action = {this,
                                      [this] {
                                          HandleResetStatistics();
                                          statisticsMenu->Refresh();
                                      }},
                    .button2Text = LocStringExtentions::Get(LocKey::QDZ_NO),
                    .button2Color = message_box::kBlue});
}

// --- Legal pages and the player's data, always in English ---

void QDZStandardUIManager::ShowLegalSettings() {
    QDZListViewEntries entries{
        EnglishLink("PrivacyPolicy", LocKey::QDZ_PRIVACY_POLICY, &KRTIUserDataRights::ShowPrivacyPolicy),
        EnglishLink("TermsOfService", LocKey::QDZ_TERMS_OF_SERVICE, &KRTIUserDataRights::ShowTermsOfService)};
    if (KRTIUserDataRights::Designation() != UserDataRightsDesignation::None) {
        entries.push_back(EnglishLink("UserData", LocKey::QDZ_GDPR_SETTINGS_DATA,
                                      {this, &QDZStandardUIManager::ShowUserDataRightsSettings}));
    }
    legalSettings = CreateASettingsMenu(LocStringExtentions::GetEnglish(LocKey::QDZ_GDPR_SETTINGS_LEGAL), entries,
                                        {this, &QDZStandardUIManager::DismissLegalSettings}, {}, true);
    if (IsOnTablet()) DismissSettingsMenu();
    ShowView(legalSettings);
}

void QDZStandardUIManager::DismissLegalSettings() {
    DismissView(legalSettings);
    if (IsOnTablet()) ShowSettingsMenu();
}

void QDZStandardUIManager::ShowUserDataRightsSettings() {
    using Rights = KRTIUserDataRights;
    if (!Rights::instance) return;
    QDZListViewEntries entries{EnglishLink("userDataPortability", LocKey::QDZ_GDPR_SETTINGS_PORTABILITY,
                                           DialogAction(&Rights::BeginPortabilityRequestFlow)),
                               EnglishLink("userDataDeleteMyData", LocKey::QDZ_GDPR_SETTINGS_RTBF,
                                           DialogAction(&Rights::BeginDeleteMyDataFlow))};
    const UserDataRightsDesignation designation = Rights::Designation();
    if (designation == UserDataRightsDesignation::GDPR) {
        entries.push_back(EnglishLink("userDataRevocation", LocKey::QDZ_GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
                                      DialogAction(&Rights::BeginRevocationRequestFlow)));
    } else if (designation == UserDataRightsDesignation::CCPA) {
        entries.push_back(EnglishLink("californiaRights", LocKey::QDZ_CCPA_CALIFORNIA_RIGHTS_TITLE,
                                      DialogAction(&Rights::ShowCaliforniaRightsPopup)));
    }
    userDataRightsSettings =
        CreateASettingsMenu(LocStringExtentions::GetEnglish(LocKey::QDZ_GDPR_SETTINGS_DATA), entries,
                            {this, &QDZStandardUIManager::DismissUserDataRightsSettings}, {}, true);
    if (IsOnTablet()) DismissView(legalSettings);
    ShowView(userDataRightsSettings);
}

void QDZStandardUIManager::DismissUserDataRightsSettings() {
    DismissView(userDataRightsSettings);
    if (IsOnTablet()) ShowLegalSettings();
}

// --- Pages that the phone would close at once ---

void QDZStandardUIManager::ShowDisableDontKeepActivitiesPrompt(Action argOnDismiss) {
    const std::string title = KRTAppManager::instance ? KRTAppManager::instance->GetAppTitle() : std::string();
    ShowMessageBox({.headerText = title,
                    .bodyText = LocStringExtentions::Format(LocKey::QDZ_TURN_OFF_DONT_KEEP_ACTIVITIES, title),
                    .iconResourceName = "img_messagebox_warning",
                    .button1Text = LocStringExtentions::Get(LocKey::QDZ_MAYBE_LATER),
                    .button1Color = message_box::kBlue,
                    .button1Action = argOnDismiss,
                    .button2Text = LocStringExtentions::Get(LocKey::QDZ_OPEN),
                    .button2Color = message_box::kBlue,
                    .button2Action = [argOnDismiss] {
                        KRTUtil::OpenAndroidDeveloperOptionsScreen();
                        argOnDismiss();
                    }});
}

}  // namespace QDZ
