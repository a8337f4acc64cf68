#pragma once

#include "app/ad_services.h"
#include "app/platform_scheme_strings.h"
#include "app/singleton.h"
#include "app/timer.h"
#include "foundation/dynamic_pair.h"
#include "foundation/event.h"
#include "foundation/logger.h"
#include "services/ads/ad_counts.h"
#include "services/ads/ad_manager_app_delegate.h"
#include "services/ads/ad_params_provider.h"
#include "services/ads/native_ads.h"
#include "services/ads/revlane/revlane.h"
#include "services/ads/rewarded_ad_events.h"
#include "services/ads/waiting_callbacks.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace KRT {

struct KRTInternalBannerAdDefinition;

// Shows ads and provides the remote parameters, which the publisher can change without an update. The advertising
// library decides whether it is time for an ad, and which one. If the library fails, the game continues without it.
//
// For the main thread only. Events of the library are handled in the next frame.
class KRTAdManager : public KRTSingletonManagerBehaviour<KRTAdManager>, public KRTIAdServices {
public:
    using KRTSingletonBehaviour<KRTAdManager>::instance;

    enum class AdType { Interstitial, Rewarded, Banner, Native };

    // The name of the game's remote parameters, to be set before InitializeAds. If empty, it is the package name.
    KRTPlatformSchemeStrings adParamsName{};

    // Only the first call has an effect. If argDoLoadAds is false, there are remote parameters but no ads.
    virtual void InitializeAds(bool argDoLoadAds, std::unique_ptr<KRTIAdManagerAppDelegate> argAppDelegate);
    virtual void SetAdAudioEnabled(bool argIsEnabled);
    // Games can override this to disable ads. Also returns false without a library, unless argCheckNullClient is false.
    virtual bool AreAdsEnabled(bool argCheckNullClient = true) const { return !argCheckNullClient || libraryClient; }

    // --- Full-screen ads ---
    // Returns true if an ad has started. Calls argOnAdFinishedDisplaying when it has ended, or argOnNoAdShown at once
    // if there is no ad.
    virtual bool DisplayAd(Action argOnAdShowStarted, Action argOnAdFinishedDisplaying, Action argOnNoAdShown);
    // Skips the next ad: DisplayAd then calls argOnAdFinishedDisplaying at once.
    void SetDontShowNextInterstitial() { dontShowNextInterstitialAd = true; }
    virtual bool ShouldShowNextInterstitial() const { return !dontShowNextInterstitialAd; }
    bool IsShowingAd() const override { return isShowingAd; }
    // For games that receive touches below an ad. Once the ad has had time to open, such a touch means that it has
    // closed.
    bool ShouldIgnoreInputBelowAd() const;
    void CheckCancelAdShowing();
    int gamesSinceLastAd = 0;  // counted and reset by the game
    void IncrementNumberOfGamesSinceLastAd() { ++gamesSinceLastAd; }

    // --- Rewarded ads ---
    // Calls at most one of argOnAdRewarded, argOnAdSkipped (the player left too early, or the video failed) and
    // argOnNoAdShown. If one of the last two is null, a message informs the player instead.
    bool DisplayRewardedVideo(Action argOnAdShowStarted, Action argOnAdRewarded, Action argOnAdSkipped,
                              Action argOnNoAdShown, KRTRewardedAdEventParams argAdEventParams = {});
    void ActivateRewardedAds();  // all tiers that the library offers; they are tried in its order
    void ActivateRewardedAdTier(const std::string& argTierName);
    bool IsRewardedAdAvailable() const;
    // Displays any rewarded ad of the library, without reporting whether the reward was earned.
    bool DisplayedIncentivizedAd(Action argOnAdShowStarted, Action argOnAdFinishedDisplaying, Action argOnNoAdShown);
    void SetAdEventHandler(std::unique_ptr<KRTRewardedAdEventHandler> argHandler) {
        rewardedAdEventHandler = std::move(argHandler);
    }
    int rvsWatchedInCurrentSession = 0;  // rewarded videos whose reward was earned
    std::string CurrentRewardedAdNetwork() const;
    std::string CurrentRewardedAdSource() const;
    std::string LastRewardedAdNetwork() const;
    std::string LastRewardedAdSource() const;

    // --- Banners, for screens that have space for them ---
    using BannerAdPosition = BVBannerAdPosition;
    static constexpr int BANNER_AD_HEIGHT_PHONE = 50, BANNER_AD_HEIGHT_TABLET = 90;  // in pixels at 160 dpi

    virtual void ShowBannerAd(BannerAdPosition argPosition);
    virtual void DismissBannerAd();
    static int GetBannerAdHeight(bool argIsTablet) {
        return argIsTablet ? BANNER_AD_HEIGHT_TABLET : BANNER_AD_HEIGHT_PHONE;
    }
    int GetBannerAdHeight() const { return GetBannerAdHeight(appDelegate && appDelegate->IsRunningOnTablet()); }
    bool HasReceivedBannerAd() const { return hasReceivedBannerAd; }
    KRTEvent<> onBannerAdReady;  // called when a banner has loaded

    // The house's own advertisement, shown until a banner has loaded. May be null.
    std::shared_ptr<const KRTInternalBannerAdDefinition> internalBannerAdDefinition;
    void HandleInternalBannerAdClicked(const KRTInternalBannerAdDefinition& argBannerDefinition) {
        onLogBannerClicked.Trigger(argBannerDefinition);
    }
    KRTEvent<const KRTInternalBannerAdDefinition&> onLogBannerClicked;

    // --- Ads that the game lays out itself; see native_ads_view.h ---
    KRTNativeAds& NativeAds();
    void RequestNativeAd();  // sent once the remote parameters have arrived
    std::optional<NativeAd> RetrieveNativeAd() const;
    void NativeAdClick(const NativeAd& argAd);
    void NativeAdPrivacyClick(const NativeAd& argAd) const;
    void DismissNativeAD(const NativeAd& argAd) const;
    void HandleNativeAdImpression() { onLogNativeAdImpression.Trigger(); }
    KRTEvent<> onLogNativeAdImpression, onLogNativeAdClick;

    // --- Remote parameters; the default is returned until they have arrived ---
    std::string GetAdParamString(const std::string& argKey, const std::string& argDefault) const override;
    int GetAdParamInt(const std::string& argKey, int argDefault) const override;
    bool GetAdParamBool(const std::string& argKey, bool argDefault) const override;
    std::vector<std::string> GetAdParamArray(const std::string& argKey) const;
    void RegisterOnAdParamsReadyCB(const Action& argCallback) override;
    bool AdParamsReceived() const { return adParamsProvider && adParamsProvider->AdParamsReceived(); }

    // --- The player ---
    std::string GetBVXID() override;
    Callback<void(const std::string&)> onBVXIDCached;  // called with the id, or with "" if unknown after ten seconds
    std::string GetDemographicGender();
    std::string GetDemographicAgeRange();
    void EnableDemographicAds(bool argIsEnabled);
    void SetCCPAOptOutStatus(bool argUserOptedOut);

    // The phone's dialog that asks for permission to track the player. On phones without this dialog, the callback is
    // never called.
    int GetTrackingAuthorizationStatus() const { return Revlane::getTrackingAuthorizationStatus(); }
    virtual void ShowTrackingPopup() { Revlane::showTrackingPopup(); }
    virtual void RegisterOnTrackingPopupCompleteCB(const Action& argCallback);  // called once, even if registered twice

    // --- For analytics and support ---
    using AdData = std::vector<std::pair<std::string, std::string>>;  // names and values

    const KRTAdCounts& Counts() const { return counts; }
    std::string GetLastDisplayAdNetworkName() const;
    std::string GetLastAdNets() const;
    std::string GetCachedAdInfo() const;
    std::string GetRevlaneVersion() const;
    static std::vector<KRTDynamicKeyValuePair<std::string, std::string>> GetAdMetaData();

    void OnAdImpressionMade() { onLogAdImpression.Trigger(); }
    KRTEvent<> onLogAdImpression;  // an interstitial has started
    KRTEvent<const AdData&> onLogAdData;
    KRTEvent<const EventEventArgs&> onLogEventData;
    KRTEvent<const AdClickEventArgs&> onLogAdClick;
    KRTEvent<const AdCrashDataEventArgs&> onLogCrashData;

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    static constexpr const char* AD_LOADING_LOCATION = "UI_Ad_Loading/KRT_UI_Ad_Loading";

protected:
    struct AdRequest {
        AdType type;
        std::function<bool(Revlane&)> display;  // returns true if an ad has started
        Action onStarted, onFinished, onNoAd;
        Callback<void(bool)> onRewarded = {};
    };
    // Displays a full-screen ad. All functions that show one call this.
    virtual bool DisplayAd(const AdRequest& argRequest);

    void RegisterInstance() override;
    void Start() override;

private:
    // Returns the result of argQuery, or argDefault if there is no library or the call fails.
    template <typename T, typename Query>
    T QueryLibrary(T argDefault, Query argQuery) const {
        try {
            return libraryClient ? T(std::invoke(argQuery, *libraryClient)) : argDefault;
        } catch (const std::exception& error) {
            KRTLogger::LogException(error);
            return argDefault;
        }
    }
    // Returns false if there is no library or the call fails.
    template <typename Function>
    bool CallLibrary(Function argFunction) const {
        return QueryLibrary(false, [&](Revlane& argLibrary) {
            std::invoke(argFunction, argLibrary);
            return true;
        });
    }
    std::string QueryOnce(std::optional<std::string>& argCache, std::string (Revlane::*argQuery)()) const;

    template <typename T, typename Query>
    T QueryParams(T argDefault, Query argQuery) const {
        try {
            return adParamsProvider ? argQuery() : argDefault;
        } catch (const std::exception& error) {
            KRTLogger::LogException(error);
            return argDefault;
        }
    }

    void ConnectLibrary();
    void HandleAdParamsReady();

    bool IsRetryAfterPriorIncompleteAd() const;
    bool IsAdVisible() const;
    void CountShownAd(AdType argType);
    void StartAdLoadingScreenAndTimers();
    void StopAdLoadingScreenAndTimers();
    void CheckAdAfter(float argSeconds);
    void CheckAdIsOver();
    void OnAdDismissed();
    void OnAdNoLongerShowing();

    void OnAdRewarded(const AdRewardEventArgs& argResult);
    void OnLogAdData(const AdDataEventArgs& argData);
    void OnCrashData(const AdCrashDataEventArgs& argData);
    void OnLogEvent(const EventEventArgs& argEvent);
    void OnAdClick(const AdClickEventArgs& argClick);
    void OnBannerAdReady();
    void OnTrackingPopupComplete();

    void ActivateTier(const std::string& argTierName);
    void HandleRewardedAdResult(bool argIsRewarded, const Action& argOnAdRewarded, const Action& argOnAdSkipped,
                                const KRTRewardedAdEventParams& argEventParams);
    void HandleRewardedAdClick(const AdClickEventArgs& argClick);
    void RequestNativeAdNow();
    void TryCacheBVXID();
    void HandleDataDeleted();

    std::unique_ptr<KRTIAdManagerAppDelegate> appDelegate;
    std::unique_ptr<Revlane> libraryClient;  // null without ads
    std::unique_ptr<KRTAdParamsProvider> adParamsProvider;
    KRTWaitingCallbacks onAdParamsReady, onTrackingPopupComplete;

    KRTAdCounts counts;
    bool demoAdsEnabled = true;
    int minAdTimeAfterRV = 30;  // in seconds
    DateTime lastTimeRVRewarded;
    bool dontShowNextInterstitialAd = false;
    bool hasReceivedBannerAd = false;

    // State of the ad on the screen.
    bool isShowingAd = false;
    bool isInternalAdShowing = false;  // the publisher's own rewarded video
    bool isRewardProcessing = false;   // true if the ad ends with its result, not when it is closed
    double lastTimeAdShown = 0.0;      // in Clock().RealTime()
    Action onAdFinishedDisplaying;
    Callback<void(bool)> onAdRewarded;

    // The loading screen is visible while the library opens an ad. Its timer then checks whether the ad has ended.
    Ref<Node> adLoadingScreen;
    std::shared_ptr<KRTTimerBase> hideLoadingScreenTimer;
    int loadingScreenMaxDurationSeconds = 7;
    int numChecks = 0;
    bool isDismissalMissing = false;  // true if an ad ended without a call of OnAdDismissed

    std::vector<std::string> activatedRewardedTiers;
    std::unique_ptr<KRTRewardedAdEventHandler> rewardedAdEventHandler = std::make_unique<KRTRewardedAdEventHandler>();
    std::shared_ptr<KRTRewardedAdEventParams> lastRewardedParams;  // of the rewarded video that started last
    std::optional<double> lastTimeRVRequested;

    mutable std::string cachedRevlaneVersion;  // cached because every analytics event contains it
    std::optional<std::string> cachedRevlaneGender, cachedRevlaneAge;
    std::unique_ptr<KRTNativeAds> nativeAds;  // null until first used

    std::string cachedBVXID;
    std::shared_ptr<KRTTimerBase> bvxIDCacheTimer;
    int numIdPolls = 0;
};

}  // namespace KRT
