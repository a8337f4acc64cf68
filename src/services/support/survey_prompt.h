#pragma once

#include "services/support/survey_prompter.h"

namespace QDZ {

// Invites the player to a survey with a message box.
class QDZSurveyPromptUIProvider : public KRTISurveyPromptUIProvider {
public:
    void ShowSurveyPrompt(const std::string& argSurveyUrl, Callback<void(bool)> argOnDismissed) override;

    Action onSurveyPromptShown, onSurveyDismissed, onSurveyViewed;
};

}  // namespace QDZ
