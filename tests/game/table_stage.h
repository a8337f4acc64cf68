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

// The real table with the game's screens and controller, without the rest of the program. Used by tests, benchmarks and
// the gallery. Starts without a game, unless savedGame is set.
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
        saved.SetInt("TutorialDrawDealIndex", hasFinishedLessons ? 99 : 0);
        saved.SetInt("TutorialAllFivesDealIndex", hasFinishedLessons ? 99 : 0);
        MarkTextsReadExcept(saved, "");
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

    // Marks all texts that explain a situation as already shown, except argText.
    static void MarkTextsReadExcept(KRTDictionaryStorage& argSaved, const std::string& argText) {
        for (const char* text :
             {"HighestDouble", "PlaceOnSpinnerBonus", "InitialTileScoring", "ZeroPipValueScoring", "AllFivesScoring",
              "MultiPlacement", "Boneyard", "NoScoringInitialTile", "AlmostWinning", "AlmostLosing"}) {
            argSaved.SetBool(std::string("HintText") + text, argText != text);
        }
    }

    std::string savedGame;  // resumed at the start
    bool hasFinishedLessons = true;
    Action onStarted;               // after the first updates
    Callback<void(float)> onFrame;  // after every frame's updates

protected:
    void Wake() override { TheProgram().SetApplication(this); }

private:
    const KRTAppSteps screens = ScreenSteps();
};

}  // namespace Tessaron
