#pragma once

#include "platform/base/listeners.h"
#include "platform/ui/selectable.h"

namespace engine {

// A value between two ends, moved by a finger on its track. The fill stretches from the low end to the value, the handle
// sits on it; both are children of the areas in which they move, and may be missing.
class Slider : public Selectable, public DragHandler {
public:
    struct Parts {
        Selectable::Parts selectable = {};
        Ref<RectNode> fill = {};
        Ref<RectNode> handle = {};
        Axis axis = Axis::Horizontal;
        bool reversed = false;  // low end at the right or at the top
        float low = 0.0f, high = 1.0f;
        bool wholeNumbers = false;
        float value = 0.0f;
    };

    explicit Slider(const Parts& argParts);

    float Value() const { return parts.value; }
    void SetValue(float argValue);  // kept within the ends
    void SetValueQuietly(float argValue);
    float NormalizedValue() const;
    void SetNormalizedValue(float argFraction);
    void SetRange(float argLow, float argHigh);

    // Only when it changes.
    Listeners<float> onValueChanged;

    void HandlePointerDown(const PointerEvent& argEvent) override;
    void HandleDragPrepared(const PointerEvent& argEvent) override;
    void HandleDrag(const PointerEvent& argEvent) override;

protected:
    void Enable() override;

private:
    bool Change(float argValue);
    void ShowValue();
    void Follow(const PointerEvent& argEvent);

    Parts parts;
    float grabOffset = 0.0f;  // from the handle's centre to the finger, in the track's units
};

}  // namespace engine
