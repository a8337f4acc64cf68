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
#include "support/loop_limit.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace Tessaron {

// Fixture with the game's controller and its bots, without a table or screens.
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

    // Replaces the controller by a new one that loads argSaved, like a start of the program.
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
    // For a player who has completed all lessons.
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

    // Draws while the human player must, then plays the first possible move or passes.
    void PlayHumansTurn() {
        for (LoopLimit limit; Logic().ShouldBoneyardUIBeShown(); limit.Count())
            Logic().DrawRandomTileFromBoneyard(*Game().GetActivePlayer());
        if (!IsHumansTurn()) return;  // the draw has ended the round
        const std::vector<Move> moves = Game().GetPossibleMovesForPlayer(*Game().GetActivePlayer());
        if (moves.empty()) return Logic().ForfeitTurn();
        EXPECT_TRUE(Logic().PerformMove(*Game().GetActivePlayer(), moves.front()));
    }

    // Advances the game by one step. Returns false if the game has ended.
    bool PlayStep() {
        steps.Count();
        if (!Logic().IsGameInProgress()) return false;
        if (IsHumansTurn()) {
            PlayHumansTurn();
        } else if (Game().IsRoundOver()) {
            Wait(0.1f);   // starts the sequence at the end of the round
            Wait(10.0f);  // completes it
            Logic().StartNewRound();
        } else {
            Wait(0.1f);
        }
        return true;
    }

    Node& managers;

private:
    LoopLimit steps{100'000};
};

}  // namespace Tessaron
