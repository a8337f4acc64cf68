#include "app/sequence_queue.h"
#include "foundation/text_format.h"
#include "localization/localization.h"
#include "meta/progression/progression_manager.h"
#include "platform/device/profile.h"
#include "platform/draw/material.h"
#include "screens/header_controller.h"
#include "screens/level_up_animation_sequence.h"
#include "screens/play_menu.h"
#include "screens/progression/experience_award.h"
#include "screens/progression/level_up_controller.h"
#include "screens/progression/progression_controller.h"
#include "screens/screen_fixture.h"

namespace QDZ {
namespace {

// Reaching level 5 takes 1000 points, any other level 100.
std::uint32_t XpForLevel(std::uint32_t argLevel) {
    return argLevel == 5 ? 1000 : 100;
}

TEST(ExperienceAward, FillsLevelsOneByOneInProportionToTheirExperience) {
    QDZExperienceAward award;
    award.Begin(3, 50, 250, 1.0f, &XpForLevel);
    EXPECT_EQ(award.Advance(0.1f), QDZExperienceAward::Step::Filling);
    EXPECT_EQ(award.XpSinceLevel(), 75u);
    EXPECT_EQ(award.Advance(0.11f), QDZExperienceAward::Step::LevelUp);
    EXPECT_EQ(award.Level(), 4u);
    EXPECT_EQ(award.XpSinceLevel(), 0u);
    EXPECT_EQ(award.Advance(0.4f), QDZExperienceAward::Step::Filling);
    EXPECT_EQ(award.XpSinceLevel(), 100u);
    EXPECT_EQ(award.XpToNextLevel(), 1000u);
    EXPECT_EQ(award.Advance(0.41f), QDZExperienceAward::Step::Done);
    EXPECT_EQ(award.XpSinceLevel(), 200u);
}

TEST(ExperienceAward, EndsWithAnEmptyBarIfItExactlyFillsALevel) {
    QDZExperienceAward award;
    award.Begin(1, 60, 40, 1.0f, &XpForLevel);
    EXPECT_EQ(award.Advance(1.1f), QDZExperienceAward::Step::LevelUp);
    EXPECT_EQ(award.Advance(0.1f), QDZExperienceAward::Step::Done);
    EXPECT_EQ(award.Level(), 2u);
    EXPECT_EQ(award.XpSinceLevel(), 0u);
}

// A level every 100 points, and a title for each of the first ones.
class SmallProgression : public QDZProgressionManager {
public:
    explicit SmallProgression(int argTitles) {
        levelData.thresholds = {0, 0, 100};
        std::vector<QDZTitleData> all;
        for (int i = 0; i < argTitles; ++i) {
            const LocKey name = LocString::FromName("TESSARON_TITLE_00" + std::to_string(i % 9 + 1)).locKey;
            all.push_back({i, static_cast<std::uint32_t>(i + 1), name, name});
        }
        titles = QDZProgressionTitleData(std::move(all));
    }
    using QDZProgressionManager::fallbackGender;
};

class ExperienceBarTest : public ScreenTest {
protected:
    void Begin(const std::string& argDevice = "phone", bool argLandscape = false) {
        run.reset();
        run.emplace(argDevice, argLandscape);
        ScreenStage::onStarted = nullptr;
        player = &TheStage().Root().AddChild("player").Add<SmallProgression>(titles);
        player->DoFirstUpdate();
        ScreenStage::Build(TheStage().Root());
        run->Step(2);
        ui = QDZStandardUIManager::QdzInstance();
    }
    const QDZProgressionElements& Bar() const { return *ui->ProgressionBar()->CurrentlyDisplayedElement(); }
    float Stripes() const { return Bar().parts.fill->GetNode().Get<Image>()->GetMaterial()->GetFloat("_StripeAlpha"); }
    void Award(std::uint32_t argExp) {
        player->AddExpToPlayer(argExp, true);
        steps.Enqueue({ui->CreateExperienceAnimationSequence(argExp, QDZExperienceAnimation::ClipType::Standard,
                                                             !player->GetDeltaWillLevel(), {argExp, {}})});
        if (player->GetDeltaWillLevel())
            steps.Enqueue({std::make_shared<QDZLevelUpAnimationSequence>(player->GetDeltaNextLevel())});
        steps.BeginSequences([this] { ++ended; });
    }
    void WaitFor(const Callback<bool()>& argCondition) {
        for (int i = 0; i < 400 && !argCondition(); ++i) run->Step();
        EXPECT_TRUE(argCondition());
    }

    int titles = 5;
    Ref<SmallProgression> player;
    KRTSequenceQueue steps;
    int ended = 0;
};

// Overlays that are created later are in front, until one of them is shown.
TEST_F(ExperienceBarTest, IsInFrontOfOtherOverlays) {
    Begin();
    std::vector<std::string> last;
    const Node& root = ui->GetUiRoot();
    for (int i = root.ChildCount() - 4; i < root.ChildCount(); ++i) last.push_back(root.Child(i).Name());
    EXPECT_EQ(last, (std::vector<std::string>{"victory", "experience", "hints_banner", "progression"}));
}

TEST_F(ExperienceBarTest, FillsFromThePreviousExperienceAndCloses) {
    Begin();
    Award(40);
    run->StepSeconds(0.4);
    EXPECT_EQ(Bar().parts.xp->Text(), "0 / 100 XP") << "the earned experience is still moving towards the bar";
    EXPECT_EQ(Stripes(), 0.0f);
    WaitFor([this] { return Bar().parts.xp->Text() == "40 / 100 XP"; });
    EXPECT_GT(Stripes(), 0.0f);
    EXPECT_EQ(ended, 0);
    WaitFor([this] { return ended == 1; });
    EXPECT_EQ(Stripes(), 0.0f);
    EXPECT_EQ(player->PeekProgressionDeltaQueue(), nullptr);
    Settle();
    EXPECT_FALSE(Bar().GetNode().IsActive());

    // Two awards, the first of which is skipped: the second starts where the first would have ended.
    player->AddExpToPlayer(10, true);
    player->AddExpToPlayer(20, true);
    const auto show = [this](std::uint32_t exp) {
        return ui->CreateExperienceAnimationSequence(exp, QDZExperienceAnimation::ClipType::Standard, true, {exp, {}});
    };
    steps.Enqueue({show(10), show(20)});
    steps.BeginSequences(nullptr);
    run->StepSeconds(1.2);
    steps.SkipSequence();
    EXPECT_EQ(player->GetDeltaExpSinceLevel(), 50u);
    run->StepSeconds(0.4);
    EXPECT_EQ(Bar().parts.xp->Text(), "50 / 100 XP");
    WaitFor([this] { return !steps.IsSequencePlaying(); });
    EXPECT_EQ(player->PeekProgressionDeltaQueue(), nullptr);
}

TEST_F(ExperienceBarTest, CoversTheHeaderAndNoPopupOnPhonesOfAnyShape) {
    struct Case {
        int height;
        float notch;
    };
    for (const Case& row : {Case{1920, 0}, Case{2400, 90}, Case{1620, 0}, Case{1440, 0}, Case{1310, 0}}) {
        SCOPED_TRACE(row.height);
        Begin();
        TheDevice().insetTop = row.notch;
        TheScreen().Show(ScreenOrientation::Portrait, 1080, row.height, TheDevice());
        ui->ShowProgressionUI(true);
        const auto expectBelowBar = [&](const Node& argPopup) {
            Settle();
            const RectNode& panel = *argPopup.Find("panel")->AsRect();
            EXPECT_LT(PixelsOf(panel, {0.5f, 1.0f}).y, PixelsOf(*Bar().parts.barContainer, {0.5f, 0.0f}).y);
            EXPECT_GT(PixelsOf(panel, {0.5f, 0.0f}).y, 0.0f);
        };
        ui->ShowView(ui->PlayMenu());
        expectBelowBar(ui->PlayMenu()->CurrentlyDisplayedElement()->GetNode());
        EXPECT_NEAR(ui->ProgressionBar()->GetLowerEdge(), ui->Header()->GetTopPanelSize(), 0.5f);
        ui->DismissAllViewsImmediately();
        expectBelowBar(ui->ShowLevelUpDialog(3, nullptr, "", nullptr)->CurrentlyDisplayedElement()->GetNode());
    }
}

TEST_F(ExperienceBarTest, AnnouncesANewLevelAndOffersItsTitle) {
    Begin();
    Award(250);
    WaitFor([this] { return ui->IsShowingUI<QDZLevelUpController>(); });
    EXPECT_EQ(Bar().parts.level->Text(), "Level 3");
    EXPECT_EQ(Bar().parts.xp->Text(), "50 / 100 XP");
    Settle();
    Settle();
    EXPECT_EQ(player->TitleId(), 2) << "players with the newest title get the next one automatically";
    EXPECT_EQ(Bar().parts.currentTitle->Text(), player->GetPlayerTitleWithLevel());
    EXPECT_TRUE(Bar().parts.newTitlesBadge->IsActive());

    // The list overlaps the popup. It has two titles earned before, the new one, and the next one without its name.
    Tap(Bar().parts.titleButton);
    Settle();
    run->PressBack();
    Settle();
    EXPECT_EQ(player->GetNumNewTitles(), 0);
    Tap(Bar().parts.titleButton);
    Settle();
    const auto& rows = Bar().parts.titles->parts.list->ActiveCells();
    ASSERT_EQ(rows.size(), 4u);
    const auto row = [&](std::size_t i) { return static_cast<QDZTitleScrollListCell*>(rows[i].Get()); };
    EXPECT_TRUE(row(2)->parts.checkMark->IsActive());
    EXPECT_EQ(row(3)->parts.name->Text().find_first_not_of("? "), std::string::npos) << row(3)->parts.name->Text();
    Tap(row(3)->parts.button);
    EXPECT_EQ(player->TitleId(), 2);
    Tap(row(0)->parts.button);
    Settle();
    EXPECT_EQ(player->TitleId(), 0);
    EXPECT_FALSE(row(2)->parts.checkMark->IsActive());
    EXPECT_EQ(Bar().parts.currentTitle->Text(), player->GetPlayerTitleWithLevel());
    ASSERT_TRUE(ui->ProgressionBar()->IsTitlePopupVisible());
    Tap(row(0)->parts.button);
    Settle();
    EXPECT_FALSE(ui->ProgressionBar()->IsTitlePopupVisible()) << "selecting the same title again closes the list";
    EXPECT_FALSE(Bar().parts.newTitlesBadge->IsActive());

    Tap(Bar().parts.titleButton);
    Settle();
    run->PressBack();
    Settle();
    EXPECT_FALSE(ui->ProgressionBar()->IsTitlePopupVisible());
    EXPECT_EQ(ended, 0) << "the popup below stays";
    run->PressBack();
    Settle();
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(Bar().GetNode().IsActive());
    EXPECT_FALSE(ui->IsViewDisplayed());
}

TEST_F(ExperienceBarTest, MarksNewTitlesAfterTheWindowWasResizedWithTheListOpen) {
    Begin();
    ui->ShowProgressionUI(true);
    Settle();
    Tap(Bar().parts.titleButton);
    Settle();
    const QDZProgressionElements& before = Bar();
    run->Surface().size = {1920, 1080};
    Settle();
    ASSERT_NE(&Bar(), &before);
    EXPECT_TRUE(ui->ProgressionBar()->IsTitlePopupVisible());
    run->PressBack();
    Settle();
    ui->HideProgressionUI();
    Settle();
    player->AddExpToPlayer(100, false);
    ASSERT_EQ(player->GetNumNewTitles(), 1);
    ui->ShowProgressionUI(true);
    Settle();
    EXPECT_EQ(player->GetNumNewTitles(), 1);
    EXPECT_TRUE(Bar().parts.newTitlesBadge->IsActive());
}

TEST_F(ExperienceBarTest, SelectsTheFallbackGenderUntilThePlayerChoosesOne) {
    Begin();
    player->fallbackGender = KRTGender::Female;
    const auto isFemaleSelected = [this] {
        ui->ShowProgressionUI(true);
        Settle();
        Tap(Bar().parts.titleButton);
        Settle();
        return Bar().parts.titles->parts.genderToggles->GetToggleAtIndex(0)->IsOn();
    };
    EXPECT_TRUE(isFemaleSelected());
    EXPECT_EQ(player->TitleGender(), KRTGender::Unknown);
    ui->ProgressionBar()->CloseTitles();
    Settle();
    player->SetTitleGender(KRTGender::Male);
    EXPECT_FALSE(isFemaleSelected());
}

TEST_F(ExperienceBarTest, HasRoomForEveryTitleInEveryLanguage) {
    for (const std::string_view language : KRTLocalization::GetSupportedLanguageCodes()) {
        KRTLocalization::SetLanguage(language);
        Begin();
        player->SetPlayerLevel(398);
        ui->ShowProgressionUI(true);
        Bar().parts.newTitlesBadge->SetActive(true);
        const Label& title = *Bar().parts.currentTitle;
        for (int number = 1; number <= 202; ++number) {
            const LocString name = LocString::FromName(text::Format("TESSARON_TITLE_{0:000}", number));
            Bar().parts.currentTitle->SetText(LocStringExtentions::Get(name));
            run->Step();
            EXPECT_LE(title.TextBounds().width, title.GetRect().Size().x - title.Margins().left + 0.5f)
                << language << ": " << title.Text();
        }
    }
    KRTLocalization::SetLanguage(KRTLocalization::SYSTEM_LANGUAGE_CODE);
}

TEST_F(ExperienceBarTest, ShowsTheLastTitleInWindowsOfAnyShape) {
    titles = 20;
    Begin();
    player->AddExpToPlayer(3000, false);
    ui->ShowProgressionUI(true);
    Settle();
    Tap(Bar().parts.titleButton);
    Settle();
    // The window is resized while the list is open.
    for (const MemorySurface::Size window :
         {MemorySurface::Size{960, 1350}, {1000, 1450}, {1000, 1000}, {2560, 1050}}) {
        SCOPED_TRACE(std::to_string(window.width) + " x " + std::to_string(window.height));
        run->Surface().size = window;
        run->StepSeconds(0.5);
        if (!ui->ProgressionBar()->IsTitlePopupVisible()) Tap(Bar().parts.titleButton);
        Settle();
        KRTScrollList& list = *Bar().parts.titles->parts.list;
        list.SetScrollPosition(list.TotalSize() - list.VisibleSize());
        run->Step(2);
        ASSERT_EQ(list.ActiveCells().back()->DataIndex(), 19);
        EXPECT_GT(PixelsOf(list.ActiveCells().back()->GetRect(), {0.5f, 0.0f}).y, 0.0f);
    }
}

TEST_F(ExperienceBarTest, CentresALevelWithoutATitleInThePopup) {
    Begin();
    const auto popup = ui->ShowLevelUpDialog(9, nullptr, "", nullptr);
    Settle();
    const auto& parts = popup->CurrentlyDisplayedElement()->parts;
    const float level = PixelsOf(parts.level->GetRect()).y;
    const float above = PixelsOf(*parts.graphic->AsRect(), {0.5f, 0.0f}).y - level;
    const float below = level - PixelsOf(parts.done->GetRect(), {0.5f, 1.0f}).y;
    EXPECT_NEAR(above / below, 1.0f, 0.3f);
}

TEST_F(ExperienceBarTest, EndsAnAwardWhenTheScreenIsRotated) {
    Begin("tablet");
    Award(40);
    run->StepSeconds(1.5);
    Turn(ScreenOrientation::LandscapeLeft);
    WaitFor([this] { return ended == 1; });
    EXPECT_EQ(player->PeekProgressionDeltaQueue(), nullptr);
    Settle();
    EXPECT_FALSE(Bar().GetNode().IsActive());
}

TEST_F(ExperienceBarTest, CallsBackEvenIfTheAnimationIsReversed) {
    Begin();
    int shown = 0, hidden = 0;
    const Action onHidden = [&] { ++hidden; };
    ui->HideProgressionUI(onHidden);
    Settle();
    EXPECT_EQ(hidden, 0) << "the bar was already hidden";
    ui->ShowProgressionUI(true, [&] { ++shown; });
    run->Step(3);
    ui->HideProgressionUI(onHidden);
    run->Step(3);
    ui->ShowProgressionUI(true, [&] { ++shown; });
    Settle();
    EXPECT_EQ(shown, 2);
    EXPECT_EQ(hidden, 1);
    EXPECT_TRUE(Bar().GetNode().IsActive());
}

}  // namespace
}  // namespace QDZ
