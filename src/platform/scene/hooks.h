#pragma once

#include "platform/scene/component.h"

#include <cstddef>

namespace engine {

// The components of a tree whose hooks one call runs, parents first. A hook may change the tree and start a call of its
// own, so the components are noted before the first hook runs; all calls share one stack that keeps its memory. What is
// destroyed meanwhile stays readable until the end of the frame.
class Hooks {
public:
    Hooks();
    ~Hooks();
    Hooks(const Hooks&) = delete;
    Hooks& operator=(const Hooks&) = delete;

    void NoteComponents(Node& argNode);
    void NoteTree(Node& argNode);  // hidden parts as well
    void NoteActiveTree(Node& argNode);
    void NoteAndSwitchTree(Node& argNode, bool argActive);  // those whose activity changes with it

    void WakeAndEnable();
    void Disable();
    void TellDestroyed();
    void TellParentChanged();
    void TellGroupChanged();
    void TellRectChanged();

    // One hook of one component: what it throws is logged with the name of the node.
    static void Run(Component& argComponent, const char* argName, void (Component::*argHook)());

private:
    template <typename Call>
    void ForEach(Call argCall) const;

    std::size_t begin;
};

}  // namespace engine
