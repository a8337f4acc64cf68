#pragma once

#include "screens/message_box_button_style.h"
#include "screens/message_box_elements.h"
#include "ui/message_box_config.h"
#include "ui/popup.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace QDZ {

// A message box with a title, a text and up to two buttons. A picture, a check box, links and an input field are
// optional. QDZStandardUIManager creates a new one for each message, and it is destroyed after it has closed. For
// simple messages, KRTUIManager::ShowMessageBox is sufficient.
//
//   Ref<QDZMessageBoxController> box = QDZStandardUIManager::QdzInstance()->CreateMessageBox();
//   box->SetTitle("Reset").SetImage("img_messagebox_warning").SetButton1("Yes", reset, QDZMessageBoxController::Red);
//   KRTUIManager::instance->ShowView(box);
class QDZMessageBoxController : public KRTPopup<QDZMessageBoxElements> {
public:
    enum ButtonColor { Blue = 0, Green = 1, Red = 2, Grey = 3, Gold = 4 };

    struct Parts {
        LayoutVariants layouts;
        std::shared_ptr<const QDZMessageBoxButtonStyleData> buttonStyleData = {};  // null for the standard styles
    };
    using LinkActions = std::map<std::string, Action, std::less<>>;  // by link id
    static constexpr float ALPHA_FADE_DURATION = 0.25f;

    explicit QDZMessageBoxController(Parts argParts);

    void SetupMessageBoxFromConfig(const KRTMessageBoxConfig& argConfig);

    // --- Texts and pictures; empty texts change nothing, except that an empty title is hidden ---
    QDZMessageBoxController& SetTitle(std::string_view argTitle);
    QDZMessageBoxController& SetMainText(std::string_view argText);
    QDZMessageBoxController& SetSecondaryText(std::string_view argBoldText, std::string_view argGreyText);
    QDZMessageBoxController& SetImage(std::shared_ptr<Texture> argTexture);
    QDZMessageBoxController& SetImage(std::string_view argImageName);  // name of a message picture, without folder

    // --- Buttons ---
    QDZMessageBoxController& SetButton1(std::string_view argLabelText, Action argOnClick, ButtonColor argColor);
    QDZMessageBoxController& SetButton2(std::string_view argLabelText, Action argOnClick, ButtonColor argColor);
    QDZMessageBoxController& SetDismissOnButton1Click(bool argDismissOnClick);
    QDZMessageBoxController& SetDismissOnButton2Click(bool argDismissOnClick);
    void SetButton1Active(bool argIsActive);
    void SetButton2Active(bool argIsActive);
    void SetButton1Interactable(bool argIsInteractable);
    void SetButton2Interactable(bool argIsInteractable);

    // --- Check box and links ---
    QDZMessageBoxController& SetCheckBox(std::string_view argLabelText, bool argIsChecked);
    bool IsChecked() const;
    QDZMessageBoxController& SetTextLink(std::string_view argLinkText, Action argOnClick);
    void EnableTouchOnTextLinks(const LinkActions& argTextLinkActions);  // links in the main text

    // --- Input field; it gets the keyboard focus at once, and Enter presses the second button ---
    void SetInputField(TextField::ContentType argContentType, Callback<void(const std::string&)> argOnValueChanged);
    void SetInputFieldCustomValidation(TextField::Validation argOnValidateInput);
    void SetInputFieldActive(bool argIsActive);
    void SetInputFieldText(std::string_view argText, bool argInvokeOnValueChanged);
    void SetInputFieldCharacterLimit(int argCharacterLimit);
    std::string GetInputFieldText() const;
    void SetInputErrorText(std::string_view argText);
    void SetInputErrorTextActive(bool argIsActive);

    // --- Closing ---
    QDZMessageBoxController& SetCancelable(bool argIsCancelable);              // by the back key
    QDZMessageBoxController& SetCancelAction(Action argCancelAction);          // called before the back key closes it
    QDZMessageBoxController& SetOnDismissedAction(Action argDismissedAction);  // called when it begins to close
    QDZMessageBoxController& SetOnDismissedCompleteAction(Action argAction);   // called when it has closed

    static ButtonColor ConvertSystemColorToButtonColor(Color argSysColor);
    const QDZMessageBoxButtonStyle& GetButtonStyleForColor(ButtonColor argColor,
                                                           const QDZMessageBoxElements& argLayout) const;

    // --- For the view stack ---
    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void ViewWillBeShown() override;
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override;

protected:
    void SetUpElements(QDZMessageBoxElements& argElements) override;

private:
    using Elements = QDZMessageBoxElements;

    template <typename Call>
    void ForEachField(Call argCall) const {
        ForEachLayout([&](QDZMessageBoxElements& argElements) {
            if (argElements.parts.inputField) argCall(*argElements.parts.inputField);
        });
    }
    void SetButton(const Ref<KRTTMPButton>& argButton, std::string_view argLabelText,
                   const QDZMessageBoxButtonStyle& argStyle, const Action& argOnClick);
    void HandleChecked(bool argIsChecked);
    void FocusInputField();
    void Fade(float argTo, KRTTweenEasing argEasing);

    std::shared_ptr<const QDZMessageBoxButtonStyleData> buttonStyleData;
    Ref<CanvasGroup> rootGroup;
    Action cancelAction, onDismissedAction, onDismissedCompleteAction;
};

// "screens/message_box"
extern const Template<QDZMessageBoxController> kMessageBoxTemplate;

}  // namespace QDZ
