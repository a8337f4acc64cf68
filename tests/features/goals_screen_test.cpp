#include "app/dictionary_storage.h"
#include "features/dailygoals/screens/goal_completed_sequence.h"
#include "features/dailygoals/screens/goals_tutorial.h"
#include "features/sample_goals.h"
#include "platform/device/profile.h"
#include "screens/message_box_controller.h"
#include "screens/progression/level_up_controller.h"
#include "screens/progression/progression_controller.h"
#include "screens/screen_fixture.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/loop_limit.h"

namespace QDZ {
namespace {

using State = QDZGoal::GoalState;

// A level every 400 points.
class SmallProgression : public QDZProgressionManager {
public:
    SmallProgression() {
        levelData.thresholds = {0, 0, 400};
        const LocKey name = LocString::FromName("TESSARON_TITLE_001").locKey;
        titles = QDZProgressionTitleData({{0, 1, name, name}});
    }
};

class GoalsScreenTest : public ScreenTest {
protected:
    void Begin(const std::string& argDevice = "phone", bool argHasStarGoal = false) {
        run.reset();
        const bool folds = argDevice == "folding phone";
        run.emplace(folds ? "phone" : argDevice, false);
        if (folds) {
            TheDevice().width = 1812;
            TheDevice().height = 2176;
            TheDevice().density = 420.0f;
            TheDevice().insetTop = 96.0f;
            run->Restart();
        }
        SampleGame::gamesWon = 0;
        ScreenStage::onStarted = nullptr;
        player = &TheStage().Root().AddChild("player").Add<SmallProgression>();
        player->DoFirstUpdate();
        ScreenStage::Build(TheStage().Root());
        run->Step(2);
        ui = QDZStandardUIManager::QdzInstance();
        goals = &TheStage().Root().AddChild("goals").Add<SampleGoalsManager>(argHasStarGoal);
        goals->DoFirstUpdate();
        goals->OnGoalsTutorialWasShown();
    }
    void Reward(std::initializer_list<int> argSlots) {
        for (const int slot : argSlots) Goal(slot).SetGoalState(State::Achieved);
        goals->ProcessCompletedGoals();
    }
    void See(std::initializer_list<int> argSlots) {
        Reward(argSlots);
        for (const int slot : argSlots) Goal(slot).SetGoalState(State::AwardedAndSeen);
        for (LoopLimit limit; !goals->goalsProgressionDeltas.empty(); limit.Count()) goals->DropOldestReward();
    }
    void NextDay() {
        time.now = time.now.AddDays(1);
        goals->OnAppResume();
    }
    void Show() {
        screen = ui->InstantiateMultiLayoutUI(kGoalsTemplate);
        ui->ShowView(screen);
    }
    QDZGoal& Goal(int argSlot) const { return *goals->GetActiveGoalAtIndex(argSlot); }
    QDZGoalsElements& Shown() const { return *screen->CurrentlyDisplayedElement(); }
    QDZGoalView& Card(int argSlot) const { return *Shown().GetGoalViewAtIndex(argSlot); }
    bool IsDoneReady() const { return Shown().parts.buttonDone->IsInteractable(); }
    double WaitForDone() {  // seconds
        int frames = 0;
        for (; frames < 2000 && !IsDoneReady(); ++frames) run->Step();
        EXPECT_TRUE(IsDoneReady());
        return frames / 60.0;
    }
    // Waits until all awards have been shown. Closes the dialogs that cover them: a new level, and the offer of
    // reminders.
    void SeeAwardsToTheirEnd() {
        while (!ui->IsShowingUI<QDZMessageBoxController>() && !ui->IsShowingUI<QDZLevelUpController>() &&
               !IsDoneReady())
            run->Step();
        for (int i = 0; i < 3 && !IsDoneReady(); ++i) {
            run->PressBack();
            Settle();
        }
        WaitForDone();
    }
    // Returns the state of every layout, such as "x-x !": "x" for each ticked goal, "-" for the others, and "!" for the
    // bonus.
    std::string Ticks() const {
        std::string all;
        screen->ForEachLayout([&](const QDZGoalsElements& argElements) {
            std::string ticks;
            for (int slot = 0; slot < goals->NumGoalSlots(); ++slot) {
                const bool isTicked = argElements.parts.places[static_cast<std::size_t>(slot)].tick->IsChecked();
                const bool isCardTicked = argElements.GetGoalViewAtIndex(slot)->parts.tick->IsChecked();
                ticks += isTicked != isCardTicked ? '?' : isTicked ? 'x' : '-';
            }
            ticks += argElements.parts.bonus.tick->IsChecked() ? " !" : "";
            if (all.empty()) all = ticks;
            if (all != ticks) all += " or " + ticks;
        });
        return all;
    }

    FixedTime time{DateTime(2026, 3, 3, 14, 54, 57, DateTime::Kind::Local).ToUniversalTime()};
    Ref<SmallProgression> player;
    Ref<SampleGoalsManager> goals;
    Ref<QDZGoalsController> screen;
};

TEST_F(GoalsScreenTest, ShowsTheStateOfTodaysGoals) {
    Begin("phone", true);
    See({0, 1, 2});
    Show();
    EXPECT_EQ(Ticks(), "xxx- !") << "the star goal does not count for the bonus";
    WaitForDone();
    run->PressBack();
    Settle();

    Begin("phone", true);
    See({0});
    goals->PlayGame({{"rounds", 3}}, false);
    Show();
    run->Step();
    EXPECT_EQ(Shown().parts.textCountdownTimer->Text(), "Time left: 09:05:03");
    WaitForDone();
    EXPECT_EQ(Ticks(), "x---");
    EXPECT_EQ(Card(1).parts.textProgress->Text(), "3 / 4");
    EXPECT_FLOAT_EQ(Card(1).parts.sliderProgress->FillAmount(), 0.75f);
    EXPECT_EQ(Card(3).parts.incomplete.reward->Text(), std::to_string(Goal(3).xpAwarded + Goal(3).starXpBonus));
    run->PressBack();
    Settle();
    EXPECT_FALSE(screen);
}

TEST_F(GoalsScreenTest, AwardsAchievedGoalsAndThenTheBonus) {
    struct Case {
        std::initializer_list<int> seen, awarded;
        const char* ticks;
    };
    for (const Case& row : {Case{{}, {0, 2}, "x-x"}, Case{{0, 1}, {2}, "xxx !"}, Case{{}, {0, 1, 2}, "xxx !"}}) {
        Begin();
        See(row.seen);
        Reward(row.awarded);
        int ended = 0;
        QDZGoalCompletedSequence step(
            [this]() -> Ref<QDZGoalsController> {
                Show();
                return screen;
            },
            nullptr);
        step.StartSequence([&] { ++ended; });
        Settle();
        EXPECT_FALSE(IsDoneReady());
        SeeAwardsToTheirEnd();
        EXPECT_EQ(Ticks(), row.ticks);
        for (const int slot : row.awarded) EXPECT_EQ(Goal(slot).CurrentGoalState(), State::AwardedAndSeen);
        EXPECT_TRUE(goals->goalsProgressionDeltas.empty());
        EXPECT_EQ(player->PeekProgressionDeltaQueue(), nullptr);
        EXPECT_EQ(ended, 0);
        Tap(Shown().parts.buttonDone);
        Settle();
        EXPECT_EQ(ended, 1);
    }
}

TEST_F(GoalsScreenTest, LeavesRoomForTheExperienceBarOnAFoldingPhone) {
    Begin("folding phone", true);
    Reward({0});
    Show();
    run->StepSeconds(1.0);
    const float barHeight =
        ui->ProgressionBar()->CurrentlyDisplayedElement()->GetLowerEdge() * ui->GetCanvasScaleFactor().y;
    EXPECT_LT(PixelsOf(Shown().parts.infoButton->GetRect(), {0.5f, 1.0f}).y, 2176.0f - barHeight);
}

TEST_F(GoalsScreenTest, FinishesInterruptedAwardsAtTheNextVisit) {
    for (int steps = 1; steps <= 24; ++steps) {
        const double seconds = steps * 0.5;
        Begin("phone", true);
        See({0, 1});
        Reward({2, 3});
        Show();
        run->StepSeconds(seconds);
        if (!ui->IsShowingUI<QDZGoalsController>()) break;
        ui->DismissView(screen);
        run->StepSeconds(1.0);
        EXPECT_FALSE(ui->ProgressionBar()->CurrentlyDisplayedElement()->GetNode().IsActive()) << seconds;
        Show();
        SeeAwardsToTheirEnd();
        EXPECT_EQ(Ticks(), "xxxx !") << seconds;
        EXPECT_TRUE(goals->goalsProgressionDeltas.empty()) << seconds;
        EXPECT_EQ(player->PeekProgressionDeltaQueue(), nullptr) << seconds;
    }
}

TEST_F(GoalsScreenTest, ContinuesTheAwardsWhenTheScreenIsRotated) {
    Begin();
    Reward({0, 1});
    Show();
    run->StepSeconds(1.0);  // until the first card is ticked
    Turn(ScreenOrientation::LandscapeLeft);
    EXPECT_EQ(Ticks(), "x--");
    run->StepSeconds(1.0);
    Turn(ScreenOrientation::Portrait);
    WaitForDone();
    EXPECT_EQ(Ticks(), "xx-");
    EXPECT_TRUE(goals->goalsProgressionDeltas.empty());
}

TEST_F(GoalsScreenTest, FlipsToTheGoalsOfANewDay) {
    Begin();
    See({0, 1, 2});
    NextDay();
    Show();
    EXPECT_EQ(Ticks(), "xxx !") << "first the goals of the day before";
    EXPECT_GT(WaitForDone(), 1.5) << "one card after the other";
    EXPECT_EQ(Ticks(), "---");
    EXPECT_FALSE(goals->HasOldGoals());
    // Once more, while the player is watching.
    NextDay();
    EXPECT_FALSE(IsDoneReady());
    WaitForDone();
    for (int slot = 0; slot < 3; ++slot) EXPECT_EQ(Card(slot).Model(), &Goal(slot));
}

TEST_F(GoalsScreenTest, ChangesACardWithoutAFlippingPartAtOnce) {
    Begin();
    Show();
    QDZGoalView::Parts parts = Card(0).parts;
    parts.flipRootTransform = nullptr;
    auto& card = Card(0).GetNode().Add<QDZGoalView>(parts);
    int flips = 0;
    card.AnimateModelToNew(&Goal(1), [&] { ++flips; });
    EXPECT_EQ(flips, 1);
    EXPECT_EQ(parts.incomplete.description->Text(), Goal(1).GetGoalDisplayDescription());
}

TEST_F(GoalsScreenTest, AwardsOldGoalsBeforeItFlipsToNewOnes) {
    for (const bool isMidnightWhileItAwards : {false, true}) {
        Begin();
        Reward({0});
        if (!isMidnightWhileItAwards) {
            NextDay();
            Reward({1});
        }
        const std::uint32_t earned = player->GetTotalPlayerExp();
        Show();
        run->StepSeconds(1.5);
        EXPECT_EQ(Ticks(), "x--");
        if (isMidnightWhileItAwards) NextDay();
        run->StepSeconds(10.0);
        EXPECT_TRUE(IsDoneReady());
        EXPECT_EQ(Ticks(), isMidnightWhileItAwards ? "---" : "-x-");
        EXPECT_TRUE(goals->goalsProgressionDeltas.empty());
        EXPECT_EQ(player->PeekProgressionDeltaQueue(), nullptr);
        EXPECT_EQ(player->GetTotalPlayerExp(), earned);
        for (int slot = 0; slot < 3; ++slot) EXPECT_EQ(Card(slot).Model(), &Goal(slot));
        for (int slot = 0; slot < 3; ++slot) EXPECT_FALSE(Card(slot).parts.disableOverlay->GetNode().IsActive());
    }
}

TEST_F(GoalsScreenTest, AsksBeforeTheFirstSkipAndIfProgressWouldBeLost) {
    Begin();
    NextDay();
    goals->ClearOldGoals();
    Show();
    WaitForDone();
    const auto skip = [this](int argSlot) {
        Tap(Card(argSlot).parts.buttonSkip);
        Settle();
        const bool asks = ui->IsShowingUI<QDZMessageBoxController>();
        if (asks) Tap(ui->GetShowingUI<QDZMessageBoxController>()->CurrentlyDisplayedElement()->parts.button2);
        Settle();
        Settle();
        EXPECT_EQ(Card(argSlot).Model(), &Goal(argSlot));
        return asks;
    };
    const std::string before = Goal(0).name;
    EXPECT_TRUE(skip(0));
    EXPECT_NE(Goal(0).name, before);
    EXPECT_FALSE(skip(0));
    goals->PlayGame({{"points", 10}, {"rounds", 1}, {"doubles", 1}}, true);
    EXPECT_TRUE(skip(1)) << "progress would be lost";
}

TEST_F(GoalsScreenTest, KeepsANewGoalIfTheQuestionWasAboutTheOldOne) {
    Begin();
    Show();
    WaitForDone();
    Tap(Card(0).parts.buttonSkip);
    Settle();
    NextDay();
    run->StepSeconds(5.0);
    const std::string name = Goal(0).name;
    Tap(ui->GetShowingUI<QDZMessageBoxController>()->CurrentlyDisplayedElement()->parts.button2);
    Settle();
    EXPECT_EQ(Goal(0).name, name);
    EXPECT_FALSE(goals->HasEverSkippedGoal());
}

TEST_F(GoalsScreenTest, StartsAGameForAGoalAndAsksIfOneIsInProgress) {
    for (const bool isPlaying : {false, true}) {
        Begin();
        goals->isGameInProgress = isPlaying;
        int dealt = 0;
        const Tracked game;
        goals->onGameStartedFromGoal += {&game, [&](QDZGoal& argGoal) { dealt += &argGoal == &Goal(1); }};
        Show();
        WaitForDone();
        Tap(Card(1).parts.buttonPlay);
        Settle();
        EXPECT_EQ(dealt, !isPlaying);
        if (isPlaying) {
            NextDay();  // replaces the goal while the dialog is open
            Settle();
            Tap(ui->GetShowingUI<QDZMessageBoxController>()->CurrentlyDisplayedElement()->parts.button2);
        }
        Settle();
        EXPECT_EQ(dealt, 1);
        EXPECT_FALSE(ui->IsViewDisplayed());
    }
}

TEST_F(GoalsScreenTest, RequestsItsTutorialAndWaitsForALimitedTime) {
    Begin();
    KRTDictionaryStorage fresh;
    goals->LoadMyData(fresh);
    goals->RefreshGoalsIfNeeded(true);
    goals->ClearOldGoals();
    Show();
    EXPECT_LT(WaitForDone(), 1.0) << "there is no listener with a tutorial";
    run->PressBack();
    Settle();

    const Tracked game;
    screen = ui->InstantiateMultiLayoutUI(kGoalsTemplate);
    screen->onTutorialRequested += {&game, [](const Action&) {}};
    ui->ShowView(screen);
    EXPECT_NEAR(WaitForDone(), 6.0, 0.1) << "the listener never calls back";
    run->PressBack();
    Settle();

    screen = ui->InstantiateMultiLayoutUI(kGoalsTemplate);
    Ref<QDZGoalsTutorialController> tutorial;
    screen->onTutorialRequested += {&game, [&](const Action& argOnClosed) {
                                        tutorial = ui->InstantiateMultiLayoutUI(kGoalsTutorialTemplate);
                                        tutorial->onDismissed = argOnClosed;
                                        ui->ShowView(tutorial);
                                    }};
    ui->ShowView(screen);
    Settle();
    ASSERT_TRUE(tutorial);
    const auto* example = tutorial->GetNode().GetInChildren<QDZGoalsTutorialExample>();
    const auto isTicked = [&] {
        return example->parts.place->IsChecked() && example->parts.goalView->parts.tick->IsChecked();
    };
    run->StepSeconds(0.8);
    EXPECT_TRUE(isTicked());
    run->StepSeconds(2.0);
    EXPECT_FALSE(isTicked());
    run->StepSeconds(1.0);
    EXPECT_TRUE(isTicked()) << "the example is repeated";
    EXPECT_TRUE(goals->HasEverShownGoalsTutorial());
    EXPECT_FALSE(IsDoneReady());
    run->PressBack();
    Settle();
    EXPECT_TRUE(IsDoneReady());
}

}  // namespace
}  // namespace QDZ
