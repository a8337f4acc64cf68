#include "fuzz/fuzz.h"

#include "app/launch_links.h"

namespace {

using namespace KRT::KRTUtil;

const fuzz::Register launchLinks([] {
    return fuzz::Target{
        "launch_links",
        {"tessaron://launch?abtest=Colours&abbucket=B&prgrst=12&prgrsth=0123456789abcdef0123456789abcdef",
         "tessaron://parameters/?lrst=3&lrsth=0123456789abcdef0123456789abcdef/", std::string(2000, '&') + "lrst=1"},
        {"://launch", "://parameters", "?", "&", "=", "#", "lrst=", "ABTEST=", "\n", "%00"},
        [](const std::string& argText) {
            IsValidLaunchUrl(argText);
            for (const char* name : {"abtest", "prgrst", "lrst", "lrsth"}) {
                const auto value = GetUrlParamByName(name, argText);
                if (!value) continue;
                fuzz::Require(
                    value->find_first_of("&#") == std::string::npos && argText.find("=" + *value) != std::string::npos,
                    "A value is a part of the link without separators");
            }
        }};
});

}  // namespace
