#include "platform/draw/draw_list.h"
#include "platform/draw/paint_order.h"
#include "platform/program/headless_run.h"
#include "tests/features/sample_map.h"
#include "tests/screens/screen_stage.h"

#include <benchmark/benchmark.h>

namespace {

using namespace QDZ;

// One frame of a map that the player is scrolling, up to its draw list. The number of levels must not matter.
void ScrollMap(benchmark::State& argState) {
    HeadlessRun run;
    ScreenStage::Build(TheStage().Root());
    run.Step(2);
    const int levels = static_cast<int>(argState.range(0));
    SampleMap& sample = SampleMap::Build(TheStage().Root(), levels, levels / 2, 5);
    sample.isDriven = false;
    sample.Configure();
    sample.Show();
    run.Step(2);
    DrawList list;
    PaintOrder order;
    auto& scroller = sample.map->Scroller();
    constexpr float kFrame = 1.0f / 60.0f, kLow = 400.0f, kWay = 1100.0f, kSpeed = 40.0f;
    float at = 0.0f, direction = 1.0f;
    scroller.OnPointerDown({540.0f, kLow});
    for (auto _ : argState) {
        at += kSpeed * direction;
        if (at < 0.0f || at > kWay) direction = -direction;
        scroller.OnDrag({540.0f, kLow + at});
        sample.map->DoUpdate({kFrame, kFrame});
        list.Clear(TheScreen().Width(), TheScreen().Height());
        order.Paint(TheStage(), list);
    }
    argState.counters["draw calls"] = list.DrawCallCount();
}
BENCHMARK(ScrollMap)->Arg(30)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
