#include "services/privacy/feature_user_data_rights_manager.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/message_box_controller.h"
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

struct QDZUserDataRightsManager::RemovalFlow {
    LocKey warningTitle, warning;
    LocKey title;  // also the text of the last button
    LocKey word;
    LocKey done;
    void (KRTUserDataRightsManager::*request)(const DoneCallback&);
    KRTEvent<> QDZUserDataRightsManager::*onWarned;
};

const QDZUserDataRightsManager::RemovalFlow QDZUserDataRightsManager::kRevocation{
    .warningTitle = LocKey::QDZ_GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
    .warning = LocKey::QDZ_GDPR_REVOKE_WARNING_BODY,
    .title = LocKey::QDZ_GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
    .word = LocKey::QDZ_GDPR_SETTINGS_REVOKE_CONSENT,
    .done = LocKey::QDZ_GDPR_REVOKED_FINAL_BODY,
    .request = &KRTUserDataRightsManager::DoRevokeUserConsent,
    .onWarned = &QDZUserDataRightsManager::onRevocationPromptShown};

const QDZUserDataRightsManager::RemovalFlow QDZUserDataRightsManager::kDeletion{
    .warningTitle = LocKey::QDZ_GDPR_RTBF_HEADER,
    .warning = LocKey::QDZ_GDPR_RTBF_BODY,
    .title = LocKey::QDZ_GDPR_SETTINGS_RTBF,
    .word = LocKey::QDZ_GDPR_CONFIRMATION_RTBF_CODE,
    .done = LocKey::QDZ_GDPR_RTBF_FINAL_BODY,
    .request = &KRTUserDataRightsManager::DoDeleteMyData,
    .onWarned = &QDZUserDataRightsManager::onDeleteMyDataPromptShown};

// --- Loading indicator and errors ---

void QDZUserDataRightsManager::ShowLoadingIndicator() {
    if (lastLoadingOperation != 0) return;
    lastLoadingOperation = QDZStandardUIManager::QdzInstance()->ShowLoadingIndicator(nullptr, 0.0f, false);
}

void QDZUserDataRightsManager::DismissLoadingIndicator() {
    const unsigned operation = std::exchange(lastLoadingOperation, 0);
    if (operation != 0) QDZStandardUIManager::QdzInstance()->DismissLoadingIndicator(operation);
}

void QDZUserDataRightsManager::ShowErrorPopup() {
    ShowErrorPopup(LocKey::QDZ_GDPR_ERROR_BODY);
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
             // The servers must know the player's identifiers before they can process the request.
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

// --- Revoking the consent and deleting all data ---

void QDZUserDataRightsManager::BeginRevocationRequestFlow() {
    BeginRemoval(kRevocation);
}
void QDZUserDataRightsManager::BeginDeleteMyDataFlow() {
    BeginRemoval(kDeletion);
}

void QDZUserDataRightsManager::BeginRemoval(const RemovalFlow& argFlow) {
    ShowLoadingIndicator();
    DoCheckForGDPRAvailability(Then([this, &argFlow] { ShowRemovalWarning(argFlow); }));
}

void QDZUserDataRightsManager::ShowRemovalWarning(const RemovalFlow& argFlow) {
    DismissLoadingIndicator();
    KRTUIManager::instance->ShowMessageBox({.headerText = English(argFlow.warningTitle),
                                            .bodyText = English(argFlow.warning),
                                            .button1Text = English(LocKey::QDZ_GDPR_RTBF_GO_BACK),
                                            .button1Color = message_box::kGrey,
                                            .button2Text = English(LocKey::QDZ_GDPR_RTBF_CONTINUE),
                                            .button2Color = message_box::kRed,
                                            .button2Action = {this, [this, &argFlow] { ConfirmRemoval(argFlow); }}});
    (this->*argFlow.onWarned).Trigger();
}

void QDZUserDataRightsManager::ConfirmRemoval(const RemovalFlow& argFlow) {
    const DoneCallback showOutcome(this, [this, &argFlow](bool argIsAllGone) {
        if (!argIsAllGone)
            return hasLocalDeletionFailed ? ShowErrorPopup(LocKey::QDZ_GDPR_ERROR_OWED_BODY) : ShowErrorPopup();
        DismissLoadingIndicator();
        const auto screen = Make(kDataRightsRevoked);
        screen->SetTitleText(English(argFlow.title));
        screen->SetMainText(English(argFlow.done));
        Show(screen);
    });
    const auto screen = Make(kDataRightsConfirmation);
    screen->SetTitleText(English(argFlow.title));
    screen->SetMainText(English(LocKey::QDZ_GDPR_CONFIRMATION_RTBF_BODY));
    screen->SetConfirmationCode(English(argFlow.word));
    screen->SetDeleteConfirmButton(English(argFlow.title), {this, [this, &argFlow, showOutcome] {
                                                                ShowLoadingIndicator();
                                                                DoGrantConsent(Then([this, &argFlow, showOutcome] {
                                                                    (this->*argFlow.request)(showOutcome);
                                                                }));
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
