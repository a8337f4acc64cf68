#include "bench/allocations.h"

#include "game/model/tile_set.h"
#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_set_atlas.h"
#include "game/view/tile_view.h"
#include "platform/base/clock.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/paint_order.h"
#include "platform/files/files.h"
#include "platform/scene/camera.h"
#include "platform/scene/layers.h"
#include "platform/scene/template.h"

#include <benchmark/benchmark.h>

namespace {

using namespace Tessaron;

// The most that tiles ever do in one frame: all tiles of a set and four ghosts are visible, one of them turns, some
// pips pulse, and the others are dimmed.
void AllTilesAtOnce(benchmark::State& argState) {
    const TemporaryDirectory data;
    files::SetDataDirectory(data.Path());
    ResetStage();
    Node& root = TheStage().Root();
    root.AddChild("camera").Add<Camera>(Camera::Parts{.layers = 1u << layer::kTile});
    const std::shared_ptr<TileSetAtlas> atlas = TileSetAtlas::Load(TileSetVisualOption::Find("bone"));
    const std::vector<std::unique_ptr<TileModel>> models = TileSet::CreateTilesForTileSet(TileSet::doubleSix);
    std::vector<TileView*> tiles;
    for (std::size_t i = 0; i < models.size() + 4; ++i) {
        TileView& tile = *tiles.emplace_back(Template<TileView>(TileViewTemplate).Instantiate(root).Get());
        tile.Init(atlas, i >= models.size());
        tile.SetModel(*models[i % models.size()], *TilePipsPositioner::OfThisGame());
        tile.GetNode().SetLocalPosition({static_cast<float>(i % 6) * 2.0f - 5.0f,
                                         static_cast<float>(i / 6) * 4.0f - 8.0f, -0.1f * static_cast<float>(i)});
    }

    DrawList list;
    PaintOrder order;
    float shade = 1.0f;
    const auto runFrame = [&] {
        Clock().Advance(1.0 / 60.0);
        shade = shade > 0.5f ? shade - 0.001f : 1.0f;
        tiles.back()->GetNode().SetLocalEuler({0.0f, 0.0f, shade * 360.0f});
        for (TileView* tile : tiles) tile->SetTileBodyVertexColor({shade, shade, shade, 1.0f});
        for (const Ref<TileVisualPip>& pip : tiles[27]->GetMajorPipsForModel()) {
            pip->GetNode().SetLocalScale({1.0f + shade, 1.0f + shade, 1.0f});
        }
        TheStage().StartAndUpdate();
        TheStage().LateUpdate();
        list.Clear(1080, 1920);
        order.Paint(TheStage(), list);
    };
    for (int i = 0; i < 10; ++i) runFrame();
    MeasureWithAllocations(argState, runFrame);
    argState.counters["draw calls"] = list.DrawCallCount();
    argState.counters["vertices"] = list.VertexCount();
    ResetStage();
}
BENCHMARK(AllTilesAtOnce)->Unit(benchmark::kMicrosecond);

// Loads the tiles as in the first start of a version or, with "kept", as in all later ones.
void LoadTiles(benchmark::State& argState) {
    const TemporaryDirectory data;
    files::SetDataDirectory(data.Path());
    for (auto _ : argState) {
        if (argState.range(0) == 0) files::Delete(files::Join(data.Path(), "tileset_atlas_1.dat"));
        benchmark::DoNotOptimize(TileSetAtlas::Load(TileSetVisualOption::Find("bone")));
    }
}
BENCHMARK(LoadTiles)->ArgName("kept")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
