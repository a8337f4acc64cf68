#pragma once

#include "services/ads/revlane/client.h"
#include "services/ads/revlane/library_event.h"

#include <atomic>
#include <memory>

namespace Brisvane::Engine::Revlane2 {

struct AdRewardEventArgs {
    int errCode;  // 0 if the reward was earned
};
struct AdCrashDataEventArgs {
    std::string value, key;
};
struct AdDataEventArgs {
    std::string json;
};
struct EventEventArgs {
    std::string eventName, json;
};
struct AdClickEventArgs {
    std::string adSource, adNet, placement;
};
struct OfferwallCreditsEventArgs {
    int credits, totalCredits;
};
struct BVIDRecievedEventArgs {
    std::string bvid;
};

class Revlane2ClientFactory {
public:
    static std::unique_ptr<IRevlane2Client> getRevlane2Client(IRevlane2Listener& argListener,
                                                              const std::string& argParamsName,
                                                              RevlanePlatforms argPlatform, bool argTest,
                                                              bool argConsent, bool argGdpr);
};

// The advertising library. Its events are raised on a thread of the library; everything else is for the main thread. If
// a call to the library fails, it throws BridgeFailure.
//
//   Revlane library("com.example.tessaron", RevlanePlatforms::Android, hasConsent, isInEurope);
//   library.adDismissed += {this, &Round::GoOn};
//   if (!library.displayAd()) GoOn();
class Revlane final : public IRevlane2Listener, public Tracked {
public:
    static constexpr const char* PackageVersion = "2.7.9.848";

    Revlane(const std::string& argParamsName, RevlanePlatforms argPlatform, bool argConsent, bool argGdpr)
        : Revlane(argParamsName, argPlatform, false, argConsent, argGdpr) {}
    Revlane(const std::string& argParamsName, RevlanePlatforms argPlatform, bool argTest, bool argConsent,
            bool argGdpr);

    // --- Events ---
    LibraryEvent<> adDismissed;  // a full-screen ad was closed
    LibraryEvent<const AdRewardEventArgs&> adRewarded;
    LibraryEvent<> firstInterstitialLoaded;
    LibraryEvent<> adBannerReady;
    LibraryEvent<> adParamsReady;
    LibraryEvent<> adDisplayTimeout;
    LibraryEvent<const AdCrashDataEventArgs&> adCrashData;
    LibraryEvent<const AdDataEventArgs&> logAdData;
    LibraryEvent<const EventEventArgs&> logEvent;
    LibraryEvent<const AdClickEventArgs&> adClick;
    LibraryEvent<> requestError;
    LibraryEvent<> requestSuccess;
    LibraryEvent<const OfferwallCreditsEventArgs&> offerwallCredits;
    LibraryEvent<const BVIDRecievedEventArgs&> onBVIDReceived;

    // --- Full-screen ads; displayAd and its variants return true if an ad has started ---
    bool displayAd() { return adc->displayAd(); }
    bool displayAdTime(int argSeconds) { return adc->displayAdTime(argSeconds); }
    bool displayAd2() { return adc->displayAd2(); }
    bool displayAd(const std::string& argPlacement) { return adc->displayAd(argPlacement); }
    bool displayAdTime(int argSeconds, const std::string& argPlacement) {
        return adc->displayAdTime(argSeconds, argPlacement);
    }
    bool displayAd2(const std::string& argPlacement) { return adc->displayAd2(argPlacement); }
    bool isAdDisplaying() { return adc->isAdDisplaying(); }
    bool isTimeForAd() { return adc->isTimeForAd(); }
    bool isInterstitialReady() { return adc->isInterstitialReady(); }
    std::string getLastDisplayAdNetworkName() { return adc->getLastDisplayAdNetworkName(); }

    // --- Rewarded ads ---
    bool displayRewardedAd() { return adc->displayRewardedAd(); }
    bool displayRewardedAdWithTierName(const std::string& argTier) {
        return adc->displayRewardedAdWithTierName(argTier);
    }
    bool displayRewardedAd(const std::string& argPlacement) { return adc->displayRewardedAd(argPlacement); }
    bool displayRewardedAdWithTierName(const std::string& argTier, const std::string& argPlacement) {
        return adc->displayRewardedAdWithTierName(argTier, argPlacement);
    }
    bool displayInternalRewardedAd() { return adc->displayInternalRewardedAd(); }
    void activateRewardedAd() { adc->activateRewardedAd(); }
    void activateRewardedAd(const std::string& argTier) { adc->activateRewardedAdWithTierName(argTier); }
    bool isRewardedAdAvailable() { return adc->isRewardedAdAvailable(); }
    bool isRewardedAdAvailableWithTierName(const std::string& argTier) {
        return adc->isRewardedAdAvailableWithTierName(argTier);
    }
    std::string getRewardTierNames() { return adc->getRewardTierNames(); }
    std::string getLastRewardedAdNetworkName() { return adc->getLastRewardedAdNetworkName(); }
    std::string getLastRewardedAdSourceName() { return adc->getLastRewardedAdSourceName(); }
    bool getLastRewardedAdClicked() { return adc->getLastRewardedAdClicked(); }

    // --- Banners ---
    void showBanner(BVBannerAdPosition argPosition) { adc->showBanner(argPosition); }
    void showBanner(int argX, int argY) { adc->showBanner(argX, argY); }
    void showBanner(BVBannerAdPosition argPosition, const std::string& argPlacement) {
        adc->showBanner(argPosition, argPlacement);
    }
    void showBanner(int argX, int argY, const std::string& argPlacement) { adc->showBanner(argX, argY, argPlacement); }
    void clearBanner() { adc->clearBanner(); }
    void setBannerRefreshTime(int argSeconds) { adc->setBannerRefreshTime(argSeconds); }

    // --- Native ads; NativeAd arguments are ignored, because the library keeps track of the current ad ---
    void requestNativeAd() { adc->requestNativeAd(); }
    void requestNativeAd(const std::string& argPlacement) { adc->requestNativeAd(argPlacement); }
    std::optional<NativeAd> displayNativeAd() { return adc->displayNativeAd(); }
    void nativeDisplayFinished(const NativeAd&) { adc->nativeDisplayAdFinished(); }
    void nativeAdClick(const NativeAd&) { adc->nativeAdClick(); }
    void nativeAdPrivacyClick(const NativeAd&) { adc->nativeAdPrivacyClick(); }

    // --- An offer wall ---
    bool displayOfferwall() { return adc->displayOfferwall(); }
    bool isOfferwallAvailable() { return adc->isOfferwallAvailable(); }

    // --- Remote parameters ---
    std::string getAdparamString(const std::string& argKey, const std::string& argDefault) {
        return adc->getAdparamString(argKey, argDefault);
    }
    int getAdparamInt(const std::string& argKey, int argDefault) { return adc->getAdparamInt(argKey, argDefault); }
    bool getAdparamBool(const std::string& argKey, bool argDefault) { return adc->getAdparamBool(argKey, argDefault); }
    std::string getAdparamArray(const std::string& argKey, const std::string& argDefault) {
        return adc->getAdparamArray(argKey, argDefault);
    }
    void setAdParamsTimeout(int argSeconds) { adc->setAdParamsTimeout(argSeconds); }

    // --- The player ---
    void revokeConsent() { adc->revokeConsent(); }
    void optOutCCPA() { adc->optOutCCPA(); }
    void optInCCPA() { adc->optInCCPA(); }
    void allowDemographicAds() { adc->allowDemographicAds(); }
    std::string getGender() { return adc->getGender(); }
    std::string getAgeRange() { return adc->getAgeRange(); }

    // --- The library itself ---
    void setSound(bool argSound) { adc->setSound(argSound); }
    void hideVolumeControl(bool argHide) { adc->hideVolumeControl(argHide); }
    std::string getLastAdNets() { return adc->getLastAdNets(); }
    std::string getCachedAdInfo() { return adc->getCachedAdInfo(); }
    std::optional<std::string> getRevlaneError() { return adc->getRevlaneError(); }
    std::string getSourceNames() { return adc->getSourceNames(); }
    bool requestAdFromSource(const std::string& argSource) { return adc->requestAdFromSource(argSource); }
    bool displayAdFromSource(const std::string& argSource) { return adc->displayAdFromSource(argSource); }
    std::string getAdSourceInfo(const std::string& argSource) { return adc->getAdSourceInfo(argSource); }

    // --- Statistics ---
    int getTotalAdsDisplayed() { return adc->getTotalAdsDisplayed(); }
    int getTotalAdsDisplayedByType(int argAdType) { return adc->getTotalAdsDisplayedByType(argAdType); }
    double getTotalAdsRevenue() { return adc->getTotalAdsRevenue(); }
    double getTotalAdsRevenueByType(int argAdType) { return adc->getTotalAdsRevenueByType(argAdType); }

    void setLogging(bool argLog) {
        if (adc) adc->setLogging(argLog);
    }
    std::string getVersion() { return adc->getVersion() + "-Engine" + PackageVersion; }

    // Returns the player's id, which is the same in all apps of the publisher, or an empty text if it is unknown.
    static std::string getBVXGlobalID();

    // --- The phone's dialog that asks for permission to track the player; Android phones have none ---
    static LibraryEvent<> trackingPopupComplete;
    static int getTrackingAuthorizationStatus() { return 3; }
    static void showTrackingPopup() {}
    static void fireTrackingPopupComplete() { trackingPopupComplete.Raise(); }
    static void registerForAdNetworkAttribution() {}
    static void updateConversionValue(int /*argValue*/) {}

    // adParamsReady may be raised before there is a handler, so check this as well.
    bool AreAdParamsReady() const { return areAdParamsReady; }

    void FireAdDismissed() override { adDismissed.Raise(); }
    void FireFirstInterstitialLoaded() override { firstInterstitialLoaded.Raise(); }
    void FireAdRewarded(int argErrCode) override { adRewarded.Raise({argErrCode}); }
    void FireAdBannerReady() override { adBannerReady.Raise(); }
    void FireAdParamsReady() override;
    void FireAdDisplayTimeout() override { adDisplayTimeout.Raise(); }
    void FireAdCrashData(const std::string& argValue, const std::string& argKey) override {
        adCrashData.Raise({argValue, argKey});
    }
    void FireLogAdData(const std::string& argJson) override { logAdData.Raise({argJson}); }
    void FireLogEvent(const std::string& argEventName, const std::string& argJson) override {
        logEvent.Raise({argEventName, argJson});
    }
    void FireAdClick(const std::string& argAdSource, const std::string& argAdNet,
                     const std::string& argPlacement) override {
        adClick.Raise({argAdSource, argAdNet, argPlacement});
    }
    void FireRequestError() override { requestError.Raise(); }
    void FireRequestSuccess() override { requestSuccess.Raise(); }
    void FireOfferwallCredits(int argCredits, int argTotalCredits) override {
        offerwallCredits.Raise({argCredits, argTotalCredits});
    }
    void FireOnBVIDReceived(const std::string& argBvid) override { onBVIDReceived.Raise({argBvid}); }

private:
    // There is only one library, so the newest client serves all Revlane objects.
    static std::unique_ptr<IRevlane2Client> adc;

    std::atomic<bool> areAdParamsReady = false;
};

}  // namespace Brisvane::Engine::Revlane2
