#include "screens/play_menu.h"

#include "localization/loc_key.h"
#include "screens/screen_fixture.h"
#include "support/expected_log.h"

namespace QDZ {
namespace {

class PlayMenuTest : public ScreenTest {
protected:
    QDZPlayMenuElementsButton& Button(int argId) const {
        return *ui->PlayMenu()->CurrentlyDisplayedElement()->GetButton(argId);
    }
    std::string Shape(int argId) const { return dynamic_cast<Image*>(Button(argId).Target())->GetSprite()->name; }
    bool IsSeparated(int argId) const { return Button(argId).GetNode().Find("separator")->IsActive(); }
};

TEST_F(PlayMenuTest, LooksLikeOneTileWithAnyNumberOfButtons) {
    Begin();
    std::string pressed;
    const auto offer = [&](int argId) {
        return QDZPlayButtonConfig{argId, LocKey::QDZ_PLAY, [&, argId] { pressed += std::to_string(argId) + " "; }};
    };
    ui->PlayMenu()->ConfigureWithButtons({offer(7), offer(8), offer(9)});
    ui->ShowView(ui->PlayMenu());
    Settle();
    EXPECT_EQ(Shape(7) + " " + Shape(8) + " " + Shape(9), "choice_upper white choice_lower");
    EXPECT_TRUE(IsSeparated(7) && IsSeparated(8) && !IsSeparated(9));
    EXPECT_GT(PixelsOf(Button(7).GetRect()).y, PixelsOf(Button(8).GetRect()).y);
    EXPECT_GT(PixelsOf(Button(8).GetRect()).y, PixelsOf(Button(9).GetRect()).y);
    const RectNode& cancel = ui->PlayMenu()->CurrentlyDisplayedElement()->parts.cancelButton->GetRect();
    EXPECT_GT(PixelsOf(Button(9).GetRect(), {0.5f, 0.0f}).y, PixelsOf(cancel, {0.5f, 1.0f}).y);

    ui->PlayMenu()->ConfigureWithButtons({offer(8)});
    run->Step();
    EXPECT_EQ(Shape(8), "choice_single");
    EXPECT_FALSE(IsSeparated(8));
    for (std::size_t i = 0; i < ui->PlayMenu()->GetInstancedLayouts().size(); ++i)
        expected_log::Expect("a button that does not exist. ID is:9");
    ui->PlayMenu()->SetButtonVisibility(true, {9});
    ui->PlayMenu()->ConfigureWithButtons({offer(7), offer(8)});
    run->Step();
    EXPECT_EQ(Shape(7) + " " + Shape(8), "choice_upper choice_lower");
    Tap(Ref(&Button(8)));
    Tap(Ref(&Button(7)));
    EXPECT_EQ(pressed, "8 7 ");
}

TEST_F(PlayMenuTest, IsCancelledByATapOutsideButNotByTheBackKey) {
    for (const char* device : {"phone", "tablet"}) {
        Begin(device);
        int timesCancelled = 0;
        ui->PlayMenu()->SetCancelButtonCallback([&] { ++timesCancelled; });
        ui->ShowView(ui->PlayMenu());
        Settle();
        run->PressBack();
        EXPECT_EQ(timesCancelled, 0);
        run->Tap({20, 20});
        Tap(ui->PlayMenu()->CurrentlyDisplayedElement()->parts.cancelButton);
        EXPECT_EQ(timesCancelled, 2);
    }
}

}  // namespace
}  // namespace QDZ
