#include "services/shell/app_rater_ui_provider.h"

#include "app/app_manager.h"
#include "foundation/text_format.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/message_box_controller.h"
#include "screens/standard_ui_manager.h"

namespace QDZ {

void QDZStandardAppRaterUIProvider::ShowInGameAppRaterPrompt(Callback<void(bool, bool)> argOnPromptDismissed) {
    QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    const Ref<QDZMessageBoxController> box = ui ? ui->CreateMessageBox() : nullptr;
    if (!box) return;
    const Action later([=] { argOnPromptDismissed(false, box && box->IsChecked()); });
    box->SetTitle(LocStringExtentions::Get(LocKey::QDZ_RATE_PROMPT_TITLE));
    box->SetMainText(text::Format(LocStringExtentions::Get(LocKey::QDZ_RATE_PROMPT_MESSAGE),
                                  KRTAppManager::instance->GetAppTitle()));
    box->SetImage("img_messagebox_thumbs_up");
    box->SetCheckBox(LocStringExtentions::Get(LocKey::QDZ_RATE_PROMPT_DONT_SHOW_AGAIN), false);
    box->SetButton1(LocStringExtentions::Get(LocKey::QDZ_LATER), later, QDZMessageBoxController::Blue);
    box->SetCancelAction(later);
    box->SetButton2(
        LocStringExtentions::Get(LocKey::QDZ_RATE_PROMPT_YES_BUTTON), [=] { argOnPromptDismissed(true, false); },
        QDZMessageBoxController::Green);
    ui->ShowView(box);
}

}  // namespace QDZ
