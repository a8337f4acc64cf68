#include "features/sample_events.h"
#include "gallery/gallery.h"
#include "gallery/shortcuts.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "screens/toolbar_controller.h"

// The objective of an event's deal, above a running game. The toolbar counts moves and plays the animations.

namespace {

using namespace Tessaron;

SampleEventsManager& Events() {
    return static_cast<SampleEventsManager&>(*QDZWeeklyEventsManager::instance);
}

void CountMove() {
    ++SampleGame::counted["moves"];
    Events().EvaluateDealObjective(nullptr);
}

void Start() {
    SampleEventsManager& events = TheStage().Root().AddChild("events").Add<SampleEventsManager>();
    events.Begin();
    events.DealNextWeeklyEventsGame();
    for (int move = 0; move < 3; ++move) CountMove();

    using gallery::PutOnToolbar;
    PutOnToolbar(QDZToolbarButtonSlot::FarLeft, "disc_play", "Begin",
                 [] { Events().UI().ObjectiveHeader()->PlayObjectiveIntroAnimation(); });
    PutOnToolbar(QDZToolbarButtonSlot::MidLeft, "disc_next", "Move", CountMove);
    PutOnToolbar(QDZToolbarButtonSlot::MidRight, "disc_goals", "Reach",
                 [] { Events().UI().ObjectiveHeader()->PlayObjectiveCompleteAnimation(nullptr); });
}

const gallery::Page kObjective("event_objective", [](Build) {
    TheStage().Root().DestroyChildren();
    TableStage& table = TableStage::Build(TheStage().Root());
    table.savedGame = played_game::Until(played_game::HumanHasChoice);
    table.onStarted = Start;
});

}  // namespace
