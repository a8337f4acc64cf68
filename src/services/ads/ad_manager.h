#pragma once

#include "app/ad_services.h"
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

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace KRT {

struct KRTInternalBannerAdDefinition;

// Shows ads, and has the values that the makers change from afar. Whether it is time for an ad, and whose, is up to the
// advertising library. Whatever that does, or fails to do, the game goes on.
//
// Everything happens on the main thread: what the library tells on its own arrives here in the next frame.
class KRTAdManager : public KRTSingletonManagerBehaviour<KRTAdManager>, public KRTIAdServices {
public:
    using KRTSingletonBehaviour<KRTAdManager>::instance;

    enum class AdType { Interstitial, Rewarded, Banner, Native };

    // Once. Without ads there are the remote parameters alone.
    virtual void InitializeAds(bool argDoLoadAds, std::unique_ptr<KRTIAdManagerAppDelegate> argAppDelegate);
    virtual void SetAdAudioEnabled(bool argIsEnabled);
    virtual bool AreAdsEnabled() const { return libraryClient != nullptr; }

    // --- Over the whole screen ---
    // True when an ad has begun. Calls back once: when it is over, or at once when there is none to show.
    virtual bool DisplayAd(Action argOnAdShowStarted, Action argOnAdFinishedDisplaying, Action argOnNoAdShown);
    // The next one is left out, and counts as finished at once.
    void SetDontShowNextInterstitial() { dontShowNextInterstitialAd = true; }
    virtual bool ShouldShowNextInterstitial() const { return !dontShowNextInterstitialAd; }
    bool IsShowingAd() const override { return isShowingAd; }
    // For games that are told of touches below an ad: once that has had time to open, they show that it has gone.
    bool ShouldIgnoreInputBelowAd() const;
    void CheckCancelAdShowing();

    // --- The same for a reward ---
    // At most one of these is called: the reward, or that the player left too early, or that there is no video. Where
    // one of the last two is left out, a message tells the player.
    bool DisplayRewardedVideo(Action argOnAdShowStarted, Action argOnAdRewarded, Action argOnAdSkipped,
                              Action argOnNoAdShown, KRTRewardedAdEventParams argAdEventParams = {});
    void ActivateRewardedAds();  // those that the library has to offer; they are tried in its order
    void ActivateRewardedAdTier(const std::string& argTierName);
    bool IsRewardedAdAvailable() const;
    // Any that the library has, whatever comes of it.
    bool DisplayedIncentivizedAd(Action argOnAdShowStarted, Action argOnAdFinishedDisplaying, Action argOnNoAdShown);
    void SetAdEventHandler(std::unique_ptr<KRTRewardedAdEventHandler> argHandler) {
        rewardedAdEventHandler = std::move(argHandler);
    }
    int rvsWatchedInCurrentSession = 0;  // those that earned their reward
    std::string CurrentRewardedAdNetwork() const;
    std::string CurrentRewardedAdSource() const;
    std::string LastRewardedAdNetwork() const;
    std::string LastRewardedAdSource() const;

    // --- A banner over the game, where the screen leaves room for it ---
    using BannerAdPosition = BVBannerAdPosition;
    static constexpr int BANNER_AD_HEIGHT_PHONE = 50, BANNER_AD_HEIGHT_TABLET = 90;  // at 160 pixels an inch

    virtual void ShowBannerAd(BannerAdPosition argPosition);
    virtual void DismissBannerAd();
    static int GetBannerAdHeight(bool argIsTablet) {
        return argIsTablet ? BANNER_AD_HEIGHT_TABLET : BANNER_AD_HEIGHT_PHONE;
    }
    int GetBannerAdHeight() const { return GetBannerAdHeight(appDelegate && appDelegate->IsRunningOnTablet()); }
    bool HasReceivedBannerAd() const { return hasReceivedBannerAd; }
    KRTEvent<> onBannerAdReady;  // the first one has loaded

    // The house's own advertisement for the time until then; there may be none.
    std::shared_ptr<const KRTInternalBannerAdDefinition> internalBannerAdDefinition;
    void HandleInternalBannerAdClicked(const KRTInternalBannerAdDefinition& argBannerDefinition) {
        onLogBannerClicked.Trigger(argBannerDefinition);
    }
    KRTEvent<const KRTInternalBannerAdDefinition&> onLogBannerClicked;

    // --- Ads that the game lays out itself; see native_ads_view.h ---
    KRTNativeAds& NativeAds();
    void RequestNativeAd();  // as soon as the remote parameters are there
    std::optional<NativeAd> RetrieveNativeAd() const;
    void NativeAdClick(const NativeAd& argAd);
    void NativeAdPrivacyClick(const NativeAd& argAd) const;
    void DismissNativeAD(const NativeAd& argAd) const;
    void HandleNativeAdImpression() { onLogNativeAdImpression.Trigger(); }
    KRTEvent<> onLogNativeAdImpression, onLogNativeAdClick;

    // --- Remote parameters: the default until they have arrived ---
    std::string GetAdParamString(const std::string& argKey, const std::string& argDefault) const override;
    int GetAdParamInt(const std::string& argKey, int argDefault) const override;
    bool GetAdParamBool(const std::string& argKey, bool argDefault) const override;
    std::vector<std::string> GetAdParamArray(const std::string& argKey) const;
    void RegisterOnAdParamsReadyCB(const Action& argCallback) override;
    bool AdParamsReceived() const { return adParamsProvider && adParamsProvider->AdParamsReceived(); }

    // --- The player ---
    std::string GetBVXID() override;
    Callback<void(const std::string&)> onBVXIDCached;  // told the id once it is known, or none after ten seconds
    std::string GetDemographicGender();
    std::string GetDemographicAgeRange();
    void EnableDemographicAds(bool argIsEnabled);
    void SetCCPAOptOutStatus(bool argUserOptedOut);

    // The phone's own question whether ads may follow the player. Phones without one never answer.
    int GetTrackingAuthorizationStatus() const { return Revlane::getTrackingAuthorizationStatus(); }
    virtual void ShowTrackingPopup() { Revlane::showTrackingPopup(); }
    virtual void RegisterOnTrackingPopupCompleteCB(const Action& argCallback);  // once; an equal one waits once

    // --- For analytics and support ---
    using AdData = std::vector<std::pair<std::string, std::string>>;  // names and values

    const KRTAdCounts& Counts() const { return counts; }
    std::string GetLastDisplayAdNetworkName() const;
    std::string GetLastAdNets() const;
    std::string GetCachedAdInfo() const;
    std::string GetRevlaneVersion() const;
    static std::vector<KRTDynamicKeyValuePair<std::string, std::string>> GetAdMetaData();

    KRTEvent<> onLogAdImpression;  // an interstitial has begun
    KRTEvent<const AdData&> onLogAdData;
    KRTEvent<const EventEventArgs&> onLogEventData;
    KRTEvent<const AdClickEventArgs&> onLogAdClick;
    KRTEvent<const AdCrashDataEventArgs&> onLogCrashData;

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    static constexpr const char* AD_LOADING_LOCATION = "UI_Ad_Loading/KRT_UI_Ad_Loading";

protected:
    void RegisterInstance() override;
    void Start() override;

private:
    struct AdRequest {
        AdType type;
        std::function<bool(Revlane&)> display;
        Action onStarted, onFinished, onNoAd;
        Callback<void(bool)> onRewarded = {};
    };

    // What the library answers; the neutral answer where there is none or where it fails.
    template <typename T, typename Question>
    T Ask(T argNeutral, Question argQuestion) const {
        try {
            return libraryClient ? T(std::invoke(argQuestion, *libraryClient)) : argNeutral;
        } catch (const std::exception& error) {
            KRTLogger::LogException(error);
            return argNeutral;
        }
    }
    // False where nobody took the order.
    template <typename Order>
    bool Tell(Order argOrder) const {
        return Ask(false, [&](Revlane& argLibrary) {
            std::invoke(argOrder, argLibrary);
            return true;
        });
    }
    std::string AskOnce(std::optional<std::string>& argAnswer, std::string (Revlane::*argQuestion)()) const;

    template <typename T, typename Question>
    T AskProvider(T argDefault, Question argQuestion) const {
        try {
            return adParamsProvider ? argQuestion() : argDefault;
        } catch (const std::exception& error) {
            KRTLogger::LogException(error);
            return argDefault;
        }
    }

    void ConnectLibrary();
    void HandleAdParamsReady();
    void CallWaitingForAdParams();

    bool Display(const AdRequest& argRequest);
    bool IsRetryAfterPriorIncompleteAd() const;
    void CountShownAd(AdType argType);
    void StartAdLoadingScreenAndTimers();
    void StopAdLoadingScreenAndTimers();
    void LookAgainAfter(float argSeconds);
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
                                const KRTRewardedAdEventParams& argWish);
    void HandleRewardedAdClick(const AdClickEventArgs& argClick);
    void RequestNativeAdNow();
    void TryCacheBVXID();
    void HandleDataDeleted();

    std::unique_ptr<KRTIAdManagerAppDelegate> appDelegate;
    std::unique_ptr<Revlane> libraryClient;  // none without ads
    std::unique_ptr<KRTAdParamsProvider> adParamsProvider;
    std::vector<Action> onAdParamsReady, onTrackingPopupComplete;  // those that wait

    KRTAdCounts counts;
    bool demoAdsEnabled = true;
    int minAdTimeAfterRV = 30;  // seconds
    DateTime lastTimeRVRewarded;
    bool dontShowNextInterstitialAd = false;
    bool hasReceivedBannerAd = false;

    // The ad that shows.
    bool isShowingAd = false;
    bool isInternalAdShowing = false;  // the library's own rewarded video
    bool isRewardProcessing = false;   // its result ends it, however it was closed
    double lastTimeAdShown = 0.0;      // on the clock that counts time asleep as well
    Action onAdFinishedDisplaying;
    Callback<void(bool)> onAdRewarded;

    // While the library opens an ad, and until it has told that it is over.
    Ref<Node> adLoadingScreen;
    std::shared_ptr<KRTTimerBase> hideLoadingScreenTimer;
    int loadingScreenMaxDurationSeconds = 7;
    int timesLookedAgain = 0;
    bool isDismissalMissing = false;  // of an ad that was over all the same

    std::vector<std::string> activatedRewardedTiers;
    std::unique_ptr<KRTRewardedAdEventHandler> rewardedAdEventHandler = std::make_unique<KRTRewardedAdEventHandler>();
    std::shared_ptr<KRTRewardedAdEventParams> rewardedWish;  // of the video that began last
    std::optional<double> lastTimeRVRequested;

    mutable std::string cachedRevlaneVersion;  // which every event of analytics wants
    std::optional<std::string> cachedRevlaneGender, cachedRevlaneAge;
    std::unique_ptr<KRTNativeAds> nativeAds;  // once somebody has asked for them

    std::string cachedBVXID;
    std::shared_ptr<KRTTimerBase> bvxIDCacheTimer;
    int timesAskedForBVXID = 0;
};

}  // namespace KRT
