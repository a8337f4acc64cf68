#include "bench/allocations.h"
#include "game/managers/game_app_manager.h"
#include "main/scenes.h"
#include "platform/files/settings.h"
#include "platform/program/headless_run.h"

#include <benchmark/benchmark.h>

namespace {

using namespace Tessaron;

void StartGame(HeadlessRun& argRun) {
    TheSettings().Set("save.key", "ABCDEFGH");
    OpenGame();
    argRun.StepSeconds(5.0);
}

// The time of the application manager and all other managers in a frame in which nothing happens.
void IdleFrame(benchmark::State& argState) {
    HeadlessRun run;
    StartGame(run);
    MeasureWithAllocations(argState, [] { TessaronAppManager::gameInstance->RunFrame(); });
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

// A save of the whole state, until the file is synced.
void SaveGame(benchmark::State& argState) {
    HeadlessRun run;
    StartGame(run);
    for (auto _ : argState) TessaronAppManager::gameInstance->SaveApplicationState(true, false, true);
}
BENCHMARK(SaveGame)->Unit(benchmark::kMicrosecond);

}  // namespace
