#include "services/privacy/data_rights_screens.h"

#include "platform/base/plain_text.h"
#include "platform/base/random.h"
#include "platform/files/settings.h"
#include "platform/ui/pointer_dispatcher.h"
#include "services/ads/ad_manager.h"
#include "services/privacy/feature_user_data_rights_manager.h"

#include <utility>

namespace QDZ {

namespace {

const Setting kHasScreenKeyboard{"device.hasScreenKeyboard", false};

// True if the on-screen keyboard is visible: on devices that have one, while argField has the focus.
bool IsKeyboardShown(const TextField& argField) {
    return Pointers().Focused() == &argField.GetNode() && kHasScreenKeyboard.Get();
}

}  // namespace

// --- Confirmation ---

void QDZUserDataRightsConfirmationElements::SetConfirmationCode(const std::string& argCode,
                                                                TextField::ContentType argType) {
    parts.confirmationInputField->SetContentType(argType);
    parts.confirmationInputField->SetCharacterLimit(static_cast<int>(argCode.size()));
    parts.confirmationCodeTextTop->SetText(argCode);
    parts.confirmationCodeTextBottom->SetText(argCode);
}

void QDZUserDataRightsConfirmationElements::ShowKeyboard(bool argIsShowing) {
    parts.confirmationCodeTextTop->GetNode().Parent()->SetActive(argIsShowing);
    parts.confirmationCodeTextBottom->GetNode().Parent()->SetActive(!argIsShowing);
    parts.mainText->GetNode().SetActive(!argIsShowing);
}

void QDZUserDataRightsConfirmationElements::Unlock(bool argIsComplete) {
    parts.confirmCopyButton->SetInteractable(argIsComplete);
    parts.confirmDeleteButton->SetInteractable(argIsComplete);
}

void QDZUserDataRightsConfirmationController::SetUpElements(QDZUserDataRightsConfirmationElements& argElements) {
    const auto& parts = argElements.parts;
    Listen(parts.confirmationInputField->onValueChanged, &QDZUserDataRightsConfirmationController::HandleTyped);
    Listen(parts.confirmCopyButton->onClick, [this] { DismissAndCall(confirmAction); });
    Listen(parts.confirmDeleteButton->onClick, [this] { DismissAndCall(confirmAction); });
    Listen(parts.cancelButton->onClick, [this] { DismissAndCall(cancelAction); });
    argElements.ShowKeyboard(false);
    argElements.Unlock(false);
}

std::string QDZUserDataRightsConfirmationController::GenerateConfirmationCode() {
    constexpr int kSmallest = 10'000'000;
    return std::to_string(kSmallest + SharedRandom().NextInt(9 * kSmallest));
}

void QDZUserDataRightsConfirmationController::SetTitleText(std::string_view argText) {
    ForEachLayout([&](auto& argElements) { argElements.parts.titleText->SetText(argText); });
}

void QDZUserDataRightsConfirmationController::SetMainText(std::string_view argText) {
    ForEachLayout([&](auto& argElements) { argElements.parts.mainText->SetText(argText); });
}

void QDZUserDataRightsConfirmationController::SetConfirmationCode(const std::string& argCode) {
    SetCode(argCode, TextField::ContentType::Standard);
}

void QDZUserDataRightsConfirmationController::SetCode(const std::string& argCode, TextField::ContentType argType) {
    confirmationCode = argCode;
    ForEachLayout([&](auto& argElements) { argElements.SetConfirmationCode(argCode, argType); });
}

void QDZUserDataRightsConfirmationController::SetCopyConfirmButton(Action argOnConfirmed) {
    confirmAction = std::move(argOnConfirmed);
    ForEachLayout([](auto& argElements) { argElements.parts.confirmCopyButton->GetNode().SetActive(true); });
}

void QDZUserDataRightsConfirmationController::SetDeleteConfirmButton(std::string_view argLabel, Action argOnConfirmed) {
    confirmAction = std::move(argOnConfirmed);
    ForEachLayout([&](auto& argElements) {
        argElements.parts.confirmDeleteButton->label->SetText(argLabel);
        argElements.parts.confirmDeleteButton->GetNode().SetActive(true);
    });
}

void QDZUserDataRightsConfirmationController::ViewWillBeShown() {
    if (confirmationCode.empty()) SetCode(GenerateConfirmationCode(), TextField::ContentType::IntegerNumber);
}

void QDZUserDataRightsConfirmationController::DoUpdate(KRTTimeVals) {
    const auto* shown = CurrentlyDisplayedElement();
    const bool isShowing = shown && IsKeyboardShown(*shown->parts.confirmationInputField);
    if (std::exchange(isKeyboardShowing, isShowing) == isShowing) return;
    ForEachLayout([&](auto& argElements) { argElements.ShowKeyboard(isShowing); });
}

// Updates all layouts, so that the player can rotate the device while typing.
void QDZUserDataRightsConfirmationController::HandleTyped(const std::string& argText) {
    const bool isComplete = plain_text::EqualsIgnoreCase(argText, confirmationCode);
    ForEachLayout([&](auto& argElements) {
        TextField& field = *argElements.parts.confirmationInputField;
        if (field.Text() != argText) field.SetTextQuietly(argText);
        argElements.Unlock(isComplete);
    });
}

void QDZUserDataRightsConfirmationController::DismissAndCall(const Action& argAction) {
    if (Dismiss()) argAction();
}

// --- Status ---

void QDZUserDataRightsRequestStatusController::SetUpElements(QDZUserDataRightsRequestStatusElements& argElements) {
    Listen(argElements.parts.doneButton->onClick, [this] { Dismiss(); });
    Listen(argElements.parts.urlButton->onClick, [] {
        const KRTUserDataRightsManager* rights = KRTUserDataRightsManager::instance.Get();
        if (rights) rights->GoToPortabilityResultsWebSite();
    });
}

void QDZUserDataRightsRequestStatusController::SetStatusText(std::string_view argText) {
    ForEachLayout([&](auto& argElements) { argElements.parts.statusText->SetText(argText); });
}

void QDZUserDataRightsRequestStatusController::SetClaimCode(std::string_view argCode) {
    ForEachLayout([&](auto& argElements) { argElements.parts.claimCodeText->SetText(argCode); });
}

// --- Final screen ---

void QDZUserDataRightsRevokedController::SetTitleText(std::string_view argText) {
    ForEachLayout([&](auto& argElements) { argElements.parts.titleText->SetText(argText); });
}

void QDZUserDataRightsRevokedController::SetMainText(std::string_view argText) {
    ForEachLayout([&](auto& argElements) { argElements.parts.mainText->SetText(argText); });
}

// --- California ---

void QDZUserDataRightsOptOutController::SetUpElements(QDZUserDataRightsOptOutElements& argElements) {
    Listen(argElements.parts.optOutButton->onClick, &QDZUserDataRightsOptOutController::OnOptOutStatusChanged);
    Listen(argElements.parts.doneButton->onClick, [this] { Dismiss(); });
}

void QDZUserDataRightsOptOutController::ViewWillBeShown() {
    initiallyOptedOut = currentlyOptedOut = KRTUserDataRightsFlagHandler::instance.CCPA_HasUserOptedOut();
    ShowStatus();
}

void QDZUserDataRightsOptOutController::OnOptOutStatusChanged() {
    currentlyOptedOut = !currentlyOptedOut;
    ShowStatus();
}

void QDZUserDataRightsOptOutController::ShowStatus() {
    ForEachLayout([this](auto& argElements) { argElements.parts.optOutButtonFill->SetActive(currentlyOptedOut); });
}

bool QDZUserDataRightsOptOutController::Dismiss() {
    if (!KRTPopup::Dismiss()) return false;
    if (currentlyOptedOut == initiallyOptedOut) return true;
    KRTUserDataRightsFlagHandler& flags = KRTUserDataRightsFlagHandler::instance;
    currentlyOptedOut ? flags.CCPA_UserOptOut() : flags.CCPA_UserOptIn();
    if (KRTAdManager::instance) KRTAdManager::instance->SetCCPAOptOutStatus(currentlyOptedOut);
    if (QDZUserDataRightsManager* rights = QDZUserDataRightsManager::QdzInstance()) {
        rights->OnCaliforniaRightsSettingChanged();
    }
    return true;
}

}  // namespace QDZ
