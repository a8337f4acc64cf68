#include "gallery/gallery.h"

#include "features/saga/map_template.h"
#include "features/sample_events.h"
#include "game/played_game.h"
#include "game/table_stage.h"

// An event beside the game: its map opens over the table, and whoever plays a level has won it.

namespace {

using namespace Tessaron;

// There are no videos here: whoever would watch one has seen it.
class UIWithoutVideos : public SampleEventsUI {
public:
    using SampleEventsUI::SampleEventsUI;

    void OnWeeklyEventSagaMapPlayButtonClicked() override {
        if (events.IsCurrentLevelBlocked())
            events.SagaMap()->UnblockLevel(nullptr);
        else
            SampleEventsUI::OnWeeklyEventSagaMapPlayButtonClicked();
    }
    void OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed() override { OnWeeklyEventSagaMapPlayButtonClicked(); }
};

class EventBesideGame : public SampleEventsManager {
public:
    using SampleEventsManager::SampleEventsManager;

    void Load(int argLevelsWon, bool argIsBlocked) {
        KRTDictionaryStorage saved;
        saved.SetInt("WeeklyEventDealsCompleted", argLevelsWon);
        saved.SetInt("DealsInCurrentlyWeeklyEvent", 15);
        saved.SetString("EventBadgeLevels", "5,10,15");
        saved.SetString("EventDecorationLevels", "7,9");
        saved.SetInt("BlockerTimerState", argIsBlocked ? 1 : 0);
        saved.SetDateTime("BlockerUnblockTime", KRTDateTime::Now().Date().AddDays(1));
        saved.SetLong("WeeklyEventRefresh", KRTDateTime::Now().Date().AddDays(7).Ticks());
        saved.SetLong("TutorialEndDate", KRTDateTime::Now().Ticks());
        saved.SetBool("DelayStartHasPassed", true);
        LoadMyData(saved);
        DoFirstUpdate();
        AssignNextDealObjective();
        AskForUpdates(true);
    }

protected:
    std::unique_ptr<QDZWeeklyEventsUI> CreateUI() override { return std::make_unique<UIWithoutVideos>(*this); }
    void DealWeeklyEventGame() override {
        SampleEventsManager::DealWeeklyEventGame();
        Finish(true);
        KRTUIManager::instance->FinishCurrOutTweener();
        UI().ShowWeeklyEventSagaMap(true);
    }
};

std::vector<Ref<Camera>> CamerasOfTable() {
    std::vector<Ref<Camera>> cameras;
    for (const char* name : {"table/feltCamera", "table/tableCamera", "table/overlayCamera", "backgroundCamera"})
        cameras.push_back(TheStage().Root().Find(name)->Get<Camera>());
    return cameras;
}

// The clock goes on from this time.
gallery::Page::Builder Map(DateTime argUtcNow, int argLevelsWon, bool argIsOpen, bool argIsBlocked = false) {
    return [=](Build) {
        KRTDateTime::SetClock([=] { return argUtcNow.AddSeconds(Clock().RealTime()); });
        Node& root = TheStage().Root();
        root.DestroyChildren();
        TableStage& table = TableStage::Build(root);
        table.savedGame = played_game::Until(played_game::HumanHasChoice);
        table.onStarted = [=, &root] {
            const auto map = AddSagaMap(root, SagaMapDefinitions(), CamerasOfTable());
            auto& events = root.AddChild("events").Add<EventBesideGame>(
                [&](SampleEventsManager& argEvents) { argEvents.sagaMap = map; });
            events.Load(argLevelsWon, argIsBlocked);
            KRTUIManager::instance->DismissAllViewsImmediately();
            if (argIsOpen) events.UI().ShowWeeklyEventsPopup();
        };
    };
}

const DateTime kMountain(2026, 1, 21, 9, 33, 50), kWall(2026, 1, 16, 15, 18, 33);

const gallery::Page kMap("event_map", Map(kMountain, 7, true));
const gallery::Page kBlocked("event_map_blocked", Map(kWall, 10, true, true));
const gallery::Page kBadge("event_map_badge", Map(kMountain, 9, true));
const gallery::Page kLast("event_map_last", Map(kMountain, 14, true));
const gallery::Page kTable("event_map_table", Map(kMountain, 7, false));

}  // namespace
