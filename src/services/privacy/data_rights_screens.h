#pragma once

#include "platform/ui/text_field.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <string>
#include <string_view>

// The dialogs for the player's data rights. The back key does not close them, because each requires an answer.
namespace QDZ {

// --- Confirmation by typing a word ---

class QDZUserDataRightsConfirmationElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> titleText;
        Ref<Label> mainText;
        // The upper one is visible while the on-screen keyboard covers the lower part of the screen.
        Ref<Label> confirmationCodeTextTop;
        Ref<Label> confirmationCodeTextBottom;
        Ref<TextField> confirmationInputField;
        Ref<KRTTMPButton> confirmCopyButton;
        Ref<KRTTMPButton> confirmDeleteButton;
        Ref<KRTTMPButton> cancelButton;
    };
    explicit QDZUserDataRightsConfirmationElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;

    void SetConfirmationCode(const std::string& argCode, TextField::ContentType argType);
    void ShowKeyboard(bool argIsShowing);
    void Unlock(bool argIsComplete);
};

// Enables its button when the player has typed the word, ignoring case. If no word is set, it uses a random number.
class QDZUserDataRightsConfirmationController : public KRTPopup<QDZUserDataRightsConfirmationElements> {
public:
    explicit QDZUserDataRightsConfirmationController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false}) {}

    static std::string GenerateConfirmationCode();  // eight digits

    void SetTitleText(std::string_view argText);
    void SetMainText(std::string_view argText);
    void SetConfirmationCode(const std::string& argCode);
    // Call only one of these.
    void SetCopyConfirmButton(Action argOnConfirmed);
    void SetDeleteConfirmButton(std::string_view argLabel, Action argOnConfirmed);
    void SetCancelAction(Action argOnCancelled) { cancelAction = std::move(argOnCancelled); }

    void ViewWillBeShown() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void SetUpElements(QDZUserDataRightsConfirmationElements& argElements) override;

private:
    void SetCode(const std::string& argCode, TextField::ContentType argType);
    void HandleTyped(const std::string& argText);
    void DismissAndCall(const Action& argAction);

    std::string confirmationCode;
    Action confirmAction, cancelAction;
    bool isKeyboardShowing = false;
};

// --- Status of the requested copy ---

class QDZUserDataRightsRequestStatusElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> statusText;
        Ref<Label> claimCodeText;
        Ref<KRTTMPButton> urlButton;
        Ref<KRTTMPButton> doneButton;
    };
    explicit QDZUserDataRightsRequestStatusElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
};

class QDZUserDataRightsRequestStatusController : public KRTPopup<QDZUserDataRightsRequestStatusElements> {
public:
    explicit QDZUserDataRightsRequestStatusController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false}) {}

    void SetStatusText(std::string_view argText);
    void SetClaimCode(std::string_view argCode);

protected:
    void SetUpElements(QDZUserDataRightsRequestStatusElements& argElements) override;
};

// --- Final screen, after which the game cannot be continued ---

class QDZUserDataRightsRevokedElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> titleText;
        Ref<Label> mainText;
    };
    explicit QDZUserDataRightsRevokedElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
};

class QDZUserDataRightsRevokedController : public KRTPopup<QDZUserDataRightsRevokedElements> {
public:
    explicit QDZUserDataRightsRevokedController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false}) {}

    void SetTitleText(std::string_view argText);
    void SetMainText(std::string_view argText);
};

// --- California: opting out of the sale of personal data ---

class QDZUserDataRightsOptOutElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<KRTTMPButton> optOutButton;
        Ref<Node> optOutButtonFill;  // the tick
        Ref<KRTTMPButton> doneButton;
    };
    explicit QDZUserDataRightsOptOutElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;
};

// Saves the choice when the screen is closed, if it has changed.
class QDZUserDataRightsOptOutController : public KRTPopup<QDZUserDataRightsOptOutElements> {
public:
    explicit QDZUserDataRightsOptOutController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false}) {}

    void ViewWillBeShown() override;
    bool Dismiss() override;

protected:
    void SetUpElements(QDZUserDataRightsOptOutElements& argElements) override;

private:
    void OnOptOutStatusChanged();
    void ShowStatus();

    bool initiallyOptedOut = false;
    bool currentlyOptedOut = false;
};

extern const Template<QDZUserDataRightsConfirmationController> kDataRightsConfirmation;
extern const Template<QDZUserDataRightsRequestStatusController> kDataRightsRequestStatus;
extern const Template<QDZUserDataRightsRevokedController> kDataRightsRevoked;
extern const Template<QDZUserDataRightsOptOutController> kDataRightsOptOut;

}  // namespace QDZ
