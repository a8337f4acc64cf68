#include "main/main_scene.h"

#include "app/app_screen_manager.h"
#include "app/storage_manager.h"
#include "app/thread_manager.h"
#include "app/timer_manager.h"
#include "game/flow/game_logic.h"
#include "game/hud/customer_service.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/bot_manager.h"
#include "game/managers/game_analytics.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/game_input_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/game_progression_manager.h"
#include "game/managers/user_settings.h"
#include "game/view/table.h"
#include "main/steps.h"
#include "meta/leagues/screens/leagues_ui_manager.h"
#include "platform/files/asset_folder.h"
#include "platform/phone/phone.h"
#include "services/abtests/ab_test_manager.h"
#include "services/ads/ad_loading_template.h"
#include "services/ads/ad_manager.h"
#include "services/ads/settings_ad_services.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/net/networking_manager.h"
#include "services/net/server_time_manager.h"
#include "services/notifications/notification_manager.h"
#include "services/privacy/feature_user_data_rights_manager.h"
#include "services/shell/link_manager.h"
#include "services/shell/store_review.h"
#include "tween/tween_manager.h"

namespace Tessaron {

namespace {

// Adds the managers of services that only phones have. Without them, their steps of start, frame and saving do nothing.
void AddServices(Node& argManagers) {
    CheckConfig(argManagers.Add<KRTABTestManager>().ReadFile(Resources().Find("config/trials")));
    argManagers.Add<TessaronAnalyticsManager>();
    argManagers.Add<KRTAdManager>();
    argManagers.Add<KRTNetworkingManager>();
    argManagers.Add<KRTNotificationManager>();
    argManagers.Add<KRTServerTimeManager>();
    argManagers.Add<QDZCrossPromoManager>();
    if (!KRTUserDataRightsManager::instance) argManagers.Add<QDZUserDataRightsManager>();
    argManagers.Add<TessaronCustomerServiceManager>();
}

}  // namespace

void BuildMainScene(Node& argRoot) {
    RegisterGameTemplates();
    templates::Register(kAdLoadingTemplate);
    const TessaronUIManager::Parts ui = AddGameUIRoot(argRoot);
    AddTable(argRoot);
    Node& managers = argRoot.AddChild("managers");
    if (phone::HasServices()) AddServices(managers);
    StoreReviewService::instance = phone::HasServices() ? StoreReviewService::OfPhone() : nullptr;
    managers.Add<KRTSettingsAdServices>();  // only used if there is no ad manager
    managers.Add<KRTStorageManager>();
    managers.Add<KRTTimerManager>();
    managers.Add<KRTAppScreenManager>();
    managers.Add<TessaronInputManager>();
    managers.Add<KRTTweenManager>();
    managers.Add<TessaronUIManager>(ui);
    managers.Add<KRTThreadManager>();
    managers.Add<TessaronAudioManager>().areSoundsEnabled = [] {
        return TessaronUserSettings::instance.areSoundsEnabled;
    };
    if (!QDZProgressionManager::instance) managers.Add<TessaronProgressionManager>();
    managers.Add<TessaronAvatarManager>();
    if (!QDZLeaguesManager::instance) {
        managers.Add<TessaronLeaguesManager>().uiManager = std::make_unique<QDZLeaguesUIManager>();
    }
    managers.Add<BotManager>();
    managers.Add<GameLogic>();
    managers.Add<KRTLinkManager>();
    auto& app = managers.Add<TessaronAppManager>();
    app.steps = ListSteps(app);
}

}  // namespace Tessaron
