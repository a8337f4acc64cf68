#include "app/launch_links.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

TEST(LaunchLinks, AreValidOnlyWithLaunchOrParametersAfterTheScheme) {
    struct Case {
        const char* link;
        bool isValid;
    };
    for (const Case& row : {
             Case{"app://launch?x=1", true},
             Case{"app://launchpad", true},
             Case{"9a://parameters", true},
             Case{"app://Launch", false},
             Case{"://launch", false},
             Case{"-app://launch", false},
             Case{"", false},
             Case{"https://example.com/?to=a://launch", true},
             Case{"app\n://launch", false},
         }) {
        EXPECT_EQ(KRTUtil::IsValidLaunchUrl(row.link), row.isValid) << row.link;
    }
}

TEST(LaunchLinks, ProvideTheirParametersByName) {
    struct Case {
        const char* link;
        const char* name;
        std::optional<std::string> value;
    };
    for (const Case& row : {
             Case{"x://parameters/?prgrst=12&prgrsth=H", "prgrst", "12"},
             Case{"x://parameters/?prgrst=12&prgrsth=H/", "prgrsth", "H/"},
             Case{"app://launch?ABTEST=T&abbucket=B", "abtest", "T"},
             Case{"app://launch?abtest=T#x", "abtest", std::nullopt},
             Case{"app://launch?abtest=T#x&abtest=U", "abtest", "U"},
             Case{"app://launch?a=1&a=2", "a", "1"},
             Case{"app://launch?a=&b=2", "a", ""},
             Case{"app://launch?ba=1", "a", std::nullopt},
             Case{"app://launch?a=%20+", "a", "%20+"},
         }) {
        EXPECT_EQ(KRTUtil::GetUrlParamByName(row.name, row.link), row.value) << row.link;
    }
}

}  // namespace
}  // namespace KRT
