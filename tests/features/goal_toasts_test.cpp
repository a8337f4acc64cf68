#include "features/dailygoals/screens/goal_toasts.h"
#include "features/sample_goals.h"
#include "platform/device/profile.h"
#include "screens/screen_fixture.h"
#include "screens/toasts/toast_system.h"
#include "screens/toolbar_controller.h"
#include "support/expected_log.h"

namespace QDZ {
namespace {

using State = QDZToastSystem::ToastState;

class GoalToastsTest : public ScreenTest {
protected:
    void Start() {
        Begin();
        toasts = ui->ToastSystem();
        toasts->AddToastSupport<QDZNewGoalsToastConfig>(kNewGoalsToastTemplate);
        toasts->AddToastSupport<QDZGoalsProgressToastConfig>(kGoalProgressToastTemplate);
        goals = &TheStage().Root().AddChild("goals").Add<SampleGoalsManager>();
        goals->uiCheckmarkCallback = [this]() -> Ref<Node> { return &Button().GetNode(); };
        goals->RefreshGoalsIfNeeded(true);
    }
    std::string Shown() const {
        const auto* controller = toasts->GetNode().GetInChildren<QDZToastController>();
        if (controller) return controller->CurrentlyDisplayedElement()->parts.toastLabel->Text();
        return {};
    }

    KRTTMPButton& Button() const {
        return *ui->Toolbar()->CurrentlyDisplayedElement()->GetButton(QDZToolbarButtonSlot::Center);
    }

    QDZToastSystem* toasts = nullptr;
    Ref<SampleGoalsManager> goals;
};

TEST_F(GoalToastsTest, AnnounceNewAndAchievedGoals) {
    Start();
    EXPECT_FALSE(goals->isBadged) << "the toast already announces them";
    goals->RefreshGoalsIfNeeded(true);  // again, before the first toast is visible
    run->StepSeconds(2.5);
    EXPECT_EQ(Shown(), "New goals are here");
    run->StepSeconds(5.0);
    EXPECT_EQ(Shown(), "");
    goals->Play({}, true);
    run->StepSeconds(1.0);
    EXPECT_EQ(Shown(), "") << "the goal was awarded before its toast was due";
    goals->PlayGame({{"rounds", 9}}, false);
    run->StepSeconds(1.0);
    EXPECT_EQ(Shown(), "Goal reached");
}

TEST_F(GoalToastsTest, StayAboveTheToolbar) {
    Start();
    const auto check = [this] {
        const auto* shown = toasts->GetNode().GetInChildren<QDZToastController>()->CurrentlyDisplayedElement();
        const float edge = PixelsOf(shown->parts.clickableArea->GetRect(), {0.5f, 0.0f}).y;
        EXPECT_GT(edge, PixelsOf(Button().GetRect(), {0.5f, 1.0f}).y) << Shown();
    };
    run->StepSeconds(2.5);
    check();
    run->StepSeconds(5.0);
    goals->PlayGame({{"rounds", 9}}, false);
    run->StepSeconds(1.0);
    check();
    Turn(ScreenOrientation::LandscapeLeft);
    check();
}

TEST_F(GoalToastsTest, StayInTheSafeAreaIfTheToolbarIsVertical) {
    SampleUIManager::toolbarPath = kVerticalToolbarTemplate.ResourceName();
    Start();
    SampleUIManager::toolbarPath = QDZStandardLazyLoadingDefinitions().defaultToolbarPath;
    TheDevice().insetBottom = 90.0f;
    TheScreen().Show(ScreenOrientation::Portrait, 1080, 1900, TheDevice());
    run->StepSeconds(2.5);
    const auto* shown = toasts->GetNode().GetInChildren<QDZToastController>()->CurrentlyDisplayedElement();
    EXPECT_GT(PixelsOf(shown->parts.clickableArea->GetRect(), {0.5f, 0.0f}).y, 90.0f);
    EXPECT_LT(PixelsOf(shown->parts.clickableArea->GetRect(), {0.5f, 1.0f}).y, 950.0f);
}

TEST_F(GoalToastsTest, AreNotShownIfDisabled) {
    Start();
    goals->SetGoalAnimationsEnabled(false);
    goals->Play({}, true);
    run->StepSeconds(2.5);
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(toasts->CurrentState(), State::Done);
}

TEST_F(GoalToastsTest, FlyToTheGoalsButtonUnlessItIsCovered) {
    for (const bool isCovered : {false, true}) {
        Start();
        run->StepSeconds(2.5);
        const auto* toast = toasts->GetNode().GetInChildren<QDZNewGoalToastElement>();
        ASSERT_TRUE(toast);
        const Vec2 start = PixelsOf(*toast->look.checkCircle);
        if (isCovered) ui->ShowSettingsMenu();
        run->StepSeconds(2.0);
        EXPECT_EQ(goals->isBadged, !isCovered);
        EXPECT_EQ(toast->look.group->Alpha(), 0.0f);
        run->StepSeconds(3.0);
        EXPECT_EQ(toasts->CurrentState(), State::Done);
        EXPECT_EQ(Button().GetNode().LocalScale(), (Vec3{1.0f, 1.0f, 1.0f}));

        // The next toast looks the same as the first.
        ui->DismissSettingsMenu();
        Settle();
        goals->RefreshGoalsIfNeeded(true);
        run->StepSeconds(2.5);
        EXPECT_EQ(Shown(), "New goals are here");
        EXPECT_EQ(toast->look.group->Alpha(), 1.0f);
        EXPECT_LT((PixelsOf(*toast->look.checkCircle) - start).Length(), 0.1f);
    }
}

}  // namespace
}  // namespace QDZ
