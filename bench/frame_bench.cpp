#include "game/hud/game_ui_manager.h"
#include "platform/draw/renderer.h"
#include "platform/program/headless_run.h"
#include "platform/program/picture_frame.h"
#include "platform/program/window.h"
#include "tests/game/played_game.h"
#include "tests/game/table_stage.h"

#include <benchmark/benchmark.h>

namespace {

using namespace Tessaron;

bool IsLateAndTheHumansTurn(const GameModel& argGame) {
    const Player& active = *argGame.GetActivePlayer();
    return argGame.GetBoard().NumTiles() >= 20 && !argGame.IsRoundOver() && active.IsHumanPlayer() &&
           !argGame.GetPossibleMovesForPlayer(active).empty();
}

// What a frame of a full table takes of all threads, and so of the drawing where there is no graphics processor: every
// one drawn anew, or as they come while a button flashes.
void DrawnFrame(benchmark::State& argState) {
    const bool isFlashing = argState.range(0) == 1;
    HeadlessRun run;
    TableStage::Build(TheStage().Root()).savedGame = played_game::Until(IsLateAndTheHumansTurn);
    run.StepSeconds(10.0);
    KRTUIManager::instance->DismissAllViewsImmediately();
    run.StepSeconds(2.0);
    if (isFlashing) TessaronUIManager::gameInstance->SetToolbarButtonFlashing(TessaronToolbarButtons::Play, true);

    const int width = TheScreen().Width(), height = TheScreen().Height();
    const Window window("bench", true);
    Renderer renderer;
    const PictureFrame frame(width, height);
    int drawn = 0;
    const auto show = [&] {
        if (!isFlashing) renderer.Forget();
        if (!renderer.DrawChanges(TheStage(), width, height)) return;
        renderer.Capture();  // waits for the drawing
        ++drawn;
    };
    for (int i = 0; i < 10 || Texture::AreSomeWanted(); ++i) show();
    drawn = 0;
    for (auto unused : argState) {
        run.Step();
        show();
    }
    argState.counters["drawn"] = benchmark::Counter(drawn, benchmark::Counter::kAvgIterations);
}
BENCHMARK(DrawnFrame)->ArgName("flashing")->Arg(0)->Arg(1)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

}  // namespace
