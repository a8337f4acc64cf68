#include "app/dictionary_storage.h"
#include "features/events/event_prompt.h"
#include "features/sample_events.h"
#include "features/sample_map.h"
#include "localization/loc_key.h"
#include "platform/device/profile.h"
#include "platform/ui/pointer_dispatcher.h"
#include "screens/screen_fixture.h"
#include "support/fixed_time.h"

#include <algorithm>

namespace QDZ {
namespace {

using Node = QDZSagaMapLevelNodeButton::NodeState;

class SagaMapTest : public ScreenTest {
protected:
    QDZSagaMapWorldSpaceController& Open(int argLevels, int argCurrentLevel, int argBlockerDistance = 0) {
        if (!run) Begin();
        sample = &SampleMap::Build(TheStage().Root(), argLevels, argCurrentLevel, argBlockerDistance);
        sample->Configure();
        sample->Show();
        run->Step();
        return *sample->map;
    }
    QDZSagaMapProceduralVerticalScroller& Scroller() const { return sample->map->Scroller(); }
    std::vector<int> Sections() const {
        std::vector<int> indices;
        for (const auto& section : Scroller().SpawnedElements()) indices.push_back(section->CurrentIndex());
        return indices;
    }
    Node StateOf(int argLevel) const { return Scroller().GetNodeForLevel(argLevel)->Button()->CurrentState(); }
    bool IsShown(int argLevel) const {
        const QDZSagaMapLevelNode* node = Scroller().GetNodeForLevel(argLevel);
        return node && node->GetNode().IsActive();
    }
    Vec2 PixelsOfLevel(int argLevel) const {
        return sample->map->GetSagaCameras()[1]
            ->WorldToScreen(Scroller().GetNodeForLevel(argLevel)->GetNode().Position())
            .XY();
    }
    // True if the touch area of a level is completely between the bars of the screen.
    bool IsFreeOfRails(int argLevel) const {
        const auto* screen = ui->GetShowingUI<QDZSagaMapScreenController>();
        const auto edgeOf = [&](const char* argRail, float argEdge) {
            return PixelsOf(*screen->CurrentlyDisplayedElement()->GetNode().Find(argRail)->AsRect(), {0.5f, argEdge}).y;
        };
        const QDZSagaMapLevelNode* node = Scroller().GetNodeForLevel(argLevel);
        if (!node) return false;
        const RectNode& level = node->Button()->GetRect();
        const Camera& camera = *sample->map->GetSagaCameras()[1];
        return camera.WorldToScreen(level.WorldPoint({0.5f, 0.0f})).y > edgeOf("foot", 1.0f) &&
               camera.WorldToScreen(level.WorldPoint({0.5f, 1.0f})).y < edgeOf("header/bar", 0.0f);
    }
    // Returns the height of a level in pixels from the lower edge of the screen. It may be outside of the screen.
    float HeightOfLevel(int argLevel) const { return PixelsOfLevel(argLevel).y; }

    Ref<SampleMap> sample;
};

// --- Sections of the map ---

TEST_F(SagaMapTest, FindsTheSectionOfALevel) {
    Open(1000, 1);
    struct Case {
        int node, section;
    };
    for (const Case& row : {Case{0, 0}, Case{1, 1}, Case{3, 1}, Case{4, 2}, Case{15, 5}, Case{16, 6}, Case{999, 333}}) {
        EXPECT_EQ(Scroller().GetElementIndexBasedOnNodeIndex(row.node), row.section) << "node " << row.node;
        EXPECT_LE(Scroller().GetStartingNodeIndexBasedOnElementIndex(row.section), row.node);
    }
}

TEST_F(SagaMapTest, KeepsOnlyAFewSectionsAroundTheVisibleOne) {
    Open(1000, 1);
    struct Case {
        int section;
        std::vector<int> kept;
    };
    const std::vector<Case> cases{{0, {0, 1, 2, 3, 4}},
                                  {1, {0, 1, 2, 3, 4}},
                                  {3, {0, 1, 2, 3, 4}},
                                  {4, {2, 3, 4, 5, 6}},
                                  {333, {330, 331, 332, 333, 334}}};
    for (const Case& row : cases) {
        Scroller().SetScrollerAtElementIndex(row.section, 0.0f);
        EXPECT_EQ(Sections(), row.kept) << "around " << row.section;
    }
}

TEST_F(SagaMapTest, BuildsNothingUntilItIsShown) {
    Begin();
    sample = &SampleMap::Build(TheStage().Root(), 20, 5, 5);
    sample->Configure();
    sample->map->OnDealCompleted(6, {});
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_TRUE(Sections().empty());
    EXPECT_TRUE(sample->map->IsLevelBlocked(6)) << "its state is known nevertheless";
    sample->Show();
    EXPECT_TRUE(IsShown(6));
}

// --- Scrolling ---

TEST_F(SagaMapTest, ScrollsFromEndToEndAndNoFurther) {
    for (const int framesASecond : {30, 60}) {
        run.reset();
        Open(13, 1);
        sample->isDriven = false;
        const auto drag = [&](float argWay) {
            Scroller().OnPointerDown({540.0f, 960.0f});
            for (int frame = 1; frame <= 10; ++frame) {
                Scroller().OnDrag({540.0f, 960.0f + argWay * 0.1f * static_cast<float>(frame)});
                sample->map->DoUpdate({1.0f / static_cast<float>(framesASecond), 0.0f});
            }
            Scroller().OnPointerUp();
            for (int frame = 0; frame < framesASecond; ++frame)
                sample->map->DoUpdate({1.0f / static_cast<float>(framesASecond), 0.0f});
        };
        for (int i = 0; i < 12; ++i) drag(-700.0f);
        EXPECT_TRUE(IsShown(13)) << "the last level is visible";
        EXPECT_FALSE(IsShown(14)) << "there is no such level";
        const float top = HeightOfLevel(13);
        EXPECT_GT(top, 400.0f) << framesASecond;
        drag(-700.0f);
        EXPECT_NEAR(HeightOfLevel(13), top, 1.0f) << "the map ends there";

        for (int i = 0; i < 12; ++i) drag(700.0f);
        const float bottom = HeightOfLevel(1);
        EXPECT_TRUE(IsShown(1));
        EXPECT_LT(bottom, 1500.0f) << framesASecond;
        drag(700.0f);
        EXPECT_NEAR(HeightOfLevel(1), bottom, 1.0f) << "the map ends there as well";
    }
}

TEST_F(SagaMapTest, ShowsAllLevelsAfterTheMapHasGrown) {
    Open(8, 8);
    EXPECT_FALSE(IsShown(9));
    sample->config.totalNumLevels = 30;
    sample->map->UpdateSagaMapConfigData(sample->config);
    sample->map->SetSagaMapToLevel(8, true, true);
    for (int level = 5; level <= 11; ++level) EXPECT_TRUE(IsShown(level)) << level;
}

// --- Touches ---

TEST_F(SagaMapTest, ChoosesTheLevelThatIsTapped) {
    Open(20, 5);
    run->Tap(PixelsOfLevel(6));
    EXPECT_EQ(sample->clicked, std::vector<int>{6});
    const Vec2 from = PixelsOfLevel(5);
    run->Drag(from, from + Vec2{0.0f, 200.0f});
    EXPECT_EQ(sample->clicked.size(), 1u) << "a drag does not count as a tap";
    EXPECT_GT(PixelsOfLevel(5).y, from.y + 150.0f) << "a drag scrolls the map";
}

// --- Progress ---

TEST_F(SagaMapTest, ShowsThePlayersProgressOnItsLevels) {
    auto& map = Open(20, 5);
    EXPECT_EQ(StateOf(4), Node::Achieved);
    EXPECT_EQ(StateOf(5), Node::Unlocked);
    EXPECT_EQ(StateOf(6), Node::Locked);
    EXPECT_GT(Scroller().GetNodeForLevel(5)->Button()->GetNode().LocalScale().x, 1.0f) << "the current level is larger";

    map.OnDealCompleted(6, {});
    map.SetUnlockNextLevelTransitionInProgress(true);
    map.SetSagaMapToLevel(5, true, true);
    EXPECT_EQ(StateOf(6), Node::Locked) << "locked until the path reaches it";
    bool isOver = false;
    map.TransitionFromLastLevelToCurrentLevel([&] { isOver = true; });
    run->StepSeconds(4.0);
    EXPECT_TRUE(isOver);
    EXPECT_EQ(StateOf(5), Node::Achieved);
    EXPECT_EQ(StateOf(6), Node::Unlocked);
    ui->EnableInput();
}

TEST_F(SagaMapTest, ShowsLongLevelNumbersInASmallerFont) {
    Begin();
    QDZSagaMapState state;
    state.definitions = std::make_shared<QDZSagaMapDefinitions>();
    auto& number = TheStage().Root().AddChild("number").Add<Label>(Label::Parts{.size = 40.0f});
    auto& level =
        TheStage().Root().AddChild("level").Add<QDZSagaMapLevelNode>(QDZSagaMapLevelNode::Parts{.numberText = &number});
    level.Init(state);
    for (const auto& [index, size] : {std::pair{998, 40.0f}, {999, 30.0f}, {998, 40.0f}}) {
        level.SetLevelData(index);
        EXPECT_EQ(number.LargestSize(), size) << number.Text();
    }
}

// --- Blockers ---

TEST_F(SagaMapTest, PlacesBlockersAtRegularDistances) {
    using Mode = QDZSagaMapDefinitions::BlockerExclusionMode;
    struct Case {
        int current;
        Mode mode;
        std::vector<QDZSagaMapDefinitions::BlockerExcludeRange> excluded;
        int blocked;
    };
    Open(10, 1, 5);
    for (const Case& row :
         {Case{1, Mode::NextLevel, {}, 6}, Case{5, Mode::NextLevel, {}, 6}, Case{6, Mode::NextLevel, {}, -1},
          Case{1, Mode::NextLevel, {{6, 8}}, 9}, Case{1, Mode::SkipPosition, {{6, 8}}, -1},
          Case{1, Mode::NextLevel, {{9, 10}, {6, 8}}, 9}}) {
        sample->definitions->blockerExclusionMode = row.mode;
        sample->definitions->excludedBlockerLevels = row.excluded;
        sample->map->UpdateSagaMapCurrentLevel(row.current);
        sample->map->UpdateBlockedLevel(false);
        EXPECT_EQ(sample->map->GetBlockerLevel(), row.blocked) << "at level " << row.current;
    }
}

TEST_F(SagaMapTest, UnblocksALevelOnTimeEvenAfterARestart) {
    FixedTime time(DateTime(2026, 3, 4, 20, 0, 0));
    const DateTime midnight = KRTDateTime::Now().AddHours(4);
    KRTDictionaryStorage saved;
    {
        auto& map = Open(20, 5, 5);
        map.OnDealCompleted(6, midnight);
        EXPECT_TRUE(map.IsLevelBlocked(6));
        map.SaveMyData(saved);
    }
    run.reset();
    Begin();
    sample = &SampleMap::Build(TheStage().Root(), 20, 6, 5);
    sample->map->LoadMyData(saved);
    sample->Configure();
    sample->Show();
    run->StepSeconds(0.5);
    EXPECT_TRUE(sample->map->IsLevelBlocked(6));
    EXPECT_EQ(Scroller().LevelBlocker()->GetNode().GetInChildren<Label>()->Text(), "04:00:00");

    time.now = time.now.AddHours(5);
    run->StepSeconds(2.0);
    EXPECT_FALSE(sample->map->IsLevelBlocked(6));
    EXPECT_EQ(sample->map->GetBlockerLevel(), 11) << "the next blocker";
}

// --- The screen of the map ---

TEST_F(SagaMapTest, ShowsTheTableAgainWhenItsScreenIsClosed) {
    Begin();
    Camera& table = TheStage().Root().AddChild("table").Add<Camera>(Camera::Parts{.isMain = true});
    sample = &SampleMap::Build(TheStage().Root(), 20, 5, 0, {&table});
    sample->Configure();
    const auto screen = sample->map->CreateScreen();
    ui->ShowView(screen);
    Settle();
    EXPECT_FALSE(table.IsActiveAndEnabled());
    EXPECT_TRUE(IsShown(5));
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_TRUE(IsShown(5));
    EXPECT_FALSE(table.IsActiveAndEnabled());
    run->PressBack();
    Settle();
    EXPECT_TRUE(table.IsActiveAndEnabled());
    EXPECT_FALSE(sample->map->GetNode().IsActive());
    EXPECT_FALSE(screen);
}

TEST_F(SagaMapTest, KeepsTheCurrentLevelClearOfTheBars) {
    for (const char* device : {"phone", "tablet"}) {
        for (const int level : {1, 2, 4, 12, 20}) {
            Begin(device);
            TheDevice().insetTop = 96.0f;
            TheDevice().insetBottom = 72.0f;
            sample = &SampleMap::Build(TheStage().Root(), 20, level);
            sample->Configure();
            ui->ShowView(sample->map->CreateScreen());
            Settle();
            for (const ScreenOrientation side :
                 {ScreenOrientation::LandscapeLeft, ScreenOrientation::Portrait, ScreenOrientation::LandscapeRight}) {
                Turn(side);
                EXPECT_TRUE(IsFreeOfRails(level)) << level << " on a " << device;
            }
        }
    }
}

TEST_F(SagaMapTest, KeepsItsScrollPositionWhenTheScreenIsRotated) {
    Open(100, 1);
    const auto screen = sample->map->CreateScreen();
    ui->ShowView(screen);
    Settle();
    Scroller().SetScrollerAtElementIndex(15, 0.0f);
    Turn(ScreenOrientation::LandscapeLeft);
    Turn(ScreenOrientation::Portrait);
    EXPECT_EQ(Scroller().CurrentElementIndex(), 15);
}

// --- The map of an event ---

class EventMapTest : public SagaMapTest {
protected:
    SampleEventsManager& BeginEvent(int argBlockerDistance = 5) {
        Begin();
        const auto definitions = SagaMapDefinitions();
        definitions->blockerLevelsDistance = argBlockerDistance;
        map = AddSagaMap(TheStage().Root(), definitions, {});
        auto& events = TheStage().Root().AddChild("events").Add<SampleEventsManager>(
            [this](SampleEventsManager& argEvents) { argEvents.sagaMap = map; });
        events.Begin();
        return events;
    }

    const FixedTime time{DateTime(2026, 3, 4, 10, 0, 0)};
    Ref<QDZSagaMapWorldSpaceController> map;
};

TEST_F(EventMapTest, ShowsAnEarnedBadgeAndThenUnlocksTheNextLevel) {
    SampleEventsManager& events = BeginEvent();
    for (int level = 1; level <= 3; ++level) events.Play(true);
    const auto type = [&](int argLevel) { return map->GetNodeForLevel(argLevel)->Button()->Type(); };

    events.UI().ShowWeeklyEventSagaMap(true);
    run->StepSeconds(1.0);
    EXPECT_EQ(type(3), QDZSagaMapLevelNode::NodeType::Badge);
    EXPECT_EQ(type(4), QDZSagaMapLevelNode::NodeType::Decoration);
    const auto* badge = ui->GetUiRoot().GetInChildren<QDZSagaMapEarnedBadge>();
    ASSERT_TRUE(badge);
    EXPECT_FALSE(Pointers().IsEnabled()) << "touches are disabled meanwhile";
    EXPECT_EQ(map->GetNodeForLevel(4)->Button()->CurrentState(), Node::Locked);

    run->StepSeconds(2.5);
    EXPECT_FALSE(badge->GetNode().IsActive());
    run->StepSeconds(6.0);
    EXPECT_TRUE(Pointers().IsEnabled());
    EXPECT_EQ(map->GetNodeForLevel(4)->Button()->CurrentState(), Node::Unlocked);
}

TEST_F(EventMapTest, StopsThePathAnimationWhenThePlayerLeaves) {
    for (const double seconds : {0.3, 0.6, 1.0, 1.5, 2.0, 2.5}) {
        SampleEventsManager& events = BeginEvent(4);
        for (int level = 1; level <= 4; ++level) events.Play(true);
        events.UI().ShowWeeklyEventSagaMap(true);
        run->StepSeconds(seconds);
        run->PressBack();
        run->StepSeconds(0.4);
        const auto place = [&] { return map->GetNodeForLevel(5)->GetNode().Position(); };
        events.UI().ShowWeeklyEventSagaMap(false);
        run->Step();
        const Vec3 before = place();
        run->StepSeconds(5.0);
        EXPECT_EQ(place(), before) << "after " << seconds;
        EXPECT_TRUE(map->IsLevelBlocked(5));
        EXPECT_FALSE(ui->GetShowingUI<QDZWeeklyEventsPromptController>()) << "after " << seconds;
        EXPECT_TRUE(Pointers().IsEnabled());
    }
}

TEST_F(EventMapTest, ShowsTheLocationFromNewData) {
    SampleEventsManager& events = BeginEvent();
    events.Play(true);
    {
        auto others = events.weeklyEventsData.eventDefinitions;
        for (QDZWeeklyEventDefinition& event : others) event.locationName = LocKey::QDZ_EVENT_LOCATION_MATTERHORN_TITLE;
        events.weeklyEventsData.eventDefinitions.swap(others);
    }
    events.ReInitializeWeeklyEventObjectivesWithNewData(false);
    EXPECT_EQ(events.DealsCompleted(), 1) << "the progress of the week is kept";
    events.UI().ShowWeeklyEventSagaMap(false);
    Settle();
    EXPECT_EQ(map->GetSagaMapTitle(), "Matterhorn");
}

// --- Scenery ---

TEST_F(SagaMapTest, ShowsTheSameSceneryForASectionEveryTime) {
    Open(1000, 1);
    const auto seen = [&](int argSection) {
        Scroller().SetScrollerAtElementIndex(argSection, 0.0f);
        std::string pictures;
        for (const auto& section : Scroller().SpawnedElements()) {
            if (section->CurrentIndex() != argSection) continue;
            for (const auto* holder : section->Component::GetNode().GetAllInChildren<QDZSagaMapImageHolder>(true))
                pictures += holder->GetNode().IsActiveSelf() ? '1' : '0';
        }
        return pictures;
    };
    const std::string before = seen(7);
    std::vector<std::string> others;
    for (int section = 9; section < 30; section += 2) others.push_back(seen(section));
    EXPECT_EQ(seen(7), before);
    EXPECT_NE(std::ranges::count(others, before), std::ssize(others)) << "other sections look different";
}

}  // namespace
}  // namespace QDZ
