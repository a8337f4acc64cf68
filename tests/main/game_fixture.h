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

// Starts, closes and restarts the whole game on a device, as a player does.
class GameTest : public testing::Test {
protected:
    GameTest() {
        Set("save.key", "ABCDEFGH");
        for (const char* key : {"analytics.treasureDataKey", "support.apiKey", "support.domainName", "support.appID"}) {
            Set(key, "a key");
        }
        Set("program.opensAddressesWith", "");
        Set("servers.address", "http://127.0.0.1:1");  // no server runs there
    }
    ~GameTest() override {
        run.reset();  // closing the game saves it
        for (const std::string& name : changedSettings) TheSettings().Set(name, "");
    }

    // Changes a setting until the end of the test. Must be called before the start at which the game reads it.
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
    // Returns in the frame in which everything has been loaded.
    void RestartUntilLoaded() {
        run->Restart();
        OpenUntilLoaded();
    }

    // Runs frames until argIsDone returns true, for work on other threads such as that of local servers. Returns false
    // if that takes more than a few seconds.
    template <typename Test>
    bool StepUntil(Test argIsDone) {
        for (int frames = 0; frames < 2000 && !argIsDone(); ++frames) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            run->Step();
        }
        return argIsDone();
    }

    virtual void Prepare() {}  // called before each start, for example to add nodes to the stage

    static TessaronAppManager& App() { return *TessaronAppManager::gameInstance; }
    static QDZStandardUIManager& UI() { return *QDZStandardUIManager::QdzInstance(); }

    // Returns the visible message box, or null.
    static const QDZMessageBoxElements* Message() {
        QDZMessageBoxController* box = UI().GetShowingUI<QDZMessageBoxController>();
        return box ? box->CurrentlyDisplayedElement() : nullptr;
    }
    void Press(const Ref<KRTTMPButton>& argButton) {
        run->Tap(UI().GetUiCamera().WorldToScreen(argButton->GetRect().WorldPoint({0.5f, 0.5f})).XY());
        run->StepSeconds(0.6);
    }

    // Returns the consent dialog in front of the loading screen, or null.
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
        run->StepSeconds(3.0);  // until the loading screen has disappeared
        ReadHelp();
    }
    // New players have to read the help to its last page before the first game is dealt.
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
