#include "platform/ui/pointer_dispatcher.h"

#include "platform/scene/camera.h"
#include "platform/scene/stage.h"
#include "platform/ui/selectable.h"
#include "platform/ui/touch_search.h"

#include <algorithm>

namespace engine {

namespace {

// Events that end a press or a drag also reach nodes that were hidden in between.
enum class Reach { Shown, HiddenToo };

template <typename Handler>
bool Handles(const Node& argNode) {
    return std::any_of(argNode.Components().begin(), argNode.Components().end(), [](const auto& argComponent) {
        return argComponent->IsActiveAndEnabled() && dynamic_cast<const Handler*>(argComponent.get());
    });
}

template <typename Handler>
Node* HandlerFrom(Node* argNode) {
    while (argNode && !Handles<Handler>(*argNode)) argNode = argNode->Parent();
    return argNode;
}

template <typename Handler, typename Call>
void Notify(const Ref<Node>& argNode, Reach argReach, Call argCall) {
    Node* node = argNode.Get();
    if (!node) return;
    // A loop by index, because a handler may add or destroy components.
    for (std::size_t i = 0; i < node->Components().size(); ++i) {
        Component& component = *node->Components()[i];
        if (argReach == Reach::Shown && !component.IsActiveAndEnabled()) continue;
        if (Handler* handler = dynamic_cast<Handler*>(&component)) {
            Stage::Guard("a pointer event", [&] { argCall(*handler); });
        }
    }
}

}  // namespace

Vec2 PointerEvent::PositionIn(const Node& argNode) const {
    const Camera* shownBy = camera.Get();
    return shownBy ? shownBy->ScreenToLocal(position, argNode).value_or(Vec2()) : Vec2();
}

void PointerDispatcher::Dispatch(const std::vector<Touch>& argTouches) {
    for (const auto& finger : fingers) finger->isSeen = false;
    for (const Touch& touch : argTouches) {
        Finger& finger = FingerOf(touch.id);
        finger.isSeen = true;
        if (touch.phase == TouchPhase::Began) {
            Release(finger, false);
            finger.event = {.finger = touch.id, .position = touch.position, .pressPosition = touch.position};
            if (enabled) Press(finger, touch.isRepeatedClick);
            continue;
        }
        if (!finger.isDown) continue;  // pressed while input was disabled
        Move(finger, touch.position);
        if (!touch.IsDown()) Release(finger, touch.phase == TouchPhase::Ended);
    }
    for (const auto& finger : fingers) {
        if (!finger->isSeen) Release(*finger, false);
    }
    // Some touch screens use a new id for every touch.
    std::erase_if(fingers, [](const auto& argFinger) { return !argFinger->isSeen; });
}

void PointerDispatcher::DispatchWheel(Vec2 argPosition, Vec2 argNotches) {
    if (!enabled || argNotches == Vec2()) return;
    Notify<WheelHandler>(HandlerFrom<WheelHandler>(NodeAt(argPosition)), Reach::Shown,
                         [&](WheelHandler& argHandler) { argHandler.HandleWheel(argNotches); });
}

void PointerDispatcher::SetEnabled(bool argEnabled) {
    enabled = argEnabled;
    if (enabled) return;
    for (const auto& finger : fingers) Release(*finger, false);
}

Node* PointerDispatcher::NodeAt(Vec2 argPosition) const {
    return TouchSearch(argPosition).Run();
}

void PointerDispatcher::Focus(Node* argNode) {
    if (focused == argNode) return;
    const auto notify = [](const Ref<Node>& argTarget, bool argFocused) {
        Notify<Selectable>(argTarget, Reach::HiddenToo, [&](Selectable& argOne) { argOne.SetFocused(argFocused); });
    };
    notify(std::exchange(focused, argNode), false);
    notify(focused, true);
}

PointerDispatcher::Finger& PointerDispatcher::FingerOf(int argId) {
    for (const auto& finger : fingers) {
        if (finger->event.finger == argId) return *finger;
    }
    fingers.push_back(std::make_unique<Finger>());
    fingers.back()->event.finger = argId;
    return *fingers.back();
}

void PointerDispatcher::Press(Finger& argFinger, bool argIsRepeatedClick) {
    const PointerEvent& event = argFinger.event;
    TouchSearch search(event.position);
    Node* touched = search.Run();
    argFinger.isDown = true;
    argFinger.event.pressed = touched;
    argFinger.event.camera = search.GetCamera();
    Enter(argFinger, touched);
    argFinger.upNode = HandlerFrom<PointerUpHandler>(touched);
    // The second press of a double click causes no click, and does not take the focus from what the first has opened.
    if (!argIsRepeatedClick) {
        argFinger.clickNode = HandlerFrom<PointerClickHandler>(touched);
        Focus(HandlerFrom<Selectable>(touched));
    }
    argFinger.dragNode = HandlerFrom<DragHandler>(touched);
    Notify<PointerDownHandler>(HandlerFrom<PointerDownHandler>(touched), Reach::Shown,
                               [&](PointerDownHandler& argHandler) { argHandler.HandlePointerDown(event); });
    Notify<DragHandler>(argFinger.dragNode, Reach::Shown,
                        [&](DragHandler& argHandler) { argHandler.HandleDragPrepared(event); });
}

void PointerDispatcher::Move(Finger& argFinger, Vec2 argPosition) {
    PointerEvent& event = argFinger.event;
    event.delta = argPosition - event.position;
    event.position = argPosition;
    // Also needed for a finger that does not move, because nodes may move below it.
    Enter(argFinger, NodeAt(argPosition));
    if (event.delta == Vec2()) return;
    if (!event.dragging && argFinger.dragNode &&
        (event.position - event.pressPosition).Length() >= static_cast<float>(dragThreshold)) {
        BeginDrag(argFinger);
    }
    if (!event.dragging) return;
    Notify<DragHandler>(argFinger.dragNode, Reach::Shown,
                        [&](DragHandler& argHandler) { argHandler.HandleDrag(event); });
}

void PointerDispatcher::BeginDrag(Finger& argFinger) {
    const PointerEvent& event = argFinger.event;
    argFinger.event.dragging = true;
    Notify<DragHandler>(argFinger.dragNode, Reach::Shown,
                        [&](DragHandler& argHandler) { argHandler.HandleBeginDrag(event); });
    // If another node is dragged, the pressed node is released without a click.
    if (argFinger.clickNode != argFinger.dragNode) argFinger.clickNode = nullptr;
    if (argFinger.upNode == argFinger.dragNode) return;
    Notify<PointerUpHandler>(std::exchange(argFinger.upNode, nullptr), Reach::HiddenToo,
                             [&](PointerUpHandler& argHandler) { argHandler.HandlePointerUp(event); });
}

void PointerDispatcher::Release(Finger& argFinger, bool argClicks) {
    if (!argFinger.isDown) return;
    argFinger.isDown = false;
    // Cleared before any handler is called, because a handler may disable all input, which calls this function again.
    const Ref<Node> upNode = std::exchange(argFinger.upNode, nullptr);
    const Ref<Node> clickNode = std::exchange(argFinger.clickNode, nullptr);
    const Ref<Node> dragNode = std::exchange(argFinger.dragNode, nullptr);
    const PointerEvent event = argFinger.event;
    argFinger.event.dragging = false;

    Notify<PointerUpHandler>(upNode, Reach::HiddenToo,
                             [&](PointerUpHandler& argHandler) { argHandler.HandlePointerUp(event); });
    if (argClicks && clickNode && HandlerFrom<PointerClickHandler>(event.touched.Get()) == clickNode.Get()) {
        Notify<PointerClickHandler>(clickNode, Reach::Shown,
                                    [&](PointerClickHandler& argHandler) { argHandler.HandlePointerClick(event); });
    }
    if (event.dragging) {
        Notify<DragHandler>(dragNode, Reach::HiddenToo,
                            [&](DragHandler& argHandler) { argHandler.HandleEndDrag(event); });
    }
    Enter(argFinger, nullptr);
}

void PointerDispatcher::Enter(Finger& argFinger, Node* argNode) {
    PointerEvent& event = argFinger.event;
    if (event.touched == argNode && (argNode || argFinger.entered.empty())) return;
    event.touched = argNode;
    auto& entered = argFinger.entered;
    // The nodes from the first common one upwards remain below the finger.
    const auto stays = [&](const Ref<Node>& argEntered) {
        return argNode && argEntered && argNode->IsBelow(*argEntered);
    };
    const auto shared = std::find_if(entered.begin(), entered.end(), stays);
    const std::vector<Ref<Node>> left(entered.begin(), shared);
    entered.erase(entered.begin(), shared);
    std::vector<Ref<Node>> come;
    for (Node* at = argNode; at && (entered.empty() || entered.front() != at); at = at->Parent()) come.emplace_back(at);
    entered.insert(entered.begin(), come.begin(), come.end());
    for (const Ref<Node>& node : left) {
        Notify<PointerExitHandler>(node, Reach::HiddenToo,
                                   [&](PointerExitHandler& argHandler) { argHandler.HandlePointerExit(event); });
    }
    for (const Ref<Node>& node : come) {
        Notify<PointerEnterHandler>(node, Reach::Shown,
                                    [&](PointerEnterHandler& argHandler) { argHandler.HandlePointerEnter(event); });
    }
}

PointerDispatcher& Pointers() {
    static PointerDispatcher dispatcher;
    return dispatcher;
}

}  // namespace engine
