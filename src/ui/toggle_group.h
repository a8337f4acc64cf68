#pragma once

#include "platform/scene/template.h"
#include "ui/icon_toggle.h"

#include <string>
#include <vector>

namespace KRT {

// A choice between options, with one toggle for each. Exactly one of them is on.
class KRTToggleGroup : public Component {
public:
    using OnToggleGroupSelectionChanged = Callback<void(int)>;  // index of the option

    struct Parts {
        Ref<KRTToggle> leftEndToggle;
        Ref<KRTToggle> rightEndToggle;          // after the first one in the same row
        Template<KRTToggle> middleToggle = {};  // for each option in between
    };

    explicit KRTToggleGroup(const Parts& argParts) : parts(argParts) {}

    // Creates the toggles. Call this only once, with at least two options. If there are fewer than
    // argMinWidthInToggles, they are widened to the total width of that many.
    void Populate(const std::vector<std::string>& argOptions, int argStartingIndex, int argMinWidthInToggles = 0);
    void PopulateDynamicTabs(int argCount, int argStartingIndex);  // the caller has to set the labels
    bool IsInitialized() const { return !activeToggles.empty(); }

    // Called for every change of the selection, whatever its cause, but not for the initial selection.
    OnToggleGroupSelectionChanged onSelectionChanged;

    void SetToggleActive(int argIndex);  // clamped to the valid range
    void SetInteractable(bool argIsInteractable);
    KRTToggle* GetToggleAtIndex(int argIndex) const;  // logs an error and returns null if out of range

private:
    void OnToggleValueChanged(KRTToggle& argToggle, bool argIsOn);
    void Widen(float argFactor);

    Parts parts;
    std::vector<Ref<KRTToggle>> activeToggles;
};

}  // namespace KRT
