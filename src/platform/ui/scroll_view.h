#pragma once

#include "platform/base/listeners.h"
#include "platform/scene/rect_node.h"
#include "platform/ui/pointer_event.h"

namespace engine {

enum class ScrollMovement {
    Free,     // the content can be moved anywhere
    Elastic,  // it can be pulled beyond its ends, and springs back
    Clamped,  // it stops at its ends
};

// Scrolls its content in a viewport: by finger, by wheel, by momentum and by code. Positions are normalised: (0, 0)
// shows the lower left end, (1, 1) the upper right end. Beyond these values, the content is pulled beyond an end.
// Content that is smaller than the viewport is aligned by its pivot.
class ScrollView : public Component, public DragHandler, public WheelHandler {
public:
    struct Parts {
        Ref<RectNode> content;
        Ref<RectNode> viewport = {};  // its own rectangle by default
        bool horizontal = false;
        bool vertical = true;
        ScrollMovement movement = ScrollMovement::Elastic;
        float springSeconds = 0.1f;  // approximate duration of the return from beyond an end
        bool inertia = true;
        float slowdown = 0.135f;           // part of the speed that is left after a second
        Ref<RectNode> horizontalBar = {};  // thumbs, which are moved and resized within their parents
        Ref<RectNode> verticalBar = {};
    };

    explicit ScrollView(const Parts& argParts) : parts(argParts) {}

    // May change at any time.
    Parts parts;

    RectNode* Content() const { return parts.content.Get(); }
    RectNode& Viewport() const { return parts.viewport ? *parts.viewport : GetRect(); }
    bool IsDragged() const { return isDragged; }

    Vec2 Velocity() const { return velocity; }  // canvas units per second
    void SetVelocity(Vec2 argVelocity) { velocity = argVelocity; }
    void StopMovement() { velocity = {}; }

    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 argPosition);
    float HorizontalPosition() const { return NormalizedPosition().x; }
    void SetHorizontalPosition(float argPosition) { SetNormalizedPosition({argPosition, NormalizedPosition().y}); }
    float VerticalPosition() const { return NormalizedPosition().y; }
    void SetVerticalPosition(float argPosition) { SetNormalizedPosition({NormalizedPosition().x, argPosition}); }

    // Called once in every frame in which the content has moved or changed its size, for any reason.
    Listeners<Vec2> onChanged;

    void HandleDragPrepared(const PointerEvent& argEvent) override;
    void HandleBeginDrag(const PointerEvent& argEvent) override;
    void HandleDrag(const PointerEvent& argEvent) override;
    void HandleEndDrag(const PointerEvent& argEvent) override;
    void HandleWheel(Vec2 argNotches) override;

protected:
    void Enable() override;
    void Disable() override;
    void LateUpdate() override;

private:
    // Both in the viewport's space.
    struct Window {
        Rect view;
        Rect content;  // at least as large as the view
    };
    Window Measure() const;

    void Move(Vec2 argBy);                // along the axes that scroll
    void MeasureSpeed(float argSeconds);  // of the finger that drags
    void Coast(float argSeconds);
    void ShowBars(const Window& argWindow) const;

    Vec2 velocity;
    Vec2 grabPoint;      // of the finger, in the viewport
    Vec2 contentAtGrab;  // anchored position
    Vec2 lastContentPosition;
    Window last;
    bool isDragged = false;
    bool isMeasured = false;
};

}  // namespace engine
