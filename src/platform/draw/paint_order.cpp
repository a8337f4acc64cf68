#include "platform/draw/paint_order.h"

#include "platform/draw/draw_list.h"
#include "platform/draw/graphic.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/draw/rect_clip.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/stage.h"

#include <algorithm>
#include <bit>

namespace engine {

namespace {

// Converts a number to an integer that sorts in the same order.
std::uint32_t Sortable(float argValue) {
    const auto bits = std::bit_cast<std::uint32_t>(argValue);
    return bits & 0x80000000u ? ~bits : bits | 0x80000000u;
}

// Clip space runs from -1 to 1 over the window.
Transform ToClipSpace(const Camera& argCamera) {
    const auto at = [&](Vec3 argWorld) {
        const Vec3 place = argCamera.WorldToViewport(argWorld);
        return Vec3(place.x * 2.0f - 1.0f, place.y * 2.0f - 1.0f, 0.0f);
    };
    const Vec3 origin = at({});
    return {at({1, 0, 0}) - origin, at({0, 1, 0}) - origin, at({0, 0, 1}) - origin, origin};
}

// Returns the index of the last camera that covers others, or 0.
std::size_t FirstVisibleCamera(const Stage& argStage) {
    std::size_t first = 0;
    const std::vector<Camera*>& cameras = argStage.Cameras();
    for (std::size_t i = 0; i < cameras.size(); ++i) {
        if (cameras[i]->parts.coversOthers) first = i;
    }
    return first;
}

}  // namespace

void PaintOrder::Paint(Stage& argStage, DrawList& argList) {
    Paint(argStage, FirstVisibleCamera(argStage), argStage.Cameras().size(), argList);
}

bool PaintOrder::PaintCovered(Stage& argStage, DrawList& argList) {
    const std::size_t end = FirstVisibleCamera(argStage);
    if (end > 0) Paint(argStage, 0, end, argList);
    return end > 0;
}

void PaintOrder::Paint(Stage& argStage, std::size_t argFirstView, std::size_t argEndOfViews, DrawList& argList) {
    views.clear();
    clips.clear();
    groups.clear();
    items.clear();
    order.clear();
    for (std::size_t i = argFirstView; i < argEndOfViews; ++i) {
        const Camera* camera = argStage.Cameras()[i];
        views.push_back({camera, ToClipSpace(*camera)});
    }
    Walk(argStage.Root(), {});
    Sort(argStage);

    int clipInUse = -2, groupInUse = -1;
    const View* viewInUse = nullptr;
    for (const auto& [key, index] : order) {
        const Item& item = items[index];
        const Inherited& inherited = item.inherited;
        if (inherited.group >= 0 && groups[static_cast<std::size_t>(inherited.group)].totalAlpha <= 0.0f) continue;
        const View& view = views[key >> 56];
        if (inherited.group != groupInUse) ChangeGroup(groupInUse, inherited.group, argList);
        if (inherited.clip != clipInUse || &view != viewInUse) argList.SetWindow(WindowOf(inherited.clip, view));
        groupInUse = inherited.group;
        clipInUse = inherited.clip;
        viewInUse = &view;
        Stage::Guard("drawing", [&] { Draw(item, view, argList); });
    }
    ChangeGroup(groupInUse, -1, argList);
}

void PaintOrder::Walk(Node& argNode, Inherited argInherited) {
    canvas = nullptr;
    group = nullptr;
    clip = nullptr;
    const std::size_t first = items.size(), groupsBefore = groups.size();
    for (const auto& component : argNode.Components()) {
        if (component->IsActiveAndEnabled()) component->Accept(*this);
    }
    if (canvas) argInherited.canvas = canvas;
    if (group) EnterGroup(*group, argInherited);
    const bool isGroup = groups.size() > groupsBefore;
    for (std::size_t i = first; i < items.size(); ++i) items[i].inherited = argInherited;
    if (clip && argNode.AsRect()) {
        clips.push_back({argNode.AsRect(), argInherited.clip});
        argInherited.clip = static_cast<int>(clips.size()) - 1;
    }
    for (const auto& child : argNode.Children()) {
        if (child->IsActive()) Walk(*child, argInherited);
    }
    if (isGroup) LeaveGroup(first);
}

void PaintOrder::EnterGroup(const CanvasGroup& argGroup, Inherited& argInherited) {
    if (argGroup.IgnoresParents()) {
        argInherited.alpha = 1.0f;
        argInherited.group = -1;
    }
    const float alpha = std::clamp(argGroup.Alpha(), 0.0f, 1.0f);
    if (!argInherited.canvas || alpha == 1.0f) {
        argInherited.alpha *= alpha;
        return;
    }
    const float outer = argInherited.group < 0 ? 1.0f : groups[static_cast<std::size_t>(argInherited.group)].totalAlpha;
    groups.push_back({argInherited.group, alpha, alpha * outer});
    argInherited.group = static_cast<int>(groups.size()) - 1;
}

// A group with only one part needs no picture of its own: the group is removed, and the part itself fades.
void PaintOrder::LeaveGroup(std::size_t argFirstItem) {
    if (items.size() > argFirstItem + 1) return;
    if (items.size() > argFirstItem) {
        Inherited& inherited = items[argFirstItem].inherited;
        const Group& left = groups.back();
        if (inherited.group == static_cast<int>(groups.size()) - 1) {
            inherited.alpha *= left.alpha;
            inherited.group = left.outer;
        }
    }
    groups.pop_back();
}

void PaintOrder::ChangeGroup(int argFrom, int argTo, DrawList& argList) const {
    // An outer group always has a lower index than its inner ones.
    int shared = argTo;
    while (argFrom != shared) {
        if (argFrom > shared) {
            const Group& left = groups[static_cast<std::size_t>(argFrom)];
            argList.EndGroup(left.alpha);
            argFrom = left.outer;
        } else {
            shared = groups[static_cast<std::size_t>(shared)].outer;
        }
    }
    BeginGroups(shared, argTo, argList);
}

void PaintOrder::BeginGroups(int argOuter, int argInner, DrawList& argList) const {
    if (argInner == argOuter) return;
    BeginGroups(argOuter, groups[static_cast<std::size_t>(argInner)].outer, argList);
    argList.BeginGroup();
}

// Bits of a sort key, from the highest: camera (8), world or canvas (1), order there (31), order in the tree (24).
void PaintOrder::AddKey(std::size_t argItem, std::size_t argView, std::uint64_t argPlace) {
    order.emplace_back(static_cast<std::uint64_t>(argView) << 56 | argPlace << 24 | (argItem & 0xFFFFFFu),
                       static_cast<std::uint32_t>(argItem));
}

void PaintOrder::Sort(const Stage& argStage) {
    const std::vector<Canvas*>& canvases = argStage.Canvases();
    const Canvas* lastCanvas = nullptr;
    std::size_t canvasPlace = 0;
    for (std::size_t i = 0; i < items.size(); ++i) {
        const Item& item = items[i];
        if (item.inherited.canvas && item.graphic) {
            if (item.inherited.canvas != lastCanvas)
                canvasPlace = static_cast<std::size_t>(
                    std::find(canvases.begin(), canvases.end(), item.inherited.canvas) - canvases.begin());
            lastCanvas = item.inherited.canvas;
            for (std::size_t view = 0; view < views.size(); ++view) {
                if (item.inherited.canvas->parts.camera == views[view].camera)
                    AddKey(i, view, 1ull << 31 | canvasPlace);
            }
            continue;
        }
        const Node& node = item.mesh ? item.mesh->GetNode() : item.graphic->GetNode();
        for (std::size_t view = 0; view < views.size(); ++view) {
            if (views[view].camera->Sees(node.Layer())) AddKey(i, view, ~Sortable(node.Position().z) >> 1);
        }
    }
    std::sort(order.begin(), order.end());
}

Rect PaintOrder::WindowOf(int argClip, const View& argView) const {
    if (argClip < 0) return kWholeWindow;
    const Clip& inner = clips[static_cast<std::size_t>(argClip)];
    const Rect outer = WindowOf(inner.outer, argView);
    Vec2 low = outer.Max(), high = outer.Min();
    for (const Vec3& corner : inner.node->WorldCorners()) {
        const Vec3 place = argView.toClip.Point(corner);
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    low = {std::max(low.x, outer.x), std::max(low.y, outer.y)};
    high = {std::min(high.x, outer.XMax()), std::min(high.y, outer.YMax())};
    return Rect::Between(low, {std::max(low.x, high.x), std::max(low.y, high.y)});
}

void PaintOrder::Draw(const Item& argItem, const View& argView, DrawList& argList) const {
    if (argItem.mesh) {
        const MeshRenderer& renderer = *argItem.mesh;
        if (!renderer.mesh) return;
        const Transform& toWorld = renderer.GetNode().ToWorld();
        argList.SetSpace(argView.toClip * toWorld);
        for (const auto& material : renderer.materials) {
            argList.SetMaterial(material.get());
            argList.AddMesh(*renderer.mesh, toWorld, renderer.lightDirection);
        }
        return;
    }
    Graphic& graphic = *argItem.graphic;
    Color color = graphic.GetColor() * graphic.Tint();
    const Inherited& inherited = argItem.inherited;
    if (graphic.fadesWithGroups)
        color.a *= inherited.alpha;
    else if (inherited.group >= 0)
        color.a /= groups[static_cast<std::size_t>(inherited.group)].totalAlpha;  // already part of its material
    if (color.a <= 0.0f) return;
    argList.SetSpace(argView.toClip * graphic.GetNode().ToWorld());
    argList.SetMaterial(graphic.GetMaterial().get());
    graphic.Draw(argList, color);
}

}  // namespace engine
