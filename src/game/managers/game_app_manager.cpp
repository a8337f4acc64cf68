#include "game/managers/game_app_manager.h"

#include "app/ad_services.h"
#include "app/app_install_checker.h"
#include "app/app_screen_manager.h"
#include "app/app_session_info.h"
#include "app/user_device_info.h"
#include "foundation/json.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_ad_manager_delegate.h"
#include "game/managers/game_statistics.h"
#include "game/managers/user_settings.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/leagues/leagues_manager.h"
#include "meta/progression/progression_manager.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/files/preferences.h"
#include "screens/text_hints_loader.h"
#include "services/ads/ad_manager.h"
#include "services/analytics/analytics_manager.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/net/server_time_manager.h"
#include "services/notifications/notification_manager.h"
#include "services/privacy/user_data_rights_manager.h"
#include "services/shell/app_rater_ui_provider.h"
#include "ui/ui_manager.h"

namespace Tessaron {

namespace {

using Events = TessaronAnalyticsEvents;

constexpr int kDaysBetweenRatingPrompts = 3;
constexpr int kDaysBetweenRatingCycles = 365;
constexpr double kDaysBeforeFirstPromotion = 1.0;

template <typename Event>
void LogEvent() {
    KRTIEventLog::Log<Event>();
}

bool IsUnderCalifornianLaw() {
    return KRTIUserDataRights::Designation() == UserDataRightsDesignation::CCPA;
}

// Returns the data of the notification that has started the program, and removes it from the start intent, so that it
// is logged only once.
std::string TakeNotificationData() {
    try {
        const BridgeValue::Object intent = bridge::CurrentActivity()->Call("getIntent").AsObject();
        const std::string data = intent ? intent->Call("getStringExtra", {"data"}).AsText() : "";
        if (!data.empty()) intent->Call("removeExtra", {"data"});
        return data;
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Cannot read the start intent: {0}", failure.what());
        return "";
    }
}

}  // namespace

void TessaronAppManager::RegisterInstance() {
    QDZStandardAppManager::RegisterInstance();
    if (instance == this) gameInstance = this;
}

std::string TessaronAppManager::GetAppTitle() const {
    return LocStringExtentions::Get(LocKey::TESSARON_APP_NAME);
}
std::string TessaronAppManager::GetAppStoreID() const {
    return TheDevice().package;
}

// --- Start ---

void TessaronAppManager::StartApplication() {
    QDZStandardAppManager::StartApplication();
    appRater.emplace(GetAppStoreID(), std::make_unique<QDZStandardAppRaterUIProvider>());
    appRater->SetupWithListOfPromptDays(kDaysBetweenRatingPrompts, kDaysBetweenRatingCycles, {3, 7, 14});
    appRater->onShowingCallback = &LogEvent<Events::AppReviewPromptShown>;
    appRater->onRatedCallback = &LogEvent<Events::AppReviewPromptRated>;
    appRater->onRemindCallback = &LogEvent<Events::AppReviewPromptRemind>;
    appRater->onNoRateCallback = &LogEvent<Events::AppReviewPromptNoRate>;
}

void TessaronAppManager::OnFreshInstall() {
    QDZStandardAppManager::OnFreshInstall();
    if (appRater) appRater->Reset(KRTDateTime::Now());
    LogEvent<Events::NewUserInstall>();
}

bool TessaronAppManager::HasFinishedGame(KRTIStorageReader& argReader) const {
    TessaronStatistics saved;
    saved.LoadMyData(argReader);
    return saved.numGamesEverWon > 0 || std::ranges::any_of(kGameTypes, [&](GameType type) {
               return saved.GetNumberOfGamesCompletedByGameType(type) > 0;
           });
}

void TessaronAppManager::InitializeAds() {
    KRTAdManager* ads = KRTAdManager::instance.Get();
    if (!ads) return;
    ads->DoFirstUpdate();
    ads->InitializeAds(true, std::make_unique<TessaronAdManagerAppDelegate>());
    ads->SetAdAudioEnabled(TessaronUserSettings::instance.areSoundsEnabled);
}

void TessaronAppManager::CreateComeBackNotifications() {
    if (KRTNotificationManager::instance) comeBackNotifications.emplace(GetAppTitle());
}

void TessaronAppManager::InitializeCrossPromotion() {
    QDZCrossPromoManager* promotions = QDZCrossPromoManager::instance.Get();
    if (!promotions) return;
    promotions->DoFirstUpdate();
    KRTAnalyticsManager* analytics = KRTAnalyticsManager::instance.Get();
    if (!analytics) return promotions->Initialize("");
    analytics->GetTreasureDataUdidAsync({promotions, &QDZCrossPromoManager::Initialize});
}

void TessaronAppManager::SendStartAnalyticsEvent() {
    KRTIEventLog::Log<Events::Start>(TessaronStatistics::instance.numGamesEverDealt,
                                     KRTAppInstallChecker::GetAppInstallFlags());
}

void TessaronAppManager::StartPerformanceMonitor() {
    performanceMonitor.emplace(FrameRateLimiter());
    performanceMonitor->OnDevicePerformanceLow += {this, &TessaronAppManager::HandleDevicePerformanceLow};
    KRTIAdServices::WhenParamsReady({&*performanceMonitor, &KRTPerformanceMonitor::OnAdParamsReady});
}

void TessaronAppManager::HandleDevicePerformanceLow() {
    if (isGameInProgress())
        KRTIEventLog::Log<Events::BadAd>(KRTAdManager::instance ? KRTAdManager::instance->GetCachedAdInfo() : "");
}

void TessaronAppManager::HandleAdParamsReady() {
    QDZStandardAppManager::HandleAdParamsReady();
    ThePreferences().SetText(QDZTextHintsLoader::HintsTextKey,
                             KRTIAdServices::ParamString(QDZTextHintsLoader::AdParamsHintKey, ""));
}

// --- Prompts ---

bool TessaronAppManager::ShowStartupPrompts() {
    if (QDZStandardAppManager::ShowStartupPrompts()) return true;
    if (KRTAppSessionInfo::instance.IsFreshInstall()) return false;
    // Another view may be visible, such as the help for new players.
    const bool isFree = !KRTUIManager::instance || !KRTUIManager::instance->WillAnyViewBeShowing();
    return (isFree && ShowBurstPromotion()) || updateAppPrompt.AttemptToShow();
}

bool TessaronAppManager::ShowBurstPromotion() {
    QDZCrossPromoManager* promotions = QDZCrossPromoManager::instance.Get();
    const TimeSpan age = KRTDateTime::Now() - KRTAppSessionInfo::instance.FreshInstallDateTime();
    if (!promotions || age.TotalDays() < kDaysBeforeFirstPromotion || !promotions->IsCpxBurstConfigured()) return false;
    const KRTServerTimeManager* server = KRTServerTimeManager::instance.Get();
    return promotions->DisplayBurstPromotionForDate(server ? server->CurrentTime() : KRTDateTime::Now());
}

void TessaronAppManager::RefreshComeBackNotifications() {
    if (comeBackNotifications) comeBackNotifications->RefreshComeBackNotifications();
}

FileResult TessaronAppManager::DeleteThirdPartyData() {
    comeBackNotifications.reset();  // otherwise remote parameters that arrive later would schedule new ones
    return QDZStandardAppManager::DeleteThirdPartyData();
}

void TessaronAppManager::PrepareAppRater() {
    if (appRater) appRater->PrepareRaterIfNeeded();
}

bool TessaronAppManager::AttemptToShowAppRater() {
    return StoreReviewService::instance && appRater && appRater->Show();
}

// --- The player's rights ---

void TessaronAppManager::InitializeUserDataRightsManager() {
    KRTUserDataRightsManager* rights = KRTUserDataRightsManager::instance.Get();
    if (!rights) return;
    rights->DoFirstUpdate();
    rights->onConsentAcknowledged.Resubscribe({this, &TessaronAppManager::HandleConsentAcknowledged});
    rights->onPortabilityRequestSubmitted.Resubscribe({this, &TessaronAppManager::HandlePortabilityRequestSubmitted});
    rights->onCaliforniaRightsSettingChanged.Resubscribe(
        {this, &TessaronAppManager::HandleCaliforniaRightsSettingChanged});
    if (KRTAnalyticsManager* analytics = KRTAnalyticsManager::instance.Get()) {
        analytics->RegisterCallbackOnInitialization({this, &TessaronAppManager::HandleAnalyticsInitialized});
    }
}

void TessaronAppManager::HandleAnalyticsInitialized() {
    KRTUserDeviceInfo::GetAdvertisingIdAsync({this, &TessaronAppManager::HandleAdvertisingId});
}

void TessaronAppManager::HandleAdvertisingId(const std::string&) {
    KRTUserDataRightsManager* rights = KRTUserDataRightsManager::instance.Get();
    KRTAnalyticsManager* analytics = KRTAnalyticsManager::instance.Get();
    if (!rights || !analytics) return;
    rights->RegisterUserDataIdentifierProvider(&KRTUserDeviceInfo::AddDeviceIdentifiersToDictionary);
    rights->RegisterUserDataIdentifierProvider({analytics, &KRTAnalyticsManager::RegisterUserIdentifiers});
    rights->Initialize([](bool) {});
}

void TessaronAppManager::HandleConsentAcknowledged(bool argHasDeniedFirst) {
    if (IsUnderCalifornianLaw()) return LogEvent<Events::CcpaConfirm>();
    KRTIEventLog::Log<Events::GdprConfirm>(argHasDeniedFirst);
}

void TessaronAppManager::HandlePortabilityRequestSubmitted() {
    IsUnderCalifornianLaw() ? LogEvent<Events::CcpaPortabilitySubmit>() : LogEvent<Events::GdprPortabilitySubmit>();
}

void TessaronAppManager::HandleCaliforniaRightsSettingChanged() {
    KRTIEventLog::Log<Events::CCPAStatusChange>(KRTUserDataRightsManager::instance->HasUserOptedOut());
}

// --- Pause, links, screen ---

void TessaronAppManager::OnPause() {
    QDZStandardAppManager::OnPause();
    if (KRTAnalyticsManager::instance) KRTAnalyticsManager::instance->OnAppPause();
    if (QDZCrossPromoManager::instance) QDZCrossPromoManager::instance->HandleAppPause(true);
}

void TessaronAppManager::OnResume() {
    QDZStandardAppManager::OnResume();
    if (KRTAnalyticsManager::instance) KRTAnalyticsManager::instance->OnAppResume();
    if (QDZCrossPromoManager::instance) QDZCrossPromoManager::instance->HandleAppPause(false);
    LockOrientationAsNeeded();
    HandleLaunchFromNotification();
}

void TessaronAppManager::LaunchSource(const std::string& argLaunchSource) {
    QDZStandardAppManager::LaunchSource(argLaunchSource);
    KRTIEventLog::Log<Events::LaunchSource>(argLaunchSource);
}

void TessaronAppManager::LaunchUrl(const std::string& argLaunchUrl) {
    QDZStandardAppManager::LaunchUrl(argLaunchUrl);
    if (QDZLeaguesManager::instance) QDZLeaguesManager::instance->AttemptRestoreFromUrl(argLaunchUrl);
    if (QDZProgressionManager::instance) QDZProgressionManager::instance->AttemptRestoreFromUrl(argLaunchUrl);
}

void TessaronAppManager::HandleLaunchFromNotification() {
    const std::string data = TakeNotificationData();
    if (data.empty()) return;
    const std::optional<Json> note = Json::Parse(data);
    if (!note || !note->IsObject())
        return KRTLogger::LogError("The data of the notification that started the game is not valid");
    if (const Json* day =
            note->Find(QDZAdParamAndroidComeBackNotificationProvider::COMEBACK_NOTIFICATION_DAY_ID_FIELD)) {
        KRTIEventLog::Log<Events::ComebackNotification>(day->AsInteger());
    }
}

void TessaronAppManager::LockOrientationAsNeeded() {
    KRTAppScreenManager* screen = KRTAppScreenManager::instance.Get();
    if (!screen) return;
    using Lock = KRTAppScreenManager::ScreenOrientationLock;
    screen->LockScreenOrientation(screen->IsTablet() ? TessaronUserSettings::instance.screenOrientationLock
                                                     : Lock::Portrait);
}

// --- Saving ---

void TessaronAppManager::HandleSaveLoadFailure(const std::string& argFailType, const std::string& argFailDesc) {
    QDZStandardAppManager::HandleSaveLoadFailure(argFailType, argFailDesc);
    KRTIEventLog::Log<Events::LoadFailure>(argFailType, argFailDesc);
}

void TessaronAppManager::SaveRater(KRTIStorageWriter& argWriter) {
    if (appRater) appRater->SaveMyData(argWriter);
}

void TessaronAppManager::LoadRater(KRTIStorageReader& argReader) {
    if (appRater) appRater->LoadMyData(argReader);
}

}  // namespace Tessaron
