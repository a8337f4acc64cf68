#include "platform/ui/scroll_view.h"

#include "platform/base/clock.h"
#include "platform/ui/touched_canvas.h"

#include <cmath>

namespace engine {

namespace {

// Fixture with a viewport of 400 by 1000 units over a list of 400 by 3000, which is scrolled to its top.
class ScrollViews : public TouchedCanvas {
protected:
    ScrollViews() {
        view = window.Attach<ScrollView>({.content = content, .verticalBar = bar});
        view->onChanged.Add([this](Vec2 argPosition) {
            ++changes;
            position = argPosition.y;
        });
        EndFrame();
    }
    float Top() const { return content.GetRect().AnchoredPosition().y; }
    void WaitUntilStill() {
        for (int frame = 0; frame < 600 && changes > 0; ++frame) {
            changes = 0;
            EndFrame();
        }
    }

    Build window = canvas.Put<Surface>("window", Center({400, 1000}));
    Build content = window.Add("content", Strip(Edge::Top, 3000));
    Build bar = window.Add("track", Strip(Edge::Right, 10)).Add("bar", Fill());
    Ref<ScrollView> view;
    int changes = 0;
    float position = -1;
};

TEST_F(ScrollViews, NormalizedPositionIsOneAtTheTopAndZeroAtTheBottom) {
    EXPECT_EQ(view->VerticalPosition(), 1);
    view->SetVerticalPosition(0);
    EXPECT_NEAR(Top(), 2000, 0.01f);
    view->SetVerticalPosition(0.25f);
    EXPECT_NEAR(Top(), 1500, 0.01f);
    content.GetRect().SetSize(Axis::Vertical, 500);
    view->SetVerticalPosition(0);
    EXPECT_NEAR(Top(), 0, 0.01f);  // content that fits is aligned by its pivot, here at the top
    EXPECT_EQ(view->VerticalPosition(), 1);
}

TEST_F(ScrollViews, ReportAnyMovementOncePerFrame) {
    EXPECT_EQ(changes, 0);
    content.GetRect().SetAnchoredPosition({0, 500});
    content.GetRect().SetAnchoredPosition({0, 1000});
    EndFrame();
    EXPECT_EQ(changes, 1);
    EXPECT_NEAR(position, 0.5f, 1e-3f);
    EXPECT_NEAR(bar.GetRect().AnchorMin().y, 1.0f / 3, 1e-3f);
    EXPECT_NEAR(bar.GetRect().AnchorMax().y, 2.0f / 3, 1e-3f);
    EndFrame();
    EXPECT_EQ(changes, 1);
}

TEST_F(ScrollViews, FollowTheFingerAndCoastInItsDirection) {
    Down({0, 0});
    for (int i = 1; i <= 10; ++i) Move({30, i * 40.0f});
    EXPECT_NEAR(Top(), 400, 1);
    EXPECT_EQ(content.GetRect().AnchoredPosition().x, 0);
    Up({30, 400});
    const float released = Top();
    EXPECT_GT(view->Velocity().y, 1500);
    WaitUntilStill();
    EXPECT_GT(Top(), released + 200);
    EXPECT_EQ(view->Velocity(), Vec2());
    view->SetVelocity({0, 3000});
    Down({0, 0});
    EXPECT_EQ(view->Velocity(), Vec2());
}

TEST_F(ScrollViews, CoastAfterAFlickBetweenTwoFrames) {
    Down({0, 0});
    Up({0, 300});
    EXPECT_GE(Top(), 300);
    const float released = Top();
    WaitUntilStill();
    EXPECT_GT(Top(), released + 200);
}

// If the result depended on the frame rate, the rate would alternate.
TEST_F(ScrollViews, NeedTheFullFrameRateUntilTheyAreSlow) {
    for (const double framesPerSecond : {60.0, 30.0}) {
        const auto needsFullRateAt = [&](float argSpeed) {
            view->SetVelocity({0, argSpeed});
            EndFrame(1 / framesPerSecond);
            EndFrame(1 / framesPerSecond);
            return Clock().HasJustMoved();
        };
        EXPECT_TRUE(needsFullRateAt(80)) << framesPerSecond;
        EXPECT_FALSE(needsFullRateAt(0)) << framesPerSecond;
        EXPECT_FALSE(needsFullRateAt(50)) << framesPerSecond;
    }
}

TEST_F(ScrollViews, SpringBackStopOrMoveFreelyBeyondAnEnd) {
    struct Case {
        ScrollMovement movement;
        float pulledLeast, pulledMost, rest;
    };
    for (const Case& row : {Case{ScrollMovement::Elastic, -300, -100, 0}, Case{ScrollMovement::Clamped, 0, 0, 0},
                            Case{ScrollMovement::Free, -401, -399, -400}}) {
        view->parts.movement = row.movement;
        view->parts.inertia = false;
        content.GetRect().SetAnchoredPosition({0, 0});
        Down({0, 380});
        Move({0, -20});
        EXPECT_GE(Top(), row.pulledLeast);
        EXPECT_LE(Top(), row.pulledMost);
        Up({0, -20});
        changes = 1;
        WaitUntilStill();
        EXPECT_NEAR(Top(), row.rest, 0.01f);
    }
}

TEST_F(ScrollViews, DoNotMoveAtTheEndsDueToRounding) {
    for (int i = 0; i < 40; ++i) {
        const float height = 300.0f + 77.77f * static_cast<float>(i);
        content.GetRect().SetSize(Axis::Vertical, height);
        view->SetVerticalPosition(0);
        changes = 1;
        WaitUntilStill();
        EXPECT_EQ(changes, 0) << height;
    }
}

TEST_F(ScrollViews, WheelStopsAtTheEnds) {
    pointers.DispatchWheel(Pixels({0, 0}), {0, -1});
    EXPECT_GT(Top(), 100);
    pointers.DispatchWheel(Pixels({0, 0}), {0, 5});
    EXPECT_EQ(Top(), 0);
}

}  // namespace

}  // namespace engine
