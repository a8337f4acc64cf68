#include "services/shell/standard_app_manager.h"

#include "app/ad_services.h"
#include "app/app_session_info.h"
#include "app/device.h"
#include "app/firebase_crashlytics.h"
#include "app/launch_links.h"
#include "app/save_files.h"
#include "app/social_manager.h"
#include "app/timer_manager.h"
#include "foundation/text_functions.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/base/clock.h"
#include "platform/files/preferences.h"
#include "screens/loading_screen_controller.h"
#include "screens/weekly_events.h"
#include "services/abtests/ab_test_manager.h"
#include "services/analytics/analytics_manager.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/notifications/notification_manager.h"
#include "services/shell/link_manager.h"
#include "tween/tween_manager.h"
#include "ui/message_box_config.h"
#include "ui/ui_manager.h"

#include <cmath>

namespace QDZ {

namespace {

constexpr const char* HAS_EVER_PERFORMED_ATT_PROMPT_STARTUP_DELAY_KEY = "HasEverWaitedForAdParams";
constexpr const char* UNTOLD_PUT_ASIDE_SAVE_KEY = "UntoldPutAsideSave";
constexpr const char* AD_PARAMS_KEY_LOW_MEMORY_FEATURE_THRESHOLD = "LowMemoryFeatureThreshold";
constexpr float DEFAULT_LOW_MEMORY_FEATURE_THRESHOLD = 4.0f;  // in gigabytes
constexpr float NUM_MB_IN_GB = 1024.0f;

std::string UrlParam(const char* argName, const std::string& argUrl) {
    return KRTUtil::GetUrlParamByName(argName, argUrl).value_or("");
}

bool HandleLinkIn(KRTLinkManager::HandlingContext argContext) {
    return KRTLinkManager::instance && KRTLinkManager::instance->AttemptHandleLink(argContext);
}

}  // namespace

void QDZStandardAppManager::RegisterInstance() {
    KRTAppManager::RegisterInstance();
    if (instance == this) qdzInstance = this;
}

// --- First update ---

void QDZStandardAppManager::InitializeABTestManager() {
    KRTABTestManager* tests = KRTABTestManager::instance.Get();
    if (!tests) return;
    tests->DoFirstUpdate();
    tests->InitializeTests(KRTAppSessionInfo::instance.IsFreshInstall());
}

void QDZStandardAppManager::RegisterForAnalytics() {
    if (KRTAnalyticsManager* analytics = KRTAnalyticsManager::instance.Get()) {
        analytics->RegisterCallbackOnInitialization({this, &QDZStandardAppManager::OnAllAnalyticsInitialized});
    }
}

void QDZStandardAppManager::OnAllAnalyticsInitialized() {
    const std::string id = KRTAnalyticsManager::instance->TreasureDataUuid();
    if (!id.empty()) KRTFirebaseCrashlytics::SetCustomKey("TD_UUID", id);
}

void QDZStandardAppManager::RegisterForAdParams() {
    KRTIAdServices::WhenParamsReady({this, &QDZStandardAppManager::HandleAdParamsReady});
}

void QDZStandardAppManager::RegisterFrameRateLimiterBlockers() {
    if (KRTTweenManager* tweens = KRTTweenManager::instance.Get()) {
        FrameRateLimiter().AddFrameRateLimiterBlocker({tweens, &KRTTweenManager::AreBlockFrameRateTweenersActive});
    }
    FrameRateLimiter().AddFrameRateLimiterBlocker([] { return Clock().HasJustMoved(); });
}

void QDZStandardAppManager::OnFirstUpdateFinished() {
    KRTAppManager::OnFirstUpdateFinished();
    if (ThePreferences().Has(UNTOLD_PUT_ASIDE_SAVE_KEY)) ScheduleSaveWarning();
    hasEverPerformedATTPromptStartupDelay = true;  // set last, because listeners of that event still need the old value
}

// --- Prompts ---

bool QDZStandardAppManager::ShowStartupPrompts() {
    if (KRTTimerManager* timers = KRTTimerManager::instance.Get()) {
        timers->StartFrameTimer(1, {this, [](KRTTimerBase&) { HandleLinkIn(KRTLinkManager::AfterStartupPrompts); }});
    }
    if (KRTAppSessionInfo::instance.IsFreshInstall()) return false;
    return termsOfServicePrompt.AttemptToShow() || HandleLinkIn(KRTLinkManager::InterruptStartupPrompts);
}

void QDZStandardAppManager::AttemptToShowStartupPrompts() {
    if (FirstUpdatePerformed()) {
        ShowStartupPrompts();
    } else if (KRTTimerManager* timers = KRTTimerManager::instance.Get()) {
        timers->StartFrameTimer(1, {this, [this](KRTTimerBase&) { ShowStartupPrompts(); }});
    }
}

bool QDZStandardAppManager::AttemptToShowWeeklyEventStartupPrompts() {
    QDZIWeeklyEvents* events = QDZIWeeklyEvents::instance.Get();
    return events && (events->AttemptToShowStartupPrompt() || events->AttemptToShowEndEventPrompt() ||
                      events->AttemptToShowWeeklyEventsEndingSoonPopup());
}

void QDZStandardAppManager::SavePrompts(KRTIStorageWriter& argWriter) {
    userTrackingPopup.SaveMyData(argWriter);
    termsOfServicePrompt.SaveMyData(argWriter);
    argWriter.SetBool(HAS_EVER_PERFORMED_ATT_PROMPT_STARTUP_DELAY_KEY, hasEverPerformedATTPromptStartupDelay);
}

void QDZStandardAppManager::LoadPrompts(KRTIStorageReader& argReader) {
    userTrackingPopup.LoadMyData(argReader);
    termsOfServicePrompt.LoadMyData(argReader);
    if (KRTAppSessionInfo::instance.IsFreshInstall()) termsOfServicePrompt.OnFreshInstall();
    hasEverPerformedATTPromptStartupDelay = argReader.GetBool(HAS_EVER_PERFORMED_ATT_PROMPT_STARTUP_DELAY_KEY, false);
}

// --- Signing in ---

void QDZStandardAppManager::AuthenticateUserIfScheduled(bool argAuthenticateFromLaunch, float argDelay) {
    const KRTSocialManager* social = KRTSocialManager::instance.Get();
    KRTTimerManager* timers = KRTTimerManager::instance.Get();
    if (!userAuthenticationScheduled || !social || !social->SocialEnabled() || !timers) return;
    userAuthenticationScheduled = false;
    timers->StartCountdownTimer(argDelay, {this, [=](KRTTimerBase&) {
                                               if (!KRTSocialManager::instance) return;
                                               KRTSocialManager::instance->AuthenticateUser(nullptr,
                                                                                            argAuthenticateFromLaunch);
                                           }});
}

// --- Back key ---

void QDZStandardAppManager::OnAndroidBackButtonPressed() {
    if (KRTIAdServices::IsAdShowing()) return;  // the ad handles the key
    KRTUIManager* ui = KRTUIManager::instance.Get();
    if (ui && (ui->IsViewAnimating() || ui->OnAndroidBackButtonPressed())) return;
    KRTAppManager::OnAndroidBackButtonPressed();
}

// --- Links ---

void QDZStandardAppManager::OnDeepLinkActivated(const std::string& argLink) {
    if (KRTUtil::IsValidLaunchUrl(argLink) && KRTLinkManager::instance)
        KRTLinkManager::instance->OnLinkReceived(argLink);
}

void QDZStandardAppManager::LaunchUrl(const std::string& argLaunchUrl) {
    KRTAppManager::LaunchUrl(argLaunchUrl);
    if (KRTABTestManager* tests = KRTABTestManager::instance.Get(); tests && KRTUtil::IsValidLaunchUrl(argLaunchUrl)) {
        tests->HandleLaunchUrl(UrlParam("abtest", argLaunchUrl), UrlParam("abbucket", argLaunchUrl));
    }
    const std::string code = UrlParam("brst", argLaunchUrl), hash = UrlParam("brsth", argLaunchUrl);
    if (!QDZIWeeklyEvents::instance || code.empty() || hash.empty()) return;
    pendingWeeklyEventsBadgeCollectionRestoreCode = code;
    pendingWeeklyEventsBadgeCollectionRestoreHash = hash;
    if (FirstUpdatePerformed()) AttemptPendingRestore();
}

void QDZStandardAppManager::AttemptPendingRestore() {
    const std::string code = std::exchange(pendingWeeklyEventsBadgeCollectionRestoreCode, {});
    const std::string hash = std::exchange(pendingWeeklyEventsBadgeCollectionRestoreHash, {});
    if (!QDZIWeeklyEvents::instance || code.empty()) return;
    QDZIWeeklyEvents::instance->AttemptBadgeCollectionRestoreFromUrl(code, hash);
}

// --- Saves ---

void QDZStandardAppManager::OnSavingFails() {
    isSavingFailureUnreported = true;
    ScheduleSaveWarning();
}

void QDZStandardAppManager::OnSaveRestored() {
    ThePreferences().Delete(UNTOLD_PUT_ASIDE_SAVE_KEY);
}

void QDZStandardAppManager::HandleSaveLoadFailure(const std::string& argFailType, const std::string& argFailDesc) {
    KRTAppManager::HandleSaveLoadFailure(argFailType, argFailDesc);
    if (argFailType.starts_with("FileSave")) {
        isWritingRefused =
            argFailType == KRTFileSaveLoad::ACCESS_FAILURE || argFailType == KRTFileSaveLoad::PERMISSION_FAILURE;
    }
    // If the game continues from an earlier save, the player is not informed.
    if (argFailType != KRTFileSaveLoad::PUT_ASIDE_FAILURE || !KRTAppSessionInfo::instance.IsFreshInstall()) return;
    ThePreferences().SetInt(UNTOLD_PUT_ASIDE_SAVE_KEY, 1);  // kept for the next start, in case the program is closing
    ScheduleSaveWarning();
}

void QDZStandardAppManager::ScheduleSaveWarning() {
    KRTTimerManager* timers = KRTTimerManager::instance.Get();
    if (isSaveWarningScheduled || !timers) return;
    isSaveWarningScheduled = true;
    timers->StartCountdownTimer(1.0f, {this, [this](KRTTimerBase&) {
                                           isSaveWarningScheduled = false;
                                           ShowSaveWarning();
                                       }});
}

void QDZStandardAppManager::ShowSaveWarning() {
    KRTUIManager* ui = KRTUIManager::instance.Get();
    if (!ui) return;
    if (QDZLoadingScreenController::IsLoadingScreenVisible() || ui->IsViewDisplayed()) return ScheduleSaveWarning();
    const bool isFailure = std::exchange(isSavingFailureUnreported, false);
    if (!isFailure) ThePreferences().Delete(UNTOLD_PUT_ASIDE_SAVE_KEY);
    const LocKey title = isFailure ? LocKey::QDZ_SAVING_FAILS_TITLE : LocKey::QDZ_SAVE_PUT_ASIDE_TITLE;
    const LocKey body = !isFailure         ? LocKey::QDZ_SAVE_PUT_ASIDE_BODY
                        : isWritingRefused ? LocKey::QDZ_SAVING_REFUSED_BODY
                                           : LocKey::QDZ_SAVING_FAILS_BODY;
    ui->ShowMessageBox({.headerText = LocStringExtentions::Get(title),
                        .bodyText = LocStringExtentions::Get(body),
                        .iconResourceName = "img_messagebox_warning",
                        .button1Text = LocStringExtentions::Get(LocKey::QDZ_OK),
                        .button1Color = message_box::kBlue});
    if (isFailure && ThePreferences().Has(UNTOLD_PUT_ASIDE_SAVE_KEY)) ScheduleSaveWarning();
}

// --- Others ---

FileResult QDZStandardAppManager::DeleteThirdPartyData() {
    if (KRTNotificationManager::instance) KRTNotificationManager::instance->ClearAllLocalNotifications();
    return FileResult::FirstFailure({KRTAppManager::DeleteThirdPartyData(), QDZCrossPromoManager::DeleteFiles()});
}

bool QDZStandardAppManager::DoesDeviceMeetMemoryFeatureThreshold() const {
    const float gigabytes =
        StringExtensions::ToFloat(KRTIAdServices::ParamString(AD_PARAMS_KEY_LOW_MEMORY_FEATURE_THRESHOLD, ""),
                                  DEFAULT_LOW_MEMORY_FEATURE_THRESHOLD);
    return static_cast<float>(KRTUtil::GetDeviceRAMSize()) >= std::nearbyint(gigabytes * NUM_MB_IN_GB);
}

}  // namespace QDZ
