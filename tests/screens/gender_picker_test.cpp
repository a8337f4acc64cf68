#include "screens/gender_picker.h"
#include "screens/screen_fixture.h"

namespace QDZ {
namespace {

class GenderPickerTest : public ScreenTest {};

TEST_F(GenderPickerTest, ClosesOnlyWithAnAnswer) {
    struct Case {
        Ref<KRTTMPButton> QDZGenderPickerElements::Parts::*button;
        KRTGender picked;
    };
    using Parts = QDZGenderPickerElements::Parts;
    for (const Case& row :
         {Case{&Parts::buttonFemale, KRTGender::Female}, Case{&Parts::buttonMale, KRTGender::Male},
          Case{&Parts::buttonImageFemale, KRTGender::Female}, Case{&Parts::buttonImageMale, KRTGender::Male}}) {
        Begin();
        const auto& player = TheStage().Root().AddChild("player").Add<QDZProgressionManager>();
        int timesDone = 0;
        ui->ShowGenderPickerDialog([&] { ++timesDone; });
        Settle();
        const auto* picker = ui->GetShowingUI<QDZGenderPickerController>();
        const Parts& parts = picker->CurrentlyDisplayedElement()->parts;
        EXPECT_EQ(parts.buttonFemale->label->Text() + parts.buttonMale->label->Text(), "FemaleMale");
        run->PressBack();
        run->Tap({20, 20});
        EXPECT_TRUE(ui->IsViewDisplayed(picker));
        const Ref<KRTTMPButton> button = parts.*row.button;
        Tap(button);
        Tap(button);
        EXPECT_EQ(timesDone, 1);
        EXPECT_EQ(player.TitleGender(), row.picked);
        Settle();
        EXPECT_FALSE(ui->IsViewDisplayed());
    }
}

}  // namespace
}  // namespace QDZ
