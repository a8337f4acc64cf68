#include "screens/screen_fixture.h"

#include "screens/header_controller.h"

namespace QDZ {
namespace {

TEST_F(ScreenTest, ShowsALoadingIndicatorUntilAllIsDoneOrCancelled) {
    Begin();
    int ended = 0, taps = 0;
    ui->Header()->SetButtonCallback(QDZHeaderElements::Left, [&] { ++taps; });
    const auto tapButton = [&] { Tap(Ref<KRTTMPButton>(ui->Header()->GetButton(QDZHeaderElements::Left))); };
    const auto wait = [&](bool argAllowCancel) {
        return ui->ShowLoadingIndicator([&] { ++ended; }, 0.2f, argAllowCancel);
    };

    const unsigned first = wait(false), second = wait(true);
    EXPECT_NE(first, 0u);
    tapButton();
    EXPECT_EQ(taps, 0) << "touches are blocked before the indicator is visible";
    EXPECT_FALSE(ui->IsViewDisplayed());
    run->StepSeconds(0.3);
    Turn(ScreenOrientation::LandscapeLeft);
    run->PressBack();
    EXPECT_TRUE(ui->IsShowingUI<KRTLoadingIndicator>());
    EXPECT_EQ(ended, 0);

    ui->DismissLoadingIndicator(first);
    ui->DismissLoadingIndicator(0);
    Settle();
    EXPECT_TRUE(ui->IsShowingUI<KRTLoadingIndicator>());
    run->PressBack();
    ui->DismissLoadingIndicator(second);
    Settle();
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(ui->IsViewDisplayed());
    tapButton();
    EXPECT_EQ(taps, 1);
}

}  // namespace
}  // namespace QDZ
