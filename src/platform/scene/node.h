#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"
#include "platform/scene/layers.h"

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// A node of the tree: it has a name, a layer, a placement in three dimensions, components and children. It owns its
// components and children. All other code refers to them by Ref.
class Node : public Tracked {
public:
    // These add a child after its siblings. If this node is inactive, no hooks are called before it is activated.
    Node& AddChild(std::string argName);
    RectNode& AddRectChild(std::string argName);
    ~Node() override;

    // Removes the node and everything below it from the tree. All Refs to them become null at once, and their memory is
    // freed at the end of the frame. A loop that destroys some children must run from the last to the first.
    void Destroy();
    void DestroyChildren();
    bool IsDestroyed() const { return destroyed; }

    const std::string& Name() const { return name; }
    void SetName(std::string argName) { name = std::move(argName); }
    int Layer() const { return layer; }
    void SetLayer(int argLayer) { layer = argLayer; }
    void SetLayerOfTree(int argLayer);
    virtual RectNode* AsRect() { return nullptr; }
    const RectNode* AsRect() const { return const_cast<Node*>(this)->AsRect(); }

    // --- Tree ---
    Node* Parent() const { return parent; }
    // Keeps the placement in the world, or the local one if argKeepWorldPlacement is false.
    void SetParent(Node& argParent, bool argKeepWorldPlacement = true);
    const std::vector<std::unique_ptr<Node>>& Children() const { return children; }
    int ChildCount() const { return static_cast<int>(children.size()); }
    Node& Child(int argIndex) const { return *children[static_cast<std::size_t>(argIndex)]; }
    int SiblingIndex() const;
    void SetSiblingIndex(int argIndex);  // the index after the move; clamped
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    bool IsBelow(const Node& argAncestor) const;  // also true for the node itself
    Node* Find(std::string_view argPath) const;   // "panel/title"; null if there is no such node

    // --- Activity ---
    bool IsActiveSelf() const { return activeSelf; }
    bool IsActive() const { return activeInTree; }
    void SetActive(bool argActive);

    // --- Placement ---
    // The local position of a rectangle is that of its pivot, relative to its parent's pivot.
    virtual Vec3 LocalPosition() const { return localPosition; }
    virtual void SetLocalPosition(Vec3 argPosition);
    const Quaternion& LocalRotation() const { return localRotation; }
    void SetLocalRotation(const Quaternion& argRotation);
    Vec3 LocalEuler() const { return localRotation.ToEuler(); }
    void SetLocalEuler(Vec3 argDegrees) { SetLocalRotation(Quaternion::Euler(argDegrees)); }
    Vec3 LocalScale() const { return localScale; }
    void SetLocalScale(Vec3 argScale);

    const Transform& ToWorld() const;  // cached until this node or one above moves
    Vec3 Position() const { return ToWorld().origin; }
    void SetPosition(Vec3 argWorld);
    Quaternion Rotation() const;
    void SetRotation(const Quaternion& argWorld);
    Vec3 Euler() const { return Rotation().ToEuler(); }
    void SetEuler(Vec3 argDegrees) { SetRotation(Quaternion::Euler(argDegrees)); }
    Vec3 WorldScale() const;  // per axis; exact if nothing is skewed
    Vec3 ToWorldPoint(Vec3 argLocal) const { return ToWorld().Point(argLocal); }
    Vec3 ToLocalPoint(Vec3 argWorld) const { return ToWorld().Inverse().Point(argWorld); }

    // --- Components ---
    // T may be a component or an interface of one. Searches are depth first, and include the node itself.
    template <typename T, typename... Args>
    T& Add(Args&&... argArgs) {
        static_assert(std::is_base_of_v<Component, T>);
        auto component = std::make_unique<T>(std::forward<Args>(argArgs)...);
        // Passes the type of the component to its base class, because only this function knows it.
        if constexpr (requires { component->template DetectOverrides<T>(); }) component->template DetectOverrides<T>();
        return static_cast<T&>(Attach(std::move(component)));
    }
    template <typename T>
    T* Get() const {
        for (const auto& component : components) {
            if (component->destroyed) continue;
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        }
        return nullptr;
    }
    template <typename T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <typename T>
    T* GetInParents() const {  // the node itself first
        for (const Node* at = this; at; at = at->parent) {
            if (T* found = at->Get<T>()) return found;
        }
        return nullptr;
    }
    template <typename T>
    T* GetInChildren(bool argInactiveToo = false) const {
        if (!argInactiveToo && !activeInTree) return nullptr;
        if (T* found = Get<T>()) return found;
        for (const auto& child : children) {
            if (child->destroyed) continue;
            if (T* found = child->GetInChildren<T>(argInactiveToo)) return found;
        }
        return nullptr;
    }
    template <typename T>
    std::vector<T*> GetAllInChildren(bool argInactiveToo = false) const {
        std::vector<T*> all;
        Collect(all, argInactiveToo);
        return all;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

protected:
    friend class Component;
    friend class HookPause;
    friend class Hooks;
    friend class Stage;

    Node(std::string argName, Node* argParent);

    const Transform& ToWorldWithoutLayout() const;  // the placement before the pending layouts
    void MarkMoved();                               // here and below

    virtual Transform MakeLocalTransform() const;
    virtual void RunPendingLayouts() const;  // those that affect this node's placement
    virtual void ChildrenChanged() {}        // the number, order or activity of children has changed
    virtual void ComponentAdded(Component&) {}
    virtual void ComponentRemoved(Component&) {}
    virtual void ComponentSwitched() {}  // enabled or disabled
    virtual void BecameActive() {}
    virtual void Reparented() { MarkMoved(); }

private:
    Node& Adopt(std::unique_ptr<Node> argChild);
    std::unique_ptr<Node> Release(Node& argChild);
    Component& Attach(std::unique_ptr<Component> argComponent);
    void Drop(Component& argComponent);
    void UpdateActivity();  // updates activeInTree after a change here or of the parent
    void SetWorldScale(Vec3 argScale);
    void ExpireTree();

    template <typename T>
    void Collect(std::vector<T*>& argAll, bool argInactiveToo) const {
        if (!argInactiveToo && !activeInTree) return;
        for (const auto& component : components) {
            if (component->destroyed) continue;
            if (T* found = dynamic_cast<T*>(component.get())) argAll.push_back(found);
        }
        for (const auto& child : children) {
            if (!child->destroyed) child->Collect(argAll, argInactiveToo);
        }
    }

    std::string name;
    Node* parent = nullptr;
    std::vector<std::unique_ptr<Node>> children;
    std::vector<std::unique_ptr<Component>> components;
    int layer = layer::kDefault;
    bool activeSelf = true;
    bool activeInTree = false;
    bool destroyed = false;

    Vec3 localPosition;
    Quaternion localRotation;
    Vec3 localScale{1.0f, 1.0f, 1.0f};
    mutable Transform toWorld;
    mutable bool moved = true;
};

}  // namespace engine
