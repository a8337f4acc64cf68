#include "platform/device/profile.h"

#include "platform/files/settings.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace engine {

namespace {

TEST(DeviceProfile, UsesTheDesktopsLocaleUnlessSet) {
    setenv("LANG", "en_US.UTF-8", 1);
    setenv("LC_ALL", "de_AT.UTF-8", 1);
    Settings open, chosen;
    chosen.Set("device.language", "fr");
    UseDesktopLocale(open);
    UseDesktopLocale(chosen);
    EXPECT_EQ(open.Text("device.language", ""), "de_AT");
    EXPECT_EQ(open.Text("device.country", ""), "AT");
    EXPECT_EQ(chosen.Text("device.language", ""), "fr");
    EXPECT_EQ(chosen.Text("device.country", ""), "AT");

    setenv("LC_ALL", "C.UTF-8", 1);
    Settings untold;
    UseDesktopLocale(untold);
    EXPECT_FALSE(untold.Has("device.language"));
}

}  // namespace

}  // namespace engine
