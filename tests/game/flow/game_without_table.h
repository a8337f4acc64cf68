#pragma once

#include "app/dictionary_storage.h"
#include "app/timer_manager.h"
#include "game/flow/game_logic.h"
#include "game/managers/bot_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/user_settings.h"
#include "game/model/serialization_extensions.h"
#include "support/expected_log.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace Tessaron {

// The game's controller with its bots, but nothing to look at.
class GameWithoutTable : public FreshStage {
protected:
    GameWithoutTable() : managers(root.AddChild("managers")) {
        KRTDictionaryStorage nothing;
        TessaronUserSettings::instance.LoadMyData(nothing);
        managers.Add<KRTTimerManager>();
        managers.Add<TessaronLeaguesManager>().LoadMyData(nothing);
        managers.Add<BotManager>();
    }
    ~GameWithoutTable() override { ResetStage(); }

    // As a start of the program with what it has saved.
    void Start(KRTDictionaryStorage& argSaved) {
        if (GameLogic::instance) GameLogic::instance->DestroyComponent();
        managers.Add<GameLogic>();
        Logic().LoadMyData(argSaved);
        Logic().DoFirstUpdate();
    }
    void Start() {
        KRTDictionaryStorage nothing;
        Start(nothing);
    }
    // For whoever has learnt the game.
    void StartWithoutLessons() {
        KRTDictionaryStorage saved;
        saved.SetBool("HasGameEverBeenDealt", true);
        saved.SetInt("TutorialDrawDealIndex", 99);
        saved.SetInt("TutorialAllFivesDealIndex", 99);
        Start(saved);
    }
    void Restart() {
        KRTDictionaryStorage saved;
        Logic().SaveMyData(saved);
        Start(saved);
    }

    static GameLogic& Logic() { return *GameLogic::instance; }
    static GameModel& Game() { return *Logic().activeGameModel; }
    static bool IsHumansTurn() { return Logic().ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn; }

    void Wait(float argSeconds) {
        KRTTimerManager::instance->DoUpdate({argSeconds, argSeconds});
        Logic().DoUpdate({argSeconds, argSeconds});
    }

    // The first of everything, as long as the turn lasts.
    void PlayHumansTurn() {
        while (Logic().ShouldBoneyardUIBeShown()) Logic().DrawRandomTileFromBoneyard(*Game().GetActivePlayer());
        if (!IsHumansTurn()) return;  // the draw has ended the round
        const std::vector<Move> moves = Game().GetPossibleMovesForPlayer(*Game().GetActivePlayer());
        if (moves.empty()) return Logic().ForfeitTurn();
        EXPECT_TRUE(Logic().PerformMove(*Game().GetActivePlayer(), moves.front()));
    }

    // One step of whoever is on. False when the game is over.
    bool GoOn() {
        if (!Logic().IsGameInProgress()) return false;
        if (IsHumansTurn()) {
            PlayHumansTurn();
        } else if (Game().IsRoundOver()) {
            Wait(0.1f);   // the table is still
            Wait(10.0f);  // and has been looked at
            Logic().StartNewRound();
        } else {
            Wait(0.1f);
        }
        return true;
    }

    Node& managers;
};

}  // namespace Tessaron
