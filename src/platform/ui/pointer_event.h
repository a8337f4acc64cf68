#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace engine {

class Camera;
class Node;

// What a finger does, as told to whoever handles it.
struct PointerEvent {
    int finger = 0;
    Vec2 position = {};       // pixels from the lower left
    Vec2 delta = {};          // moved since the frame before
    Vec2 pressPosition = {};  // where it went down
    bool dragging = false;
    Ref<Node> touched = {};   // the graphic's node below the finger now
    Ref<Node> pressed = {};   // the one that it went down on
    Ref<Camera> camera = {};  // the one that shows what it went down on

    // The finger as a node sees it, in its own space.
    Vec2 PositionIn(const Node& argNode) const;
};

// A component hears of a finger by implementing these. Each kind goes by itself to the nearest node, from the touched
// one upwards, that handles it.
//
// Press: enter, down, prepare drag. Release: up, click, end drag, exit.
class PointerDownHandler {
public:
    virtual ~PointerDownHandler() = default;
    virtual void HandlePointerDown(const PointerEvent& argEvent) = 0;
};

// Follows every press, also when a drag takes the finger away or the node is hidden meanwhile.
class PointerUpHandler {
public:
    virtual ~PointerUpHandler() = default;
    virtual void HandlePointerUp(const PointerEvent& argEvent) = 0;
};

// Down and up on the same node, unless a drag of another node came in between.
class PointerClickHandler {
public:
    virtual ~PointerClickHandler() = default;
    virtual void HandlePointerClick(const PointerEvent& argEvent) = 0;
};

// Enter and exit don't bubble: every node above the touched one hears them as well.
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

// A drag begins once the finger has moved further than the threshold, and stays with its node wherever the finger goes.
class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void HandleDragPrepared(const PointerEvent&) {}  // a finger went down that may drag this later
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
