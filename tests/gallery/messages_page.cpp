#include "gallery/gallery.h"

#include "screens/header_controller.h"
#include "screens/message_box_controller.h"
#include "screens/screen_stage.h"
#include "screens/toolbar_controller.h"
#include "ui/kit.h"

namespace {

using namespace QDZ;

void AskToGiveUp() {
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = "Give up this game?",
         .bodyText = "It is not over yet. If you give up, it earns no league points.",
         .iconResourceName = "img_tessaron_icon_messagebox",
         .button1Text = "Cancel",
         .button1Color = message_box::kGrey,
         .button2Text = "Give up",
         .button2Color = message_box::kBlue});
}

Ref<QDZMessageBoxController> NewBox() {
    return QDZStandardUIManager::QdzInstance()->CreateMessageBox();
}

void AskForRating() {
    const auto box = NewBox();
    box->SetTitle("Do you like it?")
        .SetMainText("Tell others what you think of the game.")
        .SetImage("img_messagebox_thumbs_up");
    box->SetCheckBox("Don't ask again", false);
    box->SetButton1("Later", nullptr, QDZMessageBoxController::Blue);
    box->SetButton2("Rate it", nullptr, QDZMessageBoxController::Green);
    KRTUIManager::instance->ShowView(box);
}

void ShowLinks() {
    const auto box = NewBox();
    box->SetTitle("Terms of service").SetImage("img_messagebox_happy_king");
    box->SetMainText(
        "Before you go on, please read the <link=\"tos\"><u>terms of service</u></link> and the "
        "<link=\"pp\"><u>privacy policy</u></link>.");
    box->EnableTouchOnTextLinks({{"tos", AskToGiveUp}, {"pp", AskForRating}});
    box->SetTextLink("<u>Read them later</u>", nullptr);
    box->SetButton2Active(false);
    box->SetButton1("I agree", nullptr, QDZMessageBoxController::Gold).SetCancelable(false);
    KRTUIManager::instance->ShowView(box);
}

void AskForName() {
    const auto box = NewBox();
    box->SetTitle("Your name").SetMainText("This is what the others in your league see.");
    box->SetInputFieldActive(true);
    box->SetInputFieldCharacterLimit(12);
    box->SetInputField(TextField::ContentType::Alphanumeric, {box.Get(), [box](const std::string& argText) {
                                                                  box->SetButton2Interactable(argText.size() >= 3);
                                                                  box->SetInputErrorText("At least three letters");
                                                                  box->SetInputErrorTextActive(argText.size() < 3);
                                                              }});
    box->SetInputFieldText("T", true);
    box->SetButton1("Cancel", nullptr, QDZMessageBoxController::Red);
    box->SetButton2("Save", nullptr, QDZMessageBoxController::Green);
    KRTUIManager::instance->ShowView(box);
}

void Messages(Build argAt) {
    ScreenStage::Build(TheStage().Root());
    ScreenStage::onStarted = [] {
        const QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
        ui.Header()->AttachButtonBadge(QDZHeaderElements::Left, ui.BadgePrefab());
        ui.Toolbar()->AttachButtonBadge(QDZToolbarButtonSlot::FarLeft, ui.BadgePrefab());
        ui.Toolbar()->SetButtonFlashing(QDZToolbarButtonSlot::MidRight, true);
    };
    const Build panel = kit::PopupPanel(argAt, {.device = KRTLayout::Tablet});
    struct Entry {
        const char* text;
        void (*open)();
    };
    for (const Entry& entry :
         {Entry{"Give up", AskToGiveUp}, Entry{"Rating", AskForRating}, Entry{"Links", ShowLinks},
          Entry{"Name", AskForName},
          Entry{"No connection", [] { KRTUIManager::instance->ShowInternetConnectionRequired(nullptr); }}}) {
        kit::TextButton(panel, entry.text, FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue, entry.text)
            ->onClick.Add(entry.open);
    }
}

const gallery::Page kMessages("messages", Messages);

}  // namespace
