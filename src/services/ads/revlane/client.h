#pragma once

#include "platform/device/bridge.h"

#include <cstdint>
#include <optional>
#include <string>

// Interface to the advertising library, which decides when an ad is shown, and which one.
namespace Brisvane::Engine::Revlane2 {

using namespace engine;

enum class RevlanePlatforms { None, Android, iOS };

enum class BVBannerAdPosition { TopLeft, TopCenter, TopRight, Centered, BottomLeft, BottomCenter, BottomRight };

// An ad that the game lays out itself. The images are encoded files, or empty.
struct NativeAd {
    std::string titleText, mainText, callToAction;
    BridgeBytes iconImage, privacyImage;
    std::string adNetworkName;
};

// Events of the library. They can be called on any thread.
class IRevlane2Listener {
public:
    virtual ~IRevlane2Listener() = default;
    virtual void FireAdDismissed() = 0;
    virtual void FireFirstInterstitialLoaded() = 0;
    virtual void FireAdRewarded(int argErrCode) = 0;  // 0 if the reward was earned
    virtual void FireAdBannerReady() = 0;
    virtual void FireAdParamsReady() = 0;
    virtual void FireAdDisplayTimeout() = 0;
    virtual void FireAdCrashData(const std::string& argValue, const std::string& argKey) = 0;  // the value comes first
    virtual void FireLogAdData(const std::string& argJson) = 0;
    virtual void FireLogEvent(const std::string& argEventName, const std::string& argJson) = 0;
    virtual void FireAdClick(const std::string& argAdSource, const std::string& argAdNet,
                             const std::string& argPlacement) = 0;
    virtual void FireRequestError() = 0;
    virtual void FireRequestSuccess() = 0;
    virtual void FireOfferwallCredits(int argCredits, int argTotalCredits) = 0;
    virtual void FireOnBVIDReceived(const std::string& argBvid) = 0;
};

// Functions of the library. The defaults are for games without it.
class IRevlane2Client {
public:
    virtual ~IRevlane2Client() = default;

    // --- Full-screen ads; displayAd and its variants return true if an ad has started ---
    virtual bool displayAd() { return false; }
    virtual bool displayAdTime(int /*argSeconds*/) { return false; }
    virtual bool displayAd2() { return false; }
    virtual bool displayAd(const std::string& /*argPlacement*/) { return false; }
    virtual bool displayAdTime(int /*argSeconds*/, const std::string& /*argPlacement*/) { return false; }
    virtual bool displayAd2(const std::string& /*argPlacement*/) { return false; }
    virtual bool isAdDisplaying() { return false; }
    virtual bool isTimeForAd() { return false; }
    virtual bool isInterstitialReady() { return false; }
    virtual std::string getLastDisplayAdNetworkName() { return ""; }

    // --- Rewarded ads, which are grouped in tiers ---
    virtual bool displayRewardedAd() { return false; }
    virtual bool displayRewardedAdWithTierName(const std::string& /*argTier*/) { return false; }
    virtual bool displayRewardedAd(const std::string& /*argPlacement*/) { return false; }
    virtual bool displayRewardedAdWithTierName(const std::string& /*argTier*/, const std::string& /*argPlacement*/) {
        return false;
    }
    virtual bool displayInternalRewardedAd() { return false; }
    virtual void activateRewardedAd() {}
    virtual void activateRewardedAdWithTierName(const std::string& /*argTier*/) {}
    virtual bool isRewardedAdAvailable() { return false; }
    virtual bool isRewardedAdAvailableWithTierName(const std::string& /*argTier*/) { return false; }
    virtual std::string getRewardTierNames() { return ""; }  // {"arraydata": ["tier", ...]}
    virtual std::string getLastRewardedAdNetworkName() { return ""; }
    virtual std::string getLastRewardedAdSourceName() { return ""; }
    virtual bool getLastRewardedAdClicked() { return false; }

    // --- Banners ---
    virtual void showBanner(BVBannerAdPosition /*argPosition*/) {}
    virtual void showBanner(int /*argX*/, int /*argY*/) {}
    virtual void showBanner(BVBannerAdPosition /*argPosition*/, const std::string& /*argPlacement*/) {}
    virtual void showBanner(int /*argX*/, int /*argY*/, const std::string& /*argPlacement*/) {}
    virtual void clearBanner() {}
    virtual void setBannerRefreshTime(int /*argSeconds*/) {}

    // --- Native ads, which the game lays out itself ---
    virtual void requestNativeAd() {}
    virtual void requestNativeAd(const std::string& /*argPlacement*/) {}
    virtual std::optional<NativeAd> displayNativeAd() { return std::nullopt; }  // null if no ad is ready
    virtual void nativeDisplayAdFinished() {}
    virtual void nativeAdClick() {}
    virtual void nativeAdPrivacyClick() {}

    // --- An offer wall ---
    virtual bool displayOfferwall() { return false; }
    virtual bool isOfferwallAvailable() { return false; }

    // --- Remote parameters; the default is returned if one is not set ---
    virtual std::string getAdparamString(const std::string& /*argKey*/, const std::string& argDefault) {
        return argDefault;
    }
    virtual int getAdparamInt(const std::string& /*argKey*/, int argDefault) { return argDefault; }
    virtual bool getAdparamBool(const std::string& /*argKey*/, bool argDefault) { return argDefault; }
    virtual std::string getAdparamArray(const std::string& /*argKey*/, const std::string& argDefault) {
        return argDefault;
    }
    virtual void setAdParamsTimeout(int /*argSeconds*/) {}

    // --- The player ---
    virtual void revokeConsent() {}
    virtual void optOutCCPA() {}
    virtual void optInCCPA() {}
    virtual void allowDemographicAds() {}
    virtual std::string getGender() { return ""; }
    virtual std::string getAgeRange() { return ""; }

    // --- The library itself ---
    virtual void setSound(bool /*argSound*/) {}
    virtual void hideVolumeControl(bool /*argHide*/) {}
    virtual void setLogging(bool /*argLog*/) {}
    virtual std::string getVersion() { return ""; }
    virtual std::string getLastAdNets() { return ""; }
    virtual std::string getCachedAdInfo() { return ""; }
    virtual std::optional<std::string> getRevlaneError() { return std::nullopt; }
    virtual std::string getSourceNames() { return ""; }
    virtual bool requestAdFromSource(const std::string& /*argSource*/) { return false; }
    virtual bool displayAdFromSource(const std::string& /*argSource*/) { return false; }
    virtual std::string getAdSourceInfo(const std::string& /*argSource*/) { return ""; }

    // --- Statistics; the type is 0 interstitial, 1 rewarded, 2 banner, 3 native ---
    virtual int getTotalAdsDisplayed() { return 0; }
    virtual int getTotalAdsDisplayedByType(int /*argAdType*/) { return 0; }
    virtual double getTotalAdsRevenue() { return 0.0; }
    virtual double getTotalAdsRevenueByType(int /*argAdType*/) { return 0.0; }
};

// Used if there is no library.
class InactiveClient final : public IRevlane2Client {};

}  // namespace Brisvane::Engine::Revlane2

namespace KRT {
using namespace Brisvane::Engine::Revlane2;
}
