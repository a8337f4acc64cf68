#include "platform/draw/draw_list.h"
#include "platform/draw/paint_order.h"
#include "platform/program/headless_run.h"
#include "tests/screens/screen_stage.h"
#include "ui/message_box_config.h"

#include <benchmark/benchmark.h>

namespace {

using namespace QDZ;

// From opening a message box to the draw list of the first frame in which it is visible.
void OpenMessageBox(benchmark::State& argState) {
    HeadlessRun run;
    ScreenStage::Build(TheStage().Root());
    run.Step(2);
    DrawList list;
    PaintOrder order;
    for (auto _ : argState) {
        KRTUIManager::instance->ShowMessageBox({.headerText = "Give up this game?",
                                                .bodyText = "It is not over yet. If you give up, it earns no points.",
                                                .iconResourceName = "img_messagebox_warning",
                                                .button1Text = "Cancel",
                                                .button2Text = "Give up"});
        run.Step(2);
        list.Clear(TheScreen().Width(), TheScreen().Height());
        order.Paint(TheStage(), list);
        argState.PauseTiming();
        KRTUIManager::instance->DismissAllViewsImmediately();
        run.Step();
        argState.ResumeTiming();
    }
}
BENCHMARK(OpenMessageBox)->Unit(benchmark::kMicrosecond);

}  // namespace
