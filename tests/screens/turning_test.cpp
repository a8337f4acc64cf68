#include "platform/base/random.h"
#include "screens/header_controller.h"
#include "screens/message_box_controller.h"
#include "screens/screen_fixture.h"
#include "screens/toolbar_controller.h"

namespace QDZ {
namespace {

// Rotates the screen at random moments: while popups appear, the background is dimmed, or bars slide away.
TEST_F(ScreenTest, EndsInAValidStateAfterRandomRotations) {
    for (const std::uint64_t seed : {1u, 2u, 3u, 4u}) {
        Begin(seed % 2 ? "phone" : "tablet");
        Random random(seed);
        constexpr ScreenOrientation kSides[] = {ScreenOrientation::Portrait, ScreenOrientation::LandscapeLeft,
                                                ScreenOrientation::LandscapeRight};
        bool isHudVisible = true;
        for (int i = 0; i < 300; ++i) {
            switch (random.NextInt(6)) {
                case 0:
                    TheScreen().SetOrientation(kSides[random.NextInt(3)]);
                    break;
                case 1:
                    ui->ShowInternetConnectionRequired(nullptr);
                    break;
                case 2:
                    ui->ShowMessageBox({.headerText = "Text", .button1Text = "1", .button2Text = "2"});
                    break;
                case 3:
                    ui->DismissView(ui->GetTopDisplayedView());
                    break;
                case 4:
                    ui->SetHUDVisible(isHudVisible = !isHudVisible);
                    break;
                case 5:
                    run->Tap(Vec2{static_cast<float>(random.NextInt(1000)), static_cast<float>(random.NextInt(1000))});
                    break;
            }
            run->Step(random.NextInt(12));
        }
        while (KRTUIManager::View* top = ui->GetTopDisplayedView()) ui->DismissView(top);
        ui->SetHUDVisible(true);
        Settle();
        EXPECT_FALSE(ui->IsViewDisplayed());
        EXPECT_FALSE(ui->IsViewAnimating());
        EXPECT_FALSE(ui->SharedBackgroundDimmer()->IsVisible());
        EXPECT_TRUE(ui->Header()->GetNode().IsActive());
        EXPECT_EQ(ui->Toolbar()->GetRect().AnchoredPosition(), Vec2());
        EXPECT_EQ(ui->GetUiRoot().GetAllInChildren<QDZMessageBoxController>(true).size(), 0u) << "all are destroyed";
        EXPECT_TRUE(ui->IsScreenPointBlockedByUI({500, 60}));
        EXPECT_FALSE(ui->IsScreenPointBlockedByUI({500, 500}));
    }
}

}  // namespace
}  // namespace QDZ
