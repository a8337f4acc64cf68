#include "gallery/gallery.h"
#include "game/event_beside_game.h"
#include "game/played_game.h"
#include "platform/scene/stage.h"
#include "screens/play_menu.h"

// The play menu, above a game.

namespace {

using namespace Tessaron;

void ShowMenu() {
    TessaronUIManager::gameInstance->ShowPlayMenu();
}

// With a badge on the game that can earn it in a weekly event.
void ShowMenuWithEvent() {
    EventBesideGame::Build({.levelsWon = 7});
    ShowMenu();
    TessaronUIManager::gameInstance->PlayMenu()->SetupWeeklyEventsBadgeForId(
        static_cast<int>(TessaronPlayMenuButtons::NewAllFivesGame));
}

gallery::Page::Builder Offers(bool argHasFinishedLessons, void (*argShow)() = &ShowMenu) {
    return [=](Build) {
        TheStage().Root().DestroyChildren();
        TableStage& table = TableStage::Build(TheStage().Root());
        table.savedGame = played_game::Until(played_game::HumanHasTwoPlaces);
        table.hasFinishedLessons = argHasFinishedLessons;
        table.onStarted = argShow;
    };
}

const gallery::Page kPlayMenu("play_menu", Offers(true));
const gallery::Page kEvent("play_menu_event", Offers(true, &ShowMenuWithEvent));
const gallery::Page kSkipLesson("play_menu_lesson", Offers(false));

}  // namespace
