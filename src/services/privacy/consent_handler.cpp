#include "services/privacy/consent_handler.h"

#include "app/app_screen_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"
#include "platform/phone/phone.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/notifications/android_notification_service.h"
#include "services/privacy/user_data_rights_flag_handler.h"

#include <utility>

namespace QDZ {

namespace {

using Flags = KRTUserDataRightsFlagHandler;
using Handler = QDZUserDataRightsConsentHandler;

constexpr const char* kFelt = "backgrounds/felt_petrol_thumbnail";  // same as on the loading screen
constexpr const char* ccpaBackgroundTextureName = "backgrounds/img_bg_greenfelt";

bool IsInEurope() {
    return Flags::instance.currentUserDataRightsDesignation == UserDataRightsDesignation::GDPR;
}

}  // namespace

bool Handler::ShouldShowUserDataRightsConsent() {
    return Flags::instance.currentUserDataRightsDesignation != UserDataRightsDesignation::None &&
           !Flags::instance.HasUserConsented();
}

bool Handler::RevokeConsentBeforeGame() {
    return Flags::instance.UserConsentRevoked([] {
        if (phone::HasServices()) KRTAndroidNotificationService().ClearAllLocalNotifications();
        return QDZCrossPromoManager::DeleteFiles();
    });
}

void Handler::Init(const std::string& argAppName, Action argOnConsentConfirmed) {
    consentApproveAction = std::move(argOnConsentConfirmed);
    felt = Resources().Load<Texture>(IsInEurope() ? kFelt : ccpaBackgroundTextureName);
    const Action showConsent(this, &Handler::ShowConsentPopup), showSecond(this, &Handler::ShowSecondPopup);
    if (IsInEurope()) {
        Build<QDZUserDataRightsGDPRConsentPopup>(consent, PopupText::Long, argAppName,
                                                 Action(this, &Handler::ConsentApproved),
                                                 Action(this, &Handler::ConsentRevoked));
        Build<QDZUserDataRightsConsentRevokedPopup>(second, PopupText::Short, showConsent);
    } else {
        Build<QDZUserDataRightsCCPAConsentPopup>(consent, PopupText::Long, argAppName,
                                                 Action(this, &Handler::CCPA_ConsentAndOptIn), showSecond);
        Build<QDZUserDataRightsOptOutPopup>(second, PopupText::Short, showConsent,
                                            Action(this, &Handler::CCPA_ConsentAndOptOut));
    }
    Listen(parts.orientationReference->changedToPortrait, &Handler::FollowOrientation);
    Listen(parts.orientationReference->changedToLandscape, &Handler::FollowOrientation);
    ShowConsentPopup();
}

// --- Pages ---

template <typename Popup, typename... Args>
void Handler::Build(Page& argPage, PopupText argText, const Args&... argArgs) {
    const auto build = [&](const KRTLayout& argLayout) {
        const Ref<Popup> popup = ConsentPopupTemplate<Popup>(engine::Build(GetNode()), argLayout, argText, felt);
        popup->Init(argArgs...);
        return popup;
    };
    if (KRTAppScreenManager::IsDeviceTablet()) {
        argPage.portrait = argPage.landscape = build({.device = KRTLayout::Tablet});
    } else {
        argPage.portrait = build({.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait});
        argPage.landscape = build({.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape});
    }
}

void Handler::Show(Page& argPage) {
    const bool isLandscape = parts.orientationReference->IsLandscape();
    Hide(argPage);
    (isLandscape ? argPage.landscape : argPage.portrait)->ShowPopup();
    argPage.isShowing = true;
}

void Handler::Hide(Page& argPage) {
    argPage.portrait->HidePopup();
    argPage.landscape->HidePopup();
    argPage.isShowing = false;
}

void Handler::FollowOrientation() {
    if (KRTAppScreenManager::IsDeviceTablet()) return;
    for (Page* page : {&consent, &second}) {
        if (page->isShowing) Show(*page);
    }
}

void Handler::ShowConsentPopup() {
    Hide(second);
    Show(consent);
}

void Handler::ShowSecondPopup() {
    Hide(consent);
    Show(second);
}

// --- Answers ---

void Handler::ConsentApproved() {
    Flags::instance.UserConsentApproved();
    const Action goOn = std::exchange(consentApproveAction, nullptr);
    GetNode().Destroy();
    goOn();
}

void Handler::ConsentRevoked() {
    const LocKey outcome =
        RevokeConsentBeforeGame() ? LocKey::QDZ_GDPR_CONSENT_REVOKED_BODY : LocKey::QDZ_GDPR_CONSENT_REVOKED_OWED_BODY;
    for (const auto& popup : {second.portrait, second.landscape}) {
        popup->parts.body->SetText(LocStringExtentions::GetEnglish(outcome));
    }
    Flags::instance.didDenyConsentOnInitialPopup = true;
    ShowSecondPopup();
}

void Handler::CCPA_ConsentAndOptIn() {
    Flags::instance.CCPA_UserOptIn();
    ConsentApproved();
}

void Handler::CCPA_ConsentAndOptOut() {
    Flags::instance.CCPA_UserOptOut();
    ConsentApproved();
}

}  // namespace QDZ
