#pragma once

#include "services/ads/revlane/client.h"

#include <memory>
#include <string_view>

namespace Brisvane::Engine::Revlane2 {

// Forwards all calls to the library on the phone. If a call fails there, it throws BridgeFailure.
class AndroidRevlane2Client final : public IRevlane2Client {
public:
    AndroidRevlane2Client(IRevlane2Listener& argListener, const std::string& argParamsName, bool argTest,
                          bool argConsent, bool argGdpr);

    // Returns the player's id, which is the same in all apps of the publisher, or an empty text if it is unknown. Can
    // be called without a client.
    static std::string getBVXGlobalID();
    static void setBuildType(int argBuildType);

    bool displayAd() override { return Is("displayAd"); }
    bool displayAdTime(int argSeconds) override { return Is("displayAdTime", {argSeconds}); }
    bool displayAd2() override { return Is("displayAd"); }
    bool displayAd(const std::string& argPlacement) override { return Is("displayAd", {argPlacement}); }
    bool displayAdTime(int argSeconds, const std::string& argPlacement) override {
        return Is("displayAdTime", {argSeconds, argPlacement});
    }
    bool displayAd2(const std::string& argPlacement) override { return Is("displayAd", {argPlacement}); }
    bool isAdDisplaying() override { return Is("isAdDisplaying"); }
    bool isTimeForAd() override { return Is("isTimeForAd"); }
    bool isInterstitialReady() override { return Is("isInterstitialReady"); }
    std::string getLastDisplayAdNetworkName() override { return Text("getLastDisplayAdNetworkName"); }

    bool displayRewardedAd() override { return Is("displayRewardedAd"); }
    bool displayRewardedAdWithTierName(const std::string& argTier) override {
        return Is("displayRewardedAdWithTierName", {argTier});
    }
    bool displayRewardedAd(const std::string& argPlacement) override { return Is("displayRewardedAd", {argPlacement}); }
    bool displayRewardedAdWithTierName(const std::string& argTier, const std::string& argPlacement) override {
        return Is("displayRewardedAdWithTierName", {argTier, argPlacement});
    }
    bool displayInternalRewardedAd() override { return Is("displayInternalRewardedAd"); }
    void activateRewardedAd() override { Call("activateRewardedAd"); }
    void activateRewardedAdWithTierName(const std::string& argTier) override { Call("activateRewardedAd", {argTier}); }
    bool isRewardedAdAvailable() override { return Is("isRewardedAdAvailable"); }
    bool isRewardedAdAvailableWithTierName(const std::string& argTier) override {
        return Is("isRewardedAdAvailable", {argTier});
    }
    std::string getRewardTierNames() override { return Text("getRewardedTierNames"); }
    std::string getLastRewardedAdNetworkName() override { return Text("getLastRewardedAdNetworkName"); }
    std::string getLastRewardedAdSourceName() override { return Text("getLastRewardedAdSourceName"); }
    bool getLastRewardedAdClicked() override { return Is("getLastRewardedAdClicked"); }

    void showBanner(BVBannerAdPosition argPosition) override { Call("showBanner", {static_cast<int>(argPosition)}); }
    void showBanner(int argX, int argY) override;
    void showBanner(BVBannerAdPosition argPosition, const std::string& argPlacement) override {
        Call("showBanner", {static_cast<int>(argPosition), argPlacement});
    }
    void showBanner(int argX, int argY, const std::string& argPlacement) override;
    void clearBanner() override { Call("clearBanner"); }
    void setBannerRefreshTime(int argSeconds) override { Call("setBannerRefreshTime", {argSeconds}); }

    void requestNativeAd() override { Call("requestNativeAd"); }
    void requestNativeAd(const std::string& argPlacement) override { Call("requestNativeAd", {argPlacement}); }
    std::optional<NativeAd> displayNativeAd() override;
    void nativeDisplayAdFinished() override { Call("nativeDisplayAdFinished"); }
    void nativeAdClick() override { Call("clickOnNativeAd"); }
    void nativeAdPrivacyClick() override { Call("clickOnNativePrivacy"); }

    bool displayOfferwall() override { return Is("displayOfferwall"); }
    bool isOfferwallAvailable() override { return Is("isOfferwallAvailable"); }

    std::string getAdparamString(const std::string& argKey, const std::string& argDefault) override {
        return Text("getAdparamString", {argKey, argDefault});
    }
    int getAdparamInt(const std::string& argKey, int argDefault) override {
        return Call("getAdparamInt", {argKey, argDefault}).AsInt();
    }
    bool getAdparamBool(const std::string& argKey, bool argDefault) override {
        return Is("getAdparamBool", {argKey, argDefault});
    }
    std::string getAdparamArray(const std::string& argKey, const std::string& argDefault) override {
        return Text("getAdparamArray", {argKey, argDefault});
    }
    void setAdParamsTimeout(int argSeconds) override { Call("setListenerTimeout", {argSeconds}); }

    void revokeConsent() override { Call("revokeConsent"); }
    void optOutCCPA() override { Call("optOutCCPA"); }
    void optInCCPA() override { Call("optInCCPA"); }
    void allowDemographicAds() override { Call("allowDemographicAds"); }
    std::string getGender() override { return Text("getGender"); }
    std::string getAgeRange() override { return Text("getAgeRange"); }

    void setSound(bool argSound) override { Call("setSound", {argSound}); }
    void setLogging(bool argLog) override { Call("setLogging", {argLog}); }
    std::string getVersion() override { return Text("getVersion"); }
    std::string getLastAdNets() override { return Text("getLastAdNets"); }
    std::string getCachedAdInfo() override { return Text("getCachedAdInfo"); }
    std::optional<std::string> getRevlaneError() override;
    std::string getSourceNames() override { return Text("getSourceNames"); }
    bool requestAdFromSource(const std::string& argSource) override { return Is("requestAdFromSource", {argSource}); }
    bool displayAdFromSource(const std::string& argSource) override { return Is("displayAdFromSource", {argSource}); }
    std::string getAdSourceInfo(const std::string& argSource) override { return Text("getAdSourceInfo", {argSource}); }

    int getTotalAdsDisplayed() override { return Call("getTotalAdsDisplayed").AsInt(); }
    int getTotalAdsDisplayedByType(int argAdType) override;
    double getTotalAdsRevenue() override { return Call("getTotalAdsRevenue").AsDouble(); }
    double getTotalAdsRevenueByType(int argAdType) override;

private:
    BridgeValue Call(std::string_view argMethod, const BridgeArguments& argArguments = {}) const {
        return revlane->Call(argMethod, argArguments);
    }
    bool Is(std::string_view argMethod, const BridgeArguments& argArguments = {}) const {
        return Call(argMethod, argArguments).AsBool();
    }
    std::string Text(std::string_view argMethod, const BridgeArguments& argArguments = {}) const {
        return Call(argMethod, argArguments).AsText();
    }

    std::shared_ptr<BridgeObject> revlane;
};

}  // namespace Brisvane::Engine::Revlane2
