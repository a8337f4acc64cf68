#include "foundation/text_format.h"

#include <gtest/gtest.h>

using namespace KRT;

TEST(TextFormat, FormatsNumbersByTheirPattern) {
    struct Case {
        double number;
        const char *pattern, *shown;
    };
    for (const Case& row : {Case{7, "00", "07"}, Case{-7, "00", "-07"}, Case{1.5, "0.##", "1.5"}, Case{2, "0.##", "2"},
                            Case{1234567, "N0", "1,234,567"}, Case{-1234.5, "N2", "-1,234.50"}, Case{999, "N0", "999"},
                            Case{2.5, "N0", "3"}, Case{-0.2, "N0", "0"}, Case{15, "+#;-#;0", "+15"},
                            Case{-15, "+#;-#;0", "-15"}, Case{0, "+#;-#;0", "0"}, Case{0.25, "what", "0.25"}}) {
        EXPECT_EQ(text::Value(row.number).Text(row.pattern), row.shown) << row.pattern;
    }
    EXPECT_EQ(text::Value("seven").Text("N0"), "seven");
}

TEST(TextFormat, KeepsInvalidPlaceholdersAndReportsThem) {
    const text::Value values[] = {"a"};
    struct Case {
        const char *format, *shown;
        bool isValid;
    };
    for (const Case& row : {Case{"{0} {{0}}", "a {0}", true}, Case{"{0} {1}", "a {1}", false}, Case{"{0", "{0", false},
                            Case{"100} {0}", "100} a", false}, Case{"{x}", "{x}", false}}) {
        bool isValid = false;
        EXPECT_EQ(text::FormatValues(row.format, values, text::NumberStyle::kPlain, &isValid), row.shown);
        EXPECT_EQ(isValid, row.isValid) << row.format;
    }
}
