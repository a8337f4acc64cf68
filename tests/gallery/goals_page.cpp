#include "features/dailygoals/screens/goal_completed_sequence.h"
#include "features/dailygoals/screens/goal_toasts.h"
#include "features/dailygoals/screens/goals_tutorial.h"
#include "features/sample_goals.h"
#include "gallery/gallery.h"
#include "gallery/shortcuts.h"
#include "game/managers/game_progression_manager.h"
#include "screens/screen_stage.h"
#include "screens/toasts/toast_system.h"
#include "screens/toolbar_controller.h"

#include <chrono>

// Daily goals. The toolbar has buttons that win or lose a game and start the next day.

namespace {

using namespace QDZ;
using Slot = QDZToolbarButtonSlot;

class Goals : public SampleGoalsManager {
public:
    Goals() : SampleGoalsManager(true) { SetUpdatesEnabled(true); }

    void Begin() {
        QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
        ui.ToastSystem()->AddToastSupport<QDZNewGoalsToastConfig>(kNewGoalsToastTemplate);
        ui.ToastSystem()->AddToastSupport<QDZGoalsProgressToastConfig>(kGoalProgressToastTemplate);
        using gallery::PutOnToolbar;
        PutOnToolbar(Slot::FarLeft, "disc_next", "Next day", {this, [this] { NextDay(); }});
        PutOnToolbar(Slot::MidLeft, "disc_hint", "Lose", {this, [this] { PlayGame(kGoodGame, false); }});
        PutOnToolbar(Slot::Center, "disc_goals", "Goals", {this, [this] { ShowScreen(); }});
        PutOnToolbar(Slot::MidRight, "disc_play", "Win", {this, [this] { WinGame(); }});
        PutOnToolbar(Slot::FarRight, "disc_help", "Tutorial", {this, [this] { ShowTutorial(nullptr); }});
        uiCheckmarkCallback = [&ui]() -> Ref<Node> {
            return &ui.Toolbar()->CurrentlyDisplayedElement()->GetButton(Slot::Center)->Target()->GetNode();
        };
        Listen(onToastTapped, [this] { ShowScreen(); });
        DoFirstUpdate();
        hasBegun = true;
    }

    void NextDay() {
        ++daysLater;
        OnAppResume();
    }
    // Wins a game that makes progress for every goal.
    void WinGame() {
        PlayGame(kGoodGame, true);
        ProcessCompletedGoals();
        if (!IsAnyGoalAwarded()) return;
        afterGame.Enqueue({std::make_shared<QDZGoalCompletedSequence>(
            Callback<Ref<QDZGoalsController>()>(this, &Goals::ShowScreen), nullptr)});
        afterGame.BeginSequences(nullptr);
    }

    Ref<QDZGoalsController> ShowScreen() {
        KRTUIManager& ui = *KRTUIManager::instance;
        const Ref<QDZGoalsController> screen = ui.InstantiateMultiLayoutUI(kGoalsTemplate);
        Listen(screen->onTutorialRequested, &Goals::ShowTutorial);
        ui.ShowView(screen);
        return screen;
    }
    void ShowTutorial(const Action& argOnClosed) {
        KRTUIManager& ui = *KRTUIManager::instance;
        const Ref<QDZGoalsTutorialController> tutorial = ui.InstantiateMultiLayoutUI(kGoalsTutorialTemplate);
        tutorial->onDismissed = argOnClosed;
        ui.ShowView(tutorial);
    }

    void Reach(std::initializer_list<int> argSlots) {
        for (const int slot : argSlots) GetActiveGoalAtIndex(slot)->SetGoalState(QDZGoal::GoalState::Achieved);
    }
    void SeeAll() {
        for (int slot = 0; slot < NumGoalSlots(); ++slot) {
            QDZGoal* goal = GetActiveGoalAtIndex(slot);
            if (goal->CurrentGoalState() == QDZGoal::GoalState::Awarded)
                goal->SetGoalState(QDZGoal::GoalState::AwardedAndSeen);
        }
        while (!goalsProgressionDeltas.empty()) DropOldestReward();
    }

    void SetGoalsButtonBadged(bool argIsBadged) override {
        const QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
        if (argIsBadged)
            ui.Toolbar()->AttachButtonBadge(Slot::Center, ui.BadgePrefab());
        else
            ui.Toolbar()->RemoveButtonBadge(Slot::Center);
    }

    static inline const std::map<std::string, int> kGoodGame{{"points", 100}, {"doubles", 3}, {"rounds", 3}};
    static inline int daysLater = 0;

protected:
    void Update() override {
        const float seconds = Clock().RealDelta();
        if (!hasBegun) return;
        DoUpdate({seconds, seconds});
        afterGame.DoUpdate({seconds, seconds});
    }

private:
    KRTSequenceQueue afterGame;
    bool hasBegun = false;
};

// Opens on the second day by default, when the results of the first day have been seen.
gallery::Page::Builder On(void (*argThen)(Goals&), bool argIsSecondDay = true) {
    return [argThen, argIsSecondDay](Build) {
        KRTDateTime::SetClock([] {
            const std::chrono::duration<double> now = std::chrono::system_clock::now().time_since_epoch();
            return DateTime(1970, 1, 1, 0, 0, 0, DateTime::Kind::Utc).AddSeconds(now.count()).AddDays(Goals::daysLater);
        });
        Node& root = TheStage().Root();
        auto& progression = root.AddChild("progression").Add<Tessaron::TessaronProgressionManager>();
        progression.SetPlayerLevel(7);
        progression.SetExpForCurrentPlayerLevel(40);
        progression.DoFirstUpdate();
        ScreenStage::Build(root);
        auto& goals = root.AddChild("goals").Add<Goals>();
        ScreenStage::onStarted = [&goals, argThen, argIsSecondDay] {
            goals.Begin();
            if (argIsSecondDay) {
                goals.OnGoalsTutorialWasShown();
                goals.NextDay();
                goals.ClearOldGoals();
                goals.DismissToasts();
            }
            argThen(goals);
        };
    };
}

void ShowDay(Goals& argGoals) {
    argGoals.Play({{"points", 70}, {"doubles", 1}, {"rounds", 1}}, true);
    argGoals.Reach({0});
    argGoals.ProcessCompletedGoals();
    argGoals.SeeAll();
    argGoals.ShowScreen();
}

const gallery::Page kGoals("goals", On(ShowDay));
const gallery::Page kFirstDay("goals_first_day", On([](Goals&) {}, false));
const gallery::Page kAward("goals_award", On([](Goals& argGoals) {
                               argGoals.Reach({0});
                               argGoals.ProcessCompletedGoals();
                               argGoals.SeeAll();
                               argGoals.Reach({1});
                               argGoals.WinGame();
                           }));
const gallery::Page kLongAward("goals_award_two_days", On([](Goals& argGoals) {
                                   for (int day = 0; day < 2; ++day) {
                                       if (day > 0) argGoals.NextDay();
                                       argGoals.Reach({0, 1, 2, 3});
                                       argGoals.ProcessCompletedGoals();
                                   }
                                   argGoals.ShowScreen();
                               }));
const gallery::Page kBonus("goals_bonus", On([](Goals& argGoals) {
                               argGoals.Reach({0, 1, 3});
                               argGoals.ProcessCompletedGoals();
                               argGoals.SeeAll();
                               argGoals.Reach({2});
                               argGoals.ProcessCompletedGoals();
                               argGoals.ShowScreen();
                           }));
const gallery::Page kNewDay("goals_new_day", On([](Goals& argGoals) {
                                argGoals.Reach({0, 1, 3});
                                argGoals.ProcessCompletedGoals();
                                argGoals.SeeAll();
                                argGoals.NextDay();
                                argGoals.ShowScreen();
                            }));
const gallery::Page kTutorial("goals_tutorial", On([](Goals& argGoals) { argGoals.ShowTutorial(nullptr); }));
const gallery::Page kReminders("goals_reminders",
                               On([](Goals& argGoals) { argGoals.NotificationPrompt().Show(nullptr); }));
const gallery::Page kNewToast("goals_toast_new", On([](Goals& argGoals) { argGoals.NextDay(); }));
const gallery::Page kToast("goals_toast", On([](Goals& argGoals) { argGoals.Reach({1, 3}); }));

}  // namespace
