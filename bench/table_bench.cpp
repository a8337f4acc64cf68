#include "bench/allocations.h"

#include "game/model/attachment_utils.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/paint_order.h"
#include "platform/program/headless_run.h"
#include "tests/game/table_stage.h"

#include <benchmark/benchmark.h>

namespace {

using namespace Tessaron;

constexpr int kLateGame = 20;  // tiles on the board

// Plays until the board is full, and stops in the human's turn.
void PlayUntilLate(HeadlessRun& argRun) {
    GameLogic& logic = *GameLogic::instance;
    for (int seed = 1;; ++seed) {
        logic.DealGame(GameConfig(GameType::AllFives, PlayerCount::Two, 1000, seed));
        const GameModel& game = *logic.activeGameModel;
        while (!game.IsRoundOver()) {
            argRun.Step();
            if (logic.ActiveTurnState() != GameLogic::TurnState::PlayerActiveTurn) continue;
            if (!AnimationManager::instance->IsTableStill()) continue;
            Player& human = *game.GetHumanPlayer();
            if (logic.ShouldBoneyardUIBeShown()) {
                logic.DrawRandomTileFromBoneyard(human);
            } else if (logic.ShouldPassButtonBeShown()) {
                logic.ForfeitTurn();
            } else if (game.GetBoard().NumTiles() >= kLateGame) {
                argRun.StepSeconds(2.0);
                return;
            } else {
                logic.PerformMove(human, game.GetPossibleMovesForPlayer(human).front());
            }
        }
    }
}

// The whole screen of a late game, with ghosts and numbers for the tile that is chosen: standing still, or while every
// tile of the board is on its way.
void LateGame(benchmark::State& argState) {
    HeadlessRun run;
    TableStage::Build(TheStage().Root());
    run.Step();
    KRTUIManager::instance->DismissAllViewsImmediately();
    PlayUntilLate(run);
    const GameModel& game = *GameLogic::instance->activeGameModel;
    TileModel* tile = game.GetPossibleMovesForPlayer(*game.GetHumanPlayer()).front().tileToPlace;
    GameView::instance->HandleTileSelected(*tile,
                                           AttachmentUtils::GetTargetableAttachmentsOnBoard(tile, game.GetBoard()));
    if (argState.range(0) == 1) {
        TileAnimationTweenData& timing = AnimationManager::instance->animationsParameters.relayout;
        timing.position.duration = timing.rotation.duration = timing.scale.duration = 1e6f;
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
    const long before = Allocations();
    for (auto _ : argState) runFrame();
    argState.counters["allocations"] =
        benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
    argState.counters["draw calls"] = list.DrawCallCount();
    argState.counters["tiles on board"] = game.GetBoard().NumTiles();
}
BENCHMARK(LateGame)->ArgName("moving")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
