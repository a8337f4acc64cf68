#pragma once

#include "platform/input/input.h"
#include "platform/ui/pointer_event.h"

#include <memory>
#include <vector>

namespace engine {

// Converts the touches of each frame to events for the touched nodes. Called before the managers are updated.
class PointerDispatcher {
public:
    // argTouches are all touches of this frame, including those that have just ended.
    void Dispatch(const std::vector<Touch>& argTouches);
    void DispatchWheel(Vec2 argPosition, Vec2 argNotches);

    // Enables or disables touches and the mouse wheel. Disabling them ends current touches: pressed nodes receive
    // HandlePointerUp and dragged ones HandleEndDrag, but there are no clicks.
    void SetEnabled(bool argEnabled);
    bool IsEnabled() const { return enabled; }

    // Distance in pixels that a finger must move before a drag begins.
    void SetDragThreshold(int argPixels) { dragThreshold = argPixels; }
    int DragThreshold() const { return dragThreshold; }

    // Returns the node that a touch at this position would hit: the foremost graphic that catches touches and is not
    // hidden, clipped or blocked by a canvas group. Returns null if there is none.
    Node* NodeAt(Vec2 argPosition) const;

    // The node with the keyboard focus: the last selectable that was pressed, until a press elsewhere.
    Node* Focused() const { return focused.Get(); }
    void Focus(Node* argNode);

private:
    struct Finger {
        PointerEvent event;
        std::vector<Ref<Node>> entered;  // from the touched node upwards
        Ref<Node> upNode, clickNode, dragNode;
        bool isDown = false;
        bool isSeen = false;
    };

    Finger& FingerOf(int argId);
    void Press(Finger& argFinger, bool argIsRepeatedClick);
    void Move(Finger& argFinger, Vec2 argPosition);
    void BeginDrag(Finger& argFinger);
    void Release(Finger& argFinger, bool argClicks);
    void Enter(Finger& argFinger, Node* argNode);

    std::vector<std::unique_ptr<Finger>> fingers;
    Ref<Node> focused;
    int dragThreshold = 15;
    bool enabled = true;
};

// Returns the program's only dispatcher.
PointerDispatcher& Pointers();

}  // namespace engine
