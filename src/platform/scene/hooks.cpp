#include "platform/scene/hooks.h"

#include "platform/scene/node.h"
#include "platform/scene/stage.h"

#include <string>
#include <vector>

namespace engine {

namespace {

std::vector<Component*>& noted = *new std::vector<Component*>;  // outlives whoever still destroys nodes, as the stage

}  // namespace

Hooks::Hooks() : begin(noted.size()) {}

Hooks::~Hooks() {
    noted.resize(begin);
}

template <typename Call>
void Hooks::ForEach(Call argCall) const {
    for (std::size_t i = begin, end = noted.size(); i < end; ++i) argCall(*noted[i]);
}

void Hooks::NoteComponents(Node& argNode) {
    for (const auto& component : argNode.components) noted.push_back(component.get());
}

void Hooks::NoteTree(Node& argNode) {
    NoteComponents(argNode);
    for (const auto& child : argNode.children) NoteTree(*child);
}

void Hooks::NoteActiveTree(Node& argNode) {
    if (!argNode.activeInTree) return;
    NoteComponents(argNode);
    for (const auto& child : argNode.children) NoteActiveTree(*child);
}

void Hooks::NoteAndSwitchTree(Node& argNode, bool argActive) {
    argNode.activeInTree = argActive;
    if (argActive) argNode.BecameActive();
    NoteComponents(argNode);
    for (const auto& child : argNode.children) {
        if (child->activeInTree != (argActive && child->activeSelf)) NoteAndSwitchTree(*child, argActive);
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

void Hooks::TellDestroyed() {
    ForEach([](Component& argComponent) {
        if (argComponent.destroyed) return;
        argComponent.destroyed = true;
        if (argComponent.woken) Run(argComponent, "Destroyed", &Component::Destroyed);
    });
}

void Hooks::TellParentChanged() {
    ForEach([](Component& argComponent) {
        if (argComponent.woken && !argComponent.destroyed)
            Run(argComponent, "ParentChanged", &Component::ParentChanged);
    });
}

void Hooks::TellGroupChanged() {
    ForEach([](Component& argComponent) {
        if (argComponent.running) Run(argComponent, "GroupChanged", &Component::GroupChanged);
    });
}

void Hooks::TellRectChanged() {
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
