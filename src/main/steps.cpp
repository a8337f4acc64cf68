#include "main/steps.h"

#include "app/app_screen_manager.h"
#include "app/input_manager.h"
#include "app/thread_manager.h"
#include "app/timer_manager.h"
#include "game/animations/animation_manager.h"
#include "game/flow/game_logic.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/bot_manager.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/game_statistics.h"
#include "game/managers/user_settings.h"
#include "meta/leagues/leagues_manager.h"
#include "meta/progression/progression_manager.h"
#include "services/abtests/ab_test_manager.h"
#include "services/ads/ad_manager.h"
#include "services/analytics/analytics_manager.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/notifications/notification_manager.h"
#include "services/privacy/user_data_rights_manager.h"
#include "services/support/customer_service_manager.h"
#include "tween/tween_manager.h"
#include "ui/ui_manager.h"

namespace Tessaron {

namespace {

using App = TessaronAppManager;

// A manager's own part of a list. A game may lack any of them.
template <typename Manager>
void First() {
    if (Manager::instance) Manager::instance->DoFirstUpdate();
}
template <typename Manager>
void Update(KRTTimeVals argTimeVals) {
    if (Manager::instance) Manager::instance->DoUpdate(argTimeVals);
}
template <typename Manager>
KRTAppSteps::Kept Keep(const char* argName) {
    return {argName,
            [](KRTIStorageWriter& argWriter) {
                if (Manager::instance) Manager::instance->SaveMyData(argWriter);
            },
            [](KRTIStorageReader& argReader) {
                if (Manager::instance) Manager::instance->LoadMyData(argReader);
            },
            [] { return static_cast<const KRTIManager*>(Manager::instance.Get()); }};
}

}  // namespace

KRTAppSteps ListSteps(TessaronAppManager& argApp) {
    TessaronUserSettings& settings = TessaronUserSettings::instance;
    TessaronStatistics& statistics = TessaronStatistics::instance;
    return {
        .firstUpdate =
            {
                {"saved state", {&argApp, &App::LoadApplicationState}},
                {"trials", {&argApp, &App::InitializeABTestManager}},
                {"timers", &First<KRTTimerManager>},
                {"screen", &First<KRTAppScreenManager>},
                {"input", &First<KRTInputManager>},
                {"tweens", &First<KRTTweenManager>},
                {"interface", &First<KRTUIManager>},
                {"crash reports", {&argApp, &App::RegisterForAnalytics}},
                {"frame rate", {&argApp, &App::StartFrameRateLimiter}},
                {"remote parameters", {&argApp, &App::RegisterForAdParams}},
                {"player's rights", {&argApp, &App::InitializeUserDataRightsManager}},
                {"analytics", &First<KRTAnalyticsManager>},
                {"ads", {&argApp, &App::InitializeAds}},
                {"notifications", &First<KRTNotificationManager>},
                {"invitations to come back", {&argApp, &App::InvitePlayersBack}},
                {"progression", &First<QDZProgressionManager>},
                {"audio", &First<TessaronAudioManager>},
                {"other threads", &First<KRTThreadManager>},
                {"cross-promotion", {&argApp, &App::InitializeCrossPromotion}},
                {"counting the start", {&argApp, &App::SendStartAnalyticsEvent}},
                {"avatars", &First<TessaronAvatarManager>},
                {"leagues", &First<QDZLeaguesManager>},
                {"bots", &First<BotManager>},
                {"game", &First<GameLogic>},
                {"support", &First<KRTCustomerServiceManager>},
                {"performance monitor", {&argApp, &App::StartPerformanceMonitor}},
                {"start-up prompts", {&argApp, &App::ShowStartupPrompts}},
                {"orientation", {&argApp, &App::LockOrientationAsNeeded}},
            },
        .frame =
            {
                {"timers", &Update<KRTTimerManager>},
                {"screen", &Update<KRTAppScreenManager>},
                {"input", &Update<KRTInputManager>},
                {"tweens", &Update<KRTTweenManager>},
                {"interface", &Update<KRTUIManager>},
                {"frame rate", {&argApp.FrameRateLimiter(), &KRTFrameRateLimiter::DoUpdate}},
                {"measured frame rate", {&argApp.FrameRateTracker(), &KRTFrameRateTracker::DoUpdate}},
                {"other threads", &Update<KRTThreadManager>},
                {"analytics", &Update<KRTAnalyticsManager>},
                {"leagues", &Update<QDZLeaguesManager>},
                {"game", &Update<GameLogic>},
                {"table", &Update<AnimationManager>},
                {"audio", &Update<TessaronAudioManager>},
            },
        .kept =
            {
                {"session", {&argApp, &App::SaveSession}, {&argApp, &App::LoadSession}},
                {"start-up prompts", {&argApp, &App::SavePrompts}, {&argApp, &App::LoadPrompts}},
                Keep<KRTABTestManager>("trials"),
                Keep<KRTAnalyticsManager>("analytics"),
                Keep<KRTUserDataRightsManager>("player's rights"),
                Keep<KRTAdManager>("ads"),
                {"settings",
                 {&settings, &TessaronUserSettings::SaveMyData},
                 {&settings, &TessaronUserSettings::LoadMyData}},
                Keep<QDZProgressionManager>("progression"),
                {"statistics",
                 {&statistics, &TessaronStatistics::SaveMyData},
                 {&statistics, &TessaronStatistics::LoadMyData}},
                Keep<TessaronAvatarManager>("avatars"),
                Keep<QDZLeaguesManager>("leagues"),
                Keep<GameLogic>("game"),
                {"rating", {&argApp, &App::SaveRater}, {&argApp, &App::LoadRater}},
                Keep<QDZCrossPromoManager>("cross-promotion"),
                {"update prompt", {&argApp, &App::SaveUpdatePrompt}, {&argApp, &App::LoadUpdatePrompt}},
            },
    };
}

}  // namespace Tessaron
