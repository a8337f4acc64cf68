#include "main/steps.h"

#include "app/thread_manager.h"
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
#include "ui/screen_steps.h"

namespace Tessaron {

namespace {

using App = TessaronAppManager;
using Steps = KRTAppSteps;

// Returns the lists joined in this order.
template <typename Step>
std::vector<Step> Joined(std::vector<Step> argFirst, const std::vector<Step>& argThen,
                         const std::vector<Step>& argLast = {}) {
    argFirst.insert(argFirst.end(), argThen.begin(), argThen.end());
    argFirst.insert(argFirst.end(), argLast.begin(), argLast.end());
    return argFirst;
}

}  // namespace

KRTAppSteps ListSteps(TessaronAppManager& argApp) {
    TessaronUserSettings& settings = TessaronUserSettings::instance;
    TessaronStatistics& statistics = TessaronStatistics::instance;
    const Steps screens = ScreenSteps();
    return {
        .firstUpdate = Joined<Steps::Start>(
            {
                {"saved state", {&argApp, &App::LoadApplicationState}},
                {"trials", {&argApp, &App::InitializeABTestManager}, &Steps::InstanceOf<KRTABTestManager>},
            },
            screens.firstUpdate,
            {
                {"crash reports", {&argApp, &App::RegisterForAnalytics}},
                {"frame rate", {&argApp, &App::StartFrameRateLimiter}},
                {"remote parameters", {&argApp, &App::RegisterForAdParams}},
                {"player's rights",
                 {&argApp, &App::InitializeUserDataRightsManager},
                 &Steps::InstanceOf<KRTUserDataRightsManager>},
                Steps::First<KRTAnalyticsManager>("analytics"),
                {"ads", {&argApp, &App::InitializeAds}, &Steps::InstanceOf<KRTAdManager>},
                Steps::First<KRTNotificationManager>("notifications"),
                {"invitations to come back", {&argApp, &App::CreateComeBackNotifications}},
                Steps::First<QDZProgressionManager>("progression"),
                Steps::First<TessaronAudioManager>("audio"),
                Steps::First<KRTThreadManager>("other threads"),
                {"cross-promotion",
                 {&argApp, &App::InitializeCrossPromotion},
                 &Steps::InstanceOf<QDZCrossPromoManager>},
                {"counting the start", {&argApp, &App::SendStartAnalyticsEvent}},
                Steps::First<TessaronAvatarManager>("avatars"),
                Steps::First<QDZLeaguesManager>("leagues"),
                Steps::First<BotManager>("bots"),
                Steps::First<GameLogic>("game"),
                Steps::First<KRTCustomerServiceManager>("support"),
                {"performance monitor", {&argApp, &App::StartPerformanceMonitor}},
                {"start-up prompts", {&argApp, &App::ShowStartupPrompts}},
                {"orientation", {&argApp, &App::LockOrientationAsNeeded}},
            }),
        .frame = Joined<Steps::Frame>(
            screens.frame,
            {
                {"frame rate", {&argApp.FrameRateLimiter(), &KRTFrameRateLimiter::DoUpdate}},
                {"measured frame rate", {&argApp.FrameRateTracker(), &KRTFrameRateTracker::DoUpdate}},
                Steps::Update<KRTThreadManager>("other threads"),
                Steps::Update<KRTAnalyticsManager>("analytics"),
                Steps::Update<QDZLeaguesManager>("leagues"),
                Steps::Update<GameLogic>("game"),
                Steps::Update<AnimationManager>("table"),
                Steps::Update<TessaronAudioManager>("audio"),
            }),
        .savedParts =
            {
                {"session", {&argApp, &App::SaveSession}, {&argApp, &App::LoadSession}},
                {"start-up prompts", {&argApp, &App::SavePrompts}, {&argApp, &App::LoadPrompts}},
                Steps::SaveAndLoad<KRTABTestManager>("trials"),
                Steps::SaveAndLoad<KRTAnalyticsManager>("analytics"),
                Steps::SaveAndLoad<KRTUserDataRightsManager>("player's rights"),
                Steps::SaveAndLoad<KRTAdManager>("ads"),
                {"settings",
                 {&settings, &TessaronUserSettings::SaveMyData},
                 {&settings, &TessaronUserSettings::LoadMyData}},
                Steps::SaveAndLoad<QDZProgressionManager>("progression"),
                {"statistics",
                 {&statistics, &TessaronStatistics::SaveMyData},
                 {&statistics, &TessaronStatistics::LoadMyData}},
                Steps::SaveAndLoad<TessaronAvatarManager>("avatars"),
                Steps::SaveAndLoad<QDZLeaguesManager>("leagues"),
                Steps::SaveAndLoad<GameLogic>("game"),
                {"rating", {&argApp, &App::SaveRater}, {&argApp, &App::LoadRater}},
                Steps::SaveAndLoad<QDZCrossPromoManager>("cross-promotion"),
                {"update prompt", {&argApp, &App::SaveUpdatePrompt}, {&argApp, &App::LoadUpdatePrompt}},
            },
    };
}

}  // namespace Tessaron
