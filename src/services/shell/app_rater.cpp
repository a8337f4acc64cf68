#include "services/shell/app_rater.h"

#include "app/ad_services.h"
#include "app/device.h"
#include "foundation/logger.h"

namespace KRT {

namespace {

constexpr const char* kStartDate = "AppRater_StartDate";
constexpr const char* kNumPromptsShown = "AppRater_NumPromptsShown";
constexpr const char* kLastPromptShownDate = "AppRater_LastPromptShownDate";
constexpr const char* kDontShowAgain = "AppRater_DontShowAgain";
constexpr const char* kRated = "AppRater_Rated";

constexpr double kSecondsBetweenRequests = 30.0;

}  // namespace

KRTAppRater::KRTAppRater(std::string argAppStoreID, std::unique_ptr<KRTIAppRaterUIProvider> argUIProvider)
    : appStoreID(std::move(argAppStoreID)), uiProvider(std::move(argUIProvider)) {
    KRTIAdServices::WhenParamsReady({this, &KRTAppRater::OnAdParamsReady});
}

void KRTAppRater::SetupWithListOfPromptDays(int argDaysBetweenPrompts, int argDaysBetweenCycles,
                                            std::vector<int> argPromptDaysList) {
    daysBetweenPrompts = argDaysBetweenPrompts;
    daysBetweenCycles = argDaysBetweenCycles;
    promptDaysList = std::move(argPromptDaysList);
}

void KRTAppRater::Reset(DateTime argStartDateTime) {
    startDateTime = argStartDateTime;
    numPromptsShown = 0;
    lastPromptShownDateTime = DateTime::kMinValue;
    dontShowAgain = rated = false;
}

void KRTAppRater::OnAdParamsReady() {
    isGoogleReviewsEnabledByAdParams = !KRTIAdServices::ParamBool("DisableGPReviewSDK", false);
}

bool KRTAppRater::IsGoogleReviewsSupported() const {
    return StoreReviewService::instance && isGoogleReviewsEnabledByAdParams &&
           KRTUtil::GetAndroidSDKLevel() >= ANDROID_GOOGLE_REVIEW_VERSION;
}

// --- Schedule ---

void KRTAppRater::CheckForNewCycle(DateTime argNow) {
    if (lastPromptShownDateTime == DateTime::kMinValue) return;
    if ((argNow - lastPromptShownDateTime).TotalDays() >= daysBetweenCycles) Reset(argNow);
}

bool KRTAppRater::ShouldShowNow(DateTime argNow) const {
    if (rated || dontShowAgain) return false;
    const int today = (argNow - startDateTime).Days();
    for (auto day = promptDaysList.rbegin(); day != promptDaysList.rend(); ++day) {
        if (*day > today) continue;
        if (*day == -1) return false;
        if (numPromptsShown == 0) return true;
        const bool hasHadItsPrompt = (lastPromptShownDateTime - startDateTime).Days() >= *day;
        return !hasHadItsPrompt && (argNow - lastPromptShownDateTime).Days() >= daysBetweenPrompts;
    }
    return false;
}

bool KRTAppRater::Show(DateTime argCurrDateTime) {
    CheckForNewCycle(argCurrDateTime);
    if (!ShouldShowNow(argCurrDateTime)) return false;
    DoShow(argCurrDateTime);
    return true;
}

void KRTAppRater::DoShow(DateTime argNow) {
    lastPromptShownDateTime = argNow;
    ++numPromptsShown;
    onShowingCallback();
    if (!IsGoogleReviewsSupported()) return ShowInGamePrompt();
    PreloadGooglePlayReviewIfNeeded();
    if (isPreloading) {
        showsWhenLoaded = true;
    } else {
        ShowReviewFlow();
    }
}

// --- The store's dialog ---

void KRTAppRater::PrepareRaterIfNeeded() {
    const DateTime now = KRTDateTime::Now();
    CheckForNewCycle(now);
    if (ShouldShowNow(now)) PreloadGooglePlayReviewIfNeeded();
}

void KRTAppRater::PreloadGooglePlayReviewIfNeeded() {
    const DateTime now = KRTDateTime::UtcNow();
    if (!IsGoogleReviewsSupported() || reviewFlow || isPreloading) return;
    if ((now - googlePlayReviewRequestTime).TotalSeconds() <= kSecondsBetweenRequests) return;
    googlePlayReviewRequestTime = now;
    isPreloading = true;
    StoreReviewService::instance->RequestFlow({this, &KRTAppRater::HandleReviewFlow});
}

void KRTAppRater::HandleReviewFlow(const StoreReviewFlow& argFlow) {
    reviewFlow = argFlow;
    isPreloading = false;
    if (std::exchange(showsWhenLoaded, false)) ShowReviewFlow();
}

void KRTAppRater::ShowReviewFlow() {
    const std::optional<StoreReviewFlow> flow = std::exchange(reviewFlow, std::nullopt);
    if (!flow) {
        KRTLogger::LogError("Google In-App rater request missing!. Running fallback.");
    } else if (!flow->error.empty()) {
        KRTLogger::LogErrorFormat("Error requesting Google In-App Rater: {0}. Running fallback.", flow->error);
    } else {
        StoreReviewService::instance->LaunchFlow(flow->info, {this, &KRTAppRater::HandleReviewDone});
        return;
    }
    ShowInGamePrompt();
}

// The store does not report whether the player has rated the game.
void KRTAppRater::HandleReviewDone(const std::string& argError) {
    if (argError.empty()) return;
    KRTLogger::LogErrorFormat("Unable to Launch Google In-App Rater: {0}. Running fallback.", argError);
    ShowInGamePrompt();
}

// --- The game's dialog ---

void KRTAppRater::ShowInGamePrompt() {
    if (uiProvider) uiProvider->ShowInGameAppRaterPrompt({this, &KRTAppRater::OnInAppPromptDismissed});
}

void KRTAppRater::OnInAppPromptDismissed(bool argWasRated, bool argDontShowAgain) {
    rated = argWasRated;
    dontShowAgain = argDontShowAgain;
    onDismissedCallback();
    if (argWasRated) {
        onRatedCallback();
        if (!appStoreID.empty()) KRTUtil::LaunchAppStorePage(appStoreID);
    } else {
        (argDontShowAgain ? onNoRateCallback : onRemindCallback)();
    }
}

// --- Saving ---

void KRTAppRater::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetDateTime(kStartDate, startDateTime);
    argWriter.SetInt(kNumPromptsShown, numPromptsShown);
    argWriter.SetDateTime(kLastPromptShownDate, lastPromptShownDateTime);
    argWriter.SetBool(kDontShowAgain, dontShowAgain);
    argWriter.SetBool(kRated, rated);
}

void KRTAppRater::LoadMyData(KRTIStorageReader& argReader) {
    startDateTime = argReader.GetDateTime(kStartDate, KRTDateTime::Now());
    numPromptsShown = argReader.GetInt(kNumPromptsShown, 0);
    lastPromptShownDateTime = argReader.GetDateTime(kLastPromptShownDate, DateTime::kMinValue);
    dontShowAgain = argReader.GetBool(kDontShowAgain, false);
    rated = argReader.GetBool(kRated, false);
}

}  // namespace KRT
