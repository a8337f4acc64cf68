#include "gallery/gallery.h"

#include "features/saga/map_template.h"
#include "features/sample_events.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

// An event beside the game: its map opens over the table, and whoever plays a level has won it. A tap on a level says
// its number.

namespace {

using namespace Tessaron;

// What the clock says at first; it goes on from there.
void SetClock(DateTime argUtcNow) {
    KRTDateTime::SetClock([argUtcNow] { return argUtcNow.AddSeconds(Clock().RealTime()); });
}

class EventBesideGame : public UpdatedComponent {
public:
    void Begin(int argLevelsWon, const std::vector<Ref<Camera>>& argTable) {
        Node& root = TheStage().Root();
        const auto map = AddSagaMap(root, SagaMapDefinitions(), argTable);
        events = &root.AddChild("events").Add<SampleEventsManager>(
            [&](SampleEventsManager& argEvents) { argEvents.sagaMap = map; });
        KRTDictionaryStorage saved;
        saved.SetInt("WeeklyEventDealsCompleted", argLevelsWon);
        saved.SetInt("DealsInCurrentlyWeeklyEvent", 15);
        saved.SetString("EventBadgeLevels", "5,10,15");
        saved.SetString("EventDecorationLevels", "7,9");
        saved.SetInt("BlockerTimerState", argLevelsWon == 10 ? 1 : 0);
        saved.SetDateTime("BlockerUnblockTime", KRTDateTime::Now().Date().AddDays(1));
        saved.SetLong("WeeklyEventRefresh", KRTDateTime::Now().Date().AddDays(7).Ticks());
        saved.SetLong("TutorialEndDate", KRTDateTime::Now().Ticks());
        events->LoadMyData(saved);
        events->DoFirstUpdate();
        events->AssignNextDealObjective();
    }
    void Open() {
        screen = events->SagaMap()->CreateScreen();
        Listen(screen->onButtonClicked, [this](QDZSagaMapButton argButton) {
            if (argButton == QDZSagaMapButton::Play) Play();
        });
        KRTUIManager::instance->ShowView(screen);
        screen->SetSagaMapLevelMarkerToLevel(events->HighestUnlockedLevel());
        NameButton();
    }

    Ref<Node> button;  // on the table

protected:
    void Update() override {
        if (!events) return;
        button->SetActive(!screen);
        const float seconds = Clock().RealDelta();
        events->DoUpdate({seconds, seconds});
        if (screen)
            screen->UpdateTimeLeftLabel(static_cast<int>(events->ApproxSecondsToRefreshTime()),
                                        events->GetTimeLeftString(true, false));
    }

private:
    void NameButton() {
        const int level = events->HighestUnlockedLevel();
        const bool isBlocked = events->SagaMap()->IsLevelBlocked(level);
        screen->UpdatePlayButtonText(
            isBlocked ? LocStringExtentions::Get(LocKey::QDZ_WEEKLY_EVENTS_PLAY_BUTTON_WATCH_AD_TO_UNLOCK)
                      : LocStringExtentions::Format(LocKey::QDZ_WEEKLY_EVENTS_PLAY_LEVEL_X, level),
            isBlocked);
        screen->SetPlayButtonEnabled(true, true);
    }
    void Play() {
        QDZISagaMap& map = *events->SagaMap();
        if (map.IsLevelBlocked(events->HighestUnlockedLevel())) {
            map.UnblockLevel({this, &EventBesideGame::NameButton});
            return;
        }
        events->Play(true);
        screen->SetSagaMapLevelMarkerToLevel(events->HighestUnlockedLevel() - 1);
        ShowWay();
    }
    void ShowWay() {
        QDZISagaMap& map = *events->SagaMap();
        map.SetUnlockNextLevelTransitionInProgress(true);
        screen->SetSagaMapToLevel(events->HighestUnlockedLevel() - 1, true, true);
        map.ShowPathToHighestLevelLocked();
        screen->SetPlayButtonEnabled(false, false);
        map.TransitionFromLastLevelToCurrentLevel({this, [this] {
                                                       QDZStandardUIManager::QdzInstance()->EnableInput();
                                                       NameButton();
                                                   }});
    }

    Ref<SampleEventsManager> events;
    Ref<QDZISagaMapScreen> screen;
};

gallery::Page::Builder Map(DateTime argUtcNow, int argLevelsWon) {
    return [=](Build) {
        SetClock(argUtcNow);
        TheStage().Root().DestroyChildren();
        TableStage& table = TableStage::Build(TheStage().Root());
        table.savedGame = played_game::Until(played_game::HumanHasChoice);
        table.onStarted = [=] {
            std::vector<Ref<Camera>> cameras;
            for (const char* name : {"feltCamera", "tableCamera", "overlayCamera"})
                cameras.push_back(TheStage().Root().Find("table/" + std::string(name))->Get<Camera>());
            cameras.push_back(TheStage().Root().Find("backgroundCamera")->Get<Camera>());
            auto& beside = TheStage().Root().AddChild("beside").Add<EventBesideGame>();
            beside.Begin(argLevelsWon, cameras);
            beside.button =
                &kit::DiscButton(Build(KRTUIManager::instance->GetUiRoot()), "event",
                                 Pinned(Pin::Left, {kit::kDiscSize, kit::kDiscSize}, {40.0f, 0.0f}), "disc_badges")
                     .GetNode();
            beside.button->Get<Button>()->onClick.Add([&beside] { beside.Open(); });
            KRTUIManager::instance->DismissAllViewsImmediately();
            beside.Open();
        };
    };
}

const gallery::Page kMap("event_map", Map(DateTime(2026, 1, 21, 9, 33, 50), 7));
const gallery::Page kBlocked("event_map_blocked", Map(DateTime(2026, 1, 16, 15, 18, 33), 10));

}  // namespace
