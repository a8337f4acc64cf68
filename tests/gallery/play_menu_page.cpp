#include "gallery/gallery.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "platform/scene/stage.h"

// What is to be played next, asked over a game.

namespace {

using namespace Tessaron;

gallery::Page::Builder Offers(bool argKnowsTheGame) {
    return [argKnowsTheGame](Build) {
        TheStage().Root().DestroyChildren();
        TableStage& table = TableStage::Build(TheStage().Root());
        table.savedGame = played_game::Until(played_game::HumanHasTwoPlaces);
        table.knowsTheGame = argKnowsTheGame;
        table.onStarted = [] { TessaronUIManager::gameInstance->ShowPlayMenu(); };
    };
}

const gallery::Page kPlayMenu("play_menu", Offers(true));
const gallery::Page kSkipLesson("play_menu_lesson", Offers(false));

}  // namespace
