#include "gallery/gallery.h"

#include "app/thread_manager.h"
#include "game/managers/game_statistics.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "platform/scene/stage.h"
#include "screens/sample_data_rights.h"
#include "screens/sample_support.h"

// The menus with lists, above a game that has just started.

namespace {

using namespace Tessaron;

void CountSomeGames() {
    const GameModel& game = *GameLogic::ActiveGame();
    TessaronStatistics& statistics = TessaronStatistics::instance;
    for (int i = 0; i < 77; ++i) {
        statistics.UpdateRoundCompleteStatistics(game);
        if (i % 13 < 5)
            statistics.UpdateGameLostStatistics(game);
        else
            statistics.UpdateGameWonStatistics({game});
    }
}

gallery::Page::Builder Opens(void (TessaronUIManager::*argShow)()) {
    return [argShow](Build) {
        TheStage().Root().DestroyChildren();
        TableStage& table = TableStage::Build(TheStage().Root());
        table.savedGame = played_game::Until(played_game::HumanCanGoOut);
        table.onStarted = [argShow] {
            CountSomeGames();
            (TessaronUIManager::gameInstance.Get()->*argShow)();
        };
    };
}

const gallery::Page kSettings("settings", Opens(&TessaronUIManager::ShowSettingsMenu));
const gallery::Page kSettingsEnd("settings_end", [](Build argAt) {
    Opens (&TessaronUIManager::ShowSettingsMenu)(argAt);
    const SampleSupport support(true);
    Node& managers = TheStage().Root().AddChild("support");
    managers.Add<KRTThreadManager>();  // delivers the answer on the main thread
    managers.Add<KRTCustomerServiceManager>();
});
const gallery::Page kStatistics("statistics", Opens(&TessaronUIManager::ShowStatisticsMenu));
const gallery::Page kLegal("legal", Opens(&TessaronUIManager::ShowLegalSettings));
const gallery::Page kMyData("my_data", [](Build argAt) {
    Opens (&TessaronUIManager::ShowUserDataRightsSettings)(argAt);
    TheStage().Root().AddChild("rights").Add<SampleDataRights>(UserDataRightsDesignation::GDPR);
});

}  // namespace
