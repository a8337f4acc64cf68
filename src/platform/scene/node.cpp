#include "platform/scene/node.h"

#include "platform/scene/hooks.h"
#include "platform/scene/rect_node.h"
#include "platform/scene/stage.h"

#include <algorithm>
#include <cassert>

namespace engine {

Node::Node(std::string argName, Node* argParent) : name(std::move(argName)), parent(argParent) {
    if (parent) layer = parent->layer;
}

Node::~Node() = default;

// --- Tree ---

Node& Node::AddChild(std::string argName) {
    return Adopt(std::unique_ptr<Node>(new Node(std::move(argName), this)));
}

RectNode& Node::AddRectChild(std::string argName) {
    return static_cast<RectNode&>(Adopt(std::unique_ptr<Node>(new RectNode(std::move(argName), this))));
}

Node& Node::Adopt(std::unique_ptr<Node> argChild) {
    Node& child = *argChild;
    children.push_back(std::move(argChild));
    child.UpdateActivity();
    ChildrenChanged();
    return child;
}

std::unique_ptr<Node> Node::Release(Node& argChild) {
    const auto found = std::find_if(children.begin(), children.end(),
                                    [&](const std::unique_ptr<Node>& argOne) { return argOne.get() == &argChild; });
    if (found == children.end()) return nullptr;
    std::unique_ptr<Node> released = std::move(*found);
    children.erase(found);
    ChildrenChanged();
    return released;
}

void Node::SetParent(Node& argParent, bool argKeepWorldPlacement) {
    assert(parent && "the root of the stage cannot be moved");
    if (&argParent == parent || argParent.IsBelow(*this)) return;
    const Vec3 position = argKeepWorldPlacement ? Position() : Vec3();
    const Quaternion rotation = Rotation();
    const Vec3 scale = WorldScale();
    std::unique_ptr<Node> self = parent->Release(*this);
    if (!self) return;
    parent = &argParent;
    argParent.children.push_back(std::move(self));
    argParent.ChildrenChanged();
    Reparented();
    if (argKeepWorldPlacement) {
        SetPosition(position);
        SetRotation(rotation);
        SetWorldScale(scale);
    }
    UpdateActivity();
    Hooks hooks;
    hooks.CollectTree(*this);
    hooks.CallParentChanged();
}

int Node::SiblingIndex() const {
    if (!parent) return 0;
    const auto& siblings = parent->children;
    const auto found = std::find_if(siblings.begin(), siblings.end(),
                                    [&](const std::unique_ptr<Node>& argOne) { return argOne.get() == this; });
    return static_cast<int>(found - siblings.begin());
}

void Node::SetSiblingIndex(int argIndex) {
    if (!parent) return;
    auto& siblings = parent->children;
    const int now = SiblingIndex();
    const int wanted = std::clamp(argIndex, 0, static_cast<int>(siblings.size()) - 1);
    if (wanted == now) return;
    const auto at = siblings.begin();
    if (wanted < now)
        std::rotate(at + wanted, at + now, at + now + 1);
    else
        std::rotate(at + now, at + now + 1, at + wanted + 1);
    parent->ChildrenChanged();
}

void Node::SetAsLastSibling() {
    if (parent) SetSiblingIndex(parent->ChildCount() - 1);
}

bool Node::IsBelow(const Node& argAncestor) const {
    for (const Node* at = this; at; at = at->parent) {
        if (at == &argAncestor) return true;
    }
    return false;
}

Node* Node::Find(std::string_view argPath) const {
    const std::size_t slash = argPath.find('/');
    const std::string_view step = argPath.substr(0, slash);
    for (const auto& child : children) {
        if (child->name != step) continue;
        return slash == std::string_view::npos ? child.get() : child->Find(argPath.substr(slash + 1));
    }
    return nullptr;
}

void Node::SetLayerOfTree(int argLayer) {
    layer = argLayer;
    for (const auto& child : children) child->SetLayerOfTree(argLayer);
}

// --- Life ---

void Node::SetActive(bool argActive) {
    if (activeSelf == argActive) return;
    activeSelf = argActive;
    if (parent) parent->ChildrenChanged();
    UpdateActivity();
}

void Node::UpdateActivity() {
    const bool active = activeSelf && !destroyed && (!parent || parent->activeInTree);
    if (active == activeInTree) return;
    if (active && TheStage().PostponeHooksIfPaused(*this)) return;
    Hooks hooks;
    hooks.SwitchAndCollectTree(*this, active);
    if (active)
        hooks.WakeAndEnable();
    else
        hooks.Disable();
}

Component& Node::Attach(std::unique_ptr<Component> argComponent) {
    Component& component = *argComponent;
    component.node = this;
    components.push_back(std::move(argComponent));
    ComponentAdded(component);
    if (activeInTree && !TheStage().PostponeHooksIfPaused(*this)) {
        component.woken = true;
        Hooks::Run(component, "Wake", &Component::Wake);
        component.StartRunning();
    }
    return component;
}

void Node::Drop(Component& argComponent) {
    ComponentRemoved(argComponent);
    const auto found =
        std::find_if(components.begin(), components.end(),
                     [&](const std::unique_ptr<Component>& argOne) { return argOne.get() == &argComponent; });
    if (found == components.end()) return;
    TheStage().FreeLater(std::move(*found));
    components.erase(found);
}

void Node::Destroy() {
    if (destroyed || !parent) return;
    destroyed = true;
    UpdateActivity();
    {
        Hooks hooks;
        hooks.CollectTree(*this);
        hooks.CallDestroyed();
    }
    ExpireTree();
    TheStage().FreeLater(parent->Release(*this));
}

void Node::DestroyChildren() {
    while (!children.empty()) {
        Node& last = *children.back();
        last.Destroy();
        // If a hook of this child has called this function, the child is already being destroyed and is still in the
        // list. It is removed here, and the outer call of Destroy does the rest.
        if (!children.empty() && children.back().get() == &last) TheStage().FreeLater(Release(last));
    }
}

void Node::ExpireTree() {
    destroyed = true;
    Expire();
    for (const auto& component : components) {
        component->destroyed = true;
        component->Expire();
    }
    for (const auto& child : children) child->ExpireTree();
}

// --- Placement ---

void Node::SetLocalPosition(Vec3 argPosition) {
    if (localPosition == argPosition) return;
    localPosition = argPosition;
    MarkMoved();
}

void Node::SetLocalRotation(const Quaternion& argRotation) {
    if (localRotation == argRotation) return;
    localRotation = argRotation;
    MarkMoved();
}

void Node::SetLocalScale(Vec3 argScale) {
    if (localScale == argScale) return;
    localScale = argScale;
    MarkMoved();
}

void Node::MarkMoved() {
    // If this node is marked already, so is everything below it.
    if (moved) return;
    moved = true;
    for (const auto& child : children) child->MarkMoved();
}

Transform Node::MakeLocalTransform() const {
    return Transform::From(localPosition, localRotation, localScale);
}

const Transform& Node::ToWorld() const {
    if (!activeInTree || TheStage().IsLayoutDue()) RunPendingLayouts();
    return ToWorldWithoutLayout();
}

const Transform& Node::ToWorldWithoutLayout() const {
    if (moved) {
        toWorld = parent ? parent->ToWorldWithoutLayout() * MakeLocalTransform() : MakeLocalTransform();
        moved = false;
    }
    return toWorld;
}

void Node::RunPendingLayouts() const {
    if (parent) parent->RunPendingLayouts();
}

void Node::SetPosition(Vec3 argWorld) {
    SetLocalPosition(parent ? parent->ToLocalPoint(argWorld) : argWorld);
}

Quaternion Node::Rotation() const {
    return parent ? parent->Rotation() * localRotation : localRotation;
}

void Node::SetRotation(const Quaternion& argWorld) {
    SetLocalRotation(parent ? parent->Rotation().Inverse() * argWorld : argWorld);
}

Vec3 Node::WorldScale() const {
    const Transform& world = ToWorld();
    const Quaternion back = Rotation().Inverse();
    return {(back * world.right).x, (back * world.up).y, (back * world.forward).z};
}

void Node::SetWorldScale(Vec3 argScale) {
    // The world transform that the node would have with a local scale of 1.
    const Transform unscaled = parent->ToWorld() * Transform::From({}, localRotation, {1.0f, 1.0f, 1.0f});
    const Quaternion back = Rotation().Inverse();
    const Vec3 above{(back * unscaled.right).x, (back * unscaled.up).y, (back * unscaled.forward).z};
    const auto divide = [](float argWanted, float argBy) { return argBy == 0.0f ? 1.0f : argWanted / argBy; };
    SetLocalScale({divide(argScale.x, above.x), divide(argScale.y, above.y), divide(argScale.z, above.z)});
}

}  // namespace engine
