#include "assets/asset_bundle_asset_loader.h"
#include "features/challenge/screens/challenge_screen.h"
#include "features/challenge/screens/trophy_room.h"
#include "features/challenge/screens/victory_sequences.h"
#include "features/sample_challenge.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "screens/message_box_controller.h"
#include "screens/screen_fixture.h"
#include "services/notifications/notification_manager.h"
#include "support/fixed_time.h"

#include <filesystem>

namespace QDZ {
namespace {

using Status = QDZDailyChallengeDayStatus;

class ChallengeScreensTest : public ScreenTest {
protected:
    void Start(const std::string& argDevice = "phone", bool argLandscape = false) {
        Begin(argDevice, argLandscape);
        challenge = &TheStage().Root().AddChild("challenge").Add<SampleChallengeManager>();
        challenge->Init(challenge->clock);
        challenge->DoFirstUpdate();
        challenge->hasViewedDailyChallengeMenu = true;
    }
    void Crown(DateTime argFirst, int argDays, Status argStatus = Status::CompletedOnTime) {
        for (int day = 0; day < argDays; ++day) {
            challenge->Archives().SetStatusForDay(argFirst.AddDays(day), argStatus);
        }
    }
    void ShowCalendar() {
        calendar = ui->InstantiateMultiLayoutUI(kDailyChallengeTemplate);
        ui->ShowView(calendar);
        Settle();
    }
    const QDZDailyChallengeElements::Parts& Shown() const { return calendar->CurrentlyDisplayedElement()->parts; }
    void TapDay(int argDay) {
        run->Tap(PixelsOf(Shown().calendar->GetDayIconForDate(DateTime(2026, 8, argDay)).GetRect()));
    }
    std::string Message() const {
        auto* box = ui->GetShowingUI<QDZMessageBoxController>();
        return box ? box->CurrentlyDisplayedElement()->parts.mainText->Text() : "";
    }

    FixedTime time{DateTime(2026, 8, 14, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime()};
    Ref<SampleChallengeManager> challenge;
    Ref<QDZDailyChallengeController> calendar;
};

TEST_F(ChallengeScreensTest, SelectOnlyPlayableDays) {
    Start();
    Crown(DateTime(2026, 8, 2), 1, Status::CompletedLate);
    Crown(DateTime(2026, 8, 3), 1);
    ShowCalendar();
    DateTime played;
    calendar->onPlayButtonPressed = [&](DateTime argDay) { played = argDay; };
    struct Case {
        int tapped, chosen;
        const char *state, *button;
    };
    for (const Case& row : {Case{14, 14, "Not solved yet", "Play"}, Case{22, 14, "Not solved yet", "Play"},
                            Case{2, 2, "Solved", "Deal again"}, Case{3, 3, "Solved", "Deal again"},
                            Case{21, 21, "Not solved yet", "Play"}}) {
        TapDay(row.tapped);
        EXPECT_EQ(calendar->SelectedDay(), DateTime(2026, 8, row.chosen));
        EXPECT_EQ(Shown().solvedStateLabel->Text(), row.state) << row.tapped;
        EXPECT_EQ(Shown().playButton->label->Text(), row.button) << row.tapped;
    }
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_FALSE(Shown().playButton->IsActiveAndEnabled()) << "future days have their own button";
    Tap(Shown().starButton);
    EXPECT_EQ(played, DateTime(2026, 8, 21));
}

TEST_F(ChallengeScreensTest, KeepThePlayButtonVisibleInWindowsOfAnyShape) {
    Start();
    ShowCalendar();
    for (const MemorySurface::Size window : {MemorySurface::Size{1000, 1000}, {960, 1350}, {1920, 1050}}) {
        run->Surface().size = window;
        run->StepSeconds(0.5);
        const Rect screen{0.0f, 0.0f, static_cast<float>(window.width), static_cast<float>(window.height)};
        const RectNode& button = Shown().playButton->GetRect();
        EXPECT_TRUE(screen.Contains(PixelsOf(button, {0.0f, 0.0f})) && screen.Contains(PixelsOf(button, {1.0f, 1.0f})))
            << window.width << " x " << window.height;
    }
}

TEST_F(ChallengeScreensTest, ChangeTheMonthOncePerSwipe) {
    Start();
    ShowCalendar();
    std::vector<DateTime> months;
    calendar->onMonthSelected += {&*calendar, [&](DateTime argMonth) { months.push_back(argMonth); }};
    const Vec2 middle = PixelsOf(Shown().calendar->GetRect());
    const auto swipe = [&](Vec2 argWay) {
        run->Drag(middle - argWay / 2.0f, middle + argWay / 2.0f);
        Settle();
    };
    swipe({100.0f, 800.0f});
    EXPECT_TRUE(months.empty()) << "a vertical swipe does nothing";
    swipe({800.0f, 100.0f});
    EXPECT_EQ(months, std::vector{DateTime(2026, 7, 1)});
    EXPECT_EQ(Shown().headerLabel->Text(), "July");
    swipe({800.0f, 0.0f});
    EXPECT_EQ(Message(), "There are no challenges before this month.");
    EXPECT_EQ(months.size(), 1u);
}

TEST_F(ChallengeScreensTest, ShowHelpAtTheFirstVisitAndAWarningLater) {
    Start();
    time.now = time.now.AddDays(10);
    Crown(DateTime(2026, 8, 1), 9);
    challenge->hasViewedDailyChallengeMenu = false;
    calendar = ui->InstantiateMultiLayoutUI(kDailyChallengeTemplate);
    int helped = 0;
    calendar->delOnHelpButtonPressed = [&] { ++helped; };
    for (const bool isFirst : {true, false}) {
        ui->ShowView(calendar);
        Settle();
        EXPECT_EQ(helped, 1);
        EXPECT_EQ(Message().empty(), isFirst);
        ui->DismissAllViewsImmediately();
    }
}

TEST_F(ChallengeScreensTest, DisableRefusedRemindersUntilThePlayerOpensThePhoneSettings) {
    Start();
    TheSettings().Set("services", "local");
    TheSettings().Set("device.allowsReminders", "false");
    phone::StartServices();
    TheStage().Root().AddChild("notifications").Add<KRTNotificationManager>();
    ShowCalendar();
    Tap(Shown().notificationsToggle);
    run->StepSeconds(2.0);
    EXPECT_FALSE(Shown().notificationsToggle->IsOn());
    EXPECT_FALSE(challenge->NotificationsEnabled());
    Tap(ui->GetShowingUI<QDZMessageBoxController>()->CurrentlyDisplayedElement()->parts.button2);
    EXPECT_TRUE(Shown().notificationsToggle->IsOn());
    EXPECT_TRUE(challenge->NotificationsEnabled());
    TheSettings().Set("services", "");
    TheSettings().Set("device.allowsReminders", "true");
}

TEST_F(ChallengeScreensTest, LoadPicturesFromTheBundleOfTheGame) {
    Start();
    const std::filesystem::path bundle = KRTAssetBundleAssetLoader::GetAssetBundlePathForCurrentPlatform("test_days");
    std::filesystem::create_directories(bundle);
    for (const int width : {7, 8, 9}) Bitmap(width, 4).SavePng(bundle / (std::to_string(width) + ".png"));
    challenge->uiImages = {.assetBundleBg = "test_days",
                           .assetDayStatusSolvedImage = "7.png",
                           .assetDayStatusUnsolvedImage = "8.png",
                           .assetDayStatusSolvedJeweledImage = "9.png"};
    const auto picture = Build(ui->GetUiRoot()).Put<RawImage>("picture", Fill());
    const Ref<QDZDailyChallengeSolvedIcon> icon =
        picture.Attach<QDZDailyChallengeSolvedIconRawImage>({.image = picture});
    for (const auto& [status, width] :
         {std::pair{Status::Attempted, 8}, {Status::CompletedLate, 7}, {Status::CompletedOnTime, 9}}) {
        icon->SetStatus({challenge->Today(), status});
        EXPECT_EQ(picture->texture->Width(), width);
    }
    icon->UnloadResources();
    EXPECT_EQ(picture->texture, nullptr);

    challenge->themes = {.assetBundleBg = "test_days", .assetPathBgFormat = "{0}.png"};
    EXPECT_EQ(challenge->themes.LoadBackgroundForMonth(8)->GetAsset()->Width(), 8);

    challenge->trophies.assetBundleName = "test_days";
    challenge->trophies.trophyTextureFormat = "{0}.png";
    const Ref<QDZTrophyViewProxy> trophy = TrophyTemplate(Build(ui->GetUiRoot()), {}, 1.0f);
    const auto pictures = [&] {
        const auto images = trophy->GetNode().GetAllInChildren<Image>();
        return std::ranges::count_if(images, [](const Image* image) { return image->GetOverrideSprite() != nullptr; });
    };
    trophy->LoadTrophy(9, QDZDailyChallengeTrophyType::Gold, true);
    EXPECT_EQ(pictures(), 1) << "the other parts keep their default pictures";
    trophy->UnloadResources();
    EXPECT_EQ(pictures(), 0);
    std::filesystem::remove_all(bundle);
}

TEST_F(ChallengeScreensTest, CreateTrophiesFromTheTemplateOfTheirMonth) {
    Start();
    templates::Register(Template<QDZTrophyMonthView>("test_trophies/8", [](Build argAt) {
        const Build cup = argAt.Add("cup");
        const auto layer = [&]() -> Ref<Image> { return cup.Picture("layer", Fill(), {}); };
        return cup.Attach<QDZTrophyMonthView>({.trophyMain = layer(),
                                               .trophyStand = layer(),
                                               .wreathLeft = layer(),
                                               .wreathRight = layer(),
                                               .crownTop = layer(),
                                               .trophyBG = layer()});
    }));
    challenge->trophies.trophyPrefabFormat = "test_trophies/{0}";
    using Mode = QDZTrophyViewProxy::PlayModeLoadMode;
    struct Case {
        Mode mode;
        const char *atFirst, *afterLoading;
    };
    for (const Case& row : {Case{Mode::Script, "", "domino"}, Case{Mode::LoadConfigOnEnable, "domino", "domino"},
                            Case{Mode::LoadConfigWithCurrentMonthOnEnable, "cup", "domino"}}) {
        const auto trophy = Build(ui->GetUiRoot())
                                .Put<QDZTrophyViewProxy>("trophy", Fill(), {.loadModeType = row.mode, .loadMonth = 9});
        const auto name = [&] {
            const auto* view = trophy.GetNode().GetInChildren<QDZTrophyMonthView>();
            return view ? view->GetNode().Name() : "";
        };
        EXPECT_EQ(name(), row.atFirst);
        trophy->LoadTrophy(7, QDZDailyChallengeTrophyType::Gold, true);
        EXPECT_EQ(name(), row.afterLoading);
    }
}

TEST_F(ChallengeScreensTest, UseTheClockAndTheArchivesOfTheGame) {
    Start();
    struct : KRTITimeProvider {
        DateTime CurrentTime() const override { return now; }
        DateTime now{2026, 10, 1, 9, 0, 0};
    } clock;
    QDZDailyChallengeArchives archives;
    calendar = ui->InstantiateMultiLayoutUI(kDailyChallengeTemplate);
    calendar->Init(KRTUIManager::currentLayout, ui->SupportedLayouts(), clock, archives);
    EXPECT_EQ(calendar->SelectedDay(), DateTime(2026, 8, 14)) << "October cannot be viewed yet";
    EXPECT_TRUE(Shown().calendar->GetDayIconForDate(DateTime(2026, 8, 31)).IsInteractable());
    clock.now = DateTime(2026, 7, 20, 9, 0, 0);
    archives.SetStatusForDay(clock.now, Status::CompletedLate);
    calendar->Init(KRTUIManager::currentLayout, ui->SupportedLayouts(), clock, archives);
    calendar->SelectDay(clock.CurrentTime());
    EXPECT_EQ(Shown().todayLabel->Text(), "Today");
    EXPECT_EQ(Shown().solvedStateLabel->Text(), "Solved");
    const auto room = ui->InstantiateMultiLayoutUI(kTrophyRoomTemplate);
    room->Init(KRTUIManager::currentLayout, ui->SupportedLayouts(), clock, archives);
    EXPECT_EQ(room->Month(), 7);
}

TEST_F(ChallengeScreensTest, ShowTheTrophiesOfEachYear) {
    Start();
    Crown(DateTime(2025, 11, 1), 9);
    Crown(DateTime(2026, 7, 1), 31);
    Crown(DateTime(2026, 8, 1), 9);
    const auto room = ui->InstantiateMultiLayoutUI(kTrophyRoomTemplate);
    ui->ShowView(room);
    Settle();
    const auto& parts = room->CurrentlyDisplayedElement()->parts;
    const Label& next = *parts.selectedTrophyOverview->parts.numberUntilNextText;
    const auto months = [&] {
        return std::ranges::count_if(parts.months, [](const auto& month) { return month->GetNode().IsActive(); });
    };
    EXPECT_EQ(room->Month(), 8);
    EXPECT_EQ(months(), 8);
    EXPECT_EQ(next.Text(), "1 more until bronze");
    EXPECT_FALSE(parts.nextYearButton->IsInteractable());
    room->SelectMonth(7);
    EXPECT_FALSE(next.IsActiveAndEnabled()) << "there is no trophy after gold";
    Tap(parts.previousYearButton);
    EXPECT_EQ(room->Month(), 11);
    EXPECT_EQ(months(), 2);
    EXPECT_EQ(next.Text(), "No trophy");
    EXPECT_FALSE(parts.previousYearButton->IsInteractable());
}

// --- The crown after a won game ---

class ChallengeVictoryTest : public ChallengeScreensTest {
protected:
    void Win(int argCrownsBefore) {
        Crown(DateTime(2026, 8, 1), argCrownsBefore);
        Crown(challenge->Today(), 1);
        overlay = kChallengeVictoryTemplate.Instantiate(ui->GetUiRoot());
        crown = std::make_shared<QDZCrownVictoryAnimationSequence>(overlay, challenge->Today());
        crown->StartSequence([this] { ++completed; });
    }
    std::string Count() const { return overlay->parts.calendar->parts.trophyMeter->parts.crownCountLabel->Text(); }

    Ref<QDZDailyChallengeVictoryAnimation> overlay;
    std::shared_ptr<KRTISequence> crown;
    int completed = 0;
};

TEST_F(ChallengeVictoryTest, CountsTheCrownAndCompletesOnce) {
    Start();
    Win(9);
    run->StepSeconds(2.0);
    EXPECT_EQ(Count(), "9 / 31");
    const auto& theme = overlay->parts.calendar->parts.themedElements->GetNode().Get<RawImage>()->texture;
    EXPECT_EQ(theme, challenge->themes.LoadBackgroundForMonth(8)->GetAsset());
    Turn(ScreenOrientation::LandscapeLeft);
    run->StepSeconds(5.0);
    EXPECT_EQ(Count(), "10 / 31");
    EXPECT_EQ(completed, 0);
    run->StepSeconds(5.0);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(theme, nullptr);
    EXPECT_FALSE(overlay->GetNode().IsActive());
}

TEST_F(ChallengeVictoryTest, CompletesEvenIfItsOverlayIsDestroyed) {
    Start();
    Win(0);
    run->StepSeconds(5.0);
    overlay->GetNode().Destroy();
    run->StepSeconds(2.0);
    EXPECT_EQ(completed, 1);
}

TEST_F(ChallengeVictoryTest, AnimatesATrophyOnlyWithTheCrownThatEarnsIt) {
    Start();
    for (const int crowns : {10, 11}) {
        Win(crowns - 1);
        const QDZTrophyMeterView& meter = *overlay->parts.calendar->parts.trophyMeter;
        const ClipPlayer& bronze = *meter.parts.trophies[0]->parts.stateTransitionAnimation;
        bool hasPlayed = false;
        for (int tenth = 0; tenth < 70; ++tenth) {
            run->StepSeconds(0.1);
            hasPlayed |= bronze.IsPlaying();
        }
        EXPECT_EQ(hasPlayed, crowns == 10) << crowns;
        crown->CancelSequence(false, true);
    }
}

TEST_F(ChallengeVictoryTest, MayBeCancelledAtAnyMoment) {
    Start();
    for (const double seconds : {0.5, 2.0, 3.0, 4.5, 6.0, 7.4}) {
        Win(0);
        run->StepSeconds(seconds);
        crown->CancelSequence(true, true);
        EXPECT_FALSE(overlay->GetNode().IsActive());
        run->StepSeconds(9.0);
        EXPECT_EQ(completed, 0) << seconds;
        EXPECT_FALSE(overlay->GetNode().IsActive()) << seconds;
    }
}

}  // namespace
}  // namespace QDZ
