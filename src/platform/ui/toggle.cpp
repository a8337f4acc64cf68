#include "platform/ui/toggle.h"

#include "platform/base/clock.h"
#include "platform/scene/rect_node.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float kChangeSeconds = 0.1f;

}  // namespace

// --- Group ---

Toggle* ToggleGroup::ActiveToggle() const {
    const auto found = std::find_if(toggles.begin(), toggles.end(),
                                    [](const Ref<Toggle>& argToggle) { return argToggle && argToggle->IsOn(); });
    return found == toggles.end() ? nullptr : found->Get();
}

// --- Toggle ---

Toggle::Toggle(const Parts& argParts)
    : Selectable(argParts.selectable),
      mark(argParts.mark),
      knob(argParts.knob),
      group(argParts.group),
      knobInset(argParts.knobInset),
      knobPosition(argParts.isOn ? 1.0f : 0.0f),
      isOn(argParts.isOn) {}

void Toggle::Wake() {
    Selectable::Wake();
    SetGroup(std::exchange(group, nullptr));
}

void Toggle::Enable() {
    Selectable::Enable();
    ShowValue(true);
}

void Toggle::SetGroup(Ref<ToggleGroup> argGroup) {
    if (ToggleGroup* old = group.Get()) std::erase(old->toggles, Ref<Toggle>(this));
    group = std::move(argGroup);
    if (!group) return;
    const bool wasTaken = group->ActiveToggle() != nullptr;
    std::erase_if(group->toggles, [](const Ref<Toggle>& argToggle) { return !argToggle; });
    group->toggles.emplace_back(this);
    if (wasTaken) Change(false);
}

void Toggle::SetIsOn(bool argIsOn) {
    if (!Change(argIsOn)) return;
    // The whole group is changed before any listener is called.
    const auto others = argIsOn && group ? group->toggles : std::vector<Ref<Toggle>>();
    std::vector<Ref<Toggle>> changed;
    for (const Ref<Toggle>& other : others) {
        if (other && other != Ref<Toggle>(this) && other->Change(false)) changed.push_back(other);
    }
    for (const Ref<Toggle>& other : changed) {
        if (other) other->onValueChanged.Trigger(false);
    }
    onValueChanged.Trigger(argIsOn);
}

void Toggle::SetIsOnQuietly(bool argIsOn) {
    if (!Change(argIsOn) || !argIsOn || !group) return;
    for (const Ref<Toggle>& other : group->toggles) {
        if (other && other != Ref<Toggle>(this)) other->Change(false);
    }
}

void Toggle::HandlePointerClick(const PointerEvent&) {
    if (!IsActiveAndEnabled() || !IsInteractable()) return;
    if (isOn && group && !group->parts.mayBeEmpty) return;
    SetIsOn(!isOn);
}

bool Toggle::Change(bool argIsOn) {
    if (isOn == argIsOn) return false;
    isOn = argIsOn;
    ShowValue(false);
    return true;
}

void Toggle::ShowValue(bool argInstant) {
    if (Graphic* graphic = mark.Get())
        graphic->CrossFade(Color().WithAlpha(isOn ? 1.0f : 0.0f), argInstant ? 0.0f : kChangeSeconds);
    if (!knob) return;
    if (argInstant) knobPosition = isOn ? 1.0f : 0.0f;
    PlaceKnob();
    SetUpdatesEnabled(!argInstant);
}

void Toggle::Update() {
    const float step = Clock().RealDelta() / kChangeSeconds;
    knobPosition = std::clamp(knobPosition + (isOn ? step : -step), 0.0f, 1.0f);
    PlaceKnob();
    if (knobPosition == (isOn ? 1.0f : 0.0f)) SetUpdatesEnabled(false);
}

void Toggle::PlaceKnob() {
    if (!knob) return;
    knob->SetAnchors({knobPosition, 0.5f}, {knobPosition, 0.5f});
    knob->SetPivot({knobPosition, 0.5f});
    knob->SetAnchoredPosition({knobInset * (1.0f - 2.0f * knobPosition), 0.0f});
}

}  // namespace engine
