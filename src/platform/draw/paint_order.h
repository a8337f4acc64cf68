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
    // What a camera that covers others hides now, as it would be painted without; false where nothing is hidden.
    bool PaintCovered(Stage& argStage, DrawList& argList);

private:
    struct View {
        const Camera* camera;
        Transform toClip;
    };
    // What holds for a node from above. Groups that fade on a canvas do so as one picture, whose parts know nothing of
    // it; those in the world fade part by part.
    struct Around {
        float alpha = 1.0f;
        int clip = -1;                   // -1 for none, as for the next
        int group = -1;                  // the innermost that fades
        const Canvas* canvas = nullptr;  // null in the world
    };
    struct Group {
        int outer;
        float alpha;       // within the outer one
        float totalAlpha;  // with all of them
    };
    struct Item {
        Graphic* graphic;
        MeshRenderer* mesh;
        Around around;
    };
    struct Clip {
        RectNode* node;
        int outer;
    };

    void Paint(Stage& argStage, std::size_t argFirstView, std::size_t argEndOfViews, DrawList& argList);
    void Walk(Node& argNode, Around argAround);
    void Enter(const CanvasGroup& argGroup, Around& argAround);
    void LeaveGroup(std::size_t argFirstItem);
    void ChangeGroup(int argFrom, int argTo, DrawList& argList) const;
    void BeginGroups(int argOuter, int argInner, DrawList& argList) const;
    void Sort(const Stage& argStage);
    void AddKey(std::size_t argItem, std::size_t argView, std::uint64_t argPlace);
    Rect WindowOf(int argClip, const View& argView) const;
    void Draw(const Item& argItem, const View& argView, DrawList& argList) const;

    void Visit(Canvas& argCanvas) override { canvas = &argCanvas; }
    void Visit(CanvasGroup& argGroup) override { group = &argGroup; }
    void Visit(Graphic& argGraphic) override { items.push_back({&argGraphic, nullptr, {}}); }
    void Visit(MeshRenderer& argMesh) override { items.push_back({nullptr, &argMesh, {}}); }
    void Visit(RectClip& argClip) override { clip = &argClip; }

    // What the components of the node in hand are.
    const Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    RectClip* clip = nullptr;

    std::vector<View> views;
    std::vector<Clip> clips;
    std::vector<Group> groups;
    std::vector<Item> items;
    std::vector<std::pair<std::uint64_t, std::uint32_t>> order;  // key and item
};

}  // namespace engine
