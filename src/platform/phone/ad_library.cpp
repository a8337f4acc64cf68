#include "platform/phone/ad_library.h"

#include "platform/device/bridge.h"
#include "platform/device/desktop_phone.h"
#include "platform/device/profile.h"
#include "platform/draw/cut_out.h"
#include "platform/draw/sprite.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/phone/ad_screen.h"
#include "platform/phone/phone.h"
#include "platform/scene/node.h"

#include <algorithm>
#include <array>
#include <memory>
#include <numeric>
#include <string>
#include <utility>
#include <vector>

namespace engine::phone {

namespace {

using Arguments = BridgeArguments;
using Object = std::shared_ptr<BridgeObject>;

constexpr const char* kService = "ads";
constexpr const char* kRoundsAsked = "RoundsSinceLastAd";
constexpr double kSecondsUntilParams = 1.0;
constexpr double kSecondsUntilBanner = 2.0;
constexpr double kSecondsUntilEvent = 0.1;
constexpr double kSecondsUntilNative = 1.0;
constexpr int kLongestNativePicture = 256;

constexpr float kSecondsOfInterstitial = 5.0f;
constexpr float kSecondsOfVideo = 10.0f;

constexpr const char* kVersion = "1.0-local";
constexpr const char* kNetwork = "Local";
constexpr std::int32_t kFailed = 2;  // result of a video: 0 is rewarded, 1 skipped, 2 failed
constexpr double kRevenue = 0.002;   // per ad, in dollars

enum AdType { kInterstitial, kRewarded, kBanner, kNative, kTypes };

// A value that the publisher can change remotely. The file remote.txt takes precedence over the settings.
class RemoteValue {
public:
    explicit RemoteValue(std::string argName) : name(std::move(argName)) {
        Settings file;
        file.ReadFile(files::Join(files::DataDirectory(), "remote.txt"));
        const std::string text = file.Text(name, kRemoteParameters.Text(name));
        if (!text.empty()) value.Set(name, text);
    }
    std::string Text(const std::string& argDefault) const { return value.Text(name, argDefault); }
    int Int(int argDefault) const { return value.Int(name, argDefault); }
    bool Flag(bool argDefault) const { return value.Flag(name, argDefault); }

private:
    std::string name;
    Settings value;
};

// True if the player has forbidden the sale of personal data, as Californian law allows.
bool HasOptedOut() {
    const Object preferences = bridge::CallStatic("KRTUtils", "GetSharedPreferences", {"default"}).AsObject();
    const std::string text = preferences->Call("getString", {"IABUSPrivacy_String", ""}).AsText();
    return text.size() > 2 && text[2] == 'Y';
}

// The library: its ads, and the events that it reports to the game.
class AdLibrary : public Tracked, public std::enable_shared_from_this<AdLibrary> {
public:
    AdLibrary(Object argListener, bool argHasConsent) : listener(std::move(argListener)), hasConsent(argHasConsent) {
        SendEvent(kSecondsUntilParams, "adParamsReady");
        SendEvent(kSecondsUntilParams, "adCrashData", {kVersion, "ad_library"});
        SendEvent(kSecondsUntilParams, "onBVIDReceived", {TheDevice().deviceId});
        SendEvent(kSecondsUntilBanner, "adBannerReady");
    }
    ~AdLibrary() { CloseBanner(); }

    bool DisplayInterstitial() {
        const int rounds = RemoteValue("roundsPerAd").Int(5);
        if (IsDisplaying() || rounds <= 0) return false;
        // The count continues after a restart. Otherwise, players of short games would see an ad at each start.
        const int asked = ThePreferences().GetInt(kRoundsAsked, 0);
        ThePreferences().SetInt(kRoundsAsked, (asked + 1) % rounds);
        if (asked % rounds != 0) return false;
        Open(AdScreen::Kind::Interstitial, kInterstitial,
             {this, [this](bool) { SendEvent(kSecondsUntilEvent, "adDismissed"); }});
        return true;
    }
    bool DisplayVideo() {
        if (IsDisplaying() || !HasVideo()) return false;
        Open(AdScreen::Kind::Video, kRewarded, {this, [this](bool argIsSeen) {
                                                    SendEvent(kSecondsUntilEvent, "adRewarded", {argIsSeen ? 0 : 1});
                                                    SendEvent(kSecondsUntilEvent, "adDismissed");
                                                }});
        return true;
    }
    static bool HasVideo() { return RemoteValue("hasRewardedAds").Flag(true); }
    bool IsDisplaying() const { return static_cast<bool>(screen); }

    void ShowBanner(int argPosition) {
        CloseBanner();
        banner = OpenBanner(AdvertAt(shown.at(kBanner)), argPosition, TheDevice().kind == "tablet",
                            {this, [this] { Click("banner"); }});
        ++shown.at(kBanner);
    }
    void CloseBanner() {
        if (banner) banner->Destroy();
    }

    // --- Native ads, which the game lays out itself, one at a time ---
    void RequestNative() {
        isNativeMissing = !RemoteValue("hasNativeAds").Flag(true);
        if (isNativeMissing || isNativeReady) return;
        AnswerAfter(kService, kSecondsUntilNative, [self = weak_from_this()] {
            if (const auto library = self.lock()) library->isNativeReady = true;
        });
    }
    bool IsNativeReady() const { return isNativeReady; }
    bool IsNativeMissing() const { return isNativeMissing; }
    std::string NativeText(const std::string& argWhat) const {
        const Advert& native = AdvertAt(shown.at(kNative));
        return argWhat == "Title" ? native.title : argWhat == "Text" ? native.words : native.callToAction;
    }
    BridgeBytes NativePicture() const {
        return CutOut(*Picture(AdvertAt(shown.at(kNative)).picture).sprite, kLongestNativePicture).EncodePng();
    }
    void FinishNative() {
        if (std::exchange(isNativeReady, false)) ++shown.at(kNative);
    }
    void Click(const char* argPlacement) {
        LogAction("shows the page of an advertisement");
        hasClicked = true;
        SendEvent(kSecondsUntilEvent, "adClick", {"local", kNetwork, argPlacement});
    }

    // Returns the number of ads of one type or, without an argument, of all types.
    int CountShown(const Arguments& argType) const {
        if (argType.empty()) return std::accumulate(shown.begin(), shown.end(), 0);
        return shown.at(static_cast<std::size_t>(argType[0].AsInt()));
    }

    bool isLoud = true;
    bool isPersonal = false;

private:
    void Open(AdScreen::Kind argKind, AdType argType, Callback<void(bool)> argOnClosed) {
        const bool isVideo = argKind == AdScreen::Kind::Video;
        screen = AdScreen::Open({.advert = AdvertAt(advert++),
                                 .kind = argKind,
                                 .seconds = isVideo ? kSecondsOfVideo : kSecondsOfInterstitial,
                                 .isLoud = isLoud,
                                 .isPersonal = isPersonal && hasConsent && !HasOptedOut(),
                                 .answers = Answers(isVideo)},
                                {this,
                                 [this, isVideo, onClosed = std::move(argOnClosed)](bool argIsSeen) {
                                     SendAdData(isVideo ? "Rewarded" : "Ad");
                                     onClosed(argIsSeen);
                                 }},
                                {this, [this] { Click("screen"); }});
        hasClicked = false;
        ++shown.at(argType);
        SendEvent(kSecondsUntilEvent, "logEvent", {"AdImp", "{}"});
    }
    // Reports the data that the publisher collects about each ad.
    void SendAdData(const std::string& argKind) const {
        std::string entries;
        for (const auto& [key, value] : {std::pair<const char*, std::string>{"td_session_event", argKind},
                                         {"network", kNetwork},
                                         {"placementid", "screen"},
                                         {"price", std::to_string(kRevenue * 1000.0)},
                                         {"clicked", hasClicked ? "Y" : "N"}}) {
            entries +=
                (entries.empty() ? "" : ",") + (R"({"key":")" + std::string(key) + R"(","value":")" + value) + "\"}";
        }
        SendEvent(kSecondsUntilEvent, "logAdData", {R"({"eventdata":[)" + entries + "]}"});
    }
    std::vector<AdScreen::Answer> Answers(bool argIsVideo) {
        const Action click(this, [this] { Click("screen"); });
        const Action end(this, [this] { screen->End(); });
        if (!argIsVideo) {
            return {{"Clicked", click}, {"Seen", end}, {"Timed out", {this, [this] {
                                                                          screen->CloseSilently();
                                                                          SendEvent(kSecondsUntilEvent,
                                                                                    "adDisplayTimeout");
                                                                      }}}};
        }
        return {{"Clicked", click},
                {"Rewarded", end},
                {"Skipped", {this, [this] { screen->Close(); }}},
                {"Failed", {this, [this] {
                                screen->CloseSilently();
                                SendEvent(kSecondsUntilEvent, "adRewarded", {kFailed});
                            }}}};
    }
    void SendEvent(double argSeconds, const std::string& argEvent, const Arguments& argArguments = {}) const {
        // With the setting acts.ads = rubbish, invalid events are sent instead.
        const bool isRubbish = BehaviorOf(kService) == Behavior::Rubbish;
        AnswerAfter(kService, argSeconds, [=, listener = listener] {
            if (isRubbish) {
                listener->Call("adCrashData", {BridgeValue(), BridgeValue()});
                listener->Call("logAdData", {"{\"eventdata\": 7"});
                listener->Call("adClick", {BridgeValue(), "\xff", ""});
            } else {
                listener->Call(argEvent, argArguments);
            }
        });
    }

    Object listener;
    bool hasConsent;
    std::size_t advert = 0;
    bool isNativeReady = false, isNativeMissing = false, hasClicked = false;
    std::array<int, kTypes> shown{};  // by AdType
    Ref<AdScreen> screen;
    Ref<Node> banner;
};

// Returns the object through which the game calls the library.
Object MakeClient(const std::shared_ptr<AdLibrary>& argLibrary) {
    auto client = std::make_shared<BridgeObject>("EngineRevlane");
    const auto on = [&](const char* argMethod, auto argAnswer) {
        client->On(argMethod, [=, library = argLibrary](const Arguments& argArguments) -> BridgeValue {
            if constexpr (std::is_void_v<decltype(argAnswer(*library, argArguments))>) {
                argAnswer(*library, argArguments);
                return {};
            } else {
                return argAnswer(*library, argArguments);
            }
        });
    };
    const auto always = [&](std::initializer_list<const char*> argMethods, const BridgeValue& argAnswer) {
        for (const char* method : argMethods) client->On(method, [=](const Arguments&) { return argAnswer; });
    };
    using Library = AdLibrary;

    for (const char* method : {"displayAd", "displayAdTime", "displayAdFromSource"}) {
        on(method, [](Library& argLibrary, const Arguments&) { return argLibrary.DisplayInterstitial(); });
    }
    for (const char* method : {"displayRewardedAd", "displayRewardedAdWithTierName", "displayInternalRewardedAd"}) {
        on(method, [](Library& argLibrary, const Arguments&) { return argLibrary.DisplayVideo(); });
    }
    on("isAdDisplaying", [](Library& argLibrary, const Arguments&) { return argLibrary.IsDisplaying(); });
    on("isRewardedAdAvailable", [](Library&, const Arguments&) { return Library::HasVideo(); });
    on("showBanner", [](Library& argLibrary, const Arguments& argArguments) {
        argLibrary.ShowBanner(std::clamp(argArguments.at(0).AsInt(), 0, 6));
    });
    on("clearBanner", [](Library& argLibrary, const Arguments&) { argLibrary.CloseBanner(); });

    on("getAdparamString", [](Library&, const Arguments& argArguments) {
        return RemoteValue(argArguments.at(0).AsText()).Text(argArguments.at(1).AsText());
    });
    on("getAdparamArray", [](Library&, const Arguments& argArguments) {
        return RemoteValue(argArguments.at(0).AsText()).Text(argArguments.at(1).AsText());
    });
    on("getAdparamInt", [](Library&, const Arguments& argArguments) {
        return RemoteValue(argArguments.at(0).AsText()).Int(argArguments.at(1).AsInt());
    });
    on("getAdparamBool", [](Library&, const Arguments& argArguments) {
        return RemoteValue(argArguments.at(0).AsText()).Flag(argArguments.at(1).AsBool());
    });

    on("setSound",
       [](Library& argLibrary, const Arguments& argArguments) { argLibrary.isLoud = argArguments.at(0).AsBool(); });
    on("allowDemographicAds", [](Library& argLibrary, const Arguments&) { argLibrary.isPersonal = true; });
    on("revokeConsent", [](Library& argLibrary, const Arguments&) { argLibrary.isPersonal = false; });
    on("optOutCCPA", [](Library& argLibrary, const Arguments&) { argLibrary.isPersonal = false; });
    on("optInCCPA", [](Library& argLibrary, const Arguments&) { argLibrary.isPersonal = true; });

    on("getTotalAdsDisplayed",
       [](Library& argLibrary, const Arguments& argArguments) { return argLibrary.CountShown(argArguments); });
    on("getTotalAdsRevenue", [](Library& argLibrary, const Arguments& argArguments) {
        return kRevenue * argLibrary.CountShown(argArguments);
    });

    always({"getVersion"}, kVersion);
    always({"getLastAdNets", "getLastDisplayAdNetworkName", "getLastRewardedAdNetworkName",
            "getLastRewardedAdSourceName", "getSourceNames", "engineAdNetName"},
           kNetwork);
    always({"getRewardedTierNames"}, R"({"arraydata": ["gold", "silver"]})");
    always({"getGender", "getAgeRange", "getCachedAdInfo", "getAdSourceInfo"}, "");
    always({"isTimeForAd", "isInterstitialReady", "requestAdFromSource"}, true);
    always({"getLastRewardedAdClicked", "displayOfferwall", "isOfferwallAvailable"}, false);
    always({"getRevlaneError", "activateRewardedAd", "setLogging", "setListenerTimeout", "setBannerExactPosition",
            "setBannerRefreshTime", "readyToDisplayNativeAd"},
           {});

    on("requestNativeAd", [](Library& argLibrary, const Arguments&) { argLibrary.RequestNative(); });
    on("isNativeAdReady", [](Library& argLibrary, const Arguments&) { return argLibrary.IsNativeReady(); });
    on("isNativeAdError", [](Library& argLibrary, const Arguments&) { return argLibrary.IsNativeMissing(); });
    on("getNativeAdAttribute", [](Library& argLibrary, const Arguments& argArguments) {
        return argLibrary.NativeText(argArguments.at(0).AsText());
    });
    on("getNativeAdIconImage", [](Library& argLibrary, const Arguments&) { return argLibrary.NativePicture(); });
    on("getNativeAdPrivacyImage",
       [](Library&, const Arguments&) { return CutOut(*Picture("icon_info").sprite).EncodePng(); });
    on("nativeDisplayAdFinished", [](Library& argLibrary, const Arguments&) { argLibrary.FinishNative(); });
    on("clickOnNativeAd", [](Library& argLibrary, const Arguments&) { argLibrary.Click("native"); });
    on("clickOnNativePrivacy", [](Library& argLibrary, const Arguments&) { argLibrary.Click("privacy"); });
    return client;
}

// Returns the small library of builds without ads, which has the same remote values.
Object MakeParams(const Object& argListener) {
    auto params = std::make_shared<BridgeObject>("KRTAdParamsLite");
    const auto on = [&](const char* argMethod, auto argAnswer) {
        params->On(argMethod, [=](const Arguments& argArguments) -> BridgeValue {
            return argAnswer(RemoteValue(argArguments.at(0).AsText()), argArguments.at(1));
        });
    };
    on("GetAdParamLiteInt",
       [](const RemoteValue& argValue, const BridgeValue& argDefault) { return argValue.Int(argDefault.AsInt()); });
    on("GetAdParamLiteBool",
       [](const RemoteValue& argValue, const BridgeValue& argDefault) { return argValue.Flag(argDefault.AsBool()); });
    for (const char* method : {"GetAdParamLiteString", "GetAdParamLiteArray"}) {
        on(method, [](const RemoteValue& argValue, const BridgeValue& argDefault) {
            return argValue.Text(argDefault.AsText());
        });
    }
    AnswerAfter(kService, kSecondsUntilParams, [argListener] { argListener->Call("OnAdParamsReady"); });
    return params;
}

}  // namespace

void StartAdLibrary() {
    const auto nothing = [](const Arguments&) { return BridgeValue(); };
    bridge::RegisterClass("EngineRevlane").On("setActivity", nothing).On("new", [](const Arguments& argArguments) {
        return BridgeValue(
            MakeClient(std::make_shared<AdLibrary>(argArguments.at(1).AsObject(), argArguments.at(4).AsBool())));
    });
    bridge::RegisterClass("Revlane2").On("setBuildType", nothing).On("getBVXGlobalID", [](const Arguments&) {
        return BridgeValue(TheDevice().deviceId);
    });
    bridge::RegisterClass("KRTAdParamsLite").On("new", [](const Arguments& argArguments) {
        return BridgeValue(MakeParams(argArguments.at(1).AsObject()));
    });
    BridgeObject& types = bridge::RegisterClass("BVAdNetController$AdTypes");
    for (const auto& [name, type] : {std::pair("INTERSTITIAL", kInterstitial), std::pair("REWARDED", kRewarded),
                                     std::pair("BANNER", kBanner), std::pair("NATIVE", kNative)}) {
        types.Has(name, [type = type] { return BridgeValue(static_cast<std::int32_t>(type)); });
    }
}

}  // namespace engine::phone
