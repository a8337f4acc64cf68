#include "services/support/survey_prompt.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/message_box_config.h"
#include "ui/ui_manager.h"

namespace QDZ {

void QDZSurveyPromptUIProvider::ShowSurveyPrompt(const std::string&, Callback<void(bool)> argOnDismissed) {
    const auto answer = [=](const Action& argTell, bool argIsTaken) {
        return Action([=] {
            argTell();
            argOnDismissed(argIsTaken);
        });
    };
    const Action decline = answer(onSurveyDismissed, false);
    KRTUIManager::instance->ShowMessageBox({.headerText = LocStringExtentions::Get(LocKey::QDZ_SURVEY_PROMPT_TITLE),
                                            .bodyText = LocStringExtentions::Get(LocKey::QDZ_SURVEY_PROMPT_TEXT),
                                            .iconResourceName = "img_messagebox_icon_survey",
                                            .button1Text = LocStringExtentions::Get(LocKey::QDZ_NO_THANKS),
                                            .button1Color = message_box::kGrey,
                                            .button1Action = decline,
                                            .button2Text = LocStringExtentions::Get(LocKey::QDZ_TAKE_SURVEY),
                                            .button2Color = message_box::kGreen,
                                            .button2Action = answer(onSurveyViewed, true),
                                            .cancelAction = decline});
    onSurveyPromptShown();
}

}  // namespace QDZ
