#include "platform/ui/slider.h"

#include <algorithm>
#include <cmath>

namespace engine {

Slider::Slider(const Parts& argParts) : Selectable(argParts.selectable), parts(argParts) {
    parts.value = Allowed(parts.value);
}

void Slider::Enable() {
    Selectable::Enable();
    ShowValue();
}

void Slider::SetValue(float argValue) {
    const float before = parts.value;
    SetValueQuietly(argValue);
    if (parts.value != before) onValueChanged.Trigger(parts.value);
}

void Slider::SetValueQuietly(float argValue) {
    parts.value = Allowed(argValue);
    ShowValue();
}

float Slider::NormalizedValue() const {
    return parts.high == parts.low ? 0.0f : (parts.value - parts.low) / (parts.high - parts.low);
}

float Slider::Allowed(float argValue) const {
    const float value = std::clamp(argValue, std::min(parts.low, parts.high), std::max(parts.low, parts.high));
    return parts.wholeNumbers ? std::round(value) : value;
}

void Slider::ShowValue() {
    const float fraction = parts.reversed ? 1.0f - NormalizedValue() : NormalizedValue();
    const auto stretch = [&](const Ref<RectNode>& argNode, float argFrom, float argTo) {
        if (!argNode) return;
        Vec2 low = argNode->AnchorMin(), high = argNode->AnchorMax();
        (parts.axis == Axis::Horizontal ? low.x : low.y) = argFrom;
        (parts.axis == Axis::Horizontal ? high.x : high.y) = argTo;
        argNode->SetAnchors(low, high);
    };
    stretch(parts.fill, parts.reversed ? fraction : 0.0f, parts.reversed ? 1.0f : fraction);
    stretch(parts.handle, fraction, fraction);
}

const RectNode& Slider::Track() const {
    const RectNode* moving = parts.handle ? parts.handle.Get() : parts.fill.Get();
    const RectNode* track = moving ? moving->ParentRect() : nullptr;
    return track ? *track : GetRect();
}

void Slider::HandlePointerDown(const PointerEvent& argEvent) {
    Selectable::HandlePointerDown(argEvent);
    grab = {};
    if (parts.handle) {
        const Rect handle = parts.handle->LocalRect();
        const Vec2 finger = argEvent.PositionIn(*parts.handle);
        if (handle.Contains(finger)) grab = finger - handle.Center();
    }
    Follow(argEvent);
}

void Slider::Follow(const PointerEvent& argEvent) {
    if (!IsInteractable()) return;
    const Rect track = Track().LocalRect();
    const Vec2 along = argEvent.PositionIn(Track()) - grab - track.Min();
    const float length = parts.axis == Axis::Horizontal ? track.width : track.height;
    if (length <= 0.0f) return;
    const float fraction = std::clamp((parts.axis == Axis::Horizontal ? along.x : along.y) / length, 0.0f, 1.0f);
    SetNormalizedValue(parts.reversed ? 1.0f - fraction : fraction);
}

}  // namespace engine
