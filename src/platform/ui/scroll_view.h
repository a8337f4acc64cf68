#pragma once

#include "platform/base/listeners.h"
#include "platform/scene/rect_node.h"
#include "platform/ui/pointer_event.h"

namespace engine {

enum class ScrollMovement {
    Free,     // the content goes wherever it is pulled
    Elastic,  // it may be pulled over its ends and springs back
    Clamped,  // it stops at its ends
};

// Moves its content behind a viewport, by finger, by momentum and by code. Positions are normalised: 0, 0 shows the
// lower left end, 1 the right end and the top.
class ScrollView : public Component, public DragHandler {
public:
    struct Parts {
        Ref<RectNode> content;
        Ref<RectNode> viewport = {};  // its own rectangle where none is given
        bool horizontal = false;
        bool vertical = true;
        ScrollMovement movement = ScrollMovement::Elastic;
        float springSeconds = 0.1f;     // about how long it takes to come back from beyond an end
        bool inertia = true;
        float slowdown = 0.135f;        // part of the speed that is left after a second
        Ref<RectNode> horizontalBar = {};  // thumbs, moved and sized in the rectangles above them
        Ref<RectNode> verticalBar = {};
    };

    explicit ScrollView(const Parts& argParts) : parts(argParts) {}

    RectNode* Content() const { return parts.content.Get(); }
    RectNode& Viewport() const;
    bool IsDragged() const { return isDragged; }

    Vec2 Velocity() const { return velocity; }  // canvas units a second
    void SetVelocity(Vec2 argVelocity) { velocity = argVelocity; }
    void StopMovement() { velocity = {}; }

    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 argPosition);
    float HorizontalPosition() const { return NormalizedPosition().x; }
    void SetHorizontalPosition(float argPosition);
    float VerticalPosition() const { return NormalizedPosition().y; }
    void SetVerticalPosition(float argPosition);

    // After every movement of the content, a tween's too, with the normalised position.
    Listeners<Vec2> onChanged;

    void HandleDragPrepared(const PointerEvent& argEvent) override;
    void HandleBeginDrag(const PointerEvent& argEvent) override;
    void HandleDrag(const PointerEvent& argEvent) override;
    void HandleEndDrag(const PointerEvent& argEvent) override;

    // Horizontal and vertical may be switched at any time.
    Parts parts;

protected:
    void Enable() override;
    void Disable() override;
    void LateUpdate() override;

private:
    Rect ContentInViewport() const;
    Vec2 OvershootAfter(Vec2 argMove) const;
    void MoveContentTo(Vec2 argAnchoredPosition);
    void ShowBars();

    Vec2 velocity;
    Vec2 grabPoint;         // of the finger, in the viewport
    Vec2 contentAtGrab;
    Vec2 lastContentPosition;
    Rect lastContent, lastView;
    bool isDragged = false;
};

}  // namespace engine
