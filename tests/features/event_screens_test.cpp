#include "assets/asset_bundle_asset_loader.h"
#include "features/events/event_prompt.h"
#include "features/sample_events.h"
#include "foundation/digest.h"
#include "localization/loc_key.h"
#include "platform/files/settings.h"
#include "platform/ui/pointer_dispatcher.h"
#include "screens/header_controller.h"
#include "screens/play_menu.h"
#include "screens/screen_fixture.h"
#include "screens/toolbar_controller.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/loop_limit.h"

#include <filesystem>

namespace QDZ {
namespace {

using Badges = QDZWeeklyEventsBadgesScreenElements;

// A map screen that shows nothing and records its calls.
class FakeMapScreen : public KRTMultiLayoutView<KRTMultiLayoutElementBase>, public virtual QDZISagaMapScreen {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;

    void UpdatePlayButtonText(const std::string& argText, bool) override { playText = argText; }
    void SetPlayButtonEnabled(bool argIsEnabled, bool) override { canPlay = argIsEnabled; }
    void UpdateTimeLeftLabel(int, const std::string&) override {}
    void HomeButtonPressed() override { KRTUIManager::instance->DismissView(this); }
    void SetSagaMapToLevel(int argLevel, bool, bool) override { level = argLevel; }
    void SetSagaMapLevelMarkerToLevel(int) override {}
    void AttemptShowBadgeEarnedAnimation(const QDZEarnedBadge& argBadge, Callback<void(bool)> argOnDone) override {
        badge = argBadge;
        onBadgeShown = std::move(argOnDone);
    }
    void ViewWasDismissed() override { GetNode().Destroy(); }

    std::string playText;
    bool canPlay = true;
    int level = 0;
    QDZEarnedBadge badge;
    Callback<void(bool)> onBadgeShown;
};

struct FakeMap : QDZISagaMap, Tracked {
    void Configure(int, const QDZSagaMapWeeklyEventsConfigData&, Callback<void(int)> argOnNodeClicked) override {
        onNodeClicked = std::move(argOnNodeClicked);
    }
    void DoUpdate(KRTTimeVals) override {}
    void UpdateSagaMapConfigData(const QDZSagaMapWeeklyEventsConfigData&) override {}
    void UpdateSagaMapCurrentLevel(int) override {}
    void RefreshScrollerThemedVisuals() override {}
    void OnDealCompleted(int, DateTime argUnblockTime) override { unblockTime = argUnblockTime; }
    void SetUnlockNextLevelTransitionInProgress(bool) override {}
    void ShowPathToHighestLevelLocked() override {}
    void TransitionFromLastLevelToCurrentLevel(Action argOnComplete) override {
        onTransitionCompleted = std::move(argOnComplete);
    }
    bool IsLevelBlocked(int argLevel) const override { return argLevel == blockedLevel; }
    int GetBlockerLevel() const override { return blockedLevel; }
    void UnblockLevel(Action argOnComplete) override {
        blockedLevel = -1;
        argOnComplete();
    }
    int GetBlockerLevelsDistance() const override { return 5; }
    Ref<QDZISagaMapScreen> CreateScreen() override {
        const auto made = KRTUIManager::instance->InstantiateMultiLayoutUI(
            ScreenTemplate<FakeMapScreen>("map", {[](Build argAt, const KRTLayout&) {
                                              return argAt.Add("elements").Attach<KRTMultiLayoutElementBase>({});
                                          }}));
        screen = made;
        return made;
    }
    void UpdateMarkerSprite(std::shared_ptr<const Sprite>) override {}
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

    int blockedLevel = -1;
    DateTime unblockTime;
    Callback<void(int)> onNodeClicked;
    Action onTransitionCompleted;
    Ref<FakeMapScreen> screen;
};

class EventScreensTest : public ScreenTest {
protected:
    EventScreensTest() {
        Begin();
        events = &TheStage().Root().AddChild("events").Add<SampleEventsManager>(
            [this](SampleEventsManager& argEvents) { argEvents.sagaMap = &map; });
        events->Begin();
        run->Step(2);
    }
    ~EventScreensTest() override { KRTAppSessionInfo::instance = {}; }
    QDZWeeklyEventsPromptController* Prompt() const { return ui->GetShowingUI<QDZWeeklyEventsPromptController>(); }
    std::string Title() const {
        return Prompt() ? Prompt()->CurrentlyDisplayedElement()->parts.titleText->Text() : std::string();
    }
    void Press(const Ref<KRTTMPButton>& argButton) {
        argButton->onClick.Trigger();
        run->StepSeconds(1.0);
    }

    FixedTime time{DateTime(2026, 3, 4, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime()};
    FakeMap map;
    Ref<SampleEventsManager> events;
};

TEST_F(EventScreensTest, ShowEachPromptOnce) {
    const auto prompts = [&] {
        return std::array{events->AttemptToShowStartupPrompt(), events->AttemptToShowEndEventPrompt(),
                          events->AttemptToShowWeeklyEventsEndingSoonPopup()};
    };
    EXPECT_EQ(prompts(), (std::array{true, false, false}));
    EXPECT_EQ(Title(), "Welcome to Mount Fuji");
    Press(Prompt()->CurrentlyDisplayedElement()->parts.closeButton);
    EXPECT_FALSE(Prompt());

    time.now = time.now.AddDays(3);
    run->Step(2);
    EXPECT_EQ(prompts(), (std::array{false, false, true}));
    Press(Prompt()->CurrentlyDisplayedElement()->parts.playButton);
    ASSERT_TRUE(map.screen);
    EXPECT_EQ(map.screen->playText, "Play level 1");
    events->Play(true);

    time.now = time.now.AddDays(1);
    run->StepSeconds(2.0);
    EXPECT_EQ(Title(), "Goodbye, Mount Fuji");
    EXPECT_EQ(prompts(), (std::array{false, false, false}));
}

TEST_F(EventScreensTest, AnnounceTheEndOfAnEventEvenWeeksLater) {
    events->Play(true);
    time.now = time.now.AddDays(21);
    for (int starts = 0; starts < 2; ++starts) {
        KRTDictionaryStorage save;
        events->SaveMyData(save);
        events->LoadMyData(save);
        events->DoFirstUpdate();
    }
    EXPECT_TRUE(events->AttemptToShowEndEventPrompt());
    EXPECT_EQ(Title(), "Goodbye, Mount Fuji");
}

TEST_F(EventScreensTest, CanShowTheWelcomePromptOnRequestOfTheGame) {
    const auto prompt = ui->InstantiateMultiLayoutUI(kWeeklyEventsNewEventPromptTemplate);
    int played = 0;
    prompt->SetOnPlayButtonPressed([&] { ++played; });
    ui->ShowView(prompt);
    run->StepSeconds(1.0);
    EXPECT_EQ(Title(), "Welcome to Mount Fuji");
    Press(Prompt()->CurrentlyDisplayedElement()->parts.playButton);
    EXPECT_EQ(played, 1);
    ASSERT_TRUE(Prompt()) << "the game decides when it closes";
    Press(Prompt()->CurrentlyDisplayedElement()->parts.closeButton);
    EXPECT_FALSE(Prompt());
}

TEST_F(EventScreensTest, StartTheNewWeekOnlyWhenNoScreenIsOpen) {
    events->Play(true);
    events->UI().ShowWeeklyEventsBadgeScreen();
    run->StepSeconds(1.0);
    time.now = time.now.AddDays(7);
    run->StepSeconds(1.0);
    EXPECT_EQ(events->DealsCompleted(), 1);
    ui->DismissAllViewsImmediately();
    run->StepSeconds(1.0);
    EXPECT_EQ(events->DealsCompleted(), 0);
}

TEST_F(EventScreensTest, ShowAnEarnedBadgeBeforeThePathToTheNextLevel) {
    for (int i = 0; i < 3; ++i) events->Play(true);
    events->UI().ShowWeeklyEventSagaMap(true);
    EXPECT_EQ(map.screen->badge.levelWon, 3);
    EXPECT_EQ(map.screen->badge.status, QDZWeeklyEventBadgeStatus::FirstBadge);
    EXPECT_FALSE(map.screen->canPlay);
    EXPECT_FALSE(Pointers().IsEnabled());
    map.screen->onBadgeShown(true);
    EXPECT_FALSE(Pointers().IsEnabled());
    map.onTransitionCompleted();
    EXPECT_TRUE(Pointers().IsEnabled());
    EXPECT_TRUE(map.screen->canPlay);
}

TEST_F(EventScreensTest, EnableTouchesIfTheMapClosesDuringAnAnimation) {
    events->Play(true);
    events->UI().ShowWeeklyEventSagaMap(true);
    run->StepSeconds(1.0);
    ui->DismissAllViewsImmediately();
    run->Step(2);
    EXPECT_TRUE(Pointers().IsEnabled());
}

TEST_F(EventScreensTest, ShowAllBadgesAfterTheLastDeal) {
    for (LoopLimit limit; !events->EventCompleted(); limit.Count()) events->Play(true);
    events->UI().ShowWeeklyEventSagaMap(true);
    EXPECT_TRUE(map.screen->badge.eventCompleted);
    map.screen->onBadgeShown(true);
    EXPECT_TRUE(ui->IsShowingUI<QDZWeeklyEventsBadgesScreenController>());
    EXPECT_EQ(map.screen->playText, "All done");
    time.now = time.now.AddDays(3);
    run->Step(2);
    EXPECT_FALSE(events->AttemptToShowWeeklyEventsEndingSoonPopup()) << "all levels are completed";
}

TEST_F(EventScreensTest, OfferAVideoAtABlockedLevel) {
    events->Play(true);
    EXPECT_EQ(map.unblockTime, DateTime(2026, 3, 5));
    map.blockedLevel = 2;
    events->UI().ShowWeeklyEventsPopup();
    EXPECT_EQ(map.screen->playText, "Watch to unlock");
    map.onNodeClicked(1);
    EXPECT_FALSE(Prompt());
    map.onNodeClicked(2);
    EXPECT_EQ(Title(), "Level 2");
    map.blockedLevel = -1;
    map.onNodeClicked(2);
    EXPECT_TRUE(events->isDealInProgress);
}

TEST_F(EventScreensTest, ShowTheBadgesOfEachYearAndMarkThemAsViewed) {
    struct Case {
        int year, badges;
        bool isOlder, isNewer;
    };
    const auto add = [&](DateTime argSunday, QDZWeeklyEventBadgeStatus argBadge) {
        QDZWeeklyEventsWeekArchive week;
        week.startDate = argSunday;
        week.endDate = argSunday.AddDays(7).AddSeconds(-1);
        week.badgeEarnedStatus = argBadge;
        events->Archives().SetDataForWeek(week);
    };
    add({2024, 5, 5}, QDZWeeklyEventBadgeStatus::FirstBadge);
    add({2024, 5, 12}, QDZWeeklyEventBadgeStatus::ThirdBadge);
    add({2025, 6, 1}, QDZWeeklyEventBadgeStatus::NONE);
    events->UI().ShowWeeklyEventsBadgeScreen();
    auto* screen = ui->GetShowingUI<QDZWeeklyEventsBadgesScreenController>();
    const Badges::Parts& parts = screen->CurrentlyDisplayedElement()->parts;
    for (const Case& row : {Case{2026, 0, true, false}, Case{2025, 0, true, true}, Case{2024, 2, false, true}}) {
        EXPECT_EQ(parts.badgeScreenYearText->Text(), std::to_string(row.year));
        int badges = 0;
        for (const auto* tile : parts.badgeScreenTilesContainer->GetAllInChildren<QDZEventBadgeTile>()) {
            badges += tile->GetNode().IsActive();
        }
        EXPECT_EQ(badges, row.badges) << row.year;
        EXPECT_EQ(parts.badgeScreenEmptyContainer->IsActive(), row.badges == 0) << row.year;
        EXPECT_EQ(parts.badgePageLeftArrowButton->IsSetInteractable(), row.isOlder) << row.year;
        EXPECT_EQ(parts.badgePageRightArrowButton->IsSetInteractable(), row.isNewer) << row.year;
        if (row.isOlder) parts.badgePageLeftArrowButton->onClick.Trigger();
    }
    for (const QDZWeeklyEventsWeekArchive& week : events->Archives().GetWeekArchives()) EXPECT_TRUE(week.viewed);
}

TEST_F(EventScreensTest, ShowTheLatestBadgesAfterTheScreenIsRotated) {
    for (int week = 0; week < 30; ++week) {
        QDZWeeklyEventsWeekArchive badge;
        badge.startDate = DateTime(2026, 1, 4).AddDays(7 * week);
        badge.endDate = badge.startDate.AddDays(6);
        badge.badgeEarnedStatus = QDZWeeklyEventBadgeStatus::FirstBadge;
        events->Archives().SetDataForWeek(badge);
    }
    events->UI().ShowWeeklyEventsBadgeScreen();
    Settle();
    auto* screen = ui->GetShowingUI<QDZWeeklyEventsBadgesScreenController>();
    for (const ScreenOrientation side : {ScreenOrientation::LandscapeLeft, ScreenOrientation::Portrait}) {
        screen->ForEachLayout(
            [](Badges& argElements) { argElements.parts.badgeScreenScrollRect->SetVerticalPosition(0.0f); });
        Turn(side);
        EXPECT_FLOAT_EQ(screen->CurrentlyDisplayedElement()->parts.badgeScreenScrollRect->VerticalPosition(), 1.0f);
    }
}

TEST_F(EventScreensTest, LoadPicturesOfAnEventFromAssetBundles) {
    const std::filesystem::path bundle = KRTAssetBundleAssetLoader::GetAssetBundlePathForCurrentPlatform("test_event");
    std::filesystem::create_directories(bundle);
    Bitmap(7, 4).SavePng(bundle / "badge.png");
    QDZWeeklyEventResources event;
    event.badge = "test_event/badge";
    event.grayscaleBadge = "test_event/missing";
    std::weak_ptr<Texture> loaded;
    {
        const std::shared_ptr<const Sprite> badge = event.BadgeTexture();
        ASSERT_TRUE(badge);
        EXPECT_EQ(badge->texture->Width(), 7);
        run->StepSeconds(1.0);
        EXPECT_EQ(event.BadgeTexture(), badge) << "it is loaded only once while it is used";
        loaded = badge->texture;
    }
    run->StepSeconds(1.0);
    EXPECT_TRUE(loaded.expired());
    expected_log::Expect("Unable to load asset (missing) from AssetBundle (test_event)");
    EXPECT_FALSE(event.GrayscaleBadgeTexture());
    std::filesystem::remove_all(bundle);
}

// --- At the table ---

TEST_F(EventScreensTest, OpenTheMapFromTheTableOnlyWhileItsBarsAreEnabled) {
    const auto& parts = events->UI().EventButton()->CurrentlyDisplayedElement()->parts;
    const auto opensMap = [&] {
        Settle();
        Tap(parts.playfieldButton);
        Settle();
        const bool isOpen = map.screen != nullptr;
        ui->DismissAllViewsImmediately();
        return isOpen;
    };
    EXPECT_TRUE(opensMap());
    ui->SetHUDVisible(false);
    EXPECT_FALSE(opensMap());
    EXPECT_FALSE(parts.buttonRoot->IsActive());
    ui->SetHUDVisible(true);
    EXPECT_TRUE(opensMap());
    ui->SetHUDButtonsInteractable(false);
    EXPECT_FALSE(opensMap());
    ui->SetHUDButtonsInteractable(true);
    EXPECT_TRUE(opensMap());
    for (LoopLimit limit; !events->EventCompleted(); limit.Count()) events->Play(true);
    EXPECT_FALSE(opensMap());
}

TEST_F(EventScreensTest, AnnounceTheFirstPlayableEventToNewPlayers) {
    time.now = time.now.AddDays(2);  // a Friday
    KRTDictionaryStorage nothing;
    KRTAppSessionInfo::Begin();
    KRTAppSessionInfo::instance.LoadMyData(nothing, nullptr, nullptr);
    events->LoadMyData(nothing);
    events->DoFirstUpdate();
    Settle();
    const auto& parts = events->UI().EventButton()->CurrentlyDisplayedElement()->parts;
    const auto badgeOf = [](const QDZWeeklyEventDefinition* argEvent) {
        return argEvent->eventResources.BadgeTexture();
    };
    EXPECT_NE(badgeOf(events->GetNextEventDefinition()), badgeOf(events->GetCurrentEventDefinition()));
    EXPECT_EQ(parts.badgeWidget->parts.badgeImage->GetSprite(), badgeOf(events->GetNextEventDefinition()));
    Tap(parts.playfieldButton);
    Settle();
    EXPECT_EQ(Title(), "Coming soon");
}

TEST_F(EventScreensTest, MoveTheEventButtonWithTheToolbarOnlyInPortrait) {
    const auto height = [&] {
        return events->UI().EventButton()->CurrentlyDisplayedElement()->parts.groupContainer->AnchoredPosition().y;
    };
    const float up = height();
    EXPECT_FLOAT_EQ(up, ui->GetToolbarTop());
    ui->ToggleToolbar();
    run->StepSeconds(0.1);
    const float onTheWay = height();
    EXPECT_LT(onTheWay, up);
    ui->ToggleToolbar();
    run->Step();
    EXPECT_NEAR(height(), onTheWay, up * 0.1f) << "it reverses from its current position";
    Settle();
    EXPECT_FLOAT_EQ(height(), up);
    ui->ToggleToolbar();
    Settle();
    EXPECT_EQ(height(), 0.0f);

    Turn(ScreenOrientation::LandscapeLeft);
    const float lying = height();
    EXPECT_GT(lying, 0.0f);
    ui->ToggleToolbar();
    Settle();
    EXPECT_EQ(height(), lying);
}

TEST_F(EventScreensTest, MarkThePlayMenuWhileABadgeCanBeEarned) {
    QDZPlayMenuController& menu = *ui->PlayMenu();
    const auto shows = [&] {
        menu.ConfigureWithButtons({{1, LocKey::QDZ_PLAY, nullptr}, {2, LocKey::QDZ_PLAY_NOW, nullptr}});
        menu.SetupWeeklyEventsBadgeForId(2);
        const QDZPlayMenuElements& shown = *menu.CurrentlyDisplayedElement();
        EXPECT_FALSE(shown.GetButton(1)->IsWeeklyEventBadgeShowing());
        return shown.GetButton(2)->IsWeeklyEventBadgeShowing();
    };
    EXPECT_TRUE(shows());
    for (LoopLimit limit; !events->EventCompleted(); limit.Count()) events->Play(true);
    EXPECT_FALSE(shows());
}

TEST_F(EventScreensTest, HideTheToolbarIfTheObjectiveNeedsItsRoom) {
    events->hasRoomForOneBar = true;
    events->DealNextWeeklyEventsGame();
    run->Step(2);
    EXPECT_FALSE(ui->Toolbar()->IsToolbarShowing());
    events->Finish(false);
    run->Step(2);
    EXPECT_TRUE(ui->Toolbar()->IsToolbarShowing());
}

// --- Objectives ---

struct OutOfReach : SampleStat {
    OutOfReach() : SampleStat("none") {}
    bool CanBeAchievedThisDeal() const override { return false; }
};

TEST_F(EventScreensTest, OfferAFailedDealAgainAndThenAnEasierOne) {
    events->DealNextWeeklyEventsGame();
    events->CurrentGoal()->stats.push_back(std::make_unique<OutOfReach>());
    const auto box = [&] { return ui->GetShowingUI<QDZMessageBoxController>()->CurrentlyDisplayedElement()->parts; };
    struct Case {
        const char *outOfReach, *failed, *button;
        int hundred;  // of the next deal; easy ones have numbers from 301
    };
    for (const Case& row : {Case{"You can take moves back or try again.", "try again?", "Try again", 1},
                            Case{"try a different deal?", "try a different deal?", "New deal", 3}}) {
        events->EvaluateDealObjective(nullptr);
        Settle();
        EXPECT_TRUE(box().mainText->Text().starts_with("Win within 24 moves\nThis goal is out of reach now."));
        EXPECT_TRUE(box().mainText->Text().ends_with(row.outOfReach)) << box().mainText->Text();
        Press(box().button2);

        events->isDealInProgress = false;
        events->UI().ShowWeeklyEventDealObjectiveFailedPopup();
        Settle();
        EXPECT_TRUE(box().mainText->Text().ends_with(row.failed)) << box().mainText->Text();
        EXPECT_EQ(box().button1->label->Text(), row.button);
        Press(box().button1);
        EXPECT_TRUE(events->isDealInProgress);
        EXPECT_EQ(events->GetCurrentDealNumber() / 100, row.hundred);
    }
}

TEST_F(EventScreensTest, MoveTheObjectiveIntoTheHeaderAndReserveRoom) {
    const float before = ui->Header()->GetTopPanelSize();
    events->DealNextWeeklyEventsGame();
    QDZObjectiveHeaderController& header = *events->UI().ObjectiveHeader();
    EXPECT_GT(ui->Header()->GetTopPanelSize(), before);
    const RectNode& strip = *header.CurrentlyDisplayedElement()->parts.objectiveContainer;
    const Vec2 place = strip.AnchoredPosition();
    header.PlayObjectiveIntroAnimation();
    struct Case {
        float until;
        bool isAcross, isAtItsPlace;
    };
    float now = 0.0f;
    for (const Case& row : {Case{0.0f, false, false}, Case{2.0f, true, false}, Case{3.6f, true, true}}) {
        run->StepSeconds(row.until - std::exchange(now, row.until));
        EXPECT_EQ(std::abs(strip.AnchoredPosition().x) < 1.0f, row.isAcross) << row.until;
        EXPECT_EQ(std::abs(strip.AnchoredPosition().y - place.y) < 1.0f, row.isAtItsPlace) << row.until;
    }
    run->StepSeconds(1.5);
    EXPECT_FALSE(header.IsAnimating());
    events->Finish(true);
    run->Step(2);
    EXPECT_FLOAT_EQ(ui->Header()->GetTopPanelSize(), before);
}

TEST_F(EventScreensTest, CallBackOncePerCelebrationOfAnObjective) {
    events->DealNextWeeklyEventsGame();
    QDZObjectiveHeaderController& header = *events->UI().ObjectiveHeader();
    int first = 0, second = 0;
    header.PlayObjectiveIntroAnimation();
    run->StepSeconds(1.0);
    header.PlayObjectiveCompleteAnimation([&] { ++first; });
    run->StepSeconds(1.0);
    header.PlayObjectiveCompleteAnimation([&] { ++second; });
    EXPECT_EQ(first, 1) << "the callback of an interrupted animation is still called";
    run->StepSeconds(6.0);
    EXPECT_EQ(first + second, 2);
    EXPECT_FALSE(header.GetNode().GetInChildren<KRTBackgroundDimmer>(true)->IsVisible());
    header.PlayObjectiveCompleteAnimation([] {});
    header.PlayObjectiveIntroAnimation();
    EXPECT_TRUE(header.CurrentlyDisplayedElement()->parts.objectiveContainer->IsActive())
        << "the next deal has begun during a celebration";
}

TEST_F(EventScreensTest, FormatProgressAsConfiguredForTheObjective) {
    struct Case {
        const char* display;
        int target, value;
        const char* text;
    };
    for (const Case& row : {Case{"stat", 10, 3, "3/10"}, Case{"stat", 0, 3, "3"}, Case{"time", 60, 25, "0:35"},
                            Case{"time", 60, 99, "0:00"}, Case{"description", 10, 3, ""}}) {
        QDZObjectiveGoal goal;
        auto stat = std::make_unique<QDZGoalStatInt>();
        stat->useStatProgress = true;
        stat->backingLogicalOp.storedRhs = row.target;
        stat->SetPendingValue(row.value);
        goal.stats.push_back(std::move(stat));
        EXPECT_EQ(QDZObjectiveHeaderDisplayBaseSO::Find(row.display)->GetProgressText(goal), row.text) << row.display;
    }
}

TEST_F(EventScreensTest, RestoreBadgesOnlyFromSignedLinks) {
    struct Case {
        const char *salt, *code, *hash;
        int badges;
        const char* error = nullptr;
    };
    for (const Case& row : {Case{"", "3", "eccbc87e4b5ce2fe28308fd9f2a7baf3", 0, "does not match"},
                            Case{"00112233445566", "3", "3AC3A49A001833EF3B5FB9723B7A88E5", 0, "does not match"},
                            Case{"00112233445566", "3", "3ac3a49a001833ef3b5fb9723b7a88e5", 3}}) {
        TheSettings().Set("restore.badgesSalt", row.salt);
        if (row.error) expected_log::Expect(row.error);
        events->AttemptBadgeCollectionRestoreFromUrl(row.code, row.hash);
        EXPECT_EQ(events->Archives().GetNumBadgesEarned(), row.badges);
    }
    // There are no badges from before the first event.
    events->AttemptBadgeCollectionRestoreFromUrl("1000", KRTUtil::CalcMD5("100000112233445566"));
    EXPECT_EQ(events->Archives().OldestYearOnRecord(), DateTime(2022, 1, 2));
    TheSettings().Set("restore.badgesSalt", "");
}

}  // namespace
}  // namespace QDZ
