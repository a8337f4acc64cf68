#pragma once

#include "services/privacy/legal_text.h"
#include "ui/screen_layout.h"
#include "ui/tmp_button.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace QDZ {

// Base class of the popups that ask for consent before the game is loaded. They cover the whole loading screen, have
// their own background, and do not need any manager.
class QDZUserDataRightsPopup : public Component {
public:
    struct Parts {
        Ref<Label> header;
        Ref<QDZLegalText> body;
        Ref<KRTTMPButton> leftButton;
        Ref<KRTTMPButton> rightButton;
    };
    explicit QDZUserDataRightsPopup(const Parts& argParts) : parts(argParts) {}

    void ShowPopup();
    void HidePopup() { GetNode().SetActive(false); }

    const Parts parts;

protected:
    void SetTexts(std::string_view argHeader, std::string_view argBody);
    static void SetButton(const Ref<KRTTMPButton>& argButton, std::string_view argText, const Action& argOnClick);
    void HandleLink(const std::string& argId);

    Action onOptOutLink;
};

// Europe: asks for consent.
class QDZUserDataRightsGDPRConsentPopup : public QDZUserDataRightsPopup {
public:
    using QDZUserDataRightsPopup::QDZUserDataRightsPopup;
    void Init(const std::string& argAppName, const Action& argOnApproved, const Action& argOnRevoked);
};

// Europe: shown after the player has declined.
class QDZUserDataRightsConsentRevokedPopup : public QDZUserDataRightsPopup {
public:
    using QDZUserDataRightsPopup::QDZUserDataRightsPopup;
    void Init(const Action& argOnGoBack);
};

// California: informs about the use of personal data.
class QDZUserDataRightsCCPAConsentPopup : public QDZUserDataRightsPopup {
public:
    using QDZUserDataRightsPopup::QDZUserDataRightsPopup;
    void Init(const std::string& argAppName, const Action& argOnApproved, const Action& argOnOptOutLink);
};

// California: lets the player opt out of the sale of personal data.
class QDZUserDataRightsOptOutPopup : public QDZUserDataRightsPopup {
public:
    using QDZUserDataRightsPopup::QDZUserDataRightsPopup;
    void Init(const Action& argOnGoBack, const Action& argOnAccept);
};

// Long texts are left-aligned below a line; short ones are centred.
enum class PopupText { Long, Short };
QDZUserDataRightsPopup::Parts ConsentPopupParts(const Build& argAt, const KRTLayout& argLayout, PopupText argText,
                                                const std::shared_ptr<Texture>& argFelt);

template <typename Popup>
Ref<Popup> ConsentPopupTemplate(const Build& argAt, const KRTLayout& argLayout, PopupText argText,
                                const std::shared_ptr<Texture>& argFelt) {
    const Build screen = argAt.Add("consent").Hidden();
    return screen.Attach<Popup>(ConsentPopupParts(screen, argLayout, argText, argFelt));
}

}  // namespace QDZ
