#pragma once

#include "platform/scene/template.h"
#include "ui/icon_toggle.h"

#include <string>
#include <vector>

namespace KRT {

// A choice of which exactly one option is on: as many toggles side by side as there are options.
class KRTToggleGroup : public Component {
public:
    using OnToggleGroupSelectionChanged = Callback<void(int)>;  // index of the option

    struct Parts {
        Ref<KRTToggle> leftEndToggle;
        Ref<KRTToggle> rightEndToggle;          // behind the first one in the same row
        Template<KRTToggle> middleToggle = {};  // for each option in between
    };

    explicit KRTToggleGroup(const Parts& argParts) : parts(argParts) {}

    // Once, with two options at least. Where there are fewer than the minimum, they share the width of so many.
    void Populate(const std::vector<std::string>& argOptions, int argStartingIndex, int argMinWidthInToggles = 0);
    void PopulateDynamicTabs(int argCount, int argStartingIndex);  // to be named by whoever asked for them
    bool IsInitialized() const { return !activeToggles.empty(); }

    // Also told, by whatever way the selection changes; but not of the one that it starts with.
    OnToggleGroupSelectionChanged onSelectionChanged;

    void SetToggleActive(int argIndex);  // the nearest there is
    void SetInteractable(bool argIsInteractable);
    KRTToggle* GetToggleAtIndex(int argIndex) const;  // null, and reported, beyond the ends

private:
    void OnToggleValueChanged(KRTToggle& argToggle, bool argIsOn);
    void Widen(float argFactor);

    Parts parts;
    std::vector<Ref<KRTToggle>> activeToggles;
};

}  // namespace KRT
