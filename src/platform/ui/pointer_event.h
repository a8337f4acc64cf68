#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace engine {

class Camera;
class Node;

// The state of a finger, as passed to event handlers.
struct PointerEvent {
    int finger = 0;
    Vec2 position = {};       // pixels from the lower left
    Vec2 delta = {};          // movement since the previous frame
    Vec2 pressPosition = {};  // where it went down
    bool dragging = false;
    Ref<Node> touched = {};   // the node below the finger now
    Ref<Node> pressed = {};   // the node that was pressed
    Ref<Camera> camera = {};  // the camera that shows the pressed node

    // Returns the finger's position in the space of a node.
    Vec2 PositionIn(const Node& argNode) const;
};

// Components handle touches by implementing these interfaces. Each event goes to the nearest node that handles this
// kind of event, from the touched node upwards.
//
// Order of events at a press: enter, down, drag prepared. At a release: up, click, end drag, exit.
class PointerDownHandler {
public:
    virtual ~PointerDownHandler() = default;
    virtual void HandlePointerDown(const PointerEvent& argEvent) = 0;
};

// Called after every press, even if another node is dragged or this node is hidden in between.
class PointerUpHandler {
public:
    virtual ~PointerUpHandler() = default;
    virtual void HandlePointerUp(const PointerEvent& argEvent) = 0;
};

// Called after a press and a release on the same node, unless another node was dragged in between, or the press was the
// second one of a double click.
class PointerClickHandler {
public:
    virtual ~PointerClickHandler() = default;
    virtual void HandlePointerClick(const PointerEvent& argEvent) = 0;
};

// Unlike other events, enter and exit go to the touched node and to all nodes above it.
class PointerEnterHandler {
public:
    virtual ~PointerEnterHandler() = default;
    virtual void HandlePointerEnter(const PointerEvent& argEvent) = 0;
};

class PointerExitHandler {
public:
    virtual ~PointerExitHandler() = default;
    virtual void HandlePointerExit(const PointerEvent& argEvent) = 0;
};

// A drag begins when the finger has moved by the drag threshold. It stays with its node, wherever the finger moves.
class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void HandleDragPrepared(const PointerEvent&) {}  // a finger was pressed that may drag this node later
    virtual void HandleBeginDrag(const PointerEvent&) {}
    virtual void HandleDrag(const PointerEvent& argEvent) = 0;
    virtual void HandleEndDrag(const PointerEvent&) {}
};

// The wheel of a mouse, in notches; y is positive away from the player.
class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    virtual void HandleWheel(Vec2 argNotches) = 0;
};

}  // namespace engine
