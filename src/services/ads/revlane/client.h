#pragma once

#include "platform/device/bridge.h"

#include <cstdint>
#include <optional>
#include <string>

// The engine's side of the advertising library. What an ad shows, whose it is and when it is time for one is decided on
// the other side.
namespace Brisvane::Engine::Revlane2 {

using namespace engine;

enum class RevlanePlatforms { None, Android, iOS };

enum class BVBannerAdPosition { TopLeft, TopCenter, TopRight, Centered, BottomLeft, BottomCenter, BottomRight };

// An ad that the game lays out itself. Pictures are files as they came, or empty.
struct NativeAd {
    std::string titleText, mainText, callToAction;
    BridgeBytes iconImage, privacyImage;
    std::string adNetworkName;
};

// What the library tells. It does so on whatever thread it likes.
class IRevlane2Listener {
public:
    virtual ~IRevlane2Listener() = default;
    virtual void FireAdDismissed() = 0;
    virtual void FireFirstInterstitialLoaded() = 0;
    virtual void FireAdRewarded(int argErrCode) = 0;  // 0 earns the reward
    virtual void FireAdBannerReady() = 0;
    virtual void FireAdParamsReady() = 0;
    virtual void FireAdDisplayTimeout() = 0;
    virtual void FireAdCrashData(const std::string& argValue, const std::string& argKey) = 0;  // in this order
    virtual void FireLogAdData(const std::string& argJson) = 0;
    virtual void FireLogEvent(const std::string& argEventName, const std::string& argJson) = 0;
    virtual void FireAdClick(const std::string& argAdSource, const std::string& argAdNet,
                             const std::string& argPlacement) = 0;
    virtual void FireRequestError() = 0;
    virtual void FireRequestSuccess() = 0;
    virtual void FireOfferwallCredits(int argCredits, int argTotalCredits) = 0;
    virtual void FireOnBVIDReceived(const std::string& argBvid) = 0;
};

// What the library is asked and told. The answers given here are those where there is none.
class IRevlane2Client {
public:
    virtual ~IRevlane2Client() = default;

    // --- Ads over the whole screen: true when one has begun to show ---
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

    // --- The same for a reward, which comes in tiers ---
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

    // --- Ads that the game lays out ---
    virtual void requestNativeAd() {}
    virtual void requestNativeAd(const std::string& /*argPlacement*/) {}
    virtual std::optional<NativeAd> displayNativeAd() { return std::nullopt; }  // none while none is ready
    virtual void nativeDisplayAdFinished() {}
    virtual void nativeAdClick() {}
    virtual void nativeAdPrivacyClick() {}

    // --- An offer wall ---
    virtual bool displayOfferwall() { return false; }
    virtual bool isOfferwallAvailable() { return false; }

    // --- Values that the makers change from afar; the default for those that are not set ---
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

    // --- What has been shown and earned; the type is 0 interstitial, 1 rewarded, 2 banner, 3 native ---
    virtual int getTotalAdsDisplayed() { return 0; }
    virtual int getTotalAdsDisplayedByType(int /*argAdType*/) { return 0; }
    virtual double getTotalAdsRevenue() { return 0.0; }
    virtual double getTotalAdsRevenueByType(int /*argAdType*/) { return 0.0; }
};

// Where there is no library.
class InactiveClient final : public IRevlane2Client {};

}  // namespace Brisvane::Engine::Revlane2

namespace KRT {
using namespace Brisvane::Engine::Revlane2;
}
