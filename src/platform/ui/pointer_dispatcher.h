#pragma once

#include "platform/input/input.h"
#include "platform/ui/pointer_event.h"

#include <vector>

namespace engine {

// Turns the touches of a frame into pointer events for the nodes below them. The main loop feeds it before the managers
// are updated.
class PointerDispatcher {
public:
    // The touches of this frame, those that have just ended included: Pointers().Dispatch(TheInput().Touches()).
    void Dispatch(const std::vector<Touch>& argTouches);

    // All interface input on or off. Off ends what fingers are doing: pressed nodes hear up, dragged ones the end of
    // their drag, nobody a click.
    void SetEnabled(bool argEnabled);
    bool IsEnabled() const { return enabled; }

    // Pixels that a finger may wander before it drags.
    void SetDragThreshold(int argPixels) { dragThreshold = argPixels; }
    int DragThreshold() const { return dragThreshold; }

    // The node that a press of this point would touch: the foremost graphic that catches touches, where no clip, no
    // canvas group and no hidden node stands against it. None over nothing.
    Ref<Node> NodeAt(Vec2 argPosition) const;
    bool IsOverInterface(Vec2 argPosition) const { return static_cast<bool>(NodeAt(argPosition)); }

    // Who has the keys: the last selectable that was pressed, until a press elsewhere.
    Ref<Node> Focused() const { return focused; }
    void Focus(Ref<Node> argNode);

private:
    struct Finger {
        PointerEvent event;
        std::vector<Ref<Node>> entered;  // from the touched node upwards
        Ref<Node> downNode;              // who heard the down
        Ref<Node> clickNode;             // who would hear the click
        Ref<Node> dragNode;
        bool seen = false;
    };

    Finger& FingerOf(int argFinger);
    void Press(Finger& argFinger);
    void Move(Finger& argFinger);
    void Release(Finger& argFinger, bool argClick);
    void Enter(Finger& argFinger, Node* argTouched);

    std::vector<Finger> fingers;
    Ref<Node> focused;
    int dragThreshold = 15;
    bool enabled = true;
};

// The program's one dispatcher.
PointerDispatcher& Pointers();

}  // namespace engine
