#include "game/hud/game_ui_manager.h"
#include "game/hud/settings_menu.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_statistics.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/header_controller.h"
#include "screens/menus/list_view_controller.h"
#include "screens/message_box_controller.h"
#include "services/support/customer_service_manager.h"

namespace Tessaron {

QDZListViewEntries TessaronUIManager::GetSettingsMenuEntries() {
    return settings_menu::GetSettingsMenuEntries();
}
QDZListViewEntries TessaronUIManager::GetStatisticsMenuEntries() {
    return TessaronStatistics::instance.GetListViewEntriesForStatisticsMenu();
}

void TessaronUIManager::HandleResetStatistics() {
    TessaronStatistics::instance.ResetAllRecords();
    KRTIEventLog::Log<TessaronAnalyticsEvents::PlayerResetStats>();
}

void TessaronUIManager::ShowSettingsMenu() {
    QDZStandardUIManager::ShowSettingsMenu();
    if (KRTCustomerServiceManager::instance) {
        KRTCustomerServiceManager::instance->IsCustomerServiceResponseWaiting(
            {this, [this](bool isWaiting) {
                 UpdateCustomerServiceBadging(isWaiting);
                 if (!isWaiting) return;
                 settingsMenu->ForEachLayout([](QDZListViewElements& argElements) {
                     argElements.ForEachEntryView([&](const QDZListViewEntryBase& argView) {
                         if (argView.DataModel()->ID == "Header_Information")
                             argElements.FocusOnEntry(argView, 0.0f, true);
                     });
                 });
             }});
    }
    KRTIEventLog::Log<TessaronAnalyticsEvents::SettingsEnter>();
}

void TessaronUIManager::UpdateCustomerServiceBadging(bool argIsWaiting) {
    if (settingsMenu) {
        for (QDZListViewEntryBase* view : settingsMenu->GetAllListViewEntriesForID("CustomerSupport")) {
            if (argIsWaiting)
                view->AddBadgeToButton(BadgePrefab(), 1);
            else
                view->RemoveBadgeFromButton();
        }
    }
    if (argIsWaiting)
        Header()->AttachButtonBadge(QDZHeaderElements::Left, BadgePrefab());
    else
        Header()->RemoveButtonBadge(QDZHeaderElements::Left);
}

void TessaronUIManager::ShowVictoryScoreConfirmationDialog() {
    ShowMessageBox({.headerText = LocStringExtentions::Get(LocKey::TESSARON_SETTINGS_VICTORY_SCORE_HEADER),
                    .bodyText = LocStringExtentions::Get(LocKey::TESSARON_SETTINGS_VICTORY_SCORE_DESCRIPTION),
                    .button1Text = LocStringExtentions::Get(LocKey::QDZ_DONE),
                    .button1Color = message_box::kBlue});
}

}  // namespace Tessaron
