#pragma once

#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/hud_controller.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"

#include <gtest/gtest.h>

#include <optional>
#include <string>

namespace Tessaron {

// Fixture with the game's screens over the real table, in a game that has reached a given moment.
class GameScreenTest : public testing::Test {
protected:
    void Start(played_game::Moment argMoment, const std::string& argDevice = "phone", bool argLandscape = false) {
        run.reset();
        run.emplace(argDevice, argLandscape);
        TableStage::Build(TheStage().Root()).savedGame = played_game::Until(argMoment);
        run->StepSeconds(1.0);
    }
    void Turn(ScreenOrientation argSide) {
        TheScreen().SetOrientation(argSide);
        run->Step(2);
    }

    template <typename Widget>
    void Tap(const Widget& argWidget) {
        run->Tap(UI().GetUiCamera().WorldToScreen(argWidget.GetRect().WorldPoint({0.5f, 0.5f})).XY());
    }

    static TessaronUIManager& UI() { return *TessaronUIManager::gameInstance; }
    static HUDController& Hud() { return *UI().Hud(); }
    static const HUDElements& Shown() { return *Hud().CurrentlyDisplayedElement(); }
    static BoneyardUIController& Picker() { return *UI().BoneyardUI(); }
    static bool IsPickerShowing() { return UI().IsShowingUI<BoneyardUIController>(); }
    static GameModel& Game() { return *GameLogic::instance->activeGameModel; }
    static Player& Human() { return *Game().GetHumanPlayer(); }
    static Player& Opponent() { return *Game().GetAIPlayers().front(); }

    std::optional<HeadlessRun> run;
};

}  // namespace Tessaron
