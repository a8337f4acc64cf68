#pragma once

#include "game/managers/game_app_manager.h"
#include "game/managers/user_settings.h"
#include "main/scenes.h"
#include "platform/device/screen.h"
#include "platform/files/settings.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"
#include "screens/help_popup.h"
#include "screens/standard_ui_manager.h"
#include "services/privacy/consent_popups.h"

#include <gtest/gtest.h>

#include <chrono>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace Tessaron {

// The whole game on a device, as a player starts, closes and starts it again.
class GameTest : public testing::Test {
protected:
    GameTest() {
        Set("save.key", "ABCDEFGH");
        for (const char* key : {"analytics.treasureDataKey", "support.apiKey", "support.domainName", "support.appID"}) {
            Set(key, "a key");
        }
        Set("program.opensAddressesWith", "");
        Set("servers.address", "http://127.0.0.1:1");  // where nobody answers
    }
    ~GameTest() override {
        run.reset();  // saves once more
        for (const std::string& name : changedSettings) TheSettings().Set(name, "");
    }

    // Set before the start that is to know of it.
    void Set(const std::string& argName, const std::string& argValue) {
        TheSettings().Set(argName, argValue);
        changedSettings.push_back(argName);
    }

    void Start(const std::string& argDevice = "phone", bool argLandscape = false) {
        run.reset();
        run.emplace(argDevice, argLandscape);
        Open();
    }
    void Restart() {
        run->Restart();
        Open();
    }
    // Stops in the frame in which everything has been loaded.
    void RestartUntilLoaded() {
        run->Restart();
        OpenUntilLoaded();
    }

    // Lets frames go by until servers on this machine have done what a test waits for. False after a few seconds.
    template <typename Test>
    bool StepUntil(Test argIsDone) {
        for (int frames = 0; frames < 2000 && !argIsDone(); ++frames) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            run->Step();
        }
        return argIsDone();
    }

    virtual void Prepare() {}  // before each start: what else is to stand on the stage

    static TessaronAppManager& App() { return *TessaronAppManager::gameInstance; }
    static QDZStandardUIManager& UI() { return *QDZStandardUIManager::QdzInstance(); }

    // The message box in front; null for none.
    static const QDZMessageBoxElements* Message() {
        QDZMessageBoxController* box = UI().GetShowingUI<QDZMessageBoxController>();
        return box ? box->CurrentlyDisplayedElement() : nullptr;
    }
    void Press(const Ref<KRTTMPButton>& argButton) {
        run->Tap(UI().GetUiCamera().WorldToScreen(argButton->GetRect().WorldPoint({0.5f, 0.5f})).XY());
        run->StepSeconds(0.6);
    }

    // What is asked before the game is there; null for nothing.
    static QDZUserDataRightsPopup* Consent() {
        const Node* loading = TheStage().SceneRoot("loading");
        return loading ? loading->GetInChildren<QDZUserDataRightsPopup>() : nullptr;
    }
    void TouchConsent(Vec3 argWorldPoint) {
        run->Tap(TheStage().SceneRoot("loading")->GetInChildren<Camera>()->WorldToScreen(argWorldPoint).XY());
        run->Step();
    }
    void AnswerConsent(const Ref<KRTTMPButton>& argButton) {
        TouchConsent(argButton->GetRect().WorldPoint({0.5f, 0.5f}));
    }

    std::optional<HeadlessRun> run;

private:
    void Open() {
        OpenUntilLoaded();
        run->StepSeconds(3.0);  // until the loading screen has gone
        ReadHelp();
    }
    // Whoever has never played has to turn its pages before the first game is dealt.
    void ReadHelp() {
        auto* help = UI().GetShowingUI<QDZFTUEHelpController>();
        if (!help) return;
        help->ShowPage(help->GetPageCount() - 1);
        Press(help->CurrentlyDisplayedElement()->parts.closeButton);
        run->StepSeconds(3.0);  // until the tiles are dealt
    }
    void OpenUntilLoaded() {
        TessaronUserSettings::instance = TessaronUserSettings();  // as in a new process
        Prepare();
        OpenGame();
        const auto isLoaded = [] { return TessaronAppManager::gameInstance && App().FirstUpdatePerformed(); };
        for (int frames = 0; !isLoaded(); ++frames) {
            ASSERT_LT(frames, 180);
            run->Step();
            if (Consent()) AnswerConsent(Consent()->parts.rightButton);
        }
    }

    std::vector<std::string> changedSettings;
};

}  // namespace Tessaron
