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

// The player's language. It is chosen on first use, by default from the device's language, and this game doesn't change
// it later. Texts that are missing in it are shown in English. Screens get their texts through LocStringExtentions.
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

    // argLanguage is one of the supported codes or the language of a device, such as "de-AT". SYSTEM_LANGUAGE_CODE
    // stands for the language of this device.
    static void SetLanguage(std::string_view argLanguage);
    static const std::string& CurrentLanguageMode();
    static const std::string& CurrentLoadedLanguage();  // "EN" if the language has no texts
    static bool IsLanguageEnglish() { return CurrentLoadedLanguage() == ENGLISH_LANGUAGE_CODE; }
    static std::string ConvertEngineLocaleToLocalization(std::string_view argDeviceLanguage);  // "zh-TW" is "ZH-HANT"
    static std::span<const std::string_view> GetSupportedLanguageCodes();
    static std::span<const std::string_view> GetSupportedLanguageStrings();  // their names, in the same order

    // Takes effect at the next start.
    static bool IsLocalizationSupported();
    static void SetLocalizationSupported(bool argIsSupported);

    static KRTEvent<>& LanguageWillChange();
    static KRTEvent<>& LanguageChanged();

    // --- Numbers and dates as the player's language writes them ---
    static const Culture& CurrentCulture();
    static std::string ToPercent(double argFraction, int argDecimals = 0);
    static std::string FormatDateToMoreFriendlyDisplay(DateTime argDate);
    static std::string GetWrittenOutFormForInt(int argNumber, bool argLowerCase = false);  // "Seven", but "21"

    // Months are 1 to 12; other numbers throw std::invalid_argument.
    static std::string GetMonthName(int argMonth, bool argTitleCase = false);
    static const std::string& GetMonthAbbreviation(int argMonth);
    static LocKey GetMonthLocKey(int argMonth);
    static LocKey GetMonthAbbrevLocKey(int argMonth);

    // --- Running clocks: with argOut they write into an existing string, to avoid allocations in every frame ---
    static std::string ToTimeString(int argSeconds);                         // 1:05
    static void ToTimeString(int argSeconds, std::string& argOut);           // replaces argOut
    static void AppendTimeStringHours(int argSeconds, std::string& argOut);  // 01:02:05
    static void NonAllocNumberString(int argNumber, std::string& argOut);    // appended; 0 for negative numbers

    // Returns to the state at program start; for tests.
    static void Restart();

private:
    struct State;
    static State& Current();
    static void ChangeFonts(State& argState);
    static std::shared_ptr<const LocalizationLanguageAsset> LoadLocalizationAsset(std::string_view argCode,
                                                                                  bool* argIsFallback = nullptr);
};

// A value that ToString formats for the player's current language.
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
