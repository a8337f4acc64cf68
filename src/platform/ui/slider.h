#pragma once

#include "platform/base/listeners.h"
#include "platform/scene/rect_node.h"
#include "platform/ui/selectable.h"

namespace engine {

// A value between two ends, moved by a finger on its track. The fill stretches from the low end to the value, the
// handle sits on it. Both move inside the node above them, which is the track; either may be missing.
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
    float NormalizedValue() const;  // 0 to 1
    void SetNormalizedValue(float argFraction) { SetValue(Lerp(parts.low, parts.high, argFraction)); }

    // Only when it changes.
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
    Vec2 grab;  // from the middle of the handle to the finger that holds it
};

}  // namespace engine
