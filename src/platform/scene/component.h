#pragma once

#include "platform/base/callback.h"
#include "platform/base/tracked.h"

#include <utility>

namespace engine {

class ComponentVisitor;
class Node;
class RectNode;

// Behaviour of a node. Its hooks are called inside the functions that create, activate or destroy it: parents before
// children, and the components of a node in the order in which they were added. Fields that are set by the constructor
// or by a Template are set before the first hook.
//
// Wake is called once, when the node is first active. Enable and Disable are called whenever the component starts or
// stops being both active and enabled. Start is called once, in the first frame after Enable, before any update.
// Destroyed is called last, after Disable, and only after Wake. If a whole tree becomes active, every Wake comes before
// the first Enable. Exceptions in hooks are logged, and the next hook is called.
class Component : public Tracked {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    Node& GetNode() const { return *node; }
    RectNode& GetRect() const;  // only for components of a RectNode
    bool IsActiveAndEnabled() const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool argEnabled);
    bool IsDestroyed() const { return destroyed; }

    // All Refs to it become null at once. Its memory is freed at the end of the frame.
    void DestroyComponent();

    // Overridden by the classes that ComponentVisitor distinguishes.
    virtual void Accept(ComponentVisitor&) {}

protected:
    virtual void Wake() {}
    virtual void Enable() {}
    virtual void Start() {}
    virtual void Disable() {}
    virtual void Destroyed() {}
    virtual void RectChanged() {}    // the size of the node's rectangle has changed; called with the frame's layout
    virtual void ParentChanged() {}  // the node or one above it has a new parent
    virtual void GroupChanged() {}   // a canvas group on this node or above has changed

    // Called in every frame while enabled, after SetUpdatesEnabled(true). Few components need this, because managers
    // are updated by the application manager.
    virtual void Update() {}      // before the managers
    virtual void LateUpdate() {}  // after them, before the layout
    void SetUpdatesEnabled(bool argEnabled);

    // Subscribes to an event. The subscription ends when this component is destroyed. A method that is subscribed again
    // is still called only once.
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

    // Must be called when the size that this component requests from layout groups has changed. Has no effect before
    // the component is added to a node.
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
    bool updatesEnabled = false;
    bool isListed = false;  // for updates
};

// A component that is updated in every frame from the start.
class UpdatedComponent : public Component {
public:
    UpdatedComponent() { SetUpdatesEnabled(true); }

protected:
    void Update() override = 0;
};

}  // namespace engine
