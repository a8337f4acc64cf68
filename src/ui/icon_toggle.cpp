#include "ui/icon_toggle.h"

#include "foundation/logger.h"

#include <utility>

namespace KRT {

// --- Colours ---

void KRTToggleColorTarget::SetColorForState(bool argIsInteractable, bool argIsOn) const {
    if (graphic) graphic->SetColor(GetColorForState(argIsInteractable, argIsOn));
}

Color KRTToggleColorTarget::GetColorForState(bool argIsInteractable, bool argIsOn) const {
    if (argIsInteractable) return argIsOn ? activeOnColor : activeOffColor;
    return argIsOn ? inactiveOnColor : inactiveOffColor;
}

Color KRTToggleColorTarget::*KRTToggleColorTarget::FieldOf(ColorState argState) {
    switch (argState) {
        case ColorState::ActiveOn:
            return &KRTToggleColorTarget::activeOnColor;
        case ColorState::ActiveOff:
            return &KRTToggleColorTarget::activeOffColor;
        case ColorState::InactiveOn:
            return &KRTToggleColorTarget::inactiveOnColor;
        case ColorState::InactiveOff:
            return &KRTToggleColorTarget::inactiveOffColor;
    }
    return nullptr;
}

Color KRTToggleColorTarget::GetColor(ColorState argState) const {
    if (const auto field = FieldOf(argState)) return this->*field;
    KRTLogger::LogErrorFormat("Unable to get the correct color for graphic. State {0} is unknown.", argState);
    return activeOnColor;
}

bool KRTToggleColorTarget::UpdateColors(ColorState argState, Color argColor) {
    if (const auto field = FieldOf(argState)) {
        this->*field = argColor;
        return true;
    }
    KRTLogger::LogErrorFormat("Unable to update colors for graphic. State {0} is unknown.", argState);
    return false;
}

// --- Toggle ---

void KRTToggle::Wake() {
    Toggle::Wake();
    Listen(onValueChanged, [this](bool argIsOn) { onToggleValueChanged(*this, argIsOn); });
}

void KRTToggle::InitializeDynamicToggle(std::string_view argText, Picture argIconOn, Picture argIconOff) {
    if (parts.label) parts.label->SetText(argText);
    parts.iconOn = std::move(argIconOn);
    parts.iconOff = std::move(argIconOff);
    UpdateColorTargets();
}

void KRTToggle::UpdateColorTargets() {
    if (parts.targetIcon && parts.iconOff.sprite && parts.iconOn.sprite) {
        parts.targetIcon->SetSprite(IsOn() ? parts.iconOn.sprite : parts.iconOff.sprite);
    }
    // Uses State, not IsInteractable: while its screen is appearing, a toggle takes no touches, but must not look
    // disabled.
    const bool isInteractable = State() != SelectableState::Disabled;
    for (const KRTToggleColorTarget& target : parts.colorTargets) target.SetColorForState(isInteractable, IsOn());
}

void KRTToggle::ShowValue(bool argInstant) {
    Toggle::ShowValue(argInstant);
    UpdateColorTargets();
}

void KRTToggle::DoStateTransition(SelectableState argState, bool argInstant) {
    Toggle::DoStateTransition(argState, argInstant);
    UpdateColorTargets();
}

}  // namespace KRT
