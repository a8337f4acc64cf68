#pragma once

#include "platform/base/listeners.h"
#include "platform/ui/selectable.h"

#include <vector>

namespace engine {

class Toggle;

// Of its toggles at most one is on; unless it may be empty, a tap can't turn that one off.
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
        Ref<Graphic> mark = {};   // seen while on
        Ref<RectNode> knob = {};  // stands at the left end while off, at the right one while on
        float knobInset = 14.0f;  // from those ends
        Ref<ToggleGroup> group = {};
        bool isOn = false;
    };

    explicit Toggle(const Parts& argParts);

    bool IsOn() const { return isOn; }
    void SetIsOn(bool argIsOn);
    void SetIsOnQuietly(bool argIsOn);  // nobody is told, but others of the group go off
    void SetGroup(Ref<ToggleGroup> argGroup);

    // Only when it changes.
    Listeners<bool> onValueChanged;

    void HandlePointerClick(const PointerEvent& argEvent) override;

protected:
    void Wake() override;
    void Enable() override;
    void Update() override;
    virtual void ShowValue(bool argInstant);  // on every change, also a quiet one

private:
    friend class ToggleGroup;

    bool Change(bool argIsOn);  // true when it did
    void PlaceKnob();

    Ref<Graphic> mark;
    Ref<RectNode> knob;
    Ref<ToggleGroup> group;
    float knobInset;
    float knobWay;  // 0 at the left end, 1 at the right
    bool isOn;
};

}  // namespace engine
