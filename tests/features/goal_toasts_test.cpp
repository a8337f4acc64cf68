#include "features/sample_goals.h"
#include "screens/screen_fixture.h"
#include "screens/toasts/toast_system.h"
#include "support/expected_log.h"

namespace QDZ {
namespace {

using State = QDZToastSystem::ToastState;

class GoalToastsTest : public ScreenTest {
protected:
    void Start() {
        Begin();
        toasts = ui->ToastSystem();
        toasts->AddToastSupport<QDZNewGoalsToastConfig>(kToastTemplate);
        toasts->AddToastSupport<QDZGoalsProgressToastConfig>(kToastTemplate);
        goals = &TheStage().Root().AddChild("goals").Add<SampleGoalsManager>();
        goals->RefreshGoalsIfNeeded(true);
    }
    std::string Shown() const {
        const auto* controller = toasts->GetNode().GetInChildren<QDZToastController>();
        if (controller) return controller->CurrentlyDisplayedElement()->parts.toastLabel->Text();
        return {};
    }

    QDZToastSystem* toasts = nullptr;
    Ref<SampleGoalsManager> goals;
};

TEST_F(GoalToastsTest, TellOfNewGoalsAndOfThoseReached) {
    Start();
    EXPECT_FALSE(goals->isBadged) << "the toast tells already";
    run->StepSeconds(2.5);
    EXPECT_EQ(Shown(), "<u>New goals are here</u>");
    run->StepSeconds(5.0);
    EXPECT_EQ(Shown(), "");
    goals->Play({}, true);
    run->StepSeconds(1.0);
    EXPECT_EQ(Shown(), "") << "rewarded before its turn came";
    goals->PlayGame({{"rounds", 9}}, false);
    run->StepSeconds(1.0);
    EXPECT_EQ(Shown(), "Goal reached");
}

TEST_F(GoalToastsTest, AreLeftOutForWhoWantsNone) {
    Start();
    goals->SetGoalAnimationsEnabled(false);
    goals->Play({}, true);
    run->StepSeconds(2.5);
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(toasts->CurrentState(), State::Done);
}

}  // namespace
}  // namespace QDZ
