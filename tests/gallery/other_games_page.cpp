#include "gallery/gallery.h"

#include "game/event_beside_game.h"
#include "game/played_game.h"
#include "platform/files/settings.h"
#include "platform/scene/stage.h"
#include "screens/results_screen.h"
#include "services/ads/settings_ad_services.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/net/networking_manager.h"
#include "support/wait_until.h"
#include "tools/servers/servers.h"

// Other games of the publisher, as recommended by its servers.

namespace {

using namespace Tessaron;

// Builds the table, then shows the games. The servers run in this process.
gallery::Page::Builder With(void (*argShow)(TessaronUIManager&)) {
    return [argShow](Build) {
        static const Servers servers;
        TheSettings().Set("servers.address", servers.Address());
        TheSettings().Set("remote.CpxEndpointUrl", servers.Address() + "/promotions?language=[appLanguage]");
        Node& root = TheStage().Root();
        root.DestroyChildren();
        root.Add<KRTSettingsAdServices>();
        root.Add<KRTNetworkingManager>();
        root.Add<QDZCrossPromoManager>();
        TableStage& table = TableStage::Build(root);
        table.savedGame = played_game::Until(played_game::HumanHasTwoPlaces);
        table.onStarted = [argShow] {
            QDZCrossPromoManager& promotions = *QDZCrossPromoManager::instance;
            promotions.Initialize("");
            const std::string& last = promotions.settings.crossPromoAdTags.back();
            WaitUntil([&] { return promotions.IsCrossPromoAdReady(last); });
            // Waits until the screen has its size.
            KRTTimerManager::instance->StartFrameTimer(
                5, [argShow](KRTTimerBase&) { argShow(*TessaronUIManager::gameInstance); });
        };
    };
}

const gallery::Page kTray("games_tray", With([](TessaronUIManager& argUI) { argUI.ShowCrossPromoTrayIfAble(); }));

const gallery::Page kTrayAndEvent("games_tray_event", With([](TessaronUIManager& argUI) {
                                      EventBesideGame::Build({.levelsWon = 7});
                                      argUI.ShowCrossPromoTrayIfAble();
                                  }));

const gallery::Page kStrip("results_games", With([](TessaronUIManager& argUI) {
                               QDZCrossPromoResultScreenTray& strip = *argUI.ResultsScreenCrossPromoTray();
                               strip.AttachCrossPromoTray();
                               strip.UpdateTrayOpenedPosition(true);
                               strip.OpenCrossPromoTray();
                           }));

// Phones in landscape have another layout for these results.
const gallery::Page kResults("standard_results_games", With([](TessaronUIManager& argUI) {
                                 const auto results = argUI.InstantiateMultiLayoutUI(kResultsBesideGamesTemplate);
                                 results->SetHeaderText("Well played");
                                 results->SetSubHeaderText("It took you four rounds", false);
                                 results->SetResultIcon(QDZResultIcons::Crown);
                                 results->InsertTableEntries({"You",
                                                              "Best",
                                                              {{"Score", "150", "150", true},
                                                               {"Rounds", "4", "3", false, 12},
                                                               {"Rounds won", "3", "3"}}});
                                 results->SetupLeaderboardButton("Best players", nullptr);
                                 results->SetupButtonOne("Close", [results] { results->Dismiss(); });
                                 results->SetupButtonTwo("Next", nullptr);
                                 argUI.ShowView(results);
                             }));

// The promotion is taken from the servers' last reply, which DoFirstUpdate loads.
const gallery::Page kBurst("burst", With([](TessaronUIManager&) {
                               QDZCrossPromoManager& promotions = *QDZCrossPromoManager::instance;
                               promotions.DoFirstUpdate();
                               promotions.DisplayBurstPromotionForDate(KRTDateTime::Now());
                           }));

}  // namespace
