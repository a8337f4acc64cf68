#include "ui/kit_controls.h"
#include "ui/toggleable_container.h"
#include "ui/view_fixture.h"

namespace KRT {

namespace {

// --- Loading indicator ---

class LoadingIndicatorTest : public ViewTest {
protected:
    LoadingIndicatorTest()
        : indicator(*Template<KRTLoadingIndicator>(kit::LoadingIndicatorTemplate).Instantiate(ui->GetUiRoot())) {
        indicator.setVisibilityDelegate = [this](bool argIsVisible) {
            if (argIsVisible) {
                ui->ShowView(&indicator);
            } else {
                ui->DismissView(&indicator);
            }
        };
    }

    unsigned Start(const std::string& argName, float argDelay = 0.5f, bool argIsCancelable = true) {
        return indicator.StartLoading([this, argName] { log.push_back(argName); }, argDelay, argIsCancelable);
    }
    bool IsBlocked() const { return indicator.GetNode().Find("blocker")->IsActive(); }
    bool IsSeen() const { return indicator.GetNode().Find("visuals")->IsActive(); }
    bool HasCancelButton() const { return indicator.GetNode().Find("visuals/room/plate/cancel")->IsActiveSelf(); }

    KRTLoadingIndicator& indicator;
};

TEST_F(LoadingIndicatorTest, BlocksAtOnceButAppearsOnlyForLongOperations) {
    EXPECT_FALSE(IsBlocked());
    const unsigned quick = Start("quick");
    EXPECT_EQ(quick, 1u);
    EXPECT_TRUE(IsBlocked());
    Step(0.1f, 3);
    indicator.StopLoading(quick);
    EXPECT_FALSE(IsBlocked());
    Step(0.1f, 5);
    EXPECT_FALSE(ui->IsViewDisplayed());
    EXPECT_EQ(TakeLog(), Log{"quick"});

    const unsigned first = Start("first"), second = Start("second");
    Step(0.1f, 8);
    EXPECT_TRUE(IsSeen());
    indicator.StopLoading(first);
    indicator.StopLoading(first);
    indicator.StopLoading(0);
    Step(0.1f, 5);
    EXPECT_TRUE(IsSeen() && IsBlocked());
    indicator.StopLoading(second);
    Step(0.1f, 5);
    EXPECT_FALSE(IsSeen() || IsBlocked() || ui->IsViewDisplayed());
    EXPECT_EQ(TakeLog(), (Log{"first", "second"}));
}

TEST_F(LoadingIndicatorTest, StaysInTheSafeAreaWhenTheScreenRotates) {
    Start("long");
    Step(0.1f, 8);
    const RectNode& room = *indicator.GetNode().Find("visuals/room")->AsRect();
    EXPECT_LT(room.OffsetMax().y, 0.0f);
    Turn(ScreenOrientation::LandscapeLeft);
    Step(0.1f, 1);
    EXPECT_EQ(room.OffsetMax().y, 0.0f);
    EXPECT_GT(room.OffsetMin().x, 0.0f);
}

TEST_F(LoadingIndicatorTest, CanOnlyBeCancelledIfAllOperationsAllowIt) {
    Start("first");
    const unsigned firm = Start("firm", 0.5f, false);
    Step(0.1f, 8);
    EXPECT_FALSE(HasCancelButton());
    EXPECT_TRUE(indicator.HandleBackButtonPressed());
    EXPECT_EQ(TakeLog(), Log{});
    indicator.StopLoading(firm);
    EXPECT_TRUE(HasCancelButton());
    EXPECT_EQ(TakeLog(), Log{"firm"});
    indicator.GetNode().GetInChildren<Button>()->Click();
    EXPECT_EQ(TakeLog(), Log{"first"});
    Step(0.1f, 5);
    EXPECT_FALSE(IsSeen() || IsBlocked());
}

TEST_F(LoadingIndicatorTest, KeepsTheNextOperationAfterALateStop) {
    unsigned next = 0;
    const unsigned cancelled = indicator.StartLoading([&] { next = Start("next"); }, 0.5f);
    Step(0.1f, 4);
    indicator.CancelLoading();
    EXPECT_TRUE(IsBlocked()) << "the callback of the cancelled operation has started another";
    Step(0.1f, 3);
    EXPECT_FALSE(IsSeen()) << "the new operation has its own delay";
    indicator.StopLoading(cancelled);
    Step(0.1f, 5);
    EXPECT_TRUE(IsSeen() && IsBlocked());
    indicator.StopLoading(next);
    EXPECT_EQ(TakeLog(), Log{"next"});
}

TEST_F(LoadingIndicatorTest, AppearsAgainForAnOperationStartedWhileItCloses) {
    const unsigned first = Start("first", 0.0f);
    Step(0.05f, 12);
    indicator.StopLoading(first);
    Step(0.05f, 2);
    Start("second", 0.0f);
    EXPECT_TRUE(IsBlocked());
    Step(0.05f, 12);
    EXPECT_TRUE(IsSeen() && IsBlocked());
}

// --- Sliding panel ---

class ToggleableContainerTest : public ViewTest {
protected:
    using Container = KRTToggleableContainer;

    ToggleableContainerTest() {
        const Build panel = Build(ui->GetUiRoot())
                                .Add("room", Center({1000.0f, 1000.0f}))
                                .Add("panel", Center({200.0f, 100.0f}, {30.0f, 0.0f}));
        group = panel.Attach<CanvasGroup>();
        container = panel.Attach<Container>({.showParameters = {.constraint = Container::ConstraintType::Vertical},
                                             .hideParameters = {.localPivot = PivotPreset::TopCenter,
                                                                .targetPivot = PivotPreset::BottomCenter,
                                                                .constraint = Container::ConstraintType::Vertical},
                                             .fadeCanvasGroup = group});
    }

    void Set(bool argShow, bool argAnimate, const std::string& argName) {
        container->SetVisibility(argShow, argAnimate, [this, argName] { log.push_back(argName); });
    }
    void ExpectAt(float argY, float argAlpha) {
        EXPECT_NEAR(container->GetRect().LocalPosition().x, 30.0f, 0.1f);
        EXPECT_NEAR(container->GetRect().LocalPosition().y, argY, 0.1f);
        EXPECT_NEAR(group->Alpha(), argAlpha, 0.01f);
    }

    static constexpr float kHidden = -550.0f;
    Ref<Container> container;
    Ref<CanvasGroup> group;
};

TEST_F(ToggleableContainerTest, MovesAndCallsBackWhenItArrives) {
    Set(false, true, "hidden");
    Step();
    EXPECT_EQ(TakeLog(), Log{});
    Settle();
    ExpectAt(kHidden, 0.0f);
    EXPECT_EQ(TakeLog(), Log{"hidden"});
    Set(false, true, "already there");
    EXPECT_EQ(TakeLog(), Log{});
    Settle();
    EXPECT_EQ(TakeLog(), Log{"already there"});
    Set(true, false, "at once");
    ExpectAt(0.0f, 1.0f);
    EXPECT_EQ(TakeLog(), Log{"at once"});
}

TEST_F(ToggleableContainerTest, EndsARunningChangeWhenANewOneStarts) {
    Set(false, true, "first");
    Step(0.05f, 3);
    Set(true, true, "second");
    EXPECT_EQ(TakeLog(), Log{"first"});
    Step(0.05f, 2);
    Set(false, false, "third");
    Settle();
    ExpectAt(kHidden, 0.0f);
    EXPECT_EQ(TakeLog(), (Log{"second", "third"}));
}

TEST_F(ToggleableContainerTest, UpdatesItsPositionWhenTheScreenIsRotated) {
    Set(false, true, "hidden");
    Step(0.05f, 2);
    Turn(ScreenOrientation::LandscapeLeft);
    Settle();
    ExpectAt(kHidden, 0.0f);
    EXPECT_EQ(TakeLog(), Log{"hidden"});
}

TEST_F(ToggleableContainerTest, UpdatesItsPositionWhenEnabledAfterARotation) {
    const Build panel = Build(ui->GetUiRoot()).Add("drawer", Center({200.0f, 100.0f}));
    const Ref<Container> drawer = panel.Attach<Container>({.showParameters = {},
                                                           .hideParameters = {
                                                               .targetContainer = Container::ContainerType::RootCanvas,
                                                               .localPivot = PivotPreset::TopCenter,
                                                               .targetPivot = PivotPreset::BottomCenter,
                                                           }});
    panel.GetNode().SetActive(false);
    drawer->SetVisibility(false, false);
    Turn(ScreenOrientation::LandscapeLeft);
    Step();
    panel.GetNode().SetActive(true);
    EXPECT_NEAR(panel.GetRect().LocalPosition().y, -1024.0f - 50.0f, 0.1f);
}

}  // namespace

}  // namespace KRT
