#include "app/app_screen_manager.h"

#include "platform/base/main_thread.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "support/fresh_stage.h"

namespace KRT {
namespace {

constexpr KRTTimeVals kFrame{0.1f, 0.1f};

class ScreenManagerTest : public FreshStage {
protected:
    ~ScreenManagerTest() override { TheDevice() = DeviceProfile(); }
};

TEST_F(ScreenManagerTest, RecognisesTabletsByTheirSizeInInches) {
    struct Case {
        int width, height;
        float density;
        bool isTablet;
    };
    for (const Case& row : {Case{1080, 1920, 420.0f, false}, Case{1600, 2560, 320.0f, true},
                            Case{900, 1200, 300.0f, true}, Case{900, 1200, 301.0f, false}}) {
        TheDevice().width = row.width;
        TheDevice().height = row.height;
        TheDevice().density = row.density;
        EXPECT_EQ(KRTAppScreenManager::IsDeviceTablet(), row.isTablet) << row.width << " by " << row.height;
    }
}

TEST_F(ScreenManagerTest, ReportsChangesOfOrientationAndSize) {
    using Side = ScreenOrientation;
    const auto show = [](Side argSide, int argWidth, int argHeight) {
        TheScreen().Show(argSide, argWidth, argHeight, TheDevice());
    };
    show(Side::Portrait, 1080, 1920);
    auto& screen = root.Add<KRTAppScreenManager>();
    screen.DoFirstUpdate();
    int sizes = 0, turns = 0;
    screen.onScreenSizeChanged += [&](int, int) { ++sizes; };
    screen.onOrientationChanged += [&](Side) { ++turns; };
    screen.DoUpdate(kFrame);
    show(Side::LandscapeLeft, 1920, 1080);
    screen.DoUpdate(kFrame);
    show(Side::LandscapeLeft, 1800, 1080);
    screen.DoUpdate(kFrame);
    EXPECT_EQ(sizes, 2);
    EXPECT_EQ(turns, 1);

    const auto tell = [](const char* argInsets) {
        bridge::SendMessage("AndroidWindowInsetsChanged", argInsets);
        main_thread::RunPosted();
    };
    tell("bars, but at no new place");
    EXPECT_EQ(sizes, 2);
    TheDevice().insetTop = 60.0f;
    show(Side::LandscapeLeft, 1800, 1080);
    tell("a notch");
    tell("a notch");
    EXPECT_EQ(sizes, 3);
}

TEST_F(ScreenManagerTest, RotatesTheScreenWhenItsOrientationIsLocked) {
    using Side = ScreenOrientation;
    using Lock = KRTAppScreenManager::ScreenOrientationLock;
    struct Case {
        Side remembered, up;
        Lock lock;
        Side next;
    };
    for (const Case& row : {
             Case{Side::Portrait, Side::Portrait, Lock::Landscape, Side::LandscapeLeft},
             Case{Side::LandscapeRight, Side::Portrait, Lock::Landscape, Side::LandscapeRight},
             Case{Side::Portrait, Side::LandscapeLeft, Lock::Portrait, Side::Portrait},
             Case{Side::Portrait, Side::LandscapeLeft, Lock::Auto, Side::LandscapeLeft},
         }) {
        TheScreen() = Screen();
        TheScreen().Show(row.remembered, 1080, 1920, TheDevice());
        Node& node = root.AddChild("screen");
        auto& screen = node.Add<KRTAppScreenManager>();
        TheScreen().Show(row.up, 1080, 1920, TheDevice());
        screen.DoFirstUpdate();
        screen.LockScreenOrientation(row.lock);
        EXPECT_EQ(TheScreen().NextOrientation(), row.next);
        EXPECT_TRUE(TheScreen().HasAutoRotation());
        EXPECT_EQ(TheScreen().IsOrientationAllowed(Side::LandscapeLeft), row.lock != Lock::Portrait);
        node.Destroy();
    }
    TheScreen() = Screen();
}

}  // namespace
}  // namespace KRT
