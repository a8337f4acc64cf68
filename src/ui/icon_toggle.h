#pragma once

#include "platform/draw/image.h"
#include "platform/text/label.h"
#include "platform/ui/toggle.h"

#include <string_view>
#include <vector>

namespace KRT {

// The colours that a graphic takes with the states of a toggle: active while it can be tapped, on while it is switched
// on.
struct KRTToggleColorTarget {
    enum class ColorState { ActiveOn = 0, ActiveOff, InactiveOn, InactiveOff };

    Ref<Graphic> graphic;
    Color activeOnColor = {}, activeOffColor = {}, inactiveOnColor = {}, inactiveOffColor = {};

    void SetColorForState(bool argIsInteractable, bool argIsOn) const;
    Color GetColorForState(bool argIsInteractable, bool argIsOn) const;
    Color GetColor(ColorState argState) const;
    bool UpdateColors(ColorState argState, Color argColor);  // shown from the toggle's next change on

private:
    static Color KRTToggleColorTarget::*FieldOf(ColorState argState);  // null for a number that is no state
};

// A toggle with an icon for each of its two values, and with graphics that follow its states in colours of their own.
class KRTToggle : public Toggle {
public:
    using OnKRTToggleValueChanged = Callback<void(KRTToggle&, bool)>;

    struct Parts {
        Toggle::Parts toggle = {};
        Ref<Image> targetIcon = {};
        Picture iconOff = {}, iconOn = {};
        Ref<Label> label = {};
        std::vector<KRTToggleColorTarget> colorTargets = {};
    };

    explicit KRTToggle(const Parts& argParts) : Toggle(argParts.toggle), parts(argParts) {}

    OnKRTToggleValueChanged onToggleValueChanged;

    Label* GetLabel() const { return parts.label.Get(); }
    std::vector<KRTToggleColorTarget>& ColorTargets() { return parts.colorTargets; }
    void InitializeDynamicToggle(std::string_view argText, Picture argIconOn, Picture argIconOff);
    void UpdateColorTargets();

protected:
    void Wake() override;
    void ShowValue(bool argInstant) override;
    void DoStateTransition(SelectableState argState, bool argInstant) override;

private:
    Parts parts;
};

}  // namespace KRT
