#include "services/privacy/consent_popups.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "services/privacy/user_data_rights_manager.h"

namespace QDZ {

namespace {

const auto& English = LocStringExtentions::GetEnglish;
const auto& Translated = LocStringExtentions::Get;

}  // namespace

void QDZUserDataRightsPopup::ShowPopup() {
    GetNode().SetActive(true);
    parts.body->ScrollToTop();
}

void QDZUserDataRightsPopup::SetTexts(std::string_view argHeader, std::string_view argBody) {
    parts.header->SetText(argHeader);
    parts.body->SetText(argBody);
    parts.body->onLink = {this, &QDZUserDataRightsPopup::HandleLink};
    parts.leftButton->GetNode().SetActive(false);
}

void QDZUserDataRightsPopup::SetButton(const Ref<KRTTMPButton>& argButton, std::string_view argText,
                                       const Action& argOnClick) {
    argButton->label->SetText(argText);
    argButton->onClick.Replace(argOnClick);
    argButton->GetNode().SetActive(true);
}

void QDZUserDataRightsPopup::HandleLink(const std::string& argId) {
    if (argId == "TOS") KRTUserDataRightsManager::ShowTermsOfService();
    if (argId == "PP") KRTUserDataRightsManager::ShowPrivacyPolicy();
    if (argId == "CCPA") onOptOutLink();
}

void QDZUserDataRightsGDPRConsentPopup::Init(const std::string& argAppName, const Action& argOnApproved,
                                             const Action& argOnRevoked) {
    SetTexts(English(LocKey::QDZ_GDPR_CONSENT_TITLE), text::Format(English(LocKey::QDZ_GDPR_CONSENT_BODY), argAppName));
    SetButton(parts.leftButton, English(LocKey::QDZ_GDPR_CONSENT_BUTTON_DECLINE), argOnRevoked);
    SetButton(parts.rightButton, English(LocKey::QDZ_GDPR_CONSENT_BUTTON_ACCEPT), argOnApproved);
}

void QDZUserDataRightsConsentRevokedPopup::Init(const Action& argOnGoBack) {
    SetTexts(English(LocKey::QDZ_GDPR_CONSENT_TITLE), English(LocKey::QDZ_GDPR_CONSENT_REVOKED_BODY));
    SetButton(parts.rightButton, English(LocKey::QDZ_GDPR_CONSENT_REVOKED_BUTTON), argOnGoBack);
}

void QDZUserDataRightsCCPAConsentPopup::Init(const std::string& argAppName, const Action& argOnApproved,
                                             const Action& argOnOptOutLink) {
    SetTexts(Translated(LocKey::QDZ_CCPA_DISCLOSURE_TITLE),
             LocStringExtentions::Format(LocKey::QDZ_CCPA_NEW_DISCLOSURE_BODY_B, argAppName));
    SetButton(parts.rightButton, Translated(LocKey::QDZ_ACCEPT), argOnApproved);
    onOptOutLink = argOnOptOutLink;
}

void QDZUserDataRightsOptOutPopup::Init(const Action& argOnGoBack, const Action& argOnAccept) {
    SetTexts(English(LocKey::QDZ_CCPA_OPT_OUT_TITLE), English(LocKey::QDZ_CCPA_OPT_OUT_BODY));
    SetButton(parts.leftButton, English(LocKey::QDZ_GDPR_RTBF_GO_BACK), argOnGoBack);
    SetButton(parts.rightButton, English(LocKey::QDZ_ACCEPT), argOnAccept);
}

}  // namespace QDZ
