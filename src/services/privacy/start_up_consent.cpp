#include "services/privacy/start_up_consent.h"

#include "app/device.h"
#include "platform/phone/phone.h"
#include "services/privacy/consent_handler.h"
#include "services/privacy/user_data_rights_flag_handler.h"

namespace QDZ {

namespace {

using Flags = KRTUserDataRightsFlagHandler;

}  // namespace

void QDZConsentingLoadingServices::PrepareConsent() {
    Flags::instance = {};
    if (phone::HasServices()) {
        // An unknown country is treated like a European one.
        Flags::instance.currentUserDataRightsDesignation =
            KRTUtil::IsCountryInEU(true, true) ? UserDataRightsDesignation::GDPR : UserDataRightsDesignation::CCPA;
        Flags::instance.PerformGDPRConsentLogicMigration();
    }
    if (!Flags::instance.IsDeletionPending()) return;
    QDZUserDataRightsConsentHandler::RevokeConsentBeforeGame();
    if (!ShouldShowUserDataRightsConsent()) Flags::instance.CancelPendingDeletion();  // no consent is needed to play
}

bool QDZConsentingLoadingServices::ShouldShowUserDataRightsConsent() const {
    return QDZUserDataRightsConsentHandler::ShouldShowUserDataRightsConsent();
}

void QDZConsentingLoadingServices::ShowConsent(const std::string& argAppName, const Action& argOnConfirmed) {
    const Build popups = Build(*canvas).Add("consent");
    popups.Attach<QDZUserDataRightsConsentHandler>({.orientationReference = orientation})
        ->Init(argAppName, argOnConfirmed);
}

void QDZConsentingLoadingServices::SetIABUSPrivacyString() {
    if (phone::HasServices()) Flags::instance.SetIABUSPrivacyString();
}

}  // namespace QDZ
