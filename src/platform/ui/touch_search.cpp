#include "platform/ui/touch_search.h"

#include "platform/draw/graphic.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/stage.h"

namespace engine {

Node* TouchSearch::Run() {
    const auto& canvases = TheStage().Canvases();
    for (std::size_t i = canvases.size(); i > 0; --i) {
        canvas = canvases[i - 1];
        camera = canvas->parts.camera.Get();
        if (!camera || !camera->IsActiveAndEnabled()) continue;
        const bool catches = CanvasGroup::CatchesTouchesAt(canvas->GetNode());
        if (Node* found = Search(canvas->GetNode(), catches)) return found;
    }
    camera = nullptr;
    return nullptr;
}

Node* TouchSearch::Search(Node& argNode, bool argCatches) {
    group = nullptr;
    graphic = nullptr;
    innerCanvas = nullptr;
    clips = false;
    for (const auto& component : argNode.Components()) {
        if (component->IsActiveAndEnabled()) component->Accept(*this);
    }
    // A canvas inside another has its own place in the order.
    if (innerCanvas && innerCanvas != canvas) return nullptr;
    const Graphic* own = graphic;
    if (group) argCatches = group->CatchesTouches() && (argCatches || group->IgnoresParents());
    if (!clips || Covers(argNode)) {
        const auto& children = argNode.Children();
        for (std::size_t i = children.size(); i > 0; --i) {
            Node& child = *children[i - 1];
            if (!child.IsActive()) continue;
            if (Node* found = Search(child, argCatches)) return found;
        }
    }
    if (!own || !own->catchesTouches || !argCatches) return nullptr;
    const auto local = camera->ScreenToLocal(screen, argNode);
    return local && own->IsHit(*local) ? &argNode : nullptr;
}

bool TouchSearch::Covers(const Node& argNode) const {
    const RectNode* rect = argNode.AsRect();
    const auto local = camera->ScreenToLocal(screen, argNode);
    return rect && local && rect->LocalRect().Contains(*local);
}

}  // namespace engine
