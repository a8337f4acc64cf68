#include "screens/message_box_controller.h"

#include "foundation/logger.h"
#include "platform/device/profile.h"
#include "platform/ui/pointer_dispatcher.h"
#include "tween/tween_manager.h"
#include "tween/widget_tweeners.h"
#include "ui/color_functions.h"
#include "ui/kit.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <array>
#include <utility>

namespace QDZ {

namespace {

const std::shared_ptr<const QDZMessageBoxButtonStyleData>& StandardStyles() {
    static const auto styles = [] {
        auto made = std::make_shared<QDZMessageBoxButtonStyleData>();
        for (int color = 0; color <= QDZMessageBoxController::Gold; ++color) {
            const kit::ButtonStyle& style = kit::StyleOf(static_cast<kit::ButtonColor>(color));
            made->phoneStyles.push_back({style.normal, style.pressed, style.text});
        }
        made->tabletStyles = made->phoneStyles;
        made->fallbackStyle = made->phoneStyles[QDZMessageBoxController::Grey];
        return std::shared_ptr<const QDZMessageBoxButtonStyleData>(std::move(made));
    }();
    return styles;
}

void SetShown(const Ref<Node>& argNode, bool argIsShown) {
    if (argNode) argNode->SetActive(argIsShown);
}

template <typename T>
void SetActive(const Ref<T>& argComponent, bool argIsActive) {
    if (argComponent) argComponent->GetNode().SetActive(argIsActive);
}

void ShowText(const Ref<Label>& argLabel, std::string_view argText) {
    if (!argLabel) return;
    argLabel->SetText(argText);
    argLabel->GetNode().SetActive(true);
}

}  // namespace

QDZMessageBoxController::QDZMessageBoxController(Parts argParts)
    : KRTPopup({std::move(argParts.layouts)}),
      buttonStyleData(argParts.buttonStyleData ? std::move(argParts.buttonStyleData) : StandardStyles()) {}

void QDZMessageBoxController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    KRTPopup::Init(argCurrentLayout, argSupportedLayouts);
    rootGroup = &GetNode().GetOrAdd<CanvasGroup>();
    SetTitle(TheDevice().productName);
}

void QDZMessageBoxController::SetUpElements(Elements& argElements) {
    argElements.Init();
    if (Toggle* checkBox = argElements.parts.checkBoxToggle.Get()) {
        checkBox->onValueChanged.Replace({this, &QDZMessageBoxController::HandleChecked});
    }
    if (TextField* field = argElements.parts.inputField.Get()) {
        Listen(field->onSubmit, [&argElements](const std::string&) { argElements.parts.button2->Click(); });
    }
}

void QDZMessageBoxController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    if (Elements* shown = CurrentlyDisplayedElement()) shown->PerformTextLayout();
    FocusInputField();
}

void QDZMessageBoxController::SetupMessageBoxFromConfig(const KRTMessageBoxConfig& argConfig) {
    SetTitle(argConfig.headerText).SetMainText(argConfig.bodyText);
    if (argConfig.iconTexture) {
        SetImage(argConfig.iconTexture);
    } else if (!argConfig.iconResourceName.empty()) {
        SetImage(argConfig.iconResourceName);
    }
    SetButton1Active(true);
    if (!argConfig.button1Text.empty()) {
        SetButton1(argConfig.button1Text, argConfig.button1Action,
                   ConvertSystemColorToButtonColor(argConfig.button1Color));
    }
    SetButton2Active(!argConfig.button2Text.empty());
    if (!argConfig.button2Text.empty()) {
        SetButton2(argConfig.button2Text, argConfig.button2Action,
                   ConvertSystemColorToButtonColor(argConfig.button2Color));
    }
    if (argConfig.dismissAction) SetOnDismissedAction(argConfig.dismissAction);
    if (argConfig.dismissCompleteAction) SetOnDismissedCompleteAction(argConfig.dismissCompleteAction);
    SetCancelable(argConfig.canBeCanceled);
    if (argConfig.cancelAction) SetCancelAction(argConfig.cancelAction);
}

// --- Texts and pictures ---

QDZMessageBoxController& QDZMessageBoxController::SetTitle(std::string_view argTitle) {
    ForEachLayout([&](Elements& argElements) {
        argElements.parts.titleText->SetText(argTitle);
        argElements.parts.titleText->GetNode().SetActive(!argTitle.empty());  // an empty one would leave a gap
    });
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetMainText(std::string_view argText) {
    if (argText.empty()) return *this;
    ForEachLayout([&](Elements& argElements) {
        ShowText(argElements.parts.mainText, argText);
        argElements.PerformTextLayout();
    });
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetSecondaryText(std::string_view argBoldText,
                                                                   std::string_view argGreyText) {
    if (argBoldText.empty() || argGreyText.empty()) return *this;
    ForEachLayout([&](Elements& argElements) {
        SetShown(argElements.parts.secondaryTextGroup, true);
        ShowText(argElements.parts.secondaryTextBold, argBoldText);
        ShowText(argElements.parts.secondaryTextGrey, argGreyText);
    });
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetImage(std::shared_ptr<Texture> argTexture) {
    if (!argTexture) return *this;
    const std::shared_ptr<const Sprite> picture = Sprite::From(std::move(argTexture));
    ForEachLayout([&](Elements& argElements) { argElements.ShowPicture(picture); });
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetImage(std::string_view argImageName) {
    const std::string_view name = argImageName.substr(0, argImageName.rfind(".png"));
    const std::shared_ptr<const Sprite> picture = pictures::Has(name) ? pictures::Find(name) : nullptr;
    if (!picture) KRTLogger::LogErrorFormat("Messagebox image \"{0}\" not found!", std::string(argImageName));
    ForEachLayout([&](Elements& argElements) { argElements.ShowPicture(picture); });
    return *this;
}

// --- Buttons ---

QDZMessageBoxController::ButtonColor QDZMessageBoxController::ConvertSystemColorToButtonColor(Color argSysColor) {
    constexpr std::array<std::pair<Color, ButtonColor>, 5> kColors{{{message_box::kBlue, Blue},
                                                                    {message_box::kGrey, Grey},
                                                                    {message_box::kRed, Red},
                                                                    {message_box::kGreen, Green},
                                                                    {message_box::kGold, Gold}}};
    const auto found = std::find_if(kColors.begin(), kColors.end(), [&](const auto& argEntry) {
        return KRTUtil::AreAlmostEqual(argEntry.first, argSysColor);
    });
    return found == kColors.end() ? Grey : found->second;
}

const QDZMessageBoxButtonStyle& QDZMessageBoxController::GetButtonStyleForColor(ButtonColor argColor,
                                                                                const Elements& argLayout) const {
    return buttonStyleData->StyleForColor(argColor, argLayout.LayoutType().IsDeviceMatch(KRTLayout::Tablet));
}

QDZMessageBoxController& QDZMessageBoxController::SetButton1(std::string_view argLabelText, Action argOnClick,
                                                             ButtonColor argColor) {
    ForEachLayout([&](Elements& argElements) {
        argElements.button1ClickAction = argOnClick;
        SetButton(argElements.parts.button1, argLabelText, GetButtonStyleForColor(argColor, argElements),
                  {&argElements, &Elements::OnButton1Clicked});
    });
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetButton2(std::string_view argLabelText, Action argOnClick,
                                                             ButtonColor argColor) {
    ForEachLayout([&](Elements& argElements) {
        argElements.button2ClickAction = argOnClick;
        SetButton(argElements.parts.button2, argLabelText, GetButtonStyleForColor(argColor, argElements),
                  {&argElements, &Elements::OnButton2Clicked});
    });
    return *this;
}

void QDZMessageBoxController::SetButton(const Ref<KRTTMPButton>& argButton, std::string_view argLabelText,
                                        const QDZMessageBoxButtonStyle& argStyle, const Action& argOnClick) {
    if (!argButton || argLabelText.empty()) return;
    argButton->SetFace(argStyle.sprite, argStyle.pressedSprite);
    if (Label* label = argButton->label.Get()) {
        label->SetText(argLabelText);
        label->SetLook(argStyle.textMaterial);
    }
    argButton->SetLabelColor(argStyle.textColor, kit::kDisabledInk);
    argButton->onClick.Add(argOnClick);  // added only once, even if the button is set again
    argButton->GetNode().SetActive(true);
}

QDZMessageBoxController& QDZMessageBoxController::SetDismissOnButton1Click(bool argDismissOnClick) {
    ForEachLayout([&](Elements& argElements) { argElements.dismissOnButton1Click = argDismissOnClick; });
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetDismissOnButton2Click(bool argDismissOnClick) {
    ForEachLayout([&](Elements& argElements) { argElements.dismissOnButton2Click = argDismissOnClick; });
    return *this;
}

void QDZMessageBoxController::SetButton1Active(bool argIsActive) {
    ForEachLayout([&](Elements& argElements) { SetActive(argElements.parts.button1, argIsActive); });
}

void QDZMessageBoxController::SetButton2Active(bool argIsActive) {
    ForEachLayout([&](Elements& argElements) { SetActive(argElements.parts.button2, argIsActive); });
}

void QDZMessageBoxController::SetButton1Interactable(bool argIsInteractable) {
    ForEachLayout([&](Elements& argElements) { argElements.parts.button1->SetInteractable(argIsInteractable); });
}

void QDZMessageBoxController::SetButton2Interactable(bool argIsInteractable) {
    ForEachLayout([&](Elements& argElements) { argElements.parts.button2->SetInteractable(argIsInteractable); });
}

// --- Check box and links ---

QDZMessageBoxController& QDZMessageBoxController::SetCheckBox(std::string_view argLabelText, bool argIsChecked) {
    if (argLabelText.empty()) return *this;
    ForEachLayout([&](Elements& argElements) {
        SetActive(argElements.parts.checkBoxToggle, true);
        if (argElements.parts.checkBoxToggle) argElements.parts.checkBoxToggle->SetIsOn(argIsChecked);
        ShowText(argElements.parts.checkBoxText, argLabelText);
    });
    return *this;
}

void QDZMessageBoxController::HandleChecked(bool argIsChecked) {
    ForEachLayout([&](Elements& argElements) {
        if (argElements.parts.checkBoxToggle) argElements.parts.checkBoxToggle->SetIsOn(argIsChecked);
    });
}

bool QDZMessageBoxController::IsChecked() const {
    const Elements* first = GetInstancedLayouts().empty() ? nullptr : GetInstancedLayouts().front().Get();
    return first && first->parts.checkBoxToggle && first->parts.checkBoxToggle->IsOn();
}

QDZMessageBoxController& QDZMessageBoxController::SetTextLink(std::string_view argLinkText, Action argOnClick) {
    if (argLinkText.empty()) return *this;
    ForEachLayout([&](Elements& argElements) {
        SetShown(argElements.parts.textLinkGroup, true);
        ShowText(argElements.parts.textLinkText, argLinkText);
        argElements.textLinkClickAction = argOnClick;
        if (argElements.parts.textLinkButton) {
            argElements.parts.textLinkButton->onClick.Add({&argElements, &Elements::OnTextLinkClicked});
        }
    });
    return *this;
}

void QDZMessageBoxController::EnableTouchOnTextLinks(const LinkActions& argTextLinkActions) {
    if (argTextLinkActions.empty()) return;
    ForEachLayout([&](Elements& argElements) { argElements.textLinkActions = argTextLinkActions; });
}

// --- Input field ---

void QDZMessageBoxController::SetInputField(TextField::ContentType argContentType,
                                            Callback<void(const std::string&)> argOnValueChanged) {
    ForEachLayout([&](Elements& argElements) {
        TextField* field = argElements.parts.inputField.Get();
        if (!field) return;
        field->SetContentType(argContentType);
        field->onValueChanged.Add({this, [this, field, argOnValueChanged](const std::string& argText) {
                                       argOnValueChanged(argText);
                                       ForEachLayout([&](Elements& argOther) {
                                           TextField* other = argOther.parts.inputField.Get();
                                           if (other && other != field) other->SetTextQuietly(argText);
                                       });
                                   }});
    });
}

void QDZMessageBoxController::SetInputFieldCustomValidation(TextField::Validation argOnValidateInput) {
    ForEachField([&](TextField& argField) { argField.SetValidation(argOnValidateInput); });
}

void QDZMessageBoxController::SetInputFieldActive(bool argIsActive) {
    ForEachField([&](TextField& argField) { argField.GetNode().SetActive(argIsActive); });
}

void QDZMessageBoxController::SetInputFieldText(std::string_view argText, bool argInvokeOnValueChanged) {
    ForEachField([&](TextField& argField) { argField.SetTextQuietly(argText); });
    if (!argInvokeOnValueChanged) return;
    ForEachField([](TextField& argField) { argField.onValueChanged.Trigger(std::string(argField.Text())); });
}

void QDZMessageBoxController::SetInputFieldCharacterLimit(int argCharacterLimit) {
    ForEachField([&](TextField& argField) { argField.SetCharacterLimit(argCharacterLimit); });
}

std::string QDZMessageBoxController::GetInputFieldText() const {
    const Elements* shown = CurrentlyDisplayedElement();
    return shown && shown->parts.inputField ? shown->parts.inputField->Text() : std::string();
}

void QDZMessageBoxController::FocusInputField() {
    const Elements* shown = CurrentlyDisplayedElement();
    TextField* field = shown ? shown->parts.inputField.Get() : nullptr;
    if (field && field->GetNode().IsActive()) Pointers().Focus(&field->GetNode());
}

void QDZMessageBoxController::SetInputErrorText(std::string_view argText) {
    ForEachLayout([&](Elements& argElements) { ShowText(argElements.parts.inputErrorText, argText); });
}

void QDZMessageBoxController::SetInputErrorTextActive(bool argIsActive) {
    ForEachLayout([&](Elements& argElements) { SetActive(argElements.parts.inputErrorText, argIsActive); });
}

// --- Closing ---

QDZMessageBoxController& QDZMessageBoxController::SetCancelable(bool argIsCancelable) {
    popupOptions.closesByBackKey = argIsCancelable;
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetCancelAction(Action argCancelAction) {
    cancelAction = std::move(argCancelAction);
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetOnDismissedAction(Action argDismissedAction) {
    onDismissedAction = std::move(argDismissedAction);
    return *this;
}

QDZMessageBoxController& QDZMessageBoxController::SetOnDismissedCompleteAction(Action argAction) {
    onDismissedCompleteAction = std::move(argAction);
    return *this;
}

void QDZMessageBoxController::ViewWillBeShown() {
    if (rootGroup) rootGroup->SetAlpha(0.0f);
    Fade(1.0f, KRTTweenEasing::Linear);
    FocusInputField();
    ForEachField([](TextField& argField) { argField.SelectAll(); });
}

void QDZMessageBoxController::ViewWillBeDismissed() {
    Fade(0.0f, KRTTweenEasing::QuadOut);
    onDismissedAction();
}

void QDZMessageBoxController::ViewWasDismissed() {
    onDismissedCompleteAction();
    KRTPopup::ViewWasDismissed();
}

bool QDZMessageBoxController::HandleBackButtonPressed() {
    if (popupOptions.closesByBackKey) cancelAction();
    return KRTPopup::HandleBackButtonPressed();
}

// Starts at the current opacity, because a box can be closed while it is still fading in.
void QDZMessageBoxController::Fade(float argTo, KRTTweenEasing argEasing) {
    KRTTweenManager* manager = KRTTweenManager::instance.Get();
    if (!rootGroup || !manager) return;
    manager->RemoveTweenersForTarget(rootGroup.Get(), false, false);
    KRTCanvasGroupAlphaTweener::GetPooledTween(rootGroup->Alpha(), argTo, rootGroup.Get(), ALPHA_FADE_DURATION, 0.0f,
                                               argEasing)
        ->Start();
}

}  // namespace QDZ
