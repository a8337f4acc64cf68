#include "services/ads/ad_manager.h"

#include "app/app_manager.h"
#include "app/conversion_events.h"
#include "app/device.h"
#include "app/user_data_rights.h"
#include "foundation/logger.h"
#include "platform/base/clock.h"
#include "platform/base/main_thread.h"
#include "platform/device/profile.h"
#include "platform/scene/template.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <array>

namespace KRT {

namespace {

constexpr const char* kDemographicAds = "ADMANAGER_demo_ads_enabled";
constexpr const char* kMinTimeAfterReward = "minAdTimeAfterRV";  // also the name of the remote parameter
constexpr const char* kLastTimeRewarded = "lastTimeRewarded";

constexpr float kSecondsBetweenChecks = 1.0f;
constexpr int kMaxChecks = 60;

constexpr float kSecondsBetweenIdPolls = 1.0f;
constexpr int kMaxIdPolls = 10;

// Returns a callback that calls argMethod on the main thread in the next frame. The library raises events on its own
// thread, or even during a call to it, before the caller is ready for them.
template <typename Manager, typename... Args>
Callback<void(Args...)> InNextFrame(Manager* argManager, void (Manager::*argMethod)(Args...)) {
    return [manager = Ref(argManager), argMethod](Args... argArgs) {
        main_thread::Post([=] {
            if (manager) (manager.Get()->*argMethod)(argArgs...);
        });
    };
}

// Returns false for the publisher's own ads.
bool IsPaid(const std::string& argNetwork) {
    constexpr std::array<std::string_view, 3> kOwn{"Internal", "InternalVideo", "Internal Demo"};
    return std::find(kOwn.begin(), kOwn.end(), argNetwork) == kOwn.end();
}

}  // namespace

// --- Life cycle ---

void KRTAdManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    if (instance == this) KRTIAdServices::instance = this;
}

void KRTAdManager::Start() {
    KRTUIManager* ui = KRTUIManager::instance.Get();
    const auto loading = templates::Find<Component>(AD_LOADING_LOCATION);
    if (!ui || !loading) return;
    adLoadingScreen = &loading.Instantiate(ui->GetUiRoot())->GetNode();
    adLoadingScreen->SetActive(false);
}

void KRTAdManager::DoFirstUpdate() {
    RegisterOnAdParamsReadyCB({this, &KRTAdManager::HandleAdParamsReady});
    if (KRTAppManager* app = KRTAppManager::instance.Get()) {
        app->onThirdPartyDataDeleted.Resubscribe({this, &KRTAdManager::HandleDataDeleted});
    }
}

void KRTAdManager::InitializeAds(bool argDoLoadAds, std::unique_ptr<KRTIAdManagerAppDelegate> argAppDelegate) {
    if (adParamsProvider) return;
    appDelegate = std::move(argAppDelegate);
    std::string paramsName = adParamsName.Value().value_or("");
    if (paramsName.empty()) paramsName = TheDevice().package;
    try {
        if (argDoLoadAds) {
            const KRTIUserDataRights* rights = KRTIUserDataRights::instance.Get();
            const bool isInEurope = KRTIUserDataRights::Designation() == UserDataRightsDesignation::GDPR;
            libraryClient = std::make_unique<Revlane>(paramsName, RevlanePlatforms::Android,
                                                      rights && rights->HasUserConsented(), isInEurope);
            ConnectLibrary();
        } else {
            adParamsProvider = std::make_unique<KRTAndroidAdParamsLite>(paramsName);
        }
    } catch (const BridgeFailure& failure) {
        KRTLogger::LogErrorFormat("Ads and remote parameters are not available: {0}", failure.what());
        libraryClient = nullptr;
        adParamsProvider = std::make_unique<KRTDummyAdParams>();
    }
    adParamsProvider->SetOnAdParamsReadyCB({this, [this] { onAdParamsReady.CallAll(); }});
}

void KRTAdManager::ConnectLibrary() {
    libraryClient->adDismissed += InNextFrame(this, &KRTAdManager::OnAdDismissed);
    libraryClient->adRewarded += InNextFrame(this, &KRTAdManager::OnAdRewarded);
    libraryClient->logAdData += InNextFrame(this, &KRTAdManager::OnLogAdData);
    libraryClient->adCrashData += InNextFrame(this, &KRTAdManager::OnCrashData);
    libraryClient->logEvent += InNextFrame(this, &KRTAdManager::OnLogEvent);
    libraryClient->adClick += InNextFrame(this, &KRTAdManager::OnAdClick);
    libraryClient->adBannerReady += InNextFrame(this, &KRTAdManager::OnBannerAdReady);
    Revlane::trackingPopupComplete += InNextFrame(this, &KRTAdManager::OnTrackingPopupComplete);
    adParamsProvider = std::make_unique<KRTRL2AdParams>(*libraryClient);
    EnableDemographicAds(demoAdsEnabled);
    if (appDelegate) SetAdAudioEnabled(appDelegate->IsAudioEnabled());
}

void KRTAdManager::SetAdAudioEnabled(bool argIsEnabled) {
    if (AreAdsEnabled(false)) CallLibrary([=](Revlane& argLibrary) { argLibrary.setSound(argIsEnabled); });
}

void KRTAdManager::SaveMyData(KRTIStorageWriter& argWriter) {
    counts.SaveMyData(argWriter);
    argWriter.SetBool(kDemographicAds, demoAdsEnabled);
    argWriter.SetInt(kMinTimeAfterReward, minAdTimeAfterRV);
    argWriter.SetDateTime(kLastTimeRewarded, lastTimeRVRewarded);
}

void KRTAdManager::LoadMyData(KRTIStorageReader& argReader) {
    counts.LoadMyData(argReader);
    demoAdsEnabled = argReader.GetBool(kDemographicAds, true);
    minAdTimeAfterRV = argReader.GetInt(kMinTimeAfterReward, minAdTimeAfterRV);
    lastTimeRVRewarded = argReader.GetDateTime(kLastTimeRewarded, DateTime::kMinValue);
}

// --- Full-screen ads ---

bool KRTAdManager::DisplayAd(Action argOnAdShowStarted, Action argOnAdFinishedDisplaying, Action argOnNoAdShown) {
    if (!ShouldShowNextInterstitial()) {
        dontShowNextInterstitialAd = false;
        argOnAdFinishedDisplaying();
        return false;
    }
    return DisplayAd({.type = AdType::Interstitial,
                      .display = [](Revlane& argLibrary) { return argLibrary.displayAd(); },
                      .onStarted = std::move(argOnAdShowStarted),
                      .onFinished = std::move(argOnAdFinishedDisplaying),
                      .onNoAd = std::move(argOnNoAdShown)});
}

bool KRTAdManager::DisplayAd(const AdRequest& argRequest) {
    if (isShowingAd && !IsRetryAfterPriorIncompleteAd()) {
        argRequest.onNoAd();
        return false;
    }
    isShowingAd = isInternalAdShowing = isRewardProcessing = false;
    if (AreAdsEnabled()) {
        StartAdLoadingScreenAndTimers();
        isShowingAd = QueryLibrary(false, argRequest.display);
        if (!isShowingAd) StopAdLoadingScreenAndTimers();
    }
    if (!isShowingAd) {
        argRequest.onNoAd();
        return false;
    }
    lastTimeAdShown = Clock().RealTime();
    onAdFinishedDisplaying = argRequest.onFinished;
    // Without a new callback, the old one is kept: the result of an earlier video may still arrive during this ad.
    if (argRequest.onRewarded) onAdRewarded = argRequest.onRewarded;
    counts.CountAd();
    argRequest.onStarted();
    CountShownAd(argRequest.type);
    return true;
}

// True if the current ad started so long ago that the library has probably failed to report its end. Always false for a
// rewarded video that is still visible.
bool KRTAdManager::IsRetryAfterPriorIncompleteAd() const {
    return isShowingAd && Clock().RealTime() - lastTimeAdShown > loadingScreenMaxDurationSeconds &&
           !(isRewardProcessing && IsAdVisible());
}

// The library does not report the publisher's own video as visible.
bool KRTAdManager::IsAdVisible() const {
    return isInternalAdShowing || QueryLibrary(false, &Revlane::isAdDisplaying);
}

bool KRTAdManager::ShouldIgnoreInputBelowAd() const {
    return isShowingAd && Clock().RealTime() - lastTimeAdShown < loadingScreenMaxDurationSeconds;
}

void KRTAdManager::CheckCancelAdShowing() {
    if (!ShouldIgnoreInputBelowAd()) OnAdNoLongerShowing();
}

void KRTAdManager::CountShownAd(AdType argType) {
    bool isPaid = !isInternalAdShowing;
    if (argType == AdType::Interstitial) {
        isPaid = IsPaid(GetLastDisplayAdNetworkName());
        ++counts.interstitialAdsShownLifetime;
        OnAdImpressionMade();
    }
    if (!isPaid) return;
    QDZIConversionEventLog::Log(QDZConversionEventType::PaidInterstitialAndRVImpression,
                                ++counts.paidInterstitialAndRVAdsShownLifetime);
}

void KRTAdManager::StartAdLoadingScreenAndTimers() {
    if (adLoadingScreen) {
        adLoadingScreen->SetActive(true);
        adLoadingScreen->SetAsLastSibling();
    } else {
        KRTLogger::LogError("SHOULD NEVER OCCUR: AD LOADING SCREEN IS MISSING!");
    }
    numChecks = 0;
    CheckAdAfter(static_cast<float>(loadingScreenMaxDurationSeconds));
}

void KRTAdManager::StopAdLoadingScreenAndTimers() {
    if (hideLoadingScreenTimer) std::exchange(hideLoadingScreenTimer, nullptr)->Stop();
    if (adLoadingScreen) adLoadingScreen->SetActive(false);
}

void KRTAdManager::CheckAdAfter(float argSeconds) {
    if (hideLoadingScreenTimer) hideLoadingScreenTimer->Stop();
    hideLoadingScreenTimer = std::make_shared<KRTCountdownTimer>(
        argSeconds, KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { CheckAdIsOver(); }));
    hideLoadingScreenTimer->Start();
}

// Checks whether the ad has ended, because the library may never report it and the game would wait forever.
void KRTAdManager::CheckAdIsOver() {
    if (adLoadingScreen) adLoadingScreen->SetActive(false);
    const bool isTooLong = ++numChecks > kMaxChecks;
    if (isTooLong) isRewardProcessing = false;
    if (isTooLong || (!isRewardProcessing && !IsAdVisible())) {
        isDismissalMissing = true;
        OnAdNoLongerShowing();
    } else {
        CheckAdAfter(kSecondsBetweenChecks);
    }
}

void KRTAdManager::OnAdDismissed() {
    // A late event must not end the next ad.
    const bool isLate = std::exchange(isDismissalMissing, false) && QueryLibrary(false, &Revlane::isAdDisplaying);
    if (!isLate) OnAdNoLongerShowing();
}

void KRTAdManager::OnAdNoLongerShowing() {
    if (!isShowingAd || isRewardProcessing) return;
    isShowingAd = false;
    isInternalAdShowing = false;
    StopAdLoadingScreenAndTimers();
    std::exchange(onAdFinishedDisplaying, nullptr)();
}

// --- Banners ---

void KRTAdManager::ShowBannerAd(BannerAdPosition argPosition) {
    if (!AreAdsEnabled() || !KRTUtil::IsInternetAvailable()) return;
    CallLibrary([=](Revlane& argLibrary) { argLibrary.showBanner(argPosition); });
}

void KRTAdManager::DismissBannerAd() {
    CallLibrary(&Revlane::clearBanner);
}

void KRTAdManager::OnBannerAdReady() {
    hasReceivedBannerAd = true;
    onBannerAdReady.Trigger();
}

// --- Ads that the game lays out itself ---

KRTNativeAds& KRTAdManager::NativeAds() {
    if (!nativeAds && AreAdsEnabled()) nativeAds = std::make_unique<KRTNativeAdsRL2>(*this);
    static KRTNativeAds none;
    return nativeAds ? *nativeAds : none;
}

void KRTAdManager::RequestNativeAd() {
    if (libraryClient) RegisterOnAdParamsReadyCB({this, &KRTAdManager::RequestNativeAdNow});
}

void KRTAdManager::RequestNativeAdNow() {
    CallLibrary([](Revlane& argLibrary) { argLibrary.requestNativeAd(); });
}

std::optional<NativeAd> KRTAdManager::RetrieveNativeAd() const {
    return QueryLibrary(std::optional<NativeAd>(), &Revlane::displayNativeAd);
}

void KRTAdManager::NativeAdClick(const NativeAd& argAd) {
    CallLibrary([&](Revlane& argLibrary) { argLibrary.nativeAdClick(argAd); });
    onLogNativeAdClick.Trigger();
}

void KRTAdManager::NativeAdPrivacyClick(const NativeAd& argAd) const {
    CallLibrary([&](Revlane& argLibrary) { argLibrary.nativeAdPrivacyClick(argAd); });
}

void KRTAdManager::DismissNativeAD(const NativeAd& argAd) const {
    CallLibrary([&](Revlane& argLibrary) { argLibrary.nativeDisplayFinished(argAd); });
}

// --- Remote parameters ---

void KRTAdManager::RegisterOnAdParamsReadyCB(const Action& argCallback) {
    if (AdParamsReceived()) return argCallback();
    onAdParamsReady.Add(argCallback);
}

void KRTAdManager::HandleAdParamsReady() {
    loadingScreenMaxDurationSeconds = GetAdParamInt("AdLoadingScreen_MaxDuration", loadingScreenMaxDurationSeconds);
    minAdTimeAfterRV = GetAdParamInt(kMinTimeAfterReward, minAdTimeAfterRV);
}

std::string KRTAdManager::GetAdParamString(const std::string& argKey, const std::string& argDefault) const {
    return QueryParams(argDefault, [&] { return adParamsProvider->GetString(argKey, argDefault); });
}
int KRTAdManager::GetAdParamInt(const std::string& argKey, int argDefault) const {
    return QueryParams(argDefault, [&] { return adParamsProvider->GetInt(argKey, argDefault); });
}
bool KRTAdManager::GetAdParamBool(const std::string& argKey, bool argDefault) const {
    return QueryParams(argDefault, [&] { return adParamsProvider->GetBool(argKey, argDefault); });
}
std::vector<std::string> KRTAdManager::GetAdParamArray(const std::string& argKey) const {
    return QueryParams(std::vector<std::string>(), [&] { return adParamsProvider->GetArray(argKey); });
}

// --- Events of the library ---

void KRTAdManager::OnAdRewarded(const AdRewardEventArgs& argResult) {
    std::exchange(onAdRewarded, nullptr)(argResult.errCode == 0);
}

void KRTAdManager::OnLogAdData(const AdDataEventArgs& argData) {
    const std::optional<Json> json = Json::Parse(argData.json);
    if (!json || !(*json)["eventdata"].IsArray()) return KRTLogger::LogError("Failed to log Ad Data!");
    AdData data;
    for (const Json& entry : (*json)["eventdata"].Items()) {
        const Json& value = entry["value"];
        if (!value.IsNull()) {
            data.emplace_back(entry["key"].AsString(), value.IsString() ? value.AsString() : value.Write());
        }
    }
    onLogAdData.Trigger(data);
}

void KRTAdManager::OnCrashData(const AdCrashDataEventArgs& argData) {
    if (argData.key.empty()) return;
    if (appDelegate) appDelegate->LogAdCrashData(argData.key, argData.value);
    onLogCrashData.Trigger(argData);
}

void KRTAdManager::OnLogEvent(const EventEventArgs& argEvent) {
    if (argEvent.eventName == "AdImp") onLogEventData.Trigger(argEvent);
}

void KRTAdManager::OnAdClick(const AdClickEventArgs& argClick) {
    onLogAdClick.Trigger(argClick);
    if (isRewardProcessing) HandleRewardedAdClick(argClick);
}

std::string KRTAdManager::GetLastDisplayAdNetworkName() const {
    return QueryLibrary(std::string(), &Revlane::getLastDisplayAdNetworkName);
}
std::string KRTAdManager::GetLastAdNets() const {
    return QueryLibrary(std::string(), &Revlane::getLastAdNets);
}
std::string KRTAdManager::GetCachedAdInfo() const {
    return QueryLibrary(std::string(), &Revlane::getCachedAdInfo);
}
std::string KRTAdManager::GetRevlaneVersion() const {
    if (cachedRevlaneVersion.empty() && AreAdsEnabled(false)) {
        cachedRevlaneVersion = QueryLibrary(std::string(), &Revlane::getVersion);
    }
    return cachedRevlaneVersion;
}

std::vector<KRTDynamicKeyValuePair<std::string, std::string>> KRTAdManager::GetAdMetaData() {
    const auto row = [](const char* argName, std::string (KRTAdManager::*argValue)() const) {
        return KRTDynamicKeyValuePair<std::string, std::string>(
            argName, [argValue] { return instance ? (instance.Get()->*argValue)() : std::string("N/A"); });
    };
    return {row("Revlane Version", &KRTAdManager::GetRevlaneVersion),
            row("Last Ad Networks", &KRTAdManager::GetLastAdNets)};
}

// --- The player ---

void KRTAdManager::EnableDemographicAds(bool argIsEnabled) {
    demoAdsEnabled = argIsEnabled;
    if (AreAdsEnabled() && demoAdsEnabled) CallLibrary(&Revlane::allowDemographicAds);
}

// Revokes the consent but keeps the ads: if the data could not be deleted from the disk, the player may continue to
// play.
void KRTAdManager::HandleDataDeleted() {
    CallLibrary(&Revlane::revokeConsent);
}

void KRTAdManager::SetCCPAOptOutStatus(bool argUserOptedOut) {
    if (KRTIUserDataRights::Designation() != UserDataRightsDesignation::CCPA) return;
    CallLibrary(argUserOptedOut ? &Revlane::optOutCCPA : &Revlane::optInCCPA);
}

// Caches the answer, because every analytics event contains it and the library has to look it up.
std::string KRTAdManager::QueryOnce(std::optional<std::string>& argCache, std::string (Revlane::*argQuery)()) const {
    if (!argCache && AdParamsReceived()) argCache = QueryLibrary(std::string(), argQuery);
    return argCache.value_or("");
}

std::string KRTAdManager::GetDemographicGender() {
    return QueryOnce(cachedRevlaneGender, &Revlane::getGender);
}
std::string KRTAdManager::GetDemographicAgeRange() {
    return QueryOnce(cachedRevlaneAge, &Revlane::getAgeRange);
}

void KRTAdManager::RegisterOnTrackingPopupCompleteCB(const Action& argCallback) {
    onTrackingPopupComplete.Add(argCallback);
}

void KRTAdManager::OnTrackingPopupComplete() {
    onTrackingPopupComplete.CallAll();
}

std::string KRTAdManager::GetBVXID() {
    TryCacheBVXID();
    return cachedBVXID;
}

// Repeats itself, at most kMaxIdPolls times, until the library has determined the id.
void KRTAdManager::TryCacheBVXID() {
    if (!cachedBVXID.empty()) return;
    cachedBVXID = QueryLibrary(std::string(), [](const Revlane&) { return Revlane::getBVXGlobalID(); });
    if (!cachedBVXID.empty()) {
        onBVXIDCached(cachedBVXID);
    } else if (numIdPolls == kMaxIdPolls) {
        numIdPolls = 0;
        onBVXIDCached("");
    } else if (!bvxIDCacheTimer || bvxIDCacheTimer->CurrentState() == KRTTimerBase::States::Stop) {
        ++numIdPolls;
        bvxIDCacheTimer = std::make_shared<KRTCountdownTimer>(
            kSecondsBetweenIdPolls,
            KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { TryCacheBVXID(); }));
        bvxIDCacheTimer->Start();
    }
}

}  // namespace KRT
