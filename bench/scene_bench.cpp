#include "bench/allocations.h"

#include "platform/device/screen.h"
#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/text/label.h"
#include "platform/ui/button.h"
#include "platform/ui/pointer_dispatcher.h"

#include <benchmark/benchmark.h>

namespace {

using namespace engine;

// A list of 100 rows with a picture, a text and a button each.
class BigScreen {
public:
    BigScreen() {
        ResetStage();
        Camera& camera = TheStage().Root().AddChild("camera").Add<Camera>(Camera::Parts{});
        const Build canvas(TheStage().Root().AddRectChild("canvas"));
        canvas.Attach<Canvas>({.camera = &camera});
        const Build panel = canvas.Group(Flow::Column, "panel", Center(1856), {.padding = 96, .spacing = 16});
        for (int i = 0; i < 100; ++i) {
            const Build row = panel.Group(Flow::Row, "row", FlowingWide(176), {.padding = 8, .spacing = 16});
            row.Picture("icon", Flowing(96, 96), {.sprite = "icon_star"});
            label = row.Text("text", FlowingWide(), {.text = "Score to win"});
            const auto face = row.Picture("button", Flowing(400, 172), {.sprite = "button_small_blue"});
            face.Text("text", Fill(), {.text = "Next"});
            face.Attach<Button>({.target = face});
        }
        TheStage().Layout();
    }
    ~BigScreen() { ResetStage(); }

    Ref<Label> label;
};

void LayoutOfABigScreen(benchmark::State& argState) {
    const BigScreen screen;
    bool turn = false;
    MeasureWithAllocations(argState, [&] {
        screen.label->SetText((turn = !turn) ? "Score" : "Score to win");
        TheStage().Layout();
    });
}
BENCHMARK(LayoutOfABigScreen)->Unit(benchmark::kMicrosecond);

void TouchOnABigScreen(benchmark::State& argState) {
    const BigScreen screen;
    const Vec2 middle{static_cast<float>(TheScreen().Width()) / 2, static_cast<float>(TheScreen().Height()) / 2};
    for (auto _ : argState) benchmark::DoNotOptimize(Pointers().NodeAt(middle));
}
BENCHMARK(TouchOnABigScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
