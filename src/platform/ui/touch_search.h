#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component_visitor.h"

namespace engine {

class Node;

// Finds the node that a finger touches, by searching in reverse drawing order: for each camera first its canvases, from
// the front, then the world.
class TouchSearch : private ComponentVisitor {
public:
    explicit TouchSearch(Vec2 argScreen) : screen(argScreen) {}

    Node* Run();
    Camera* GetCamera() const { return camera; }  // that shows the node that was found

private:
    Node* Search(Node& argNode, bool argCatches);
    void SearchWorld(Node& argNode, bool argCatches);
    bool VisitNode(Node& argNode, bool& argCatches);  // false if nothing below the node can be touched here
    bool IsHit(const Node& argNode, const Graphic* argOwn, bool argCatches) const;
    bool Covers(const Node& argNode) const;

    void Visit(Canvas& argCanvas) override { innerCanvas = &argCanvas; }
    void Visit(CanvasGroup& argGroup) override { group = &argGroup; }
    void Visit(Graphic& argGraphic) override { graphic = &argGraphic; }
    void Visit(RectClip&) override { clips = true; }

    Vec2 screen;
    const Canvas* canvas = nullptr;  // the current one; null in the world
    Camera* camera = nullptr;
    Node* nearest = nullptr;  // nearest node in the world so far

    // Components of the current node, set by the Visit functions.
    const CanvasGroup* group = nullptr;
    const Graphic* graphic = nullptr;
    const Canvas* innerCanvas = nullptr;
    bool clips = false;
};

}  // namespace engine
