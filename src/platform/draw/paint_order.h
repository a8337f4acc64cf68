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

// Adds everything that the stage shows to a draw list, from back to front: for each camera first the world, sorted by
// z, then its canvases, each in the order of its tree. Needs no display.
class PaintOrder : private ComponentVisitor {
public:
    // Adds everything visible to argList, which must have been cleared.
    void Paint(Stage& argStage, DrawList& argList);
    // Adds everything that is hidden by a camera that covers others, as it would be drawn without that camera. Returns
    // false if nothing is hidden.
    bool PaintCovered(Stage& argStage, DrawList& argList);

private:
    struct View {
        const Camera* camera;
        Transform toClip;
    };
    // State that a node inherits from the nodes above. On a canvas, a group fades as one picture, and its alpha is not
    // applied to its parts. In the world, each part fades separately.
    struct Inherited {
        float alpha = 1.0f;
        int clip = -1;                   // index in clips; -1 for none
        int group = -1;                  // index in groups of the innermost group that fades; -1 for none
        const Canvas* canvas = nullptr;  // null in the world
    };
    struct Group {
        int outer;
        float alpha;       // without that of the outer groups
        float totalAlpha;  // including that of the outer groups
    };
    struct Item {
        Graphic* graphic;
        MeshRenderer* mesh;
        Inherited inherited;
    };
    struct Clip {
        RectNode* node;
        int outer;
    };

    void Paint(Stage& argStage, std::size_t argFirstView, std::size_t argEndOfViews, DrawList& argList);
    void Walk(Node& argNode, Inherited argInherited);
    void EnterGroup(const CanvasGroup& argGroup, Inherited& argInherited);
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

    // Components of the current node, set by the Visit functions.
    const Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    RectClip* clip = nullptr;

    std::vector<View> views;
    std::vector<Clip> clips;
    std::vector<Group> groups;
    std::vector<Item> items;
    std::vector<std::pair<std::uint64_t, std::uint32_t>> order;  // sort key, index in items
};

}  // namespace engine
