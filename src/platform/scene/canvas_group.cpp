#include "platform/scene/canvas_group.h"

#include "platform/scene/hooks.h"
#include "platform/scene/node.h"

namespace engine {

namespace {

// Calls argCall for each group that affects a node, from the node upwards, until it returns false.
template <typename Call>
void ForEachGroup(const Node& argNode, Call argCall) {
    for (const Node* at = &argNode; at; at = at->Parent()) {
        const CanvasGroup* group = at->Get<CanvasGroup>();
        if (!group || !group->IsEnabled()) continue;
        if (!argCall(*group) || group->IgnoresParents()) return;
    }
}

}  // namespace

void CanvasGroup::SetAlpha(float argAlpha) {
    if (parts.alpha == argAlpha) return;
    parts.alpha = argAlpha;
    NotifyTree();
}

void CanvasGroup::SetInteractable(bool argInteractable, bool argShowsDisabled) {
    if (parts.interactable == argInteractable && showsDisabled == argShowsDisabled) return;
    parts.interactable = argInteractable;
    showsDisabled = argShowsDisabled;
    NotifyTree();
}

void CanvasGroup::SetCatchesTouches(bool argCatches) {
    if (parts.catchesTouches == argCatches) return;
    parts.catchesTouches = argCatches;
    NotifyTree();
}

void CanvasGroup::SetIgnoresParents(bool argIgnores) {
    if (parts.ignoresParents == argIgnores) return;
    parts.ignoresParents = argIgnores;
    NotifyTree();
}

void CanvasGroup::Enable() {
    NotifyTree();
}
void CanvasGroup::Disable() {
    NotifyTree();
}

void CanvasGroup::NotifyTree() {
    if (!GetNode().IsActive()) return;
    Hooks hooks;
    hooks.CollectActiveTree(GetNode());
    hooks.CallGroupChanged();
}

float CanvasGroup::AlphaAt(const Node& argNode) {
    float alpha = 1.0f;
    ForEachGroup(argNode, [&](const CanvasGroup& argGroup) {
        alpha *= argGroup.Alpha();
        return true;
    });
    return alpha;
}

bool CanvasGroup::IsInteractableAt(const Node& argNode) {
    bool interactable = true;
    ForEachGroup(argNode, [&](const CanvasGroup& argGroup) { return interactable = argGroup.IsInteractable(); });
    return interactable;
}

bool CanvasGroup::ShowsDisabledAt(const Node& argNode) {
    bool shows = false;
    ForEachGroup(argNode, [&](const CanvasGroup& argGroup) {
        shows = !argGroup.IsInteractable() && argGroup.showsDisabled;
        return !shows;
    });
    return shows;
}

bool CanvasGroup::CatchesTouchesAt(const Node& argNode) {
    bool catches = true;
    ForEachGroup(argNode, [&](const CanvasGroup& argGroup) { return catches = argGroup.CatchesTouches(); });
    return catches;
}

}  // namespace engine
