#pragma once

#include "platform/scene/component.h"

#include <cstddef>

namespace engine {

// Calls the hooks of the components in a tree, parents first. A hook may change the tree and so cause further calls.
// Therefore the components are collected before the first hook is called. All instances share one stack, which keeps
// its memory. Components that are destroyed meanwhile remain valid until the end of the frame.
class Hooks {
public:
    Hooks();
    ~Hooks();
    Hooks(const Hooks&) = delete;
    Hooks& operator=(const Hooks&) = delete;

    void CollectComponents(Node& argNode);
    void CollectTree(Node& argNode);  // including inactive nodes
    void CollectActiveTree(Node& argNode);
    void SwitchAndCollectTree(Node& argNode, bool argActive);  // only nodes whose activity changes

    void WakeAndEnable();
    void Disable();
    void CallDestroyed();
    void CallParentChanged();
    void CallGroupChanged();
    void CallRectChanged();

    // Calls one hook of one component. Exceptions are logged with the name of the node.
    static void Run(Component& argComponent, const char* argName, void (Component::*argHook)());

private:
    template <typename Call>
    void ForEach(Call argCall) const;

    std::size_t begin;
};

}  // namespace engine
