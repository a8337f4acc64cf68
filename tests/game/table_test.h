#pragma once

#include "game/model/attachment_utils.h"
#include "game/table_stage.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"

#include <gtest/gtest.h>

#include <optional>
#include <string>

namespace Tessaron {

// Fixture for games on the real table, on any device.
class TableTest : public testing::Test {
protected:
    void Start(const std::string& argDevice = "phone", bool argLandscape = false) {
        run.reset();
        run.emplace(argDevice, argLandscape);
        TableStage::Build(TheStage().Root());
        run->Step();
        KRTUIManager::instance->DismissAllViewsImmediately();
    }
    static void Deal(GameType argType = GameType::AllFives, int argSeed = 7) {
        Logic().DealGame(GameConfig(argType, PlayerCount::Two, 100, argSeed));
    }
    void TurnWindow() {  // takes effect when the new size has been stable for a moment
        auto& size = run->Surface().size;
        std::swap(size.width, size.height);
    }

    static GameLogic& Logic() { return *GameLogic::instance; }
    static GameModel& Game() { return *Logic().activeGameModel; }
    static Player& Human() { return *Game().GetHumanPlayer(); }
    static GameView& Table() { return *GameView::instance; }
    static const PlayfieldSizes& Sizes() { return Playfield::instance->playfieldCalculator.Sizes(); }
    static TileView& View(const TileModel& argTile) { return *Table().GetTileViewForModel(argTile); }

    // Draws, passes or plays the first possible move. Returns false if it is not the human player's turn.
    static bool PlayForHuman() {
        if (!Game().GetHumanPlayer() || Logic().ActiveTurnState() != GameLogic::TurnState::PlayerActiveTurn)
            return false;
        if (Logic().ShouldBoneyardUIBeShown()) {
            Logic().DrawRandomTileFromBoneyard(Human());
        } else if (Logic().ShouldPassButtonBeShown()) {
            Logic().ForfeitTurn();
        } else {
            Logic().PerformMove(Human(), Game().GetPossibleMovesForPlayer(Human()).front());
        }
        return true;
    }

    std::optional<HeadlessRun> run;
};

}  // namespace Tessaron
