#pragma once

#include "app/app_screen_manager.h"
#include "app/dictionary_storage.h"
#include "app/timer_manager.h"
#include "game/animations/animation_manager.h"
#include "game/flow/game_logic.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/bot_manager.h"
#include "game/managers/game_input_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/user_settings.h"
#include "game/view/table.h"
#include "platform/base/clock.h"
#include "platform/input/input.h"
#include "platform/program/program.h"
#include "tween/tween_manager.h"
#include "ui/screen_steps.h"

#include <algorithm>
#include <string>

namespace Tessaron {

// The real table with its game screen and the game's controller, without what is around a game: for tests, measurements
// and the gallery. No game is dealt yet when it has started.
class TableStage : public Component, public Application {
public:
    static TableStage& Build(Node& argRoot) {
        RegisterGameTemplates();
        KRTDictionaryStorage nothing;
        TessaronUserSettings::instance.LoadMyData(nothing);
        TessaronUserSettings::instance.isTileHighlightingEnabled = true;
        Node& managers = argRoot.AddChild("managers");
        managers.Add<KRTTimerManager>();
        managers.Add<KRTAppScreenManager>();
        managers.Add<TessaronInputManager>();
        managers.Add<KRTTweenManager>();
        AddTable(argRoot);
        managers.Add<TessaronUIManager>(AddGameUIRoot(argRoot));
        managers.Add<TessaronLeaguesManager>().LoadMyData(nothing);
        managers.Add<BotManager>();
        managers.Add<GameLogic>();
        return managers.Add<TableStage>();
    }

    void StartApplication() override {
        KRTDictionaryStorage saved;
        saved.SetBool("HasGameEverBeenDealt", true);
        saved.SetInt("TutorialDrawDealIndex", knowsTheGame ? 99 : 0);
        saved.SetInt("TutorialAllFivesDealIndex", knowsTheGame ? 99 : 0);
        KnowTextsBut(saved, "");
        saved.SetString("GameState", savedGame);
        GameLogic::instance->LoadMyData(saved);
        for (const KRTAppSteps::Start& step : screens.firstUpdate) step.run();
        GameLogic::instance->DoFirstUpdate();
        if (onStarted) onStarted();
    }
    void RunFrame() override {
        const float seconds = Clock().RealDelta();
        const KRTTimeVals time{std::min(seconds, 0.2f), seconds};
        for (const KRTAppSteps::Frame& step : screens.frame) step.run(time);
        GameLogic::instance->DoUpdate(time);
        AnimationManager::instance->DoUpdate(time);
        if (TheInput().WentDown(Key::Back)) KRTUIManager::instance->OnAndroidBackButtonPressed();
        if (onFrame) onFrame(time.deltaGameTime);
    }

    // Has read what is explained once, but for one text.
    static void KnowTextsBut(KRTDictionaryStorage& argSaved, const std::string& argText) {
        for (const char* text :
             {"HighestDouble", "PlaceOnSpinnerBonus", "InitialTileScoring", "ZeroPipValueScoring", "AllFivesScoring",
              "MultiPlacement", "Boneyard", "NoScoringInitialTile", "AlmostWinning", "AlmostLosing"}) {
            argSaved.SetBool(std::string("HintText") + text, argText != text);
        }
    }

    std::string savedGame;          // goes on from there
    bool knowsTheGame = true;       // needs no lessons
    Action onStarted;               // after the first updates
    Callback<void(float)> onFrame;  // after every frame's updates

protected:
    void Wake() override { TheProgram().SetApplication(this); }

private:
    const KRTAppSteps screens = ScreenSteps();
};

}  // namespace Tessaron
