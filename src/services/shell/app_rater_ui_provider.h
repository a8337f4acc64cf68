#pragma once

#include "services/shell/app_rater.h"

namespace QDZ {

// The question as a message box.
class QDZStandardAppRaterUIProvider : public KRTIAppRaterUIProvider {
public:
    void ShowInGameAppRaterPrompt(Callback<void(bool, bool)> argOnPromptDismissed) override;
};

}  // namespace QDZ
