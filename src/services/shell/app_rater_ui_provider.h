#pragma once

#include "services/shell/app_rater.h"

namespace QDZ {

// Asks for a rating with a message box.
class QDZStandardAppRaterUIProvider : public KRTIAppRaterUIProvider {
public:
    void ShowInGameAppRaterPrompt(Callback<void(bool, bool)> argOnPromptDismissed) override;
};

}  // namespace QDZ
