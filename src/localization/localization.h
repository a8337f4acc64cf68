#pragma once

#include "foundation/date_time.h"
#include "foundation/event.h"
#include "localization/culture.h"
#include "localization/loc_string.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace KRT {

class LocalizationLanguageAsset;

// The language that the player reads. It follows the device, is chosen when first asked for and stays for the run. What
// it lacks shows in English. Screens get their texts through LocStringExtentions.
class KRTLocalization {
public:
    KRTLocalization() = delete;

    // --- Texts ---
    static const std::string& GetTranslatedValue(LocKey argKey);
    static const std::string& GetEnglishString(LocKey argKey);

    // --- Language ---
    static constexpr std::string_view LANGUAGE_SAVE_KEY = "LANG";
    static constexpr std::string_view SUPPORTS_LOCALIZATION_KEY = "SupportsLocalization";
    static constexpr std::string_view SYSTEM_LANGUAGE_CODE = "SYSTEM";
    static constexpr std::string_view DEBUG_LONGEST_CODE = "LONGEST";
    static constexpr std::string_view ENGLISH_LANGUAGE_CODE = "EN";
    static constexpr std::string_view GERMAN_LANGUAGE_CODE = "DE";
    static constexpr std::string_view SPANISH_LANGUAGE_CODE = "ES";
    static constexpr std::string_view FRENCH_LANGUAGE_CODE = "FR";
    static constexpr std::string_view ITALIAN_LANGUAGE_CODE = "IT";
    static constexpr std::string_view PORTUGUESE_LANGUAGE_CODE = "PT-BR";
    static constexpr std::string_view RUSSIAN_LANGUAGE_CODE = "RU";
    static constexpr std::string_view KOREAN_LANGUAGE_CODE = "KO";
    static constexpr std::string_view JAPANESE_LANGUAGE_CODE = "JA";
    static constexpr std::string_view CHINESE_SIMPLIFIED_LANGUAGE_CODE = "ZH-HANS";
    static constexpr std::string_view CHINESE_TRADITIONAL_LANGUAGE_CODE = "ZH-HANT";

    // The device's own, or one of the supported codes.
    static void SetLanguage(std::string_view argModeCode);
    static const std::string& CurrentLanguageMode();
    static const std::string& CurrentLoadedLanguage();  // "EN" also where a language has no texts
    static bool IsLanguageEnglish() { return CurrentLoadedLanguage() == ENGLISH_LANGUAGE_CODE; }
    static std::string ConvertEngineLocaleToLocalization(std::string_view argDeviceLanguage);  // "pt-BR", "zh-Hant-TW"
    static std::span<const std::string_view> GetSupportedLanguageCodes();
    static std::span<const std::string_view> GetSupportedLanguageStrings();  // their names, in the same order

    // Counts from the next start on.
    static bool IsLocalizationSupported();
    static void SetLocalizationSupported(bool argIsSupported);

    static KRTEvent<>& LanguageWillChange();
    static KRTEvent<>& LanguageChanged();

    // --- Numbers and dates as the player's language writes them ---
    static const Culture& CurrentCulture();
    static std::string ToPercent(double argFraction, int argDecimals = 0);
    static std::string FormatDateToMoreFriendlyDisplay(DateTime argDate);
    static std::string GetWrittenOutFormForInt(int argNumber, bool argLowerCase = false);  // "seven"; digits above 20

    // Months count from 1; others throw std::invalid_argument.
    static std::string GetMonthName(int argMonth, bool argTitleCase = false);
    static const std::string& GetMonthAbbreviation(int argMonth);
    static LocKey GetMonthLocKey(int argMonth);
    static LocKey GetMonthAbbrevLocKey(int argMonth);

    // --- Running clocks: they write into a text that is kept, so that a frame allocates nothing ---
    static std::string ToTimeString(int argSeconds);                         // 1:05
    static void ToTimeString(int argSeconds, std::string& argOut);           // in the place of what was there
    static void AppendTimeStringHours(int argSeconds, std::string& argOut);  // 01:02:05
    static void NonAllocNumberString(int argNumber, std::string& argOut);    // appended; 0 for less

    // As at the start of the program; for tests.
    static void Restart();

private:
    struct State;
    static State& Current();
    static void ChangeFonts(State& argState);
    static std::shared_ptr<const LocalizationLanguageAsset> LoadLocalizationAsset(std::string_view argCode,
                                                                                  bool* argIsFallback = nullptr);
};

// A value that is written in the player's language whenever it is asked for.
struct KRTLocalizationFormatPair {
    text::Value targetObject;
    std::string formatString;  // with {0} for the value

    std::string ToString() const { return KRTLocalization::CurrentCulture().Format(formatString, targetObject); }
};

namespace KRTUtil {

inline std::string GetCultureAppropriateDateTimeString(DateTime argDate) {
    return KRTLocalization::FormatDateToMoreFriendlyDisplay(argDate);
}

}  // namespace KRTUtil

}  // namespace KRT
