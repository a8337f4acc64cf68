#include "gallery/gallery.h"
#include "screens/screen_stage.h"
#include "services/privacy/data_rights_screens.h"
#include "ui/kit.h"

// The screens for the player's data rights. Each page opens one of them; the list behind it opens the others.

namespace {

using namespace QDZ;

template <typename Screen>
Ref<Screen> Show(const Template<Screen>& argTemplate, void (*argFill)(Screen&)) {
    const Ref<Screen> screen = KRTUIManager::instance->InstantiateMultiLayoutUI(argTemplate);
    argFill(*screen);
    KRTUIManager::instance->ShowView(screen);
    return screen;
}

void Type(const Ref<QDZUserDataRightsConfirmationController>& argScreen, const char* argText) {
    argScreen->CurrentlyDisplayedElement()->parts.confirmationInputField->SetText(argText);
}

void GetCopy() {
    Type(Show<QDZUserDataRightsConfirmationController>(
             kDataRightsConfirmation,
             [](auto& argScreen) {
                 argScreen.SetTitleText("Get a copy of my data");
                 argScreen.SetMainText(
                     "We will put together a copy of the data that we hold about you. Please type the word below to "
                     "confirm.");
                 argScreen.SetConfirmationCode("copy");
                 argScreen.SetCopyConfirmButton(nullptr);
             }),
         "cop");
}

void SeeCopy() {
    Show<QDZUserDataRightsRequestStatusController>(kDataRightsRequestStatus, [](auto& argScreen) {
        argScreen.SetStatusText("We have received your request.");
        argScreen.SetClaimCode("7KQ2-M9XD");
    });
}

void Delete() {
    Type(Show<QDZUserDataRightsConfirmationController>(
             kDataRightsConfirmation,
             [](auto& argScreen) {
                 argScreen.SetTitleText("Delete my data");
                 argScreen.SetMainText("This cannot be undone. Please type the word below to confirm.");
                 argScreen.SetConfirmationCode("delete");
                 argScreen.SetDeleteConfirmButton("Delete my data", [] {
                     Show<QDZUserDataRightsRevokedController>(kDataRightsRevoked, [](auto& argRevoked) {
                         argRevoked.SetTitleText("Delete my data");
                         argRevoked.SetMainText("Your data is deleted. You can close the game now.");
                     });
                 });
             }),
         "delete");
}

void Choose() {
    Show<QDZUserDataRightsOptOutController>(kDataRightsOptOut, [](auto&) {});
}

gallery::Page::Builder Opens(void (*argOpen)()) {
    return [argOpen](Build argAt) {
        ScreenStage::Build(TheStage().Root());
        ScreenStage::onStarted = argOpen;
        const Build panel = kit::PopupPanel(argAt, {.device = KRTLayout::Tablet});
        struct Entry {
            const char* text;
            void (*open)();
        };
        for (const Entry& entry : {Entry{"Get a copy", GetCopy}, Entry{"See how far it is", SeeCopy},
                                   Entry{"Delete", Delete}, Entry{"Choose", Choose}}) {
            kit::TextButton(panel, entry.text, FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue, entry.text)
                ->onClick.Add(entry.open);
        }
    };
}

const gallery::Page kDataRights("data_rights", Opens(GetCopy));
const gallery::Page kDataRightsStatus("data_rights_status", Opens(SeeCopy));
const gallery::Page kDataRightsDelete("data_rights_delete", Opens(Delete));
const gallery::Page kDataRightsChoice("data_rights_choice", Opens(Choose));

}  // namespace
