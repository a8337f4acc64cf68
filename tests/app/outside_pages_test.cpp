#include "app/outside_pages.h"

#include "localization/localization.h"
#include "platform/base/log_sink.h"
#include "platform/device/profile.h"
#include "platform/files/settings.h"
#include "platform/program/program.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

// Opens a page for a player with this language, and returns the path of its file from "pages/" on.
std::string Opened(const std::string& argLanguage, const std::string& argPage) {
    TheDevice().language = argLanguage;
    KRTLocalization::Restart();
    std::string line;
    const log_sink::Sink before =
        log_sink::Replace([&line](LogLevel, std::string_view argText) { line = std::string(argText); });
    outside_pages::Open(argPage);
    log_sink::Replace(before);
    return line.substr(std::min(line.rfind("pages/"), line.size()));
}

TEST(OutsidePages, OpenInThePlayersLanguage) {
    TheSettings().Set("program.opensAddressesWith", "");
    EXPECT_EQ(Opened("de", "basicRules"), "pages/DE/basicRules.html");
    EXPECT_EQ(Opened("de", "termsOfService"), "pages/termsOfService.html");  // only the English version is binding
    EXPECT_EQ(Opened("en", "basicRules"), "pages/basicRules.html");
}

TEST(OutsidePages, DescribeTheEnabledServicesInThePrivacyPolicy) {
    TheSettings().Set("program.opensAddressesWith", "");
    TheSettings().Set("services", "local");
    EXPECT_EQ(Opened("de", "privacyPolicy"), "pages/services/privacyPolicy.html");
    EXPECT_EQ(Opened("de", "basicRules"), "pages/DE/basicRules.html");
    TheSettings().Set("services", "");
    EXPECT_EQ(Opened("de", "privacyPolicy"), "pages/privacyPolicy.html");
}

TEST(OutsidePages, ExistInEveryLanguage) {
    constexpr std::size_t kFirstAfterEnglish = 3;
    for (const std::string_view code : KRTLocalization::GetSupportedLanguageCodes().subspan(kFirstAfterEnglish)) {
        const std::string language(code);
        for (const char* page : {"basicRules", "generalTips", "storePage", "support", "terminology"}) {
            EXPECT_TRUE(Program::HasPage(language + "/" + page)) << language << " " << page;
        }
    }
}

}  // namespace
}  // namespace KRT
