#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component_visitor.h"

#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

namespace engine {

class DrawList;
class Node;
class RectNode;
class Stage;

// All that the stage shows, from back to front: camera by camera, first the world by its z, then canvas by canvas in
// the order of the tree. Made anew for each frame; needs no display.
class PaintOrder : private ComponentVisitor {
public:
    // Adds it to a list that has been cleared.
    void Paint(Stage& argStage, DrawList& argList);

    int ItemCount() const { return static_cast<int>(items.size()); }

private:
    struct View {
        const Camera* camera;
        Transform toClip;
    };
    struct Item {
        Graphic* graphic;
        MeshRenderer* mesh;
        float alpha;
        int clip;              // -1 for none
        const Canvas* canvas;  // null in the world
    };
    struct Clip {
        RectNode* node;
        int outer;
    };

    void Walk(Node& argNode, float argAlpha, int argClip, const Canvas* argCanvas);
    void Sort(const Stage& argStage);
    void AddKey(std::size_t argItem, std::size_t argView, std::uint64_t argPlace);
    Rect WindowOf(int argClip, const View& argView) const;
    static void Draw(const Item& argItem, const View& argView, DrawList& argList);

    void Visit(Canvas& argCanvas) override { canvas = &argCanvas; }
    void Visit(CanvasGroup& argGroup) override { group = &argGroup; }
    void Visit(Graphic& argGraphic) override { items.push_back({&argGraphic, nullptr, 1.0f, -1, nullptr}); }
    void Visit(MeshRenderer& argMesh) override { items.push_back({nullptr, &argMesh, 1.0f, -1, nullptr}); }
    void Visit(RectClip& argClip) override { clip = &argClip; }

    // What the components of the node in hand are.
    const Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    RectClip* clip = nullptr;

    std::vector<View> views;
    std::vector<Clip> clips;
    std::vector<Item> items;
    std::vector<std::pair<std::uint64_t, std::uint32_t>> order;  // key and item
};

}  // namespace engine
