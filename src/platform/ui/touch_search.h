#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component_visitor.h"

namespace engine {

class Node;

// Looks for what a finger touches: the drawing order backwards, camera by camera, from the foremost canvas to the last
// and then through what stands in the world.
class TouchSearch : private ComponentVisitor {
public:
    explicit TouchSearch(Vec2 argScreen) : screen(argScreen) {}

    Node* Run();
    Camera* GetCamera() const { return camera; }  // that shows what was found

private:
    Node* Search(Node& argNode, bool argCatches);
    void SearchWorld(Node& argNode, bool argCatches);
    bool Look(Node& argNode, bool& argCatches);  // at its components; false where no finger reaches what is below
    bool IsHit(const Node& argNode, const Graphic* argOwn, bool argCatches) const;
    bool Covers(const Node& argNode) const;

    void Visit(Canvas& argCanvas) override { innerCanvas = &argCanvas; }
    void Visit(CanvasGroup& argGroup) override { group = &argGroup; }
    void Visit(Graphic& argGraphic) override { graphic = &argGraphic; }
    void Visit(RectClip&) override { clips = true; }

    Vec2 screen;
    const Canvas* canvas = nullptr;  // that is being searched; null in the world
    Camera* camera = nullptr;
    Node* nearest = nullptr;  // in the world, so far

    // What the components of the node in hand are.
    const CanvasGroup* group = nullptr;
    const Graphic* graphic = nullptr;
    const Canvas* innerCanvas = nullptr;
    bool clips = false;
};

}  // namespace engine
