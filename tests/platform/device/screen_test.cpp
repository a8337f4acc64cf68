#include "platform/device/screen.h"

#include "platform/device/profile.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

using Side = ScreenOrientation;

TEST(Screen, RotatesOnlyToAllowedOrientations) {
    struct Case {
        Side up, forced;
        bool allowsPortrait, allowsLandscape;
        Side next;
    };
    for (const Case& row : {Case{Side::Portrait, Side::AutoRotation, true, true, Side::Portrait},
                            Case{Side::Portrait, Side::AutoRotation, false, true, Side::LandscapeLeft},
                            Case{Side::Portrait, Side::LandscapeRight, false, true, Side::LandscapeRight},
                            Case{Side::LandscapeRight, Side::AutoRotation, false, true, Side::LandscapeRight},
                            Case{Side::LandscapeRight, Side::AutoRotation, true, false, Side::Portrait}}) {
        Screen screen;
        screen.Show(row.up, 100, 100, DeviceProfile());
        for (const Side side : {Side::Portrait, Side::PortraitUpsideDown})
            screen.AllowOrientation(side, row.allowsPortrait);
        for (const Side side : {Side::LandscapeLeft, Side::LandscapeRight})
            screen.AllowOrientation(side, row.allowsLandscape);
        // An orientation lock first forces a side, then allows automatic rotation again.
        screen.SetOrientation(row.forced);
        screen.SetOrientation(Side::AutoRotation);
        EXPECT_EQ(screen.NextOrientation(), row.next);
    }
}

TEST(Screen, ScalesTheDensityAndRotatesTheSafeArea) {
    DeviceProfile device;
    device.insetTop = 80.0f;
    device.insetRight = 8.0f;
    Screen screen;
    screen.Show(Side::Portrait, 540, 960, device);
    EXPECT_EQ(screen.Density(), device.density / 2.0f);
    EXPECT_EQ(screen.SafeArea(), (Rect{0, 0, 536, 920}));
    screen.Show(Side::LandscapeLeft, 1920, 1080, device);
    EXPECT_EQ(screen.SafeArea(), (Rect{80, 0, 1840, 1072}));
    screen.Show(Side::LandscapeRight, 1920, 1080, device);
    EXPECT_EQ(screen.SafeArea(), (Rect{0, 8, 1840, 1072}));
}

}  // namespace

}  // namespace engine
