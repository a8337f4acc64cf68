#include "app/platform_scheme_strings.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

using Row = KRTPlatformSchemeString;

TEST(PlatformSchemeStrings, ReturnTheFirstMatchingRow) {
    struct Case {
        const char* what;
        KRTPlatformSchemeStrings strings;
        std::optional<std::string> value;
    };
    const auto row = [](const char* argValue, int argStore, int argServer) {
        return Row{.value = argValue, .platformTypeAndroid = argStore, .environmentType = argServer};
    };
    for (const Case& row : {
             Case{"for all", {{.value = "a"}}, "a"},
             Case{"another server", {row("a", Row::Google, Row::Dev), row("b", Row::Google, Row::Prod)}, "b"},
             Case{"both servers", {row("a", Row::Google, Row::Dev | Row::Prod), row("b", Row::Google, Row::Prod)}, "a"},
             Case{"another store", {row("a", Row::Amazon, Row::Prod), row("b", Row::Google, Row::Test)}, "b"},
             Case{"nothing", {}, std::nullopt},
         }) {
        EXPECT_EQ(row.strings.Value(), row.value) << row.what;
    }
}

TEST(PlatformSchemeStrings, ReportMissingAndDuplicateEditions) {
    const auto faults = [](std::vector<Row> argRows) {
        const auto found = KRTPlatformSchemeStrings(std::move(argRows)).Validate();
        return std::pair(found.missingDevice, found.duplicateDevice);
    };
    EXPECT_EQ(faults({{}}), std::pair(false, false));
    EXPECT_EQ(faults({{}, {.environmentType = Row::Dev}}), std::pair(false, true));
    EXPECT_EQ(faults({{.environmentType = Row::Prod}}), std::pair(true, false));
    EXPECT_EQ(faults({}), std::pair(true, false));
}

TEST(PlatformStrings, ReturnTheRowOfThisPlatform) {
    const KRTEnvironmentStrings apple{KRTPlatform::iOS, "a"}, google{KRTPlatform::Android, "g"};
    EXPECT_EQ((KRTPlatformStrings{{apple, google, apple}}.PlatformValue()), "g");
    EXPECT_EQ((KRTPlatformStrings{{{KRTPlatform::Other, "o"}, apple}}.PlatformValue()), "a");
    EXPECT_EQ(KRTPlatformStrings().PlatformValue(), std::nullopt);
}

}  // namespace
}  // namespace KRT
