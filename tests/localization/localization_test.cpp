#include "localization/localization.h"

#include "localization/loc_key.h"
#include "localization/localization_fixture.h"
#include "localization/localization_language_asset.h"
#include "localization/parsed_localization_information.h"
#include "platform/text/font.h"
#include "support/expected_log.h"

namespace KRT {

namespace {

TEST_F(LocalizationTest, UsesTheLanguageOfTheDeviceIfItHasTexts) {
    struct Case {
        const char *language, *country;
        const char *code, *loaded, *culture, *done;
    };
    for (const Case& row :
         {Case{"en", "US", "EN", "EN", "en-US", "Done"},
          Case{"el", "GR", "EN", "EN", "en-US", "Done"},  // there is no English culture for Greece
          Case{"de_AT", "AT", "DE", "DE", "de-AT", "Fertig"}, Case{"de", "US", "DE", "DE", "de-DE", "Fertig"},
          Case{"DE", "", "DE", "DE", "de-DE", "Fertig"}, Case{"zh", "US", "ZH-HANS", "ZH-HANS", "zh-CN", "完成"},
          Case{"zh-TW", "TW", "ZH-HANT", "EN", "en-GB", "Done"}, Case{"zh-HK", "HK", "ZH-HANT", "EN", "en-GB", "Done"},
          Case{"pt", "BR", "PT-BR", "EN", "en-GB", "Done"}}) {
        if (std::string_view(row.code) != row.loaded) expected_log::Expect("Found nothing when loading");
        if (std::string_view(row.language) == "el") expected_log::Expect("There are no texts in the language \"el\"");
        Start(row.language, row.country);
        EXPECT_EQ(KRTLocalization::CurrentLoadedLanguage(), row.loaded) << row.language;
        EXPECT_EQ(KRTLocalization::CurrentCulture().Name(), row.culture) << row.language;
        EXPECT_EQ(LocStringExtentions::Get(LocKey::QDZ_DONE), row.done) << row.language;
    }
}

TEST_F(LocalizationTest, KeepsTheChosenLanguageAfterARestart) {
    ThePreferences().SetText("LANG", "LONGEST");
    EXPECT_EQ(KRTLocalization::CurrentLanguageMode(), "SYSTEM");
    EXPECT_EQ(ThePreferences().GetText("LANG"), "SYSTEM");

    KRTLocalization::SetLanguage("de-AT");
    EXPECT_EQ(KRTLocalization::CurrentLanguageMode(), "DE");
    Start("en", "US");
    EXPECT_EQ(KRTLocalization::CurrentLoadedLanguage(), "DE");

    KRTLocalization::SetLocalizationSupported(false);
    EXPECT_EQ(KRTLocalization::CurrentLoadedLanguage(), "DE");
    Start("de", "DE");
    EXPECT_TRUE(KRTLocalization::IsLanguageEnglish());
}

TEST_F(LocalizationTest, FallsBackToEnglishAndThenToTheNameOfTheKey) {
    Start("de", "DE");
    EXPECT_EQ(LocStringExtentions::GetEnglish(LocKey::QDZ_DONE), "Done");
    EXPECT_EQ(LocStringExtentions::Get(LocKey::TESSARON_PASS), "{0} of {1}");  // empty in German

    expected_log::Expect("There was no translation for " + std::to_string(static_cast<int>(LocKey::KRT_MAY)) +
                         " in the DE");
    EXPECT_EQ(LocStringExtentions::Get(LocKey::KRT_MAY), "may = 5\nor so");
    EXPECT_EQ(LocStringExtentions::Get(LocKey::KRT_MAY), "may = 5\nor so");  // reported once

    expected_log::Expect("in the DE language");
    expected_log::Expect("in the EN language");
    EXPECT_EQ(LocStringExtentions::Get(LocKey::KRT_JUNE), "$$$_KRT_JUNE_$$$");
}

TEST_F(LocalizationTest, FillsPlaceholdersAndKeepsThoseWithoutAValue) {
    EXPECT_EQ(LocStringExtentions::Format(LocKey::TESSARON_PASS, 3, "seven"), "3 of seven");
    expected_log::Expect("The text of TESSARON_PASS does not fit its 1 values");
    EXPECT_EQ(LocStringExtentions::Format(LocKey::TESSARON_PASS, 3), "3 of {1}");
}

TEST_F(LocalizationTest, RejectsStoredNumbersThatAreNotKeys) {
    EXPECT_EQ(LocString::FromStored(1611375260).locKey, LocKey::KRT_JANUARY);
    EXPECT_FALSE(LocString::FromStored(1611375261).IsValid());
    EXPECT_EQ(LocString::GetKeyName(1653927246), "QDZ_DONE");
    EXPECT_EQ(LocString::GetKeyName(12), "12");
}

TEST_F(LocalizationTest, SetsTheLanguageOfFonts) {
    KRTLocalization::SetLanguage("ZH-HANS");
    EXPECT_EQ(Font::Language(), "zh-CN");

    expected_log::Expect("Cannot read the font");
    KRTLocalization::SetLanguage("KO");
    EXPECT_EQ(LocStringExtentions::Get(LocKey::QDZ_DONE), "완료");
}

TEST_F(LocalizationTest, SkipsInvalidLinesOfATextFile) {
    expected_log::Expect("Line 2 of the XX texts");
    expected_log::Expect("Line 3 of the XX texts");
    const auto texts =
        LocalizationLanguageAsset::Read("QDZ_DONE = a\r\nQDZ_NO_SUCH_KEY = b\nKRT_MAY\n\nKRT_JUNE = c", "XX");
    EXPECT_EQ(texts->Count(), 2u);
    EXPECT_EQ(*texts->GetTranslation(LocKey::QDZ_DONE), "a");
}

TEST(ParsedLocalizationInformation, KeepsTheFirstTextOfALanguage) {
    ParsedLocalizationInformation row("On a button", 12, "QDZ_DONE");
    row.AddLanguageValue("DE", "Fertig");
    row.AddLanguageValue("FR", "Terminé");
    expected_log::Expect("Trying to add a translation for DE to the 'QDZ_DONE' key when one already exists.");
    row.AddLanguageValue("DE", "Erledigt");
    EXPECT_EQ(row.LanguageTranslations(), (std::map<std::string, std::string>{{"DE", "Fertig"}, {"FR", "Terminé"}}));
}

TEST_F(LocalizationTest, FormatsTimesAndNumbers) {
    std::string clock = "before";
    KRTLocalization::ToTimeString(65, clock);
    EXPECT_EQ(clock, "1:05");
    EXPECT_EQ(KRTLocalization::ToTimeString(65), "1:05");

    for (const auto& [seconds, shown] : {std::pair{3725, "01:02:05"}, {35999, "09:59:59"}, {36000, "10:00:00"}}) {
        clock.clear();
        KRTLocalization::AppendTimeStringHours(seconds, clock);
        EXPECT_EQ(clock, shown);
    }
    EXPECT_EQ(KRTLocalization::GetWrittenOutFormForInt(7, true), "seven");
    EXPECT_EQ(KRTLocalization::GetWrittenOutFormForInt(21), "21");
    const KRTLocalizationFormatPair points{1234567, "{0:N0} points"};
    EXPECT_EQ(points.ToString(), "1,234,567 points");
    Start("de", "DE");
    EXPECT_EQ(points.ToString(), "1.234.567 points");
    EXPECT_THROW(KRTLocalization::GetMonthName(13), std::invalid_argument);
}

}  // namespace

}  // namespace KRT
