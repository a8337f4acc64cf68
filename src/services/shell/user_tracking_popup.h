#pragma once

#include "app/storage.h"
#include "foundation/event.h"

#include <string>

namespace QDZ {

// Explains why the phone will ask for permission to track the player, and then shows the phone's dialog. Android phones
// have no such dialog, so AttemptToShow never shows anything.
class QDZUserTrackingPopup : public KRTISaveable, public Tracked {
public:
    // Returns true if the phone's dialog was shown. argOnPopupDismissed is kept, and called when the player has
    // answered.
    bool AttemptToShow(const Action& argOnPopupDismissed, bool argShouldShowPrePopup);

    void ShowPrePopup();  // followed by the phone's dialog
    void ShowPopup();

    KRTEvent<> onPrePopupShown;
    KRTEvent<> onPrePopupClicked;
    KRTEvent<> onPopupComplete;  // triggered when the answer has taken effect

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    static std::string GetPrePopupBody();
    void HandlePopupComplete();

    bool hasShownPopup = false;
    Action popupDismissedCallback;
};

}  // namespace QDZ
