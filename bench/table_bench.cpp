#include "bench/allocations.h"

#include "game/model/attachment_utils.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/paint_order.h"
#include "platform/program/headless_run.h"
#include "tests/game/played_game.h"
#include "tests/game/table_stage.h"

#include <benchmark/benchmark.h>

#include <utility>

namespace {

using namespace Tessaron;

bool IsLateAndTheHumansTurn(const GameModel& argGame) {
    const Player& active = *argGame.GetActivePlayer();
    return argGame.GetBoard().NumTiles() >= 20 && !argGame.IsRoundOver() && active.IsHumanPlayer() &&
           !argGame.GetPossibleMovesForPlayer(active).empty();
}

// The whole screen of a late game, with ghosts and numbers for the tile that is chosen: standing still, or while every
// tile of the board is on its way.
void LateGame(benchmark::State& argState) {
    HeadlessRun run;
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

// The same table while the player thinks: what a frame costs that is like the one on the screen, and how many aren't.
void IdleTable(benchmark::State& argState) {
    HeadlessRun run;
    TableStage::Build(TheStage().Root()).savedGame = played_game::Until(IsLateAndTheHumansTurn);
    run.StepSeconds(10.0);
    KRTUIManager::instance->DismissAllViewsImmediately();
    run.StepSeconds(2.0);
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

}  // namespace
