#include "game/hud/game_ui_manager.h"
#include "game/managers/game_app_manager.h"
#include "main/scenes.h"
#include "platform/base/clock.h"
#include "platform/files/settings.h"
#include "platform/net/http.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"
#include "services/crosspromo/tray_controller.h"
#include "services/privacy/consent_popups.h"
#include "tools/servers/servers.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <thread>

namespace {

using namespace Tessaron;

constexpr int kFramesUntilTableStands = 60;

// Starts the game, and answers the dialog for consent, which appears at the first start.
void Load(HeadlessRun& argRun) {
    OpenGame();
    while (!TessaronAppManager::gameInstance || !TessaronAppManager::gameInstance->FirstUpdatePerformed()) {
        argRun.Step();
        const Node* loading = TheStage().SceneRoot("loading");
        auto* consent = loading ? loading->GetInChildren<QDZUserDataRightsPopup>() : nullptr;
        if (consent) consent->parts.rightButton->Click();
    }
    argRun.Step(kFramesUntilTableStands);
}

// The longest frame while the pictures of other games are loaded, once the table is visible. Without servers it is the
// longest frame of the game itself.
void LoadPicturesOfOtherGames(benchmark::State& argState) {
    const Servers servers;
    const bool hasServers = argState.range(0) != 0;
    TheSettings().Set("services", "local");
    TheSettings().Set("remote.roundsPerAd", "0");
    TheSettings().Set("servers.address", servers.Address());
    TheSettings().Set("remote.CpxEndpointUrl", hasServers ? servers.Address() + "/promotions" : "");
    TheSettings().Set("remote.CpxTrayResults", "true");
    double longest = 0.0;
    for (auto _ : argState) {
        HeadlessRun run;
        Load(run);
        const auto isReady = [] { return TessaronUIManager::gameInstance->CrossPromoTray()->IsTrayReady(); };
        for (int frames = 0; frames < 400 && !(hasServers && isReady()); ++frames) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            const double begin = SecondsSinceBoot();
            run.Step();
            longest = std::max(longest, SecondsSinceBoot() - begin);
        }
    }
    http::Stop();
    TheSettings().Set("services", "none");  // as the other measurements expect it
    argState.counters["longest frame, ms"] = longest * 1000.0;
}
BENCHMARK(LoadPicturesOfOtherGames)->Arg(0)->Arg(1)->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
