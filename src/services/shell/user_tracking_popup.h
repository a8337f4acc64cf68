#pragma once

#include "app/storage.h"
#include "foundation/event.h"

#include <string>

namespace QDZ {

// Tells players why the phone is about to ask whether ads may follow them, and lets it ask. Phones of the kind that the
// game runs on never do, so nothing is shown by itself.
class QDZUserTrackingPopup : public KRTISaveable, public Tracked {
public:
    // Was the phone's question shown? The action is kept for when it has been answered.
    bool AttemptToShow(const Action& argOnPopupDismissed, bool argShouldShowPrePopup);

    void ShowPrePopup();  // and then the phone's question
    void ShowPopup();

    KRTEvent<> onPrePopupShown;
    KRTEvent<> onPrePopupClicked;
    KRTEvent<> onPopupComplete;  // the answer counts from here on

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    static std::string GetPrePopupBody();
    void HandlePopupComplete();

    bool hasShownPopup = false;
    Action popupDismissedCallback;
};

}  // namespace QDZ
