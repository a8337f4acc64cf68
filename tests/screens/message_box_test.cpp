#include "platform/draw/texture.h"
#include "platform/input/input.h"
#include "screens/message_box_controller.h"
#include "screens/screen_fixture.h"
#include "support/expected_log.h"

namespace QDZ {
namespace {

using Box = QDZMessageBoxController;

class MessageBoxTest : public ScreenTest {
protected:
    void SetUp() override { Begin(); }

    Ref<Box> Open(const KRTMessageBoxConfig& argConfig) {
        ui->ShowMessageBox(argConfig);
        Settle();
        return Shown();
    }
    Ref<Box> Shown() const { return ui->GetShowingUI<Box>(); }
    static const QDZMessageBoxElements::Parts& PartsOf(const Ref<Box>& argBox) {
        return argBox->CurrentlyDisplayedElement()->parts;
    }
    static std::string FaceOf(const Ref<KRTTMPButton>& argButton) {
        return argButton->GetNode().IsActive() ? static_cast<Image*>(argButton->Target())->GetSprite()->name : "";
    }

    std::vector<std::string> told;
    Action Note(const std::string& argWhat) {
        return [this, argWhat] { told.push_back(argWhat); };
    }
};

TEST_F(MessageBoxTest, ShowsTheContentOfItsConfig) {
    struct Case {
        KRTMessageBoxConfig config;
        std::string face1, face2, picture;
    };
    const auto texture = std::make_shared<Texture>(Bitmap(4, 2));
    texture->name = "given";
    const Case cases[] = {
        {{.bodyText = "Text", .button1Text = "OK"}, "button_grey", "", ""},
        {{.headerText = "Title",
          .bodyText = "Text",
          .iconResourceName = "img_messagebox_wifi",
          .button1Text = "No",
          .button1Color = message_box::kRed,
          .button2Text = "Yes",
          .button2Color = message_box::kGold},
         "button_red",
         "button_gold",
         "img_messagebox_wifi"},
        {{.iconResourceName = "img_messagebox_cry.png",
          .button1Text = "1",
          .button1Color = message_box::kGreen,
          .button2Text = "2",
          .button2Color = {1.0f, 0.92f, 0.016f, 1.0f}},
         "button_green",
         "button_grey",
         "img_messagebox_cry"},
        {{.iconResourceName = "img_messagebox_wifi",
          .iconTexture = texture,
          .button1Text = "1",
          .button1Color = message_box::kBlue},
         "button_blue",
         "",
         "given"},
    };
    for (const Case& row : cases) {
        const Ref<Box> box = Open(row.config);
        const auto& parts = PartsOf(box);
        EXPECT_EQ(parts.titleText->Text(), row.config.headerText);
        EXPECT_EQ(parts.mainText->Text(), row.config.bodyText);
        EXPECT_EQ(FaceOf(parts.button1), row.face1);
        EXPECT_EQ(FaceOf(parts.button2), row.face2);
        const auto& picture = parts.mainImage->GetSprite();
        EXPECT_EQ(parts.mainImage->GetNode().IsActive(), !row.picture.empty());
        EXPECT_EQ(picture ? (picture->texture == texture ? "given" : picture->name) : "", row.picture);
        run->PressBack();
        Settle();
        EXPECT_FALSE(box) << "the box is destroyed when it is closed";
    }

    // Image names must not lead to other folders.
    expected_log::Expect("Messagebox image \"../tiles/bone_body\" not found!");
    EXPECT_FALSE(
        PartsOf(Open({.iconResourceName = "../tiles/bone_body", .button1Text = "OK"})).mainImage->GetNode().IsActive());
}

TEST_F(MessageBoxTest, ClosesOnceAndCallsBackInOrder) {
    const Ref<Box> box = ui->CreateMessageBox();
    box->SetOnDismissedAction(Note("closing")).SetOnDismissedCompleteAction(Note("closed"));
    const Action press = [&] {
        told.push_back("pressed");
        box->Dismiss();
    };
    box->SetButton1("Yes", press, Box::Blue).SetButton1("Yes!", press, Box::Green);
    box->SetButton2Active(false);
    ui->ShowView(box);
    Settle();
    const Vec2 button = PixelsOf(PartsOf(box).button1->GetRect());
    run->Tap(button);
    run->Tap(button);  // the button is still visible, but disabled
    Settle();
    EXPECT_EQ(told, std::vector<std::string>({"closing", "pressed", "closed"}));
    EXPECT_FALSE(ui->IsViewDisplayed());
}

TEST_F(MessageBoxTest, IsCancelledByTheBackKeyOnlyIfAllowed) {
    struct Case {
        bool canBeCanceled;
        std::vector<std::string> told;
    };
    for (const Case& row : {Case{true, {"cancelled", "closing"}}, Case{false, {}}}) {
        told.clear();
        Open({.button1Text = "OK",
              .canBeCanceled = row.canBeCanceled,
              .cancelAction = Note("cancelled"),
              .dismissAction = Note("closing")});
        EXPECT_TRUE(ui->OnAndroidBackButtonPressed()) << "the game must not move to the background";
        EXPECT_EQ(told, row.told);
        EXPECT_EQ(Shown() == nullptr, row.canBeCanceled);
    }
}

TEST_F(MessageBoxTest, HandlesLinksInItsText) {
    const Ref<Box> box = ui->CreateMessageBox();
    box->SetMainText("<link=\"terms\">terms</link>").SetTextLink("More", Note("more"));
    box->EnableTouchOnTextLinks({{"terms", Note("terms")}, {"other", Note("other")}});
    ui->ShowView(box);
    Settle();
    Tap(PartsOf(box).mainText);
    EXPECT_EQ(told, std::vector<std::string>({"terms"}));
    EXPECT_EQ(Shown(), box) << "a link in the text closes nothing";
    Tap(PartsOf(box).textLinkButton);
    EXPECT_EQ(told.back(), "more");
    EXPECT_EQ(Shown(), nullptr);
}

TEST_F(MessageBoxTest, KeepsThePlayersInputWhenTheScreenIsRotated) {
    const Ref<Box> box = ui->CreateMessageBox();
    box->SetCheckBox("Don't ask again", false)
        .SetButton1("No", nullptr, Box::Grey)
        .SetButton2("Save", nullptr, Box::Green);
    box->SetInputFieldActive(true);
    box->SetInputFieldCharacterLimit(5);
    std::string heard;
    box->SetInputField(TextField::ContentType::Alphanumeric, [&](const std::string& argText) {
        heard = argText;
        box->SetButton2Interactable(argText.size() > 3);
    });
    ui->ShowView(box);
    Settle();
    Tap(PartsOf(box).checkBoxText);
    EXPECT_TRUE(box->IsChecked());
    Tap(PartsOf(box).inputField);
    TheInput().AddText("T-om as!xyz");
    run->Step(2);
    EXPECT_EQ(heard, "Tomas");
    EXPECT_EQ(PartsOf(box).inputField->GetNode().Find("count")->Get<Label>()->Text(), "5 / 5");

    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_EQ(box->GetInputFieldText(), "Tomas");
    EXPECT_TRUE(PartsOf(box).checkBoxToggle->IsOn());
    EXPECT_TRUE(PartsOf(box).button2->IsInteractable());
    EXPECT_EQ(PartsOf(box).button2->label->Text(), "Save");
    TheInput().AddKey(Key::Backspace, true);
    run->Step();
    EXPECT_EQ(box->GetInputFieldText(), "Toma") << "the field still has the focus";
}

TEST_F(MessageBoxTest, StaysOnTheScreenEvenWithALongText) {
    std::string text;
    for (int i = 0; i < 200; ++i) text += "Many words. ";
    for (const bool landscape : {false, true}) {
        for (const char* device : {"phone", "tablet"}) {
            Begin(device, landscape);
            const Ref<Box> box = Open({.headerText = "Title",
                                       .bodyText = text,
                                       .iconResourceName = "img_messagebox_cry",
                                       .button1Text = "OK"});
            const Vec2 canvas = ui->GetCanvasSize();
            const Rect bounds = ui->CalculateViewBounds(*PartsOf(box).button1->GetNode().Parent()->Parent());
            EXPECT_GT(bounds.y, -canvas.y / 2.0f) << device << landscape;
            EXPECT_LT(bounds.YMax(), canvas.y / 2.0f) << device << landscape;
        }
    }
}

}  // namespace
}  // namespace QDZ
