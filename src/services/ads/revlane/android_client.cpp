#include "services/ads/revlane/android_client.h"

#include "platform/base/version.h"

#include <array>

namespace Brisvane::Engine::Revlane2 {

namespace {

constexpr int kBuildType = 1;

// Forwards calls of the library to argListener, on the thread on which they arrive, until argListener is destroyed.
std::shared_ptr<BridgeObject> MakeListener(IRevlane2Listener& argListener) {
    auto proxy = std::make_shared<BridgeObject>("EngineRevlaneListener");
    const auto forward = [&](const char* argMethod, auto argCall) {
        proxy->On(argMethod, [listener = Ref(&argListener), argCall](const BridgeArguments& argArguments) {
            if (IRevlane2Listener* alive = listener.Get()) argCall(*alive, argArguments);
            return BridgeValue();
        });
    };
    using Listener = IRevlane2Listener;
    using Arguments = BridgeArguments;
    forward("adDismissed", [](Listener& to, const Arguments&) { to.FireAdDismissed(); });
    forward("adRewarded", [](Listener& to, const Arguments& args) { to.FireAdRewarded(args.at(0).AsInt()); });
    forward("firstInterstitialLoaded", [](Listener& to, const Arguments&) { to.FireFirstInterstitialLoaded(); });
    forward("adBannerReady", [](Listener& to, const Arguments&) { to.FireAdBannerReady(); });
    forward("adParamsReady", [](Listener& to, const Arguments&) { to.FireAdParamsReady(); });
    forward("adDisplayTimeout", [](Listener& to, const Arguments&) { to.FireAdDisplayTimeout(); });
    forward("adCrashData",
            [](Listener& to, const Arguments& args) { to.FireAdCrashData(args.at(0).AsText(), args.at(1).AsText()); });
    forward("logAdData", [](Listener& to, const Arguments& args) { to.FireLogAdData(args.at(0).AsText()); });
    forward("logEvent",
            [](Listener& to, const Arguments& args) { to.FireLogEvent(args.at(0).AsText(), args.at(1).AsText()); });
    forward("adClick", [](Listener& to, const Arguments& args) {
        to.FireAdClick(args.at(0).AsText(), args.at(1).AsText(), args.at(2).AsText());
    });
    forward("requestError", [](Listener& to, const Arguments&) { to.FireRequestError(); });
    forward("requestSuccess", [](Listener& to, const Arguments&) { to.FireRequestSuccess(); });
    forward("offerwallCredits", [](Listener& to, const Arguments& args) {
        to.FireOfferwallCredits(args.at(0).AsInt(), args.at(1).AsInt());
    });
    forward("onBVIDReceived", [](Listener& to, const Arguments& args) { to.FireOnBVIDReceived(args.at(0).AsText()); });
    return proxy;
}

// Returns an empty value if argAdType is unknown.
BridgeValue AdType(int argAdType) {
    constexpr std::array kNames{"INTERSTITIAL", "REWARDED", "BANNER", "NATIVE"};
    if (argAdType < 0 || argAdType >= static_cast<int>(kNames.size())) return {};
    return bridge::StaticField("BVAdNetController$AdTypes", kNames[static_cast<std::size_t>(argAdType)]);
}

}  // namespace

AndroidRevlane2Client::AndroidRevlane2Client(IRevlane2Listener& argListener, const std::string& argParamsName,
                                             bool argTest, bool argConsent, bool argGdpr) {
    const auto activity = bridge::CurrentActivity();
    setBuildType(kBuildType);
    revlane = bridge::Construct("EngineRevlane", {activity, MakeListener(argListener), argParamsName, argTest,
                                                  argConsent, argGdpr, kEngineVersion});
}

void AndroidRevlane2Client::setBuildType(int argBuildType) {
    bridge::CallStatic("Revlane2", "setBuildType", {argBuildType});
}

std::string AndroidRevlane2Client::getBVXGlobalID() {
    bridge::CallStatic("EngineRevlane", "setActivity", {bridge::CurrentActivity()});
    return bridge::CallStatic("Revlane2", "getBVXGlobalID").AsText();
}

void AndroidRevlane2Client::showBanner(int argX, int argY) {
    Call("setBannerExactPosition", {true});
    Call("showBanner", {argX, argY});
}

void AndroidRevlane2Client::showBanner(int argX, int argY, const std::string& argPlacement) {
    Call("setBannerExactPosition", {true});
    Call("showBanner", {argX, argY, argPlacement});
}

std::optional<NativeAd> AndroidRevlane2Client::displayNativeAd() {
    if (!Is("isNativeAdReady")) {
        if (Is("isNativeAdError")) requestNativeAd();
        return std::nullopt;
    }
    NativeAd ad;
    ad.titleText = Text("getNativeAdAttribute", {"Title"});
    ad.mainText = Text("getNativeAdAttribute", {"Text"});
    ad.callToAction = Text("getNativeAdAttribute", {"CallToAction"});
    ad.iconImage = Call("getNativeAdIconImage").AsBytes();
    ad.privacyImage = Call("getNativeAdPrivacyImage").AsBytes();
    ad.adNetworkName = Text("engineAdNetName");
    Call("readyToDisplayNativeAd");
    return ad;
}

std::optional<std::string> AndroidRevlane2Client::getRevlaneError() {
    const BridgeValue error = Call("getRevlaneError");
    return error.IsNull() ? std::nullopt : std::optional(error.AsText());
}

int AndroidRevlane2Client::getTotalAdsDisplayedByType(int argAdType) {
    const BridgeValue type = AdType(argAdType);
    return type.IsNull() ? 0 : Call("getTotalAdsDisplayed", {type}).AsInt();
}

double AndroidRevlane2Client::getTotalAdsRevenueByType(int argAdType) {
    const BridgeValue type = AdType(argAdType);
    return type.IsNull() ? 0.0 : Call("getTotalAdsRevenue", {type}).AsDouble();
}

}  // namespace Brisvane::Engine::Revlane2
