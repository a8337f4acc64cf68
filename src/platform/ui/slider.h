#pragma once

#include "platform/base/listeners.h"
#include "platform/scene/rect_node.h"
#include "platform/ui/selectable.h"

namespace engine {

// A value between two ends, changed by a finger on the track. The fill extends from the low end to the value, and the
// handle is at the value. Their parent is the track. Both are optional.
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
    void SetValue(float argValue);  // clamped to the ends
    void SetValueQuietly(float argValue);
    float NormalizedValue() const;  // 0 to 1
    void SetNormalizedValue(float argFraction) { SetValue(Lerp(parts.low, parts.high, argFraction)); }

    // Called only if the value changes.
    Listeners<float> onValueChanged;

    void HandlePointerDown(const PointerEvent& argEvent) override;
    void HandleDrag(const PointerEvent& argEvent) override { Follow(argEvent); }

protected:
    void Enable() override;

private:
    float Allowed(float argValue) const;
    void ShowValue();
    void Follow(const PointerEvent& argEvent);
    const RectNode& Track() const;

    Parts parts;
    Vec2 grab;  // from the handle's centre to the finger that drags it
};

}  // namespace engine
