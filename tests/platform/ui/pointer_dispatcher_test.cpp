#include "platform/draw/rect_clip.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/layers.h"
#include "platform/ui/touched_canvas.h"

#include <functional>
#include <string>

namespace engine {

namespace {

std::string events;

void Record(const Component& argWho, const char* argWhat) {
    events += argWho.GetNode().Name() + "." + argWhat + " ";
}

struct Presses : Component, PointerDownHandler, PointerUpHandler {
    void HandlePointerDown(const PointerEvent&) override { Record(*this, "down"); }
    void HandlePointerUp(const PointerEvent&) override { Record(*this, "up"); }
};

struct Clicks : Component, PointerClickHandler {
    void HandlePointerClick(const PointerEvent&) override {
        Record(*this, "click");
        if (onClick) onClick();
    }
    std::function<void()> onClick;
};

struct Crossings : Component, PointerEnterHandler, PointerExitHandler {
    void HandlePointerEnter(const PointerEvent&) override { Record(*this, "enter"); }
    void HandlePointerExit(const PointerEvent&) override { Record(*this, "exit"); }
};

struct Drags : Component, DragHandler {
    void HandleDragPrepared(const PointerEvent&) override { Record(*this, "prepare"); }
    void HandleBeginDrag(const PointerEvent&) override { Record(*this, "begin"); }
    void HandleDrag(const PointerEvent& argEvent) override {
        Record(*this, "drag");
        dragged += argEvent.delta;
    }
    void HandleEndDrag(const PointerEvent&) override { Record(*this, "end"); }
    Vec2 dragged;
};

// The nodes are list (drags) > card (presses, clicks) > icon (no handlers), and a surface beside the list.
class PointerDispatcherTest : public TouchedCanvas {
protected:
    PointerDispatcherTest() {
        list.Attach<Drags>();
        card.Attach<Presses>();
        clicks = card.Attach<Clicks>();
        events.clear();
    }
    std::string TakeEvents() { return std::exchange(events, {}); }

    Build beside = canvas.Put<Surface>("beside", Center({200, 200}, {800, 0}));
    Build list = canvas.Put<Surface>("list", Center({800, 800}));
    Build card = list.Put<Surface>("card", Center({400, 400}));
    Build icon = card.Put<Surface>("icon", Center({100, 100}));
    Ref<Clicks> clicks;
};

TEST_F(PointerDispatcherTest, EventsGoToTheNearestParentThatHandlesThem) {
    Tap({0, 0});
    EXPECT_EQ(TakeEvents(), "card.down list.prepare card.up card.click ");
    Tap({300, 0});
    EXPECT_EQ(TakeEvents(), "list.prepare ");
    Tap({800, 0});
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(PointerDispatcherTest, ClickNeedsTheReleaseOnTheSameNode) {
    Down({0, 0});
    Move({12, 0});
    Up({150, 0});
    EXPECT_EQ(TakeEvents(), "card.down list.prepare list.begin card.up list.drag list.end ");
    list.GetNode().Get<Drags>()->SetEnabled(false);
    Down({0, 0});
    Up({150, 0});
    EXPECT_EQ(TakeEvents(), "card.down card.up card.click ");
    Down({0, 0});
    Up({300, 0});
    EXPECT_EQ(TakeEvents(), "card.down card.up ");
}

TEST_F(PointerDispatcherTest, DragOfTheClickedNodeDoesNotPreventTheClick) {
    const Ref<Drags> drags = card.Attach<Drags>();
    Down({0, 0});
    Move({18, 0});
    EXPECT_EQ(TakeEvents(), "card.down card.prepare ");
    Move({0, -40});
    Move({900, -40});
    Move({900, -40});
    Up({0, 0});
    EXPECT_EQ(TakeEvents(), "card.begin card.drag card.drag card.drag card.up card.click card.end ");
    EXPECT_EQ(drags->dragged, (Vec2{-9, 0}));
}

TEST_F(PointerDispatcherTest, WorldGraphicsAreTouchedBehindCanvasesNearestFirst) {
    const auto add = [&](const char* argName, float argX, float argZ) {
        RectNode& node = root.AddRectChild(argName);
        node.SetSize({2.0f, 2.0f});
        node.SetPosition({argX, 0.0f, argZ});
        node.Add<Surface>(Surface::Parts{});
        node.Add<Clicks>();
        return Ref<RectNode>(&node);
    };
    add("near", -4.0f, 1.0f);
    const Ref<RectNode> far = add("far", -4.0f, 5.0f);
    add("covered", 0.0f, 1.0f);
    Tap({-4.0f * 204.8f, 0});
    EXPECT_EQ(TakeEvents(), "near.click ");
    far->SetPosition({-4.0f, 0.0f, 0.5f});
    Tap({-4.0f * 204.8f, 0});
    EXPECT_EQ(TakeEvents(), "far.click ");
    far->SetLayer(layer::kTile);
    root.GetInChildren<Camera>()->parts.layers = 1u << layer::kDefault;
    Tap({-4.0f * 204.8f, 0});
    EXPECT_EQ(TakeEvents(), "near.click ") << "a node that the camera does not show cannot be touched";
    Tap({0, 0});
    EXPECT_EQ(TakeEvents(), "card.down list.prepare card.up card.click ");
}

TEST_F(PointerDispatcherTest, EnterAndExitReachAllParents) {
    for (const Build& node : {list, card, icon, beside}) node.Attach<Crossings>();
    card.GetNode().Get<Presses>()->SetEnabled(false);
    list.GetNode().Get<Drags>()->SetEnabled(false);
    Down({0, 0});
    EXPECT_EQ(TakeEvents(), "icon.enter card.enter list.enter ");
    Move({150, 0});
    EXPECT_EQ(TakeEvents(), "icon.exit ");
    Move({800, 0});
    EXPECT_EQ(TakeEvents(), "card.exit list.exit beside.enter ");
    Up({800, 0});
    EXPECT_EQ(TakeEvents(), "beside.exit ");
}

TEST_F(PointerDispatcherTest, DisablingInputInAClickEndsOtherTouches) {
    clicks->onClick = [&] { pointers.SetEnabled(false); };
    const auto finger = [](int argId, TouchPhase argPhase, Vec2 argAt) {
        return Touch{.id = argId, .phase = argPhase, .position = Pixels(argAt), .movement = {}};
    };
    pointers.Dispatch({finger(1, TouchPhase::Began, {300, 0}), finger(2, TouchPhase::Began, {0, 0})});
    pointers.Dispatch({finger(1, TouchPhase::Moved, {300, 50}), finger(2, TouchPhase::Still, {0, 0})});
    TakeEvents();
    pointers.Dispatch({finger(1, TouchPhase::Moved, {300, 90}), finger(2, TouchPhase::Ended, {0, 0})});
    EXPECT_EQ(TakeEvents(), "list.drag card.up card.click list.end ");
    pointers.Dispatch({finger(1, TouchPhase::Moved, {0, 0})});
    pointers.SetEnabled(true);
    pointers.Dispatch({finger(1, TouchPhase::Ended, {0, 0})});
    Tap({0, 0});
    EXPECT_EQ(TakeEvents(), "card.down list.prepare card.up card.click ");
}

TEST_F(PointerDispatcherTest, HiddenNodesReceiveOnlyTheReleaseAndDestroyedOnesNothing) {
    Down({0, 0});
    card.GetNode().SetActive(false);
    Up({0, 0});
    EXPECT_EQ(TakeEvents(), "card.down list.prepare card.up ");
    card.GetNode().SetActive(true);
    Down({0, 0});
    Move({50, 0});
    list.GetNode().Destroy();
    TakeEvents();
    Move({60, 0});
    Up({60, 0});
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(PointerDispatcherTest, SecondHalfOfADoubleClickNeitherClicksNorMovesTheFocus) {
    const auto click = [&](bool argIsRepeated) {
        pointers.Dispatch({{0, TouchPhase::Began, Pixels({0, 0}), {}, argIsRepeated}});
        Up({0, 0});
        return TakeEvents();
    };
    EXPECT_EQ(click(false), "card.down list.prepare card.up card.click ");
    pointers.Focus(&list.GetNode());  // as a popup with a text field does
    EXPECT_EQ(click(true), "card.down list.prepare card.up ");
    EXPECT_EQ(pointers.Focused(), &list.GetNode());
    EXPECT_EQ(click(false), "card.down list.prepare card.up card.click ");
}

TEST_F(PointerDispatcherTest, LostFingerEndsWithoutAClick) {
    Down({0, 0});
    pointers.Dispatch({});
    EXPECT_EQ(TakeEvents(), "card.down list.prepare card.up ");
}

// --- What a point touches ---

class TouchedNodes : public TouchedCanvas {
protected:
    std::string At(Vec2 argAt) {
        const Node* node = pointers.NodeAt(Pixels(argAt));
        return node ? node->Name() : "";
    }
};

TEST_F(TouchedNodes, AreTheForemostThatCatchTouches) {
    canvas.Put<Surface>("back", Center({400, 400}));
    const Build front = canvas.Put<Surface>("front", Center({200, 200}));
    EXPECT_EQ(At({50, 50}), "front");
    EXPECT_EQ(At({150, 150}), "back");
    EXPECT_EQ(At({250, 0}), "");
    front.GetNode().Get<Graphic>()->SetAlpha(0);
    EXPECT_EQ(At({50, 50}), "front");
    front.GetNode().Get<Graphic>()->catchesTouches = false;
    EXPECT_EQ(At({50, 50}), "back");
    front.GetNode().Get<Graphic>()->catchesTouches = true;
    front.GetNode().SetAsFirstSibling();
    EXPECT_EQ(At({50, 50}), "back");
}

TEST_F(TouchedNodes, RespectRotationAndNegativeOrZeroScale) {
    const Build node = canvas.Put<Surface>("node", Pinned(Pin::Center, {300, 20}).Pivoted({0, 0.5f}));
    node.GetRect().SetAnchoredPosition({0, 0});
    EXPECT_EQ(At({250, 0}), "node");
    node.GetNode().SetLocalScale({-1, 1, 1});
    EXPECT_EQ(At({250, 0}), "");
    EXPECT_EQ(At({-250, 0}), "node");
    node.GetNode().SetLocalEuler({0, 0, 90});
    EXPECT_EQ(At({0, -250}), "node");
    node.GetNode().SetLocalScale({0, 1, 1});
    EXPECT_EQ(At({0, 0}), "");
}

TEST_F(TouchedNodes, ExcludeClippedPartsAndGroupsThatCatchNoTouches) {
    canvas.Put<Surface>("back", Center({2000, 2000}));
    const Build window = canvas.Add("window", Center({200, 200}));
    window.Attach<RectClip>();
    const Build inner = window.Add("inner", Center({100, 4000}));
    inner.Attach<RectClip>();
    inner.Put<Surface>("content", Center({1000, 1000}));
    EXPECT_EQ(At({40, 90}), "content");
    EXPECT_EQ(At({60, 90}), "back");
    EXPECT_EQ(At({40, 110}), "back");
    const Ref<CanvasGroup> group = window.Attach<CanvasGroup>({.catchesTouches = false});
    EXPECT_EQ(At({0, 0}), "back");
    const Ref<CanvasGroup> own = inner.Attach<CanvasGroup>({.ignoresParents = true});
    EXPECT_EQ(At({0, 0}), "content");
    own->SetIgnoresParents(false);
    group->SetEnabled(false);
    EXPECT_EQ(At({0, 0}), "content");
}

TEST_F(TouchedNodes, ComeFromTheCanvasInFront) {
    canvas.Put<Surface>("late", Fill());
    Camera& camera = *canvas.GetNode().Get<Canvas>()->parts.camera;
    const Build popups(root.AddRectChild("popups"));
    root.Child(root.ChildCount() - 1).SetSiblingIndex(0);
    popups.Attach<Canvas>({.camera = &camera, .order = 1});
    popups.Put<Surface>("popup", Center({100, 100}));
    EXPECT_EQ(At({0, 0}), "popup");
    EXPECT_EQ(At({200, 0}), "late");
}

}  // namespace

}  // namespace engine
