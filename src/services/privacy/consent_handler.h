#pragma once

#include "services/privacy/consent_popups.h"
#include "ui/screen_fitting.h"

#include <memory>
#include <string>

namespace QDZ {

// Asks for consent over the loading screen, as the law that counts has it, until the player gives it. Nothing else runs
// yet, and without consent nothing will.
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
    // Deletes what is kept about the player while there is no game whose managers could do their part. False where the
    // disk refuses.
    static bool RevokeConsentBeforeGame();

    // The callback comes once; the popups are gone then.
    void Init(const std::string& argAppName, Action argOnConsentConfirmed);

private:
    // One kind of popup: on a phone there is one for each way to hold it, a tablet needs no second.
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
    Page second;  // declined, or opting out
    std::shared_ptr<Texture> felt;
    Action consentApproveAction;
};

}  // namespace QDZ
