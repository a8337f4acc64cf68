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

constexpr Rect kWholeWindow{-1.0f, -1.0f, 2.0f, 2.0f};

// Orders like the number itself.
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

}  // namespace

void PaintOrder::Paint(Stage& argStage, DrawList& argList) {
    views.clear();
    clips.clear();
    items.clear();
    order.clear();
    for (const Camera* camera : argStage.Cameras()) views.push_back({camera, ToClipSpace(*camera)});
    Walk(argStage.Root(), 1.0f, -1, nullptr);
    Sort(argStage);

    int clipInUse = -2;
    const View* viewInUse = nullptr;
    for (const auto& [key, index] : order) {
        const Item& item = items[index];
        const View& view = views[key >> 56];
        if (item.clip != clipInUse || &view != viewInUse) argList.SetWindow(WindowOf(item.clip, view));
        clipInUse = item.clip;
        viewInUse = &view;
        Stage::Guard("drawing", [&] { Draw(item, view, argList); });
    }
}

void PaintOrder::Walk(Node& argNode, float argAlpha, int argClip, const Canvas* argCanvas) {
    canvas = nullptr;
    group = nullptr;
    clip = nullptr;
    const std::size_t first = items.size();
    for (const auto& component : argNode.Components()) {
        if (component->IsActiveAndEnabled()) component->Accept(*this);
    }
    if (canvas) argCanvas = canvas;
    if (group) argAlpha = group->Alpha() * (group->IgnoresParents() ? 1.0f : argAlpha);
    for (std::size_t i = first; i < items.size(); ++i) {
        items[i].alpha = argAlpha;
        items[i].clip = argClip;
        items[i].canvas = argCanvas;
    }
    if (clip && argNode.AsRect()) {
        clips.push_back({argNode.AsRect(), argClip});
        argClip = static_cast<int>(clips.size()) - 1;
    }
    for (const auto& child : argNode.Children()) {
        if (child->IsActive()) Walk(*child, argAlpha, argClip, argCanvas);
    }
}

// Keys, from the highest bits down: camera (8), world or canvas (1), place there (31), place in the tree (24).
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
        if (item.canvas && item.graphic) {
            if (item.canvas != lastCanvas)
                canvasPlace = static_cast<std::size_t>(std::find(canvases.begin(), canvases.end(), item.canvas) -
                                                       canvases.begin());
            lastCanvas = item.canvas;
            for (std::size_t view = 0; view < views.size(); ++view) {
                if (item.canvas->parts.camera == views[view].camera) AddKey(i, view, 1ull << 31 | canvasPlace);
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

void PaintOrder::Draw(const Item& argItem, const View& argView, DrawList& argList) {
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
    if (graphic.fadesWithGroups) color.a *= argItem.alpha;
    if (color.a <= 0.0f) return;
    argList.SetSpace(argView.toClip * graphic.GetNode().ToWorld());
    argList.SetMaterial(graphic.GetMaterial().get());
    graphic.Draw(argList, color);
}

}  // namespace engine
