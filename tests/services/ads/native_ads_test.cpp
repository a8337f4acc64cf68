#include "services/ads/native_ads_view.h"

#include "platform/text/label.h"
#include "services/ads/ads_test.h"
#include "services/ads/internal_ads.h"

namespace KRT {
namespace {

class NativeAdsTest : public AdsTest {
protected:
    NativeAdsTest() {
        library.Answer("getAdparamInt", 3);
        library.Answer("getNativeAdIconImage", Bitmap(2, 2).EncodePng());
        library.Answer("getNativeAdPrivacyImage", BridgeBytes{std::byte{7}});  // not a valid picture
        library.Answer("nativeDisplayAdFinished", {});
        library.answersTo["getNativeAdAttribute Title"] = "Tea";
        library.answersTo["getNativeAdAttribute Text"] = "Put the kettle on.";
        StartLibrary();
    }

    static int GamesUntilDue(KRTNativeAds& argAds) {
        int games = 0;
        for (; !argAds.displaying() && games < 100; ++games) argAds.IncrementGamesPlayed();
        return games;
    }
    auto TimesAsked() const { return std::ranges::count(library.calls, "requestNativeAd"); }

    KRTNativeAdsView& BuildView() {
        const Build at(TheStage().Root().AddRectChild("advertisement"));
        const auto button = [&](const char* argName) { return at.Add(argName).Attach<KRTButton>({}); };
        title = at.Text("title", Fill(), {});
        return *at.Attach<KRTNativeAdsView>({.adTitleText = title,
                                             .adText = at.Text("text", Fill(), {}),
                                             .callToActionButtonText = at.Text("act", Fill(), {}),
                                             .callToActionButton = action = button("actButton"),
                                             .iconButton = button("iconButton"),
                                             .privacyButton = button("privacyButton"),
                                             .iconImage = icon = at.Picture("icon", Fill(), {}),
                                             .privacyIcon = privacy = at.Picture("privacy", Fill(), {})});
    }

    Ref<Label> title;
    Ref<Image> icon, privacy;
    Ref<KRTButton> action;
};

TEST_F(NativeAdsTest, AreDueAfterTheConfiguredNumberOfGames) {
    struct Case {
        int frequency, startOnDeal;
        int untilFirst, afterClick;
    };
    for (const Case& row : {Case{3, 1, 0, 4}, Case{3, 3, 2, 4}, Case{1, 2, 1, 2}}) {
        library.answersTo["getAdparamInt NativeAdsFrequency 3"] = row.frequency;
        library.answersTo["getAdparamInt NativeAdsStartOnDeal 1"] = row.startOnDeal;
        KRTNativeAdsRL2 native(*ads);
        EXPECT_EQ(GamesUntilDue(native), row.untilFirst);
        native.AdClicked();
        EXPECT_EQ(GamesUntilDue(native), row.afterClick) << "after a click the pause is longer";
    }
}

TEST_F(NativeAdsTest, AreRequestedOnceRemoteParametersAreAvailable) {
    ads->NativeAds().SetupNativeAd();
    ads->NativeAds().SetupNativeAd();
    run.StepSeconds(3.1);
    EXPECT_EQ(TimesAsked(), 0);
    library.Tell("adParamsReady");
    run.Step();
    EXPECT_EQ(TimesAsked(), 1);
}

TEST_F(NativeAdsTest, StayUntilDismissedAndAreCountedOnce) {
    library.Tell("adParamsReady");
    run.Step();
    ads->onLogNativeAdImpression += Note("seen ");
    ads->onLogNativeAdClick += Note("clicked ");
    KRTNativeAdsView& view = BuildView();
    view.Display();
    EXPECT_FALSE(view.GetNode().IsActive()) << "there is no ad yet";

    library.Answer("isNativeAdReady", true);
    view.Display();
    view.Hide();
    library.answersTo["getNativeAdAttribute Title"] = "Wool";
    view.Display();
    EXPECT_TRUE(view.GetNode().IsActive());
    EXPECT_EQ(title->Text(), "Tea");
    EXPECT_TRUE(icon->GetNode().IsActive());
    EXPECT_FALSE(privacy->GetNode().IsActive());
    action->Click();
    EXPECT_EQ(TakeJournal(), "seen clicked ");
    EXPECT_EQ(library.calls.back(), "clickOnNativeAd");

    ads->NativeAds().DismissNativeAd();
    EXPECT_EQ(TimesAsked(), 1) << "the next ad is requested";
    view.Display();
    EXPECT_EQ(title->Text(), "Wool");
    EXPECT_EQ(TakeJournal(), "seen ");
}

TEST(InternalAds, AreListedOnlyIfTheyHaveAVideo) {
    KRTInternalAdsConfigs ads;
    EXPECT_EQ(ads.ToVideoAdsJSONString(), "");
    ads.videoAds = {{.appName = "Tea", .adBaseData = {{"tea.mp4", "tea.example"}}, .impressionUrl = "a\"b"},
                    {.appName = "Wool"}};
    const std::optional<Json> told = Json::Parse(ads.ToVideoAdsJSONString());
    ASSERT_TRUE(told);
    ASSERT_EQ((*told)["videos"].Size(), 1u);
    const Json& video = (*told)["videos"].Items().front();
    EXPECT_EQ(video["creative"].AsString(), "tea.mp4");
    EXPECT_EQ(video["impurl"].AsString(), "a\"b");
}

}  // namespace
}  // namespace KRT
