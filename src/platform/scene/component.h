#pragma once

#include "platform/base/callback.h"
#include "platform/base/tracked.h"

#include <utility>

namespace engine {

class ComponentVisitor;
class Node;
class RectNode;

// Behaviour that sits on a node. Fields are filled before the first hook runs; hooks run inside the call that creates,
// activates or destroys, parents before children, in the order in which components were added.
//
// Life: Wake once, when first active in the tree; Enable and Disable with every change of that; Start once, in the
// first frame after Wake, before any update; Destroyed last, after Disable, and only for what has woken. Where a whole
// tree becomes active, every Wake comes before the first Enable. A hook that throws is logged, and the next one runs.
class Component : public Tracked {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    Node& GetNode() const { return *node; }
    RectNode& GetRect() const;  // for components that only live on interface nodes
    bool IsActiveAndEnabled() const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool argEnabled);
    bool IsDestroyed() const { return destroyed; }

    // Reads as none at once; memory goes at the end of the frame.
    void DestroyComponent();

    // Kinds that matter for drawing show themselves.
    virtual void Accept(ComponentVisitor&) {}

protected:
    virtual void Wake() {}
    virtual void Enable() {}
    virtual void Start() {}
    virtual void Disable() {}
    virtual void Destroyed() {}
    virtual void RectChanged() {}    // the node's rectangle has another size, told with the layout of the frame
    virtual void ParentChanged() {}  // the node or one above it hangs elsewhere
    virtual void GroupChanged() {}   // a canvas group here or above fades or blocks otherwise than before

    // Every frame while enabled, for those who ask. Few do: managers are driven by the application manager.
    virtual void Update() {}      // before the managers
    virtual void LateUpdate() {}  // after them, before the layout
    void AskForUpdates(bool argEveryFrame);

    // Hears of every event from now on, as long as both live; nobody has to unsubscribe. Again changes nothing.
    //
    //   Listen(game.onTileAtRest, &Tip::HandleTile);
    //   Listen(button->onClick, [this] { Close(); });
    template <typename Event, typename Owner, typename Result, typename... Args>
    void Listen(Event& argEvent, Result (Owner::*argMethod)(Args...)) {
        Subscribe(argEvent, typename Event::Listener(static_cast<Owner*>(this), argMethod));
    }
    template <typename Event, typename Closure>
    void Listen(Event& argEvent, Closure argClosure) {
        Subscribe(argEvent, typename Event::Listener(this, std::move(argClosure)));
    }

    // What the component asks of the layout groups above has changed. Nothing happens before it sits on a node.
    void MarkForLayout();

private:
    friend class HookPause;
    friend class Hooks;
    friend class Node;
    friend class Stage;

    template <typename Event, typename Listener>
    static void Subscribe(Event& argEvent, const Listener& argListener) {
        if constexpr (requires { argEvent.Resubscribe(argListener); }) {
            argEvent.Resubscribe(argListener.EndingWithOwner());
        } else {
            argEvent.Add(argListener);
        }
    }

    void StartRunning();
    void StopRunning();

    Node* node = nullptr;
    bool enabled = true;
    bool woken = false;
    bool running = false;  // between Enable and Disable
    bool started = false;
    bool destroyed = false;
    bool wantsUpdates = false;
    bool isListed = false;  // for updates
};

// A component that wants every frame from the start.
class UpdatedComponent : public Component {
public:
    UpdatedComponent() { AskForUpdates(true); }

protected:
    void Update() override = 0;
};

}  // namespace engine
