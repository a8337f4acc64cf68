#include "gallery/gallery.h"
#include "gallery/shortcuts.h"
#include "game/event_beside_game.h"
#include "game/played_game.h"
#include "screens/toolbar_controller.h"

// An event with its map above the table. Its levels are played on the table. The toolbar has buttons that win or lose
// the current deal, and one that advances the clock by a day.

namespace {

using namespace Tessaron;

EventBesideGame& Event() {
    return static_cast<EventBesideGame&>(*QDZWeeklyEventsManager::instance);
}

double daysLater = 0.0;

void PutShortcutsOnToolbar() {
    using gallery::PutOnToolbar;
    PutOnToolbar(QDZToolbarButtonSlot::MidLeft, "disc_back", "Lose", [] { Event().EndDeal(false); });
    PutOnToolbar(QDZToolbarButtonSlot::MidRight, "disc_next", "Win", [] { Event().EndDeal(true); });
    PutOnToolbar(QDZToolbarButtonSlot::FarLeft, "disc_statistics", "A day on", [] { daysLater += 1.0; });
}

// Starts the clock at argUtcNow.
gallery::Page::Builder Map(DateTime argUtcNow, EventBesideGame::Progress argProgress, bool argIsOpen,
                           KRTHandedness argHand = KRTHandedness::Right,
                           played_game::Moment argMoment = played_game::HumanHasChoice) {
    return [=](Build) {
        KRTDateTime::SetClock([=] { return argUtcNow.AddDays(daysLater).AddSeconds(Clock().RealTime()); });
        TheStage().Root().DestroyChildren();
        TableStage& table = TableStage::Build(TheStage().Root());
        table.savedGame = played_game::Until(argMoment);
        table.onStarted = [=] {
            EventBesideGame& events = EventBesideGame::Build(argProgress);
            PutShortcutsOnToolbar();
            TessaronUserSettings::instance.handednessPreference = argHand;
            KRTUIManager::instance->HandleHandednessChanged(argHand);
            KRTUIManager::instance->DismissAllViewsImmediately();
            if (argIsOpen) events.UI().ShowWeeklyEventsPopup();
        };
    };
}

const DateTime kMountain(2026, 1, 21, 9, 33, 50), kWall(2026, 1, 16, 15, 18, 33);
const DateTime kSaturday = DateTime(2026, 1, 24, 23, 59, 57, DateTime::Kind::Local).ToUniversalTime();

const gallery::Page kMap("event_map", Map(kMountain, {.levelsWon = 7}, true));
const gallery::Page kFirst("event_map_first", Map(kMountain, {}, true));
const gallery::Page kBlocked("event_map_blocked", Map(kWall, {.levelsWon = 10, .isBlocked = true}, true));
const gallery::Page kBadge("event_map_badge", Map(kMountain, {.levelsWon = 9}, true));
const gallery::Page kLast("event_map_last", Map(kMountain, {.levelsWon = 14}, true));
const gallery::Page kWeekEnds("event_map_week_ends", Map(kSaturday, {.levelsWon = 7}, true));
const gallery::Page kTable("event_map_table", Map(kMountain, {.levelsWon = 7}, false));
const gallery::Page kLeftHanded("event_map_table_left", Map(kMountain, {.levelsWon = 7}, false, KRTHandedness::Left,
                                                            played_game::HumanMustPass));

}  // namespace
