#include "ui/toggle_group.h"

#include "foundation/logger.h"

#include <algorithm>

namespace KRT {

void KRTToggleGroup::Populate(const std::vector<std::string>& argOptions, int argStartingIndex,
                              int argMinWidthInToggles) {
    if (IsInitialized()) {
        KRTLogger::LogError("Trying to populate a KRTToggleGroup that has already been populated!");
        return;
    }
    const int count = static_cast<int>(argOptions.size());
    if (count < 2) {
        KRTLogger::LogError("Trying to populate a KRTToggleGroup with less than two options!");
        return;
    }
    activeToggles.push_back(parts.leftEndToggle);
    Node& row = *parts.leftEndToggle->GetNode().Parent();
    for (int i = 1; parts.middleToggle && i < count - 1; ++i) {
        activeToggles.push_back(parts.middleToggle.Instantiate(row));
        activeToggles.back()->GetNode().SetSiblingIndex(parts.leftEndToggle->GetNode().SiblingIndex() + i);
    }
    activeToggles.push_back(parts.rightEndToggle);
    if (count < argMinWidthInToggles) Widen(static_cast<float>(argMinWidthInToggles) / static_cast<float>(count));
    SetToggleActive(argStartingIndex);
    for (std::size_t i = 0; i < activeToggles.size(); ++i) {
        if (Label* label = activeToggles[i]->GetLabel()) label->SetText(argOptions[i]);
        activeToggles[i]->onToggleValueChanged = {this, &KRTToggleGroup::OnToggleValueChanged};
    }
}

void KRTToggleGroup::PopulateDynamicTabs(int argCount, int argStartingIndex) {
    std::vector<std::string> names;
    for (int i = 0; i < argCount; ++i) names.push_back("TempName" + std::to_string(i));
    Populate(names, argStartingIndex);
}

void KRTToggleGroup::Widen(float argFactor) {
    const float width = activeToggles.front()->GetRect().Size().x * argFactor;
    for (const Ref<KRTToggle>& toggle : activeToggles) {
        if (auto* layoutElement = toggle->GetNode().Get<LayoutElement>()) {
            layoutElement->SetMin(Axis::Horizontal, width);
            layoutElement->SetPreferred(Axis::Horizontal, width);
        } else {
            toggle->GetRect().SetSize(Axis::Horizontal, width);
        }
    }
}

// A listener may close the screen, which destroys the toggles.
void KRTToggleGroup::SetToggleActive(int argIndex) {
    const int chosen = std::clamp(argIndex, 0, std::max(0, static_cast<int>(activeToggles.size()) - 1));
    for (int i = 0; i < static_cast<int>(activeToggles.size()); ++i) {
        KRTToggle* toggle = activeToggles[static_cast<std::size_t>(i)].Get();
        if (!toggle) return;
        toggle->SetIsOn(i == chosen);
        toggle->SetInteractable(!toggle->IsOn());
    }
}

void KRTToggleGroup::OnToggleValueChanged(KRTToggle& argToggle, bool argIsOn) {
    if (!argIsOn) return;
    int index = 0;
    for (int i = 0; i < static_cast<int>(activeToggles.size()); ++i) {
        KRTToggle& toggle = *activeToggles[static_cast<std::size_t>(i)];
        const bool isChosen = &toggle == &argToggle;
        if (isChosen) index = i;
        toggle.SetIsOn(isChosen);
        toggle.SetInteractable(!isChosen);
    }
    onSelectionChanged(index);
}

void KRTToggleGroup::SetInteractable(bool argIsInteractable) {
    for (const Ref<KRTToggle>& toggle : activeToggles) toggle->SetInteractable(argIsInteractable && !toggle->IsOn());
}

KRTToggle* KRTToggleGroup::GetToggleAtIndex(int argIndex) const {
    if (argIndex >= 0 && argIndex < static_cast<int>(activeToggles.size()))
        return activeToggles[static_cast<std::size_t>(argIndex)].Get();
    KRTLogger::LogErrorFormat("KRTToggleGroup - Unable to access toggle at index {0}", argIndex);
    return nullptr;
}

}  // namespace KRT
