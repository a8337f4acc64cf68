#include "platform/ui/touch_search.h"

#include "platform/draw/graphic.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/stage.h"

namespace engine {

Node* TouchSearch::Run() {
    const auto& cameras = TheStage().Cameras();
    const auto& canvases = TheStage().Canvases();
    for (std::size_t i = cameras.size(); i > 0; --i) {
        camera = cameras[i - 1];
        for (std::size_t k = canvases.size(); k > 0; --k) {
            canvas = canvases[k - 1];
            if (canvas->parts.camera != camera) continue;
            const bool catches = CanvasGroup::CatchesTouchesAt(canvas->GetNode());
            if (Node* found = Search(canvas->GetNode(), catches)) return found;
        }
        canvas = nullptr;
        nearest = nullptr;
        if (camera->parts.layers != 0) SearchWorld(TheStage().Root(), true);
        if (nearest) return nearest;
    }
    camera = nullptr;
    return nullptr;
}

bool TouchSearch::VisitNode(Node& argNode, bool& argCatches) {
    group = nullptr;
    graphic = nullptr;
    innerCanvas = nullptr;
    clips = false;
    for (const auto& component : argNode.Components()) {
        if (component->IsActiveAndEnabled()) component->Accept(*this);
    }
    if (group) argCatches = group->CatchesTouches() && (argCatches || group->IgnoresParents());
    return !clips || Covers(argNode);
}

Node* TouchSearch::Search(Node& argNode, bool argCatches) {
    const bool isOpen = VisitNode(argNode, argCatches);
    // A canvas inside another one is searched separately, because it has its own drawing order.
    if (innerCanvas && innerCanvas != canvas) return nullptr;
    const Graphic* own = graphic;
    if (isOpen) {
        const auto& children = argNode.Children();
        for (std::size_t i = children.size(); i > 0; --i) {
            Node& child = *children[i - 1];
            if (!child.IsActive()) continue;
            if (Node* found = Search(child, argCatches)) return found;
        }
    }
    return IsHit(argNode, own, argCatches) ? &argNode : nullptr;
}

// Searches in the order of the tree: among nodes with the same z, the last one is in front.
void TouchSearch::SearchWorld(Node& argNode, bool argCatches) {
    const bool isOpen = VisitNode(argNode, argCatches);
    if (innerCanvas) return;
    if (argNode.AsRect() && camera->Sees(argNode.Layer()) && IsHit(argNode, graphic, argCatches) &&
        (!nearest || argNode.Position().z <= nearest->Position().z)) {
        nearest = &argNode;
    }
    if (!isOpen) return;
    for (const auto& child : argNode.Children()) {
        if (child->IsActive()) SearchWorld(*child, argCatches);
    }
}

bool TouchSearch::IsHit(const Node& argNode, const Graphic* argOwn, bool argCatches) const {
    if (!argOwn || !argOwn->catchesTouches || !argCatches) return false;
    const auto local = camera->ScreenToLocal(screen, argNode);
    return local && argOwn->IsHit(*local);
}

bool TouchSearch::Covers(const Node& argNode) const {
    const RectNode* rect = argNode.AsRect();
    const auto local = camera->ScreenToLocal(screen, argNode);
    return rect && local && rect->LocalRect().Contains(*local);
}

}  // namespace engine
