#pragma once

#include "platform/input/input.h"
#include "platform/ui/pointer_event.h"

#include <memory>
#include <vector>

namespace engine {

// Turns the touches of a frame into pointer events for the nodes below them. The main loop feeds it before the managers
// are updated.
class PointerDispatcher {
public:
    // The touches of this frame, those that have just ended included.
    void Dispatch(const std::vector<Touch>& argTouches);
    void Roll(Vec2 argPosition, Vec2 argNotches);

    // All interface input on or off. Off ends what fingers are doing: pressed nodes hear up, dragged ones the end of
    // their drag, nobody a click.
    void SetEnabled(bool argEnabled);
    bool IsEnabled() const { return enabled; }

    // Pixels that a finger may wander before it drags.
    void SetDragThreshold(int argPixels) { dragThreshold = argPixels; }
    int DragThreshold() const { return dragThreshold; }

    // The node that a press of this point would touch: the foremost graphic that catches touches, where no clip, no
    // canvas group and no hidden node stands against it. Null over nothing.
    Node* NodeAt(Vec2 argPosition) const;

    // Who has the keys: the last selectable that was pressed, until a press elsewhere.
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

// The program's one dispatcher.
PointerDispatcher& Pointers();

}  // namespace engine
