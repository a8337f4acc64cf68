#include "screens/gender_picker.h"

#include "localization/loc_key.h"
#include "screens/screen_fixture.h"
#include "support/expected_log.h"
#include "ui/kit.h"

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

TEST_F(GenderPickerTest, WorksWithoutItsPictures) {
    Begin();
    expected_log::Expect("Reference to buttonImageFemale Is Missing!");
    expected_log::Expect("Reference to buttonImageMale Is Missing!");
    const auto build = [](Build argAt, const KRTLayout&) -> Ref<QDZGenderPickerElements> {
        const Build screen = kit::PopupScreen(argAt, "picker");
        const auto button = [&](const char* argName, float argAbove) {
            return kit::TextButton(screen, argName, Center({900.0f, kit::kButtonHeight}, {0.0f, argAbove}),
                                   kit::ButtonColor::Blue);
        };
        return screen.Attach<QDZGenderPickerElements>({.screen = kit::PopupParts(screen),
                                                       .buttonFemale = button("female", 200.0f),
                                                       .buttonImageFemale = nullptr,
                                                       .buttonMale = button("male", -200.0f),
                                                       .buttonImageMale = nullptr,
                                                       .defaultLocKeyFemale = LocKey::QDZ_PROGRESSION_FEMALE,
                                                       .defaultLocKeyMale = LocKey::QDZ_PROGRESSION_MALE});
    };
    const auto picker =
        ui->InstantiateMultiLayoutUI(ScreenTemplate<QDZGenderPickerController>("tests/picker", {build}));
    KRTGender picked = KRTGender::Unknown;
    picker->SetGenderPickedCallback([&](KRTGender argGender) { picked = argGender; });
    ui->ShowView(picker);
    Settle();
    Tap(picker->CurrentlyDisplayedElement()->parts.buttonMale);
    EXPECT_EQ(picked, KRTGender::Male);
}

}  // namespace
}  // namespace QDZ
