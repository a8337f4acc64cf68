#include "bench/allocations.h"

#include "platform/base/clock.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/image.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/draw/paint_order.h"
#include "platform/draw/texture.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/layers.h"
#include "platform/text/label.h"

#include <benchmark/benchmark.h>

#include <charconv>

namespace {

using namespace engine;

constexpr int kWidth = 1080, kHeight = 1920;

// More than the game ever shows: 40 turning nodes with 27 quads each, 150 images and 40 labels, four of which show a
// running number.
class Scene {
public:
    Scene() {
        ResetStage();
        Node& root = TheStage().Root();
        root.AddChild("table camera").Add<Camera>(Camera::Parts{.layers = 1u << layer::kTile});
        Camera& camera = root.AddChild("camera").Add<Camera>(Camera::Parts{.layers = 1u << layer::kUI, .order = 1});
        const Build canvas(root.AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());

        auto material = std::make_shared<Material>("tile");
        material->SetTexture(std::make_shared<Texture>(Bitmap(64, 64)));
        material->SetTexture("_NormalMap", material->GetTexture());
        for (int i = 0; i < 40; ++i)
            AddTile(root, material,
                    {static_cast<float>(i % 5) * 2.0f - 4.0f, static_cast<float>(i / 5) * 2.0f - 8.0f,
                     -0.1f * static_cast<float>(i)});

        const std::vector<std::string> names = pictures::Names();
        for (int i = 0; i < 150; ++i) {
            const Vec2 place{static_cast<float>(i % 10) * 200.0f, static_cast<float>(i / 10) * 200.0f};
            canvas.Put<Image>("image", Pinned(Pin::TopLeft, {180.0f, 180.0f}, place),
                              {.sprite = names[static_cast<std::size_t>(i) % names.size()]});
        }
        for (int i = 0; i < 40; ++i) {
            const Vec2 place{static_cast<float>(i % 4) * 500.0f, static_cast<float>(i / 4) * 300.0f};
            Label& label = *canvas.Put<Label>("label", Pinned(Pin::TopLeft, {480.0f, 120.0f}, place),
                                              {.text = "Score to win", .tabularFigures = i < 4});
            if (i < 4) counters.push_back(&label);
        }
    }
    ~Scene() { ResetStage(); }

    void RunFrame() {
        Clock().Advance(1.0 / 60.0);
        ++frame;
        for (Node* tile : tiles) tile->SetLocalEuler({0.0f, 0.0f, static_cast<float>(frame)});
        char number[16];
        const std::to_chars_result end = std::to_chars(number, number + sizeof number, 1000 + frame);
        for (Label* counter : counters) counter->SetText({number, end.ptr});
        TheStage().StartAndUpdate();
        TheStage().LateUpdate();
        TheStage().Layout();
        list.Clear(kWidth, kHeight);
        order.Paint(TheStage(), list);
    }

    DrawList list;

private:
    void AddTile(Node& argRoot, const std::shared_ptr<Material>& argMaterial, Vec3 argPlace) {
        Node& tile = argRoot.AddChild("tile");
        tile.SetLocalPosition(argPlace);
        for (int i = 0; i < 27; ++i) {
            Node& part = tile.AddChild("part");
            part.SetLocalPosition({0.0f, 0.0f, -0.001f * static_cast<float>(i)});
            part.Add<MeshRenderer>(MeshRenderer::Parts{.mesh = Mesh::Quad(2.0f, 4.0f), .material = argMaterial});
        }
        tile.SetLayerOfTree(layer::kTile);
        tiles.push_back(&tile);
    }

    std::vector<Node*> tiles;
    std::vector<Label*> counters;
    PaintOrder order;
    int frame = 0;
};

void CrowdedScene(benchmark::State& argState) {
    Scene scene;
    for (int i = 0; i < 1000; ++i) scene.RunFrame();  // until all digits are cached and all lists have their final size
    MeasureWithAllocations(argState, [&] { scene.RunFrame(); });
    argState.counters["draw calls"] = scene.list.DrawCallCount();
    argState.counters["vertices"] = scene.list.VertexCount();
}
BENCHMARK(CrowdedScene)->Unit(benchmark::kMicrosecond);

void LabelLayout(benchmark::State& argState) {
    ResetStage();
    Label& label = TheStage().Root().AddRectChild("label").Add<Label>(
        Label::Parts{.text = "It is not over yet. If you give up, it earns no league points."});
    float width = 400.0f;
    for (auto _ : argState) {
        width = width < 900.0f ? width + 1.0f : 400.0f;
        label.SetLineSpacing(width);  // renews the layout, as another text would
        benchmark::DoNotOptimize(label.PreferredHeight(width));
        benchmark::DoNotOptimize(label.TextBounds());
    }
    ResetStage();
}
BENCHMARK(LabelLayout)->Unit(benchmark::kMicrosecond);

}  // namespace
