#include "platform/files/settings.h"

#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(Settings, UseTheLastValueAndLogInvalidOnes) {
    Settings settings;
    expected_log::Expect("line 5");
    settings.Read("# comment = 1\r\n  a.b =  x = y  \r\nnumber=12\nnumber = 13\nno equals\nswitch = maybe\nlast=1");
    EXPECT_EQ(settings.Text("a.b"), "x = y");
    EXPECT_EQ(settings.Int("number"), 13);
    EXPECT_TRUE(settings.Flag("last"));
    EXPECT_FALSE(settings.Has("# comment"));
    expected_log::Expect("a.b");
    EXPECT_EQ(settings.Int("a.b", 4), 4);
    expected_log::Expect("switch");
    EXPECT_TRUE(settings.Flag("switch", true));
}

const Setting kLamps{"test.lamps", 3};
const PrefixedSettings kColors{"test.colors."};

TEST(Settings, HaveDefaultsAndReportUnknownNames) {
    EXPECT_EQ(kLamps.Get(), 3);
    TheSettings().Set("test.lamps", "5");
    EXPECT_EQ(kLamps.Get(), 5);
    TheSettings().Set("test.lamps", "");
    EXPECT_EQ(kLamps.Get(), 3);

    Settings settings;
    settings.Read("test.lamps = 4\ntest.colors.door = red\ntest.lmaps = 4");
    expected_log::Expect("test.lmaps");
    settings.WarnOfUnknownNames();
}

}  // namespace

}  // namespace engine
