#pragma once

#include "platform/base/listeners.h"
#include "platform/ui/selectable.h"

#include <vector>

namespace engine {

class Toggle;

// A group of toggles, of which at most one is on. A tap can only turn it off if the group may be empty.
class ToggleGroup : public Component {
public:
    struct Parts {
        bool mayBeEmpty = false;
    };

    ToggleGroup() = default;
    explicit ToggleGroup(const Parts& argParts) : parts(argParts) {}

    Toggle* ActiveToggle() const;

    Parts parts;

private:
    friend class Toggle;

    std::vector<Ref<Toggle>> toggles;
};

class Toggle : public Selectable, public PointerClickHandler {
public:
    struct Parts {
        Selectable::Parts selectable = {};
        Ref<Graphic> mark = {};   // visible while on
        Ref<RectNode> knob = {};  // at the left end while off, at the right end while on
        float knobInset = 14.0f;  // from those ends
        Ref<ToggleGroup> group = {};
        bool isOn = false;
    };

    explicit Toggle(const Parts& argParts);

    bool IsOn() const { return isOn; }
    void SetIsOn(bool argIsOn);
    void SetIsOnQuietly(bool argIsOn);  // does not call onValueChanged, but turns off the others of the group
    void SetGroup(Ref<ToggleGroup> argGroup);

    // Called only if the value changes.
    Listeners<bool> onValueChanged;

    void HandlePointerClick(const PointerEvent& argEvent) override;

protected:
    void Wake() override;
    void Enable() override;
    void Update() override;
    virtual void ShowValue(bool argInstant);  // called on every change, including quiet ones

private:
    friend class ToggleGroup;

    bool Change(bool argIsOn);  // true if the value has changed
    void PlaceKnob();

    Ref<Graphic> mark;
    Ref<RectNode> knob;
    Ref<ToggleGroup> group;
    float knobInset;
    float knobPosition;  // 0 at the left end, 1 at the right
    bool isOn;
};

}  // namespace engine
