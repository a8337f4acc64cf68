#include "bench/allocations.h"

#include "game/model/attachment_utils.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/framebuffer.h"
#include "platform/draw/paint_order.h"
#include "platform/draw/renderer.h"
#include "platform/draw/texture.h"
#include "platform/program/headless_run.h"
#include "platform/program/window.h"
#include "tests/game/played_game.h"
#include "tests/game/table_stage.h"

#include <benchmark/benchmark.h>

#include <limits>
#include <utility>

namespace {

using namespace Tessaron;

bool IsLateAndTheHumansTurn(const GameModel& argGame) {
    const Player& active = *argGame.GetActivePlayer();
    return argGame.GetBoard().NumTiles() >= 20 && !argGame.IsRoundOver() && active.IsHumanPlayer() &&
           !argGame.GetPossibleMovesForPlayer(active).empty();
}

// The whole screen late in a game, with ghosts and numbers for the selected tile. With "moving", every tile of the
// board is in motion.
void LateGame(benchmark::State& argState) {
    HeadlessRun run;
    run.framesLeft = std::numeric_limits<int>::max();
    TableStage::Build(TheStage().Root()).savedGame = played_game::Until(IsLateAndTheHumansTurn);
    run.StepSeconds(2.0);
    KRTUIManager::instance->DismissAllViewsImmediately();
    const GameModel& game = *GameLogic::instance->activeGameModel;
    TileModel* tile = game.GetPossibleMovesForPlayer(*game.GetHumanPlayer()).front().tileToPlace;
    GameView::instance->HandleTileSelected(*tile,
                                           AttachmentUtils::GetTargetableAttachmentsOnBoard(tile, game.GetBoard()));
    if (argState.range(0) == 1) {
        TileAnimationTweenData& timing = AnimationManager::instance->animationsParameters.relayout;
        timing.positionTweenData.duration = timing.rotationTweenData.duration = timing.scaleTweenData.duration = 1e6f;
        TilePlacementResult pan;
        pan.panAmount = {2, 0};
        Playfield::instance->GetBoardView().AnimatePreAdjustBoneyardDraw(pan);
    }

    DrawList list;
    PaintOrder order;
    const auto runFrame = [&] {
        run.Step();
        list.Clear(TheScreen().Width(), TheScreen().Height());
        order.Paint(TheStage(), list);
    };
    for (int i = 0; i < 10; ++i) runFrame();
    MeasureWithAllocations(argState, runFrame);
    argState.counters["draw calls"] = list.DrawCallCount();
    argState.counters["tiles on board"] = game.GetBoard().NumTiles();
}
BENCHMARK(LateGame)->ArgName("moving")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// Builds the same table, and waits until all animations have ended.
void LayLateGame(HeadlessRun& argRun) {
    argRun.framesLeft = std::numeric_limits<int>::max();
    TableStage::Build(TheStage().Root()).savedGame = played_game::Until(IsLateAndTheHumansTurn);
    argRun.StepSeconds(10.0);
    KRTUIManager::instance->DismissAllViewsImmediately();
    argRun.StepSeconds(2.0);
}

// The time of a frame while the player thinks. The counter is the share of frames that differ from the one on the
// screen.
void IdleTable(benchmark::State& argState) {
    HeadlessRun run;
    LayLateGame(run);
    DrawList list, shown;
    PaintOrder order;
    int painted = 0;
    for (auto unused : argState) {
        run.Step();
        list.Clear(TheScreen().Width(), TheScreen().Height());
        order.Paint(TheStage(), list);
        if (list.IsLike(shown)) continue;
        std::swap(list, shown);
        ++painted;
    }
    argState.counters["painted"] = benchmark::Counter(painted, benchmark::Counter::kAvgIterations);
}
BENCHMARK(IdleTable)->Unit(benchmark::kMicrosecond);

// The processor time of all threads for a frame of a full table. Without a graphics processor, this includes the
// drawing. Every frame is drawn completely or, with "flashing", only if a flashing button has changed it.
void DrawnFrame(benchmark::State& argState) {
    const bool isFlashing = argState.range(0) == 1;
    HeadlessRun run;
    LayLateGame(run);
    if (isFlashing) TessaronUIManager::gameInstance->SetToolbarButtonFlashing(TessaronToolbarButtons::Play, true);

    const int width = TheScreen().Width(), height = TheScreen().Height();
    const Window window("bench");
    Renderer renderer;
    const Framebuffer frame(width, height);
    int drawn = 0;
    const auto show = [&] {
        if (!isFlashing) renderer.Invalidate();
        if (!renderer.DrawChanges(TheStage(), width, height)) return;
        renderer.Capture();  // waits for the drawing
        ++drawn;
    };
    for (int i = 0; i < 10 || Texture::HasPendingUploads(); ++i) show();
    drawn = 0;
    for (auto unused : argState) {
        run.Step();
        show();
    }
    argState.counters["drawn"] = benchmark::Counter(drawn, benchmark::Counter::kAvgIterations);
}
BENCHMARK(DrawnFrame)->ArgName("flashing")->Arg(0)->Arg(1)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

}  // namespace
