#include "platform/scene/hooks.h"

#include "platform/scene/node.h"
#include "platform/scene/stage.h"

#include <string>
#include <vector>

namespace engine {

namespace {

// Never destroyed, because static objects may use nodes.
std::vector<Component*>& collected = *new std::vector<Component*>;

}  // namespace

Hooks::Hooks() : begin(collected.size()) {}

Hooks::~Hooks() {
    collected.resize(begin);
}

template <typename Call>
void Hooks::ForEach(Call argCall) const {
    for (std::size_t i = begin, end = collected.size(); i < end; ++i) argCall(*collected[i]);
}

void Hooks::CollectComponents(Node& argNode) {
    for (const auto& component : argNode.components) collected.push_back(component.get());
}

void Hooks::CollectTree(Node& argNode) {
    CollectComponents(argNode);
    for (const auto& child : argNode.children) CollectTree(*child);
}

void Hooks::CollectActiveTree(Node& argNode) {
    if (!argNode.activeInTree) return;
    CollectComponents(argNode);
    for (const auto& child : argNode.children) CollectActiveTree(*child);
}

void Hooks::SwitchAndCollectTree(Node& argNode, bool argActive) {
    argNode.activeInTree = argActive;
    if (argActive) argNode.BecameActive();
    CollectComponents(argNode);
    for (const auto& child : argNode.children) {
        if (child->activeInTree != (argActive && child->activeSelf)) SwitchAndCollectTree(*child, argActive);
    }
}

void Hooks::WakeAndEnable() {
    ForEach([](Component& argComponent) {
        if (argComponent.woken || argComponent.destroyed || !argComponent.node->activeInTree) return;
        argComponent.woken = true;
        Run(argComponent, "Wake", &Component::Wake);
    });
    ForEach([](Component& argComponent) { argComponent.StartRunning(); });
}

void Hooks::Disable() {
    ForEach([](Component& argComponent) {
        if (!argComponent.node->activeInTree) argComponent.StopRunning();
    });
}

void Hooks::CallDestroyed() {
    ForEach([](Component& argComponent) {
        if (argComponent.destroyed) return;
        argComponent.destroyed = true;
        if (argComponent.woken) Run(argComponent, "Destroyed", &Component::Destroyed);
    });
}

void Hooks::CallParentChanged() {
    ForEach([](Component& argComponent) {
        if (argComponent.woken && !argComponent.destroyed)
            Run(argComponent, "ParentChanged", &Component::ParentChanged);
    });
}

void Hooks::CallGroupChanged() {
    ForEach([](Component& argComponent) {
        if (argComponent.running) Run(argComponent, "GroupChanged", &Component::GroupChanged);
    });
}

void Hooks::CallRectChanged() {
    ForEach([](Component& argComponent) {
        if (argComponent.running) Run(argComponent, "RectChanged", &Component::RectChanged);
    });
}

void Hooks::Run(Component& argComponent, const char* argName, void (Component::*argHook)()) {
    try {
        (argComponent.*argHook)();
    } catch (...) {
        Stage::LogCurrentException(std::string(argName) + " on " + argComponent.GetNode().Name());
    }
}

}  // namespace engine
