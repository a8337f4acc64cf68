#include "services/ads/revlane/revlane.h"

#include "services/ads/scripted_library.h"

#include <gtest/gtest.h>

#include <functional>

namespace KRT {
namespace {

using Calls = std::vector<std::string>;

TEST(Revlane, CallsTheMethodsOfTheAndroidLibrary) {
    ScriptedLibrary library;
    Revlane revlane("params", RevlanePlatforms::Android, true, false);
    struct Case {
        std::function<void()> ask;
        Calls calls;
    };
    for (const Case& row : {
             Case{[&] { revlane.displayAd2(); }, {"displayAd"}},
             Case{[&] { revlane.activateRewardedAd("gold"); }, {"activateRewardedAd gold"}},
             Case{[&] { revlane.getRewardTierNames(); }, {"getRewardedTierNames"}},
             Case{[&] { revlane.setAdParamsTimeout(4); }, {"setListenerTimeout 4"}},
             Case{[&] { revlane.nativeAdClick({}); }, {"clickOnNativeAd"}},
             Case{[&] { revlane.nativeAdPrivacyClick({}); }, {"clickOnNativePrivacy"}},
             Case{[&] { revlane.showBanner(BVBannerAdPosition::BottomCenter); }, {"showBanner 5"}},
             Case{[&] { revlane.showBanner(3, 4); }, {"setBannerExactPosition true", "showBanner 3 4"}},
             Case{[&] { revlane.hideVolumeControl(true); }, {}},
             Case{[&] { EXPECT_EQ(revlane.getTotalAdsDisplayedByType(4), 0); }, {}},
             Case{[&] { EXPECT_EQ(revlane.getTotalAdsRevenueByType(-1), 0.0); }, {}},
         }) {
        library.calls.clear();
        row.ask();
        EXPECT_EQ(library.calls, row.calls);
    }
}

TEST(Revlane, ReturnsANativeAdOnceOneIsReady) {
    ScriptedLibrary library;
    Revlane revlane("params", RevlanePlatforms::Android, true, false);
    EXPECT_FALSE(revlane.displayNativeAd());
    EXPECT_EQ(library.calls, (Calls{"isNativeAdReady", "isNativeAdError"}));
    library.Answer("isNativeAdError", true);
    library.calls.clear();
    EXPECT_FALSE(revlane.displayNativeAd());
    EXPECT_EQ(library.calls.back(), "requestNativeAd");

    library.Answer("isNativeAdReady", true);
    library.Answer("getNativeAdIconImage", BridgeBytes{std::byte{7}});
    library.Answer("getNativeAdPrivacyImage", {});
    library.answersTo["getNativeAdAttribute Title"] = "Tea";
    const std::optional<NativeAd> ad = revlane.displayNativeAd();
    ASSERT_TRUE(ad);
    EXPECT_EQ(ad->titleText, "Tea");
    EXPECT_EQ(ad->iconImage.size(), 1u);
    EXPECT_TRUE(ad->privacyImage.empty());
    EXPECT_EQ(library.calls.back(), "readyToDisplayNativeAd");
}

TEST(Revlane, ReturnsDefaultsWithoutALibrary) {
    Revlane revlane("params", RevlanePlatforms::iOS, true, false);
    EXPECT_FALSE(revlane.displayAd());
    EXPECT_EQ(revlane.getAdparamString("key", "default"), "default");
    EXPECT_FALSE(revlane.getRevlaneError());
    EXPECT_EQ(revlane.getVersion(), "-Engine2.7.9.848");
    EXPECT_EQ(Revlane::getBVXGlobalID(), "");
}

TEST(Revlane, CallsEachHandlerOncePerRegistration) {
    ScriptedLibrary library;
    Revlane revlane("params", RevlanePlatforms::Android, true, false);
    int heard = 0;
    const Action handler = [&] { ++heard; };
    revlane.adDismissed -= handler;
    revlane.adDismissed += handler;
    revlane.adDismissed += handler;
    library.Tell("adDismissed");
    EXPECT_EQ(heard, 2);
    revlane.adDismissed -= handler;
    library.Tell("adDismissed");
    EXPECT_EQ(heard, 3);
}

}  // namespace
}  // namespace KRT
