#pragma once

#include "app/storage.h"
#include "screens/message_box_controller.h"

#include <string>

namespace QDZ {

// Asks players to accept new terms of service, at every start until they accept them. The current version is a remote
// parameter. New players accept it implicitly.
class QDZTermsOfServiceUpdatePrompt : public KRTISaveable, public Tracked {
public:
    void OnAdParamsReady();
    void OnFreshInstall();

    bool AttemptToShow();  // false if there are no new terms

    std::string GetMainText() const;
    QDZMessageBoxController::LinkActions GetTextLinkActions() const;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    bool ShouldShow();
    void Show();
    void HandleAccepted() { currentUpdatePromptVersion = latestUpdatePromptVersion; }

    std::string currentUpdatePromptVersion;  // accepted by the player
    std::string latestUpdatePromptVersion;
};

}  // namespace QDZ
