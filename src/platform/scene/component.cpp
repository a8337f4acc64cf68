#include "platform/scene/component.h"

#include "platform/scene/hooks.h"
#include "platform/scene/rect_node.h"
#include "platform/scene/stage.h"

#include <cassert>

namespace engine {

RectNode& Component::GetRect() const {
    RectNode* rect = node->AsRect();
    assert(rect && "this component requires a RectNode");
    return *rect;
}

bool Component::IsActiveAndEnabled() const {
    return enabled && !destroyed && node && node->IsActive();
}

void Component::SetEnabled(bool argEnabled) {
    if (enabled == argEnabled) return;
    enabled = argEnabled;
    if (!node) return;
    node->ComponentSwitched();
    if (enabled)
        StartRunning();
    else
        StopRunning();
}

void Component::StartRunning() {
    if (!enabled || !woken || running || destroyed || !node->IsActive()) return;
    running = true;
    TheStage().Enlist(*this);
    Hooks::Run(*this, "Enable", &Component::Enable);
}

void Component::StopRunning() {
    if (!running) return;
    running = false;
    Hooks::Run(*this, "Disable", &Component::Disable);
}

void Component::SetUpdatesEnabled(bool argEnabled) {
    updatesEnabled = argEnabled;
    if (running) TheStage().Enlist(*this);
}

void Component::MarkForLayout() {
    if (RectNode* rect = node ? node->AsRect() : nullptr) rect->MarkForLayout();
}

void Component::DestroyComponent() {
    if (destroyed) return;
    StopRunning();
    if (destroyed) return;
    destroyed = true;
    if (woken) Hooks::Run(*this, "Destroyed", &Component::Destroyed);
    Expire();
    node->Drop(*this);
}

}  // namespace engine
