#pragma once

#include "platform/draw/image.h"
#include "platform/text/label.h"
#include "platform/ui/toggle.h"

#include <string_view>
#include <vector>

namespace KRT {

// The colours of a graphic for the states of a toggle: "active" if the toggle can be tapped, "on" if it is switched on.
struct KRTToggleColorTarget {
    enum class ColorState { ActiveOn = 0, ActiveOff, InactiveOn, InactiveOff };

    Ref<Graphic> graphic;
    Color activeOnColor = {}, activeOffColor = {}, inactiveOnColor = {}, inactiveOffColor = {};

    void SetColorForState(bool argIsInteractable, bool argIsOn) const;
    Color GetColorForState(bool argIsInteractable, bool argIsOn) const;
    Color GetColor(ColorState argState) const;
    bool UpdateColors(ColorState argState, Color argColor);  // visible from the toggle's next change

private:
    static Color KRTToggleColorTarget::*FieldOf(ColorState argState);  // null for an invalid state
};

// A toggle with one icon for on and one for off, and with further graphics that change colour with its state.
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
