#include "game/hud/game_screen_test.h"
#include "services/ads/ad_manager.h"
#include "ui/rect_node_functions.h"

namespace Tessaron {

class GameHeader : public GameScreenTest {};

struct BannerAds : KRTAdManager {
    bool AreAdsEnabled() const override { return true; }
    void ShowBannerAd(BannerAdPosition) override { isShowing = true; }
    void DismissBannerAd() override { isShowing = false; }
    bool isShowing = false;
};

TEST_F(GameHeader, ShowsABannerOnlyWhileTheTableIsInFrontAndHasRoomForIt) {
    Start(played_game::HumanMustPass);
    const auto& ads = TheStage().Root().AddChild("ads").Add<BannerAds>();
    UI().Header()->UpdateBannerAdVisibility();
    EXPECT_TRUE(ads.isShowing);
    UI().ShowMessageBox({.bodyText = "One moment"});
    EXPECT_FALSE(ads.isShowing);
    UI().DismissAllViewsImmediately();
    EXPECT_TRUE(ads.isShowing);
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_FALSE(ads.isShowing);
}

// The counter is wider than the button whose place it takes.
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
