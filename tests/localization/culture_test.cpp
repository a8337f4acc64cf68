#include "localization/culture.h"

#include <gtest/gtest.h>

namespace KRT {

namespace {

TEST(Culture, FormatsNumbersPercentagesAndDatesByCountry) {
    struct Case {
        const char* name;
        const char *number, *percent, *date, *format;
    };
    for (const Case& row : {Case{"en-US", "1,234,567.50", "25.6%", "3/7/24", "-0.5 of 1250"},
                            Case{"EN-GB", "1,234,567.50", "25.6%", "07/03/2024", "-0.5 of 1250"},
                            Case{"de-DE", "1.234.567,50", "25,6%", "07.03.24", "-0,5 of 1250"},
                            Case{"en-IN", "12,34,567.50", "25.6%", "07/03/24", "-0.5 of 1250"}}) {
        const auto culture = Culture::Find(row.name);
        ASSERT_TRUE(culture) << row.name;
        EXPECT_EQ(culture->Number(1234567.5, 2), row.number) << row.name;
        EXPECT_EQ(culture->Percent(0.256, 1), row.percent) << row.name;
        EXPECT_EQ(culture->ShortDate(DateTime(2024, 3, 7, 23, 59)), row.date) << row.name;
        EXPECT_EQ(culture->Format("{0} of {1}", -0.5, 1250), row.format) << row.name;
    }
}

TEST(Culture, ExistsOnlyForCountriesWithTheLanguage) {
    EXPECT_FALSE(Culture::Find("PT-BR-US"));
    EXPECT_FALSE(Culture::Find("de-US"));
    EXPECT_FALSE(Culture::Find(""));
    EXPECT_EQ(Culture::OfLanguage("PT-BR")->Name(), "pt-BR");
    EXPECT_EQ(Culture::OfLanguage("de")->Name(), "de-DE");
    EXPECT_EQ(Culture::Find("zh-HK")->Name(), "zh-HK");
}

TEST(Culture, ChangesTheCaseOfNonAsciiLetters) {
    EXPECT_EQ(Culture::Invariant().ToUpper("Größe, Ёлка, i"), "GRÖSSE, ЁЛКА, I");
    EXPECT_EQ(Culture::Invariant().ToTitle("der märz"), "Der März");
}

}  // namespace

}  // namespace KRT
