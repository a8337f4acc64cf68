#include "ui/view_fixture.h"

namespace KRT {
namespace {

TEST_F(ViewTest, CallsTheCallbacksOfViewsInOrder) {
    LoggedView& a = MakeView("A");
    LoggedView& b = MakeView("B");
    Show(a);
    Show(a);  // already being shown
    EXPECT_EQ(TakeLog(), Log({"A comes"}));
    EXPECT_FALSE(ui->OnAndroidBackButtonPressed()) << "a view is still being animated";

    // The next view does not wait: it ends the animation of the one before.
    Show(b);
    EXPECT_EQ(TakeLog(), Log({"A is there", "A called back", "B comes"}));
    EXPECT_GT(b.GetNode().SiblingIndex(), a.GetNode().SiblingIndex());

    // A view that is dismissed while it appears is first reported as shown. It leaves from its current position.
    Step(0.05f, 3);
    const float height = b.GetNode().LocalPosition().y;
    EXPECT_LT(height, -100.0f);
    EXPECT_TRUE(ui->DismissView(&b));
    EXPECT_EQ(TakeLog(), Log({"B is there", "B called back", "B goes"}));
    EXPECT_FLOAT_EQ(b.GetNode().LocalPosition().y, height);
    EXPECT_FALSE(b.GetNode().Get<CanvasGroup>()->IsInteractable());
    EXPECT_FALSE(ui->DismissView(&b)) << "the view is already being dismissed";
    Show(b);
    EXPECT_TRUE(TakeLog().empty()) << "a view cannot be shown again before it has disappeared";
    EXPECT_TRUE(ui->IsViewDisplayed());
    EXPECT_FALSE(ui->IsViewDisplayed(&b));
    EXPECT_EQ(ui->GetTopDisplayedView(), &a);

    Settle();
    EXPECT_EQ(TakeLog(), Log({"B is gone"}));
    EXPECT_FALSE(b.GetNode().IsActiveSelf());
    EXPECT_TRUE(ui->OnAndroidBackButtonPressed());
    EXPECT_EQ(TakeLog(), Log({"A hears back"}));
}

TEST_F(ViewTest, ShowsViewsWithoutAnimationAtOnce) {
    LoggedView& a = MakeView("A", false);
    int blocked = 0, unblocked = 0;
    ui->onViewBlocked += [&] { ++blocked; };
    ui->onViewUnblocked += [&] { ++unblocked; };
    Show(a);
    EXPECT_EQ(TakeLog(), Log({"A comes", "A is there", "A called back"}));
    ui->DismissView(&a);
    EXPECT_EQ(TakeLog(), Log({"A goes", "A is gone"}));
    EXPECT_EQ(blocked, 1);
    EXPECT_EQ(unblocked, 1);
    EXPECT_FALSE(ui->OnAndroidBackButtonPressed()) << "no view handles the key";
}

TEST_F(ViewTest, HidesViewsOnceTheyAreCompletelyCovered) {
    LoggedView& a = MakeView("A");
    CoveringView& cover = MakeView<CoveringView>("Cover");
    auto& always = ui->GetUiRoot().AddRectChild("Always").Add<AlwaysThere>();
    ui->AddPersistentView(&always);
    const auto seen = [&] { return std::pair(a.GetNode().IsActiveSelf(), always.GetNode().IsActiveSelf()); };
    Show(a);
    Show(cover);
    EXPECT_EQ(seen(), std::pair(true, true)) << "views below are visible during the animation";
    Settle();
    EXPECT_EQ(seen(), std::pair(false, false));
    ui->DismissView(&cover);
    EXPECT_EQ(seen(), std::pair(true, true)) << "visible again before the animation";

    Settle();
    cover.covers = false;
    Show(cover);
    Settle();
    EXPECT_EQ(seen(), std::pair(true, true));
}

TEST_F(ViewTest, DismissesAViewOnceIfRequestedTwice) {
    LoggedView& a = MakeView("A");
    // The callback is called when the dismissal begins, and requests another one.
    ui->ShowView(&a, {.onShown = [&] { ui->DismissView(&a); }});
    Step();
    ui->DismissView(&a);
    Settle();
    EXPECT_EQ(TakeLog(), Log({"A comes", "A is there", "A goes", "A is gone"}));
    EXPECT_FALSE(ui->IsViewDisplayed());
    EXPECT_FALSE(ui->IsViewAnimating());
}

TEST_F(ViewTest, IsShownAndDismissedEvenIfItsAnimationIsRemoved) {
    LoggedView& a = MakeView("A");
    const auto removeAnimation = [&] {
        Step();
        KRTTweenManager::instance->RemoveTweenersForTarget(&a.GetNode(), false, false);
        KRTTweenManager::instance->RemoveTweenersForTarget(a.GetNode().Get<CanvasGroup>(), false, false);
        Step();
        EXPECT_FALSE(ui->IsViewAnimating());
    };
    ui->ShowView(&a);
    removeAnimation();
    EXPECT_EQ(TakeLog(), Log({"A comes", "A is there"}));
    ui->DismissView(&a);
    removeAnimation();
    EXPECT_EQ(TakeLog(), Log({"A goes", "A is gone"}));
    EXPECT_FALSE(ui->IsViewDisplayed());
}

TEST_F(ViewTest, DismissesAllViewsImmediately) {
    LoggedView& a = MakeView("A");
    LoggedView& b = MakeView("B");
    Show(a);
    Show(b);
    Settle();
    EXPECT_FALSE(ui->DismissView(&a, {.onlyInFront = true})) << "the view is not in front";
    ui->DismissView(&b);
    TakeLog();
    ui->DismissAllViewsImmediately();
    EXPECT_EQ(TakeLog(), Log({"A goes", "A is gone", "B is gone"}));
    EXPECT_FALSE(ui->IsViewDisplayed());
}

TEST_F(ViewTest, EndsAllAnimationsWhenTheScreenIsRotated) {
    LoggedView& leaving = MakeView("Leaving");
    LoggedView& coming = MakeView("Coming");
    Show(leaving);
    Settle();
    ui->DismissView(&leaving);
    Show(coming);
    Step();
    std::vector<int> announced;
    ui->onLayoutChanged += [&](const KRTLayout& argLayout) { announced.push_back(argLayout.orientation); };
    TakeLog();

    Turn(ScreenOrientation::LandscapeLeft);
    Step();
    EXPECT_EQ(TakeLog(), Log({"Coming is there", "Coming called back", "Leaving is gone"}));
    EXPECT_EQ(coming.GetNode().LocalPosition(), Vec3());
    EXPECT_EQ(announced, std::vector<int>({KRTLayout::Landscape, KRTLayout::Landscape}))
        << "reported at once and with the update";
    Step();
    EXPECT_EQ(announced.size(), 2u);
}

TEST_F(ViewTest, DimsBehindTheTopmostDimmableView) {
    DimmedView& a = MakeView<DimmedView>("A");
    DimmedView& b = MakeView<DimmedView>("B");
    LoggedView& plain = MakeView("Plain");
    KRTBackgroundDimmerShared& dimmer = *ui->SharedBackgroundDimmer();
    const auto alpha = [&] { return dimmer.GetNode().Get<Graphic>()->GetColor().a; };
    const auto isRightBelow = [&](const LoggedView& argView) {
        return dimmer.GetNode().SiblingIndex() == argView.GetNode().SiblingIndex() - 1;
    };
    a.closesByTap = true;

    Show(a);
    EXPECT_TRUE(dimmer.GetNode().Get<Graphic>()->IsActiveAndEnabled()) << "touches are blocked from the start";
    EXPECT_EQ(alpha(), 0.0f);
    Settle();
    EXPECT_EQ(alpha(), 0.75f);
    EXPECT_TRUE(isRightBelow(a));
    Show(plain);
    EXPECT_TRUE(isRightBelow(a));
    Show(b);
    EXPECT_TRUE(isRightBelow(b));
    EXPECT_EQ(alpha(), 0.75f);
    dimmer.OnEventTriggerClicked();
    EXPECT_EQ(a.taps, 0) << "another view is in front";

    // The lower view is fully dimmed at once, while the upper one is still moving away in front of it.
    ui->DismissView(&b);
    EXPECT_TRUE(isRightBelow(a));
    EXPECT_EQ(alpha(), 0.75f);
    dimmer.OnEventTriggerClicked();
    EXPECT_EQ(a.taps, 1);

    ui->DismissView(&a);
    Step(0.05f, 4);
    EXPECT_GT(alpha(), 0.0f);
    Settle();
    EXPECT_EQ(alpha(), 0.0f);
    EXPECT_FALSE(dimmer.GetNode().Get<Graphic>()->IsEnabled()) << "touches reach the table again";
}

TEST_F(ViewTest, RemovesTheDimmerOfADestroyedView) {
    DimmedView& a = MakeView<DimmedView>("A");
    CoveringView& cover = MakeView<CoveringView>("Cover", false);
    DimmedView& b = MakeView<DimmedView>("B");
    Show(a);
    Show(cover);
    Show(b);
    Settle();
    b.GetNode().Destroy();
    cover.GetNode().Destroy();
    Settle();
    EXPECT_TRUE(a.GetNode().IsActiveSelf());
    EXPECT_EQ(ui->SharedBackgroundDimmer()->GetNode().SiblingIndex(), a.GetNode().SiblingIndex() - 1);
    a.GetNode().Destroy();
    Settle();
    EXPECT_FALSE(ui->IsViewDisplayed());
    EXPECT_FALSE(ui->SharedBackgroundDimmer()->IsVisible());
}

TEST(Presentation, TakesItsDurationFromItsClip) {
    const auto clip = std::make_shared<AnimationClip>(
        "clip", std::vector<AnimationClip::Track>{{"", Animated::Alpha, Curve::Linear({{0.0f, 0.0f}, {0.7f, 1.0f}})}});
    EXPECT_FLOAT_EQ(KRTPresentationParameter::Clip(clip).GetDuration(), 0.7f);
    EXPECT_FLOAT_EQ(KRTPresentationParameter::Clip(nullptr).GetDuration(), 0.2f);
}

}  // namespace
}  // namespace KRT
