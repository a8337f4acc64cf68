#pragma once

#include "app/storage.h"
#include "screens/message_box_controller.h"

#include <string>

namespace QDZ {

// Asks players to accept new terms, at every start until they do. The remote parameters name the version that counts;
// whoever is new has accepted it by starting.
class QDZTermsOfServiceUpdatePrompt : public KRTISaveable, public Tracked {
public:
    void OnAdParamsReady();
    void OnFreshInstall();

    bool AttemptToShow();  // false when there is nothing to ask

    std::string GetMainText() const;
    QDZMessageBoxController::LinkActions GetTextLinkActions() const;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    bool ShouldShow();
    void Show();
    void HandleAccepted() { currentUpdatePromptVersion = latestUpdatePromptVersion; }

    std::string currentUpdatePromptVersion;  // what the player has accepted
    std::string latestUpdatePromptVersion;
};

}  // namespace QDZ
