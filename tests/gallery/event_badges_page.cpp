#include "gallery/gallery.h"

#include "features/sample_events.h"
#include "screens/screen_stage.h"
#include "ui/kit.h"

namespace {

using namespace QDZ;

// Adds half a year of weeks, the last two of which are new, and one from 100 weeks ago, so that earlier years can be
// opened, too.
void Start() {
    SampleEventsManager& events = TheStage().Root().AddChild("events").Add<SampleEventsManager>();
    events.Begin();
    for (int week = 26; week > 0; --week) {
        QDZWeeklyEventsWeekArchive archive;
        archive.startDate = events.CurrentEventStartDate().AddDays(-7 * (week - 1));
        archive.endDate = archive.startDate.AddDays(7).AddSeconds(-1);
        archive.definitionId = events.GetWeekIndexForDate(archive.startDate);
        archive.badgeEarnedStatus = static_cast<QDZWeeklyEventBadgeStatus>(1 + week * 4 % 3);
        archive.viewed = week > 2;
        events.Archives().SetDataForWeek(archive);
    }
    QDZWeeklyEventsWeekArchive first;
    first.startDate = events.CurrentEventStartDate().AddDays(-7 * 100);
    first.endDate = first.startDate.AddDays(7).AddSeconds(-1);
    events.Archives().SetDataForWeek(first);
    events.UI().ShowWeeklyEventsBadgeScreen();
}

const gallery::Page kEventBadges("event_badges", [](Build argAt) {
    ScreenStage::Build(TheStage().Root());
    ScreenStage::onStarted = Start;
    kit::TextButton(argAt, "badges", Center({900.0f, kit::kButtonHeight}), kit::ButtonColor::Blue, "Badges")
        ->onClick.Add([] { SampleEventsManager::instance->UI().ShowWeeklyEventsBadgeScreen(); });
});

}  // namespace
