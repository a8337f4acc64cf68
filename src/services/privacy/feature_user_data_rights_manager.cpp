#include "services/privacy/feature_user_data_rights_manager.h"

#include "localization/loc_string.h"
#include "screens/standard_ui_manager.h"
#include "services/privacy/data_rights_screens.h"

#include <utility>

namespace QDZ {

namespace {

using Statuses = KRTPortabilityRequestStatuses;

const auto& English = LocStringExtentions::GetEnglish;

template <typename Screen>
Ref<Screen> Make(const Template<Screen>& argTemplate) {
    return KRTUIManager::instance->InstantiateMultiLayoutUI(argTemplate);
}

void Show(const Ref<KRTIPresentableUIView>& argView) {
    KRTUIManager::instance->ShowView(argView);
}

void ShowMessage(LocKey argTitle, LocKey argText, Color argButton) {
    KRTUIManager::instance->ShowMessageBox({.headerText = English(argTitle),
                                            .bodyText = English(argText),
                                            .button1Text = English(LocKey::QDZ_OK),
                                            .button1Color = argButton});
}

LocKey GetStatusStringFromEnum(Statuses argStatus) {
    switch (argStatus) {
        case Statuses::Opened:
        case Statuses::InProgress:
            return LocKey::QDZ_GDPR_PORTABILITY_STATUS_IN_PROGRESS;
        case Statuses::Completed:
            return LocKey::QDZ_GDPR_PORTABILITY_STATUS_READY;
        default:
            return LocKey::QDZ_GDPR_PORTABILITY_STATUS_RECEIVED;
    }
}

}  // namespace

struct QDZUserDataRightsManager::Farewell {
    LocKey warningTitle, warning;
    LocKey title;  // also on the last button
    LocKey word;
    LocKey done;
    void (KRTUserDataRightsManager::*request)(const DoneCallback&);
    KRTEvent<> QDZUserDataRightsManager::*onWarned;
};

const QDZUserDataRightsManager::Farewell QDZUserDataRightsManager::kRevocation{
    .warningTitle = LocKey::QDZ_GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
    .warning = LocKey::QDZ_GDPR_REVOKE_WARNING_BODY,
    .title = LocKey::QDZ_GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
    .word = LocKey::QDZ_GDPR_SETTINGS_REVOKE_CONSENT,
    .done = LocKey::QDZ_GDPR_REVOKED_FINAL_BODY,
    .request = &KRTUserDataRightsManager::DoRevokeUserConsent,
    .onWarned = &QDZUserDataRightsManager::onRevocationPromptShown};

const QDZUserDataRightsManager::Farewell QDZUserDataRightsManager::kDeletion{
    .warningTitle = LocKey::QDZ_GDPR_RTBF_HEADER,
    .warning = LocKey::QDZ_GDPR_RTBF_BODY,
    .title = LocKey::QDZ_GDPR_SETTINGS_RTBF,
    .word = LocKey::QDZ_GDPR_CONFIRMATION_RTBF_CODE,
    .done = LocKey::QDZ_GDPR_RTBF_FINAL_BODY,
    .request = &KRTUserDataRightsManager::DoDeleteMyData,
    .onWarned = &QDZUserDataRightsManager::onDeleteMyDataPromptShown};

// --- Waiting, and failing ---

void QDZUserDataRightsManager::ShowLoadingIndicator() {
    if (lastLoadingOperation != 0) return;
    lastLoadingOperation = QDZStandardUIManager::QdzInstance()->ShowLoadingIndicator(nullptr, 0.0f, false);
}

void QDZUserDataRightsManager::DismissLoadingIndicator() {
    const unsigned operation = std::exchange(lastLoadingOperation, 0);
    if (operation != 0) QDZStandardUIManager::QdzInstance()->DismissLoadingIndicator(operation);
}

void QDZUserDataRightsManager::ShowErrorPopup(LocKey argText) {
    DismissLoadingIndicator();
    ShowMessage(LocKey::QDZ_GDPR_ERROR_HEADER, argText, message_box::kBlue);
}

KRTUserDataRightsManager::DoneCallback QDZUserDataRightsManager::Then(Action argNext) {
    return {this, [this, argNext](bool argHasSucceeded) { argHasSucceeded ? argNext() : ShowErrorPopup(); }};
}

// --- A copy of the data ---

void QDZUserDataRightsManager::BeginPortabilityRequestFlow() {
    ShowLoadingIndicator();
    DoCheckForGDPRAvailability(Then([this] {
        if (!HasValidPortabilityRequest()) {
            return ConfirmPortabilityRequest(LocKey::QDZ_GDPR_CONFIRMATION_PORTABILITY_BODY);
        }
        DoFetchUsersPortabilityStatus({this, &QDZUserDataRightsManager::HandlePortabilityStatus});
    }));
}

void QDZUserDataRightsManager::HandlePortabilityStatus(bool argHasSucceeded, Statuses argStatus) {
    const bool isLost = argHasSucceeded && argStatus == Statuses::Unknown;
    if (!isLost) return ShowPortabilityStatus(argHasSucceeded, argStatus);
    ConfirmPortabilityRequest(LocKey::QDZ_GDPR_CONFIRMATION_PORTABILITY_LOST_BODY);
}

void QDZUserDataRightsManager::ConfirmPortabilityRequest(LocKey argText) {
    DismissLoadingIndicator();
    const auto screen = Make(kDataRightsConfirmation);
    screen->SetTitleText(English(LocKey::QDZ_GDPR_SETTINGS_PORTABILITY));
    screen->SetMainText(English(argText));
    screen->SetConfirmationCode(English(LocKey::QDZ_GDPR_CCPA_CONFIRMATION_PORTABILITY_CODE));
    screen->SetCopyConfirmButton(
        {this, [this] {
             ShowLoadingIndicator();
             // The servers have to know who the player is before they can do anything.
             DoGrantConsent(Then([this] {
                 DoMakePortabilityRequest({this, &QDZUserDataRightsManager::ShowPortabilityStatus});
                 onPortabilityRequestSubmitted.Trigger();
             }));
         }});
    Show(screen);
    onPortabilityRequestPromptShow.Trigger();
}

void QDZUserDataRightsManager::ShowPortabilityStatus(bool argHasSucceeded, Statuses argStatus) {
    if (!argHasSucceeded) return ShowErrorPopup();
    DismissLoadingIndicator();
    const auto screen = Make(kDataRightsRequestStatus);
    screen->SetStatusText(English(GetStatusStringFromEnum(argStatus)));
    screen->SetClaimCode(GetPortabilityRequestCode());
    Show(screen);
}

// --- Taking back the consent, and deleting everything ---

void QDZUserDataRightsManager::BeginRevocationRequestFlow() {
    BeginFarewell(kRevocation);
}
void QDZUserDataRightsManager::BeginDeleteMyDataFlow() {
    BeginFarewell(kDeletion);
}

void QDZUserDataRightsManager::BeginFarewell(const Farewell& argFarewell) {
    ShowLoadingIndicator();
    DoCheckForGDPRAvailability(Then([this, &argFarewell] { WarnOf(argFarewell); }));
}

void QDZUserDataRightsManager::WarnOf(const Farewell& argFarewell) {
    DismissLoadingIndicator();
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = English(argFarewell.warningTitle),
         .bodyText = English(argFarewell.warning),
         .button1Text = English(LocKey::QDZ_GDPR_RTBF_GO_BACK),
         .button1Color = message_box::kGrey,
         .button2Text = English(LocKey::QDZ_GDPR_RTBF_CONTINUE),
         .button2Color = message_box::kRed,
         .button2Action = {this, [this, &argFarewell] { ConfirmFarewell(argFarewell); }}});
    (this->*argFarewell.onWarned).Trigger();
}

void QDZUserDataRightsManager::ConfirmFarewell(const Farewell& argFarewell) {
    const DoneCallback tellOutcome(this, [this, &argFarewell](bool argIsAllGone) {
        if (!argIsAllGone) return hasDiskRefused ? ShowErrorPopup(LocKey::QDZ_GDPR_ERROR_OWED_BODY) : ShowErrorPopup();
        DismissLoadingIndicator();
        const auto screen = Make(kDataRightsRevoked);
        screen->SetTitleText(English(argFarewell.title));
        screen->SetMainText(English(argFarewell.done));
        Show(screen);
    });
    const auto screen = Make(kDataRightsConfirmation);
    screen->SetTitleText(English(argFarewell.title));
    screen->SetMainText(English(LocKey::QDZ_GDPR_CONFIRMATION_RTBF_BODY));
    screen->SetConfirmationCode(English(argFarewell.word));
    screen->SetDeleteConfirmButton(
        English(argFarewell.title),
        {this, [this, &argFarewell, tellOutcome] {
             ShowLoadingIndicator();
             DoGrantConsent(Then([this, &argFarewell, tellOutcome] { (this->*argFarewell.request)(tellOutcome); }));
         }});
    Show(screen);
}

// --- California ---

void QDZUserDataRightsManager::ShowCaliforniaRightsPopup() {
    Show(Make(kDataRightsOptOut));
}

void QDZUserDataRightsManager::OnCaliforniaRightsSettingChanged() {
    onCaliforniaRightsSettingChanged.Trigger();
    KRTUserDataRightsFlagHandler::instance.CCPA_ResetServerConsentAcknowledgement();
    DoGrantConsent(nullptr);
    ShowMessage(LocKey::QDZ_CCPA_CALIFORNIA_RIGHTS_TITLE, LocKey::QDZ_CCPA_CALIFORNIA_NEXT_LAUNCH_BODY,
                message_box::kGrey);
}

}  // namespace QDZ
