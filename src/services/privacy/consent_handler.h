#pragma once

#include "services/privacy/consent_popups.h"
#include "ui/screen_fitting.h"

#include <memory>
#include <string>

namespace QDZ {

// Asks for consent over the loading screen, as the applicable law requires. The game is loaded only after the player
// has given it.
//
//   Europe: question -> declined -> question
//   California: notice -> opting out -> notice
class QDZUserDataRightsConsentHandler : public Component {
public:
    struct Parts {
        Ref<KRTOrientationChangeEvent> orientationReference;
    };
    explicit QDZUserDataRightsConsentHandler(const Parts& argParts) : parts(argParts) {}

    static bool ShouldShowUserDataRightsConsent();
    // Deletes the player's data while the game is not loaded, including the part that its managers would delete.
    // Returns false if some files could not be deleted.
    static bool RevokeConsentBeforeGame();

    // Calls argOnConsentConfirmed once, after the popups have been destroyed.
    void Init(const std::string& argAppName, Action argOnConsentConfirmed);

private:
    // One popup of the sequence. Phones have one layout for each orientation; on tablets, both pointers are the same.
    struct Page {
        Ref<QDZUserDataRightsPopup> portrait, landscape;
        bool isShowing = false;
    };
    template <typename Popup, typename... Args>
    void Build(Page& argPage, PopupText argText, const Args&... argArgs);
    void Show(Page& argPage);
    static void Hide(Page& argPage);
    void FollowOrientation();

    void ConsentApproved();
    void ConsentRevoked();
    void CCPA_ConsentAndOptIn();
    void CCPA_ConsentAndOptOut();
    void ShowConsentPopup();
    void ShowSecondPopup();

    Parts parts;
    Page consent;
    Page second;  // after declining, or for opting out
    std::shared_ptr<Texture> felt;
    Action consentApproveAction;
};

}  // namespace QDZ
