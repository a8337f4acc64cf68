#include "game/hud/game_screen_test.h"
#include "screens/header_controller.h"
#include "services/ads/ad_manager.h"
#include "services/ads/banner_ad.h"
#include "ui/message_box_config.h"
#include "ui/rect_node_functions.h"

namespace Tessaron {

class GameHeader : public GameScreenTest {};

struct BannerAds : KRTAdManager {
    bool AreAdsEnabled(bool) const override { return areEnabled; }
    void ShowBannerAd(BannerAdPosition) override { isShowing = true; }
    void DismissBannerAd() override { isShowing = false; }

    bool areEnabled = true;
    bool isShowing = false;
};

TEST_F(GameHeader, ShowsTheBannerAdIfTheTopViewHasRoom) {
    Start(played_game::HumanMustPass);
    const auto& ads = TheStage().Root().AddChild("ads").Add<BannerAds>();
    UI().Header()->UpdateBannerAdVisibility();
    EXPECT_TRUE(ads.isShowing);
    UI().ShowSettingsMenu();
    run->StepSeconds(0.5);
    EXPECT_TRUE(ads.isShowing) << "menus also leave room for it";
    UI().ShowMessageBox({.bodyText = "One moment"});
    EXPECT_FALSE(ads.isShowing);
    run->StepSeconds(0.5);
    UI().OnAndroidBackButtonPressed();
    run->StepSeconds(0.5);
    EXPECT_TRUE(ads.isShowing);
    UI().ShowMessageBox({.bodyText = "One moment"});
    UI().DismissAllViewsImmediately();
    EXPECT_TRUE(ads.isShowing);
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_FALSE(ads.isShowing);
}

TEST_F(GameHeader, GivesTheBannersRoomToTheTableWithoutAds) {
    Start(played_game::HumanMustPass);
    auto& ads = TheStage().Root().AddChild("ads").Add<BannerAds>();
    ads.areEnabled = false;
    const float headerBefore = UI().Header()->GetTopPanelSize();
    const float cardBefore = Shown().parts.topPlayer->GetRect().WorldPoint({0.5f, 0.5f}).y;
    UI().Header()->UpdateBannerAdVisibility();
    run->Step(2);
    EXPECT_NEAR(headerBefore - UI().Header()->GetTopPanelSize(), 284.0f, 0.1f);
    EXPECT_GT(Shown().parts.topPlayer->GetRect().WorldPoint({0.5f, 0.5f}).y, cardBefore);
}

TEST_F(GameHeader, ShowsTheInternalBannerUntilAnAdHasLoaded) {
    Start(played_game::HumanMustPass);
    auto& ads = TheStage().Root().AddChild("ads").Add<BannerAds>();
    int timesClicked = 0;
    ads.onLogBannerClicked += [&](const KRTInternalBannerAdDefinition&) { ++timesClicked; };
    ads.internalBannerAdDefinition =
        std::make_shared<KRTInternalBannerAdDefinition>(KRTInternalBannerAdDefinition{"ad_tea_banner", ""});
    UI().Header()->DoFirstUpdate();
    UI().Header()->UpdateBannerAdVisibility();
    const Node& banner = *UI().Header()->CurrentlyDisplayedElement()->GetNode().Find("sliding/banner/advertisement");
    ASSERT_TRUE(banner.IsActive());
    const Vec2 size = banner.AsRect()->Size();
    EXPECT_NEAR(size.x / size.y, 6.4f, 0.01f);
    Tap(*banner.Get<KRTButton>());
    EXPECT_EQ(timesClicked, 1);
    ads.onBannerAdReady.Trigger();
    EXPECT_FALSE(banner.IsActive());
    EXPECT_NEAR(UI().Header()->GetTopPanelSize(), 584.0f, 0.1f) << "the loaded ad needs the same room";
}

// The counter is wider than the button that it replaces.
TEST_F(GameHeader, KeepsTheCounterOnTheScreenForEitherHand) {
    Start(played_game::HumanMustPass);
    const float half = UI().GetCanvasSize().x / 2.0f;
    for (const KRTHandedness hand : {KRTHandedness::Left, KRTHandedness::Right}) {
        UI().Header()->HandleHandednessChanged(hand);
        const RectNode& counter =
            *UI().Header()->GetButton(QDZHeaderElements::Right)->GetNode().Find("counter")->AsRect();
        const Rect place = UIRectExtensions::GetCanvasSpaceRect(counter, true);
        EXPECT_NEAR(hand == KRTHandedness::Left ? place.x + half : half - place.XMax(), 40.0f, 1.0f);
    }
}

}  // namespace Tessaron
