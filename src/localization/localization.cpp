#include "localization/localization.h"

#include "localization/loc_key.h"
#include "localization/localization_language_asset.h"
#include "platform/base/log_sink.h"
#include "platform/device/profile.h"
#include "platform/files/asset_folder.h"
#include "platform/files/preferences.h"
#include "platform/text/font.h"
#include "platform/text/shaper.h"

#include <unicode/locid.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <stdexcept>
#include <unordered_map>

namespace KRT {

namespace {

using Codes = KRTLocalization;
constexpr std::string_view supportedLanguageCodes[] = {
    Codes::SYSTEM_LANGUAGE_CODE,
    Codes::DEBUG_LONGEST_CODE,
    Codes::ENGLISH_LANGUAGE_CODE,
    Codes::GERMAN_LANGUAGE_CODE,
    Codes::SPANISH_LANGUAGE_CODE,
    Codes::FRENCH_LANGUAGE_CODE,
    Codes::ITALIAN_LANGUAGE_CODE,
    Codes::PORTUGUESE_LANGUAGE_CODE,
    Codes::RUSSIAN_LANGUAGE_CODE,
    Codes::KOREAN_LANGUAGE_CODE,
    Codes::JAPANESE_LANGUAGE_CODE,
    Codes::CHINESE_SIMPLIFIED_LANGUAGE_CODE,
    Codes::CHINESE_TRADITIONAL_LANGUAGE_CODE,
};
constexpr std::string_view supportedLanguageNames[] = {
    "Use System Language",
    "DEBUG - Longest Language",
    "English (EN)",
    "German (DE)",
    "Spanish (ES)",
    "French (FR)",
    "Italian (IT)",
    "Portuguese (PT-BR)",
    "Russian (RU)",
    "Korean (KO)",
    "Japanese (JA)",
    "Chinese Simplified (ZH-HANS)",
    "Chinese Traditional (ZH-HANT)",
};

constexpr LocKey kMonths[] = {LocKey::KRT_JANUARY,   LocKey::KRT_FEBRUARY, LocKey::KRT_MARCH,    LocKey::KRT_APRIL,
                              LocKey::KRT_MAY,       LocKey::KRT_JUNE,     LocKey::KRT_JULY,     LocKey::KRT_AUGUST,
                              LocKey::KRT_SEPTEMBER, LocKey::KRT_OCTOBER,  LocKey::KRT_NOVEMBER, LocKey::KRT_DECEMBER};
constexpr LocKey kMonthAbbreviations[] = {
    LocKey::KRT_JANUARY_ABBREVIATION, LocKey::KRT_FEBRUARY_ABBREVIATION, LocKey::KRT_MARCH_ABBREVIATION,
    LocKey::KRT_APRIL_ABBREVIATION,   LocKey::KRT_MAY_ABBREVIATION,      LocKey::KRT_JUNE_ABBREVIATION,
    LocKey::KRT_JULY_ABBREVIATION,    LocKey::KRT_AUGUST_ABBREVIATION,   LocKey::KRT_SEPTEMBER_ABBREVIATION,
    LocKey::KRT_OCTOBER_ABBREVIATION, LocKey::KRT_NOVEMBER_ABBREVIATION, LocKey::KRT_DECEMBER_ABBREVIATION};
constexpr LocKey kNumbers[] = {
    LocKey::QDZ_NUMBER_STRING_ZERO,     LocKey::QDZ_NUMBER_STRING_ONE,      LocKey::QDZ_NUMBER_STRING_TWO,
    LocKey::QDZ_NUMBER_STRING_THREE,    LocKey::QDZ_NUMBER_STRING_FOUR,     LocKey::QDZ_NUMBER_STRING_FIVE,
    LocKey::QDZ_NUMBER_STRING_SIX,      LocKey::QDZ_NUMBER_STRING_SEVEN,    LocKey::QDZ_NUMBER_STRING_EIGHT,
    LocKey::QDZ_NUMBER_STRING_NINE,     LocKey::QDZ_NUMBER_STRING_TEN,      LocKey::QDZ_NUMBER_STRING_ELEVEN,
    LocKey::QDZ_NUMBER_STRING_TWELVE,   LocKey::QDZ_NUMBER_STRING_THIRTEEN, LocKey::QDZ_NUMBER_STRING_FOURTEEN,
    LocKey::QDZ_NUMBER_STRING_FIFTEEN,  LocKey::QDZ_NUMBER_STRING_SIXTEEN,  LocKey::QDZ_NUMBER_STRING_SEVENTEEN,
    LocKey::QDZ_NUMBER_STRING_EIGHTEEN, LocKey::QDZ_NUMBER_STRING_NINETEEN, LocKey::QDZ_NUMBER_STRING_TWENTY};

LocKey OfMonth(const LocKey (&argKeys)[12], int argMonth) {
    if (argMonth < 1 || argMonth > 12) {
        throw std::invalid_argument("Tried to get the name of an invalid month: " + std::to_string(argMonth) + ".");
    }
    return argKeys[argMonth - 1];
}

void AppendTwoDigits(int argNumber, std::string& argOut) {
    if (argNumber <= 9) argOut += '0';
    KRTLocalization::NonAllocNumberString(argNumber, argOut);
}

std::shared_ptr<const LocalizationLanguageAsset> ReadLanguage(const std::string& argCode) {
    const std::string path = Resources().Find("texts/" + argCode);
    std::string content;
    if (path.empty() || !files::Read(path, content)) return nullptr;
    return LocalizationLanguageAsset::Read(content, argCode);
}

std::shared_ptr<const Culture> ChooseCulture(const std::string& argLoadedLanguage, bool argIsFallback) {
    if (argLoadedLanguage == Codes::CHINESE_SIMPLIFIED_LANGUAGE_CODE) return Culture::Find("zh-CN");
    if (argLoadedLanguage == Codes::CHINESE_TRADITIONAL_LANGUAGE_CODE) return Culture::Find("zh-HK");
    if (argIsFallback) return Culture::Find("en-GB");
    const std::string& country = TheDevice().country;
    const std::shared_ptr<const Culture> local =
        country.empty() ? nullptr : Culture::Find(argLoadedLanguage + "-" + country);
    return local ? local : Culture::OfLanguage(argLoadedLanguage);
}

}  // namespace

struct KRTLocalization::State {
    std::string currentLanguageMode;
    std::string currentLoadedLanguage;
    std::shared_ptr<const LocalizationLanguageAsset> currentLanguageStrings;
    std::shared_ptr<const LocalizationLanguageAsset> englishLanguageStrings;
    std::shared_ptr<const Culture> currentCulture;
    std::shared_ptr<Font> fallbackFont;
    std::unordered_map<LocKey, std::string> markers;  // shown where a text is missing
    KRTEvent<> languageWillChange;
    KRTEvent<> languageChanged;

    static inline std::unique_ptr<State> instance;
};

KRTLocalization::State& KRTLocalization::Current() {
    if (!State::instance) {
        State::instance = std::make_unique<State>();
        State& state = *State::instance;
        state.languageWillChange.logMultipleSubscribes = false;
        state.languageChanged.logMultipleSubscribes = false;
        state.englishLanguageStrings = state.currentLanguageStrings = LoadLocalizationAsset(ENGLISH_LANGUAGE_CODE);
        SetLanguage(IsLocalizationSupported() ? ThePreferences().GetText(std::string(LANGUAGE_SAVE_KEY), "SYSTEM")
                                              : std::string(ENGLISH_LANGUAGE_CODE));
    }
    return *State::instance;
}

void KRTLocalization::Restart() {
    State::instance.reset();
}

// --- Texts ---

const std::string& KRTLocalization::GetTranslatedValue(LocKey argKey) {
    const State& state = Current();
    if (state.currentLanguageStrings != state.englishLanguageStrings && state.currentLanguageStrings) {
        const std::string* text = state.currentLanguageStrings->GetTranslation(argKey);
        if (text && !text->empty()) return *text;
    }
    return GetEnglishString(argKey);
}

const std::string& KRTLocalization::GetEnglishString(LocKey argKey) {
    State& state = Current();
    if (state.englishLanguageStrings) {
        const std::string* text = state.englishLanguageStrings->GetTranslation(argKey);
        if (text && !text->empty()) return *text;
    }
    std::string& marker = state.markers[argKey];
    if (marker.empty()) marker = "$$$_" + LocString::GetKeyName(argKey) + "_$$$";
    return marker;
}

// --- Language ---

void KRTLocalization::SetLanguage(std::string_view argLanguage) {
    State& state = Current();
    const bool isSystem = argLanguage == SYSTEM_LANGUAGE_CODE || argLanguage == DEBUG_LONGEST_CODE;
    std::string code = isSystem ? std::string(SYSTEM_LANGUAGE_CODE) : ConvertEngineLocaleToLocalization(argLanguage);
    if (code == state.currentLanguageMode) return;
    state.languageWillChange.Trigger();

    state.currentLanguageMode = code;
    if (isSystem) {
        const std::string& device = TheDevice().language;
        code = ConvertEngineLocaleToLocalization(device.empty() ? icu::Locale::getDefault().getName() : device);
        log_sink::Write(LogLevel::Info, "Converted System language to " + code);
    }
    bool isFallback = false;
    state.currentLanguageStrings =
        code == ENGLISH_LANGUAGE_CODE ? state.englishLanguageStrings : LoadLocalizationAsset(code, &isFallback);
    state.currentLoadedLanguage = isFallback ? std::string(ENGLISH_LANGUAGE_CODE) : code;
    state.currentCulture = ChooseCulture(state.currentLoadedLanguage, isFallback);
    ChangeFonts(state);

    ThePreferences().SetText(std::string(LANGUAGE_SAVE_KEY), state.currentLanguageMode);
    state.languageChanged.Trigger();
}

void KRTLocalization::ChangeFonts(State& argState) {
    if (argState.fallbackFont) Font::RemoveFallback(argState.fallbackFont);
    argState.fallbackFont = nullptr;
    if (argState.currentLanguageStrings && !argState.currentLanguageStrings->FallbackFont().empty()) {
        argState.fallbackFont = Font::Load(argState.currentLanguageStrings->FallbackFont());
        Font::AddFallback(argState.fallbackFont);
    }
    // Traditional Chinese uses the letter forms of Taiwan, but the numbers and dates of Hong Kong (see ChooseCulture).
    const bool isTraditional = argState.currentLoadedLanguage == CHINESE_TRADITIONAL_LANGUAGE_CODE;
    Font::SetLanguage(isTraditional ? "zh-TW" : CurrentCulture().Name());
    if (argState.currentLanguageStrings != argState.englishLanguageStrings)
        TheShaper().Prepare(argState.currentLanguageStrings->AllTexts());
}

std::shared_ptr<const LocalizationLanguageAsset> KRTLocalization::LoadLocalizationAsset(std::string_view argCode,
                                                                                        bool* argIsFallback) {
    if (auto asset = ReadLanguage(std::string(argCode))) return asset;
    Warn(
        text::Format("Found nothing when loading the localization files for {0} language! "
                     "Attempting to fallback to English.",
                     argCode));
    if (argIsFallback) *argIsFallback = true;
    if (auto english = argIsFallback ? Current().englishLanguageStrings : nullptr) return english;
    log_sink::Write(LogLevel::Error,
                    "Was not able to find the English Localization file for English! Localization is "
                    "likely not initialized");
    return nullptr;
}

const std::string& KRTLocalization::CurrentLanguageMode() {
    return Current().currentLanguageMode;
}
const std::string& KRTLocalization::CurrentLoadedLanguage() {
    return Current().currentLoadedLanguage;
}

std::string KRTLocalization::ConvertEngineLocaleToLocalization(std::string_view argDeviceLanguage) {
    const icu::Locale device(std::string(argDeviceLanguage).c_str());
    const std::string language = device.getLanguage();
    if (language == "zh") {
        const std::string script = device.getScript(), country = device.getCountry();
        const bool isTraditional =
            script == "Hant" || (script.empty() && (country == "TW" || country == "HK" || country == "MO"));
        return std::string(isTraditional ? CHINESE_TRADITIONAL_LANGUAGE_CODE : CHINESE_SIMPLIFIED_LANGUAGE_CODE);
    }
    if (language == "pt") return std::string(PORTUGUESE_LANGUAGE_CODE);
    const std::string code = Culture::Invariant().ToUpper(language);
    const bool isSupported = std::find(std::begin(supportedLanguageCodes), std::end(supportedLanguageCodes), code) !=
                             std::end(supportedLanguageCodes);
    if (isSupported) return code;
    Warn(text::Format("There are no texts in the language \"{0}\", using English", argDeviceLanguage));
    return std::string(ENGLISH_LANGUAGE_CODE);
}

std::span<const std::string_view> KRTLocalization::GetSupportedLanguageCodes() {
    return supportedLanguageCodes;
}
std::span<const std::string_view> KRTLocalization::GetSupportedLanguageStrings() {
    return supportedLanguageNames;
}

bool KRTLocalization::IsLocalizationSupported() {
    return ThePreferences().GetInt(std::string(SUPPORTS_LOCALIZATION_KEY), 1) == 1;
}

void KRTLocalization::SetLocalizationSupported(bool argIsSupported) {
    ThePreferences().SetInt(std::string(SUPPORTS_LOCALIZATION_KEY), argIsSupported ? 1 : 0);
    ThePreferences().SetText(std::string(LANGUAGE_SAVE_KEY),
                             std::string(argIsSupported ? SYSTEM_LANGUAGE_CODE : ENGLISH_LANGUAGE_CODE));
}

KRTEvent<>& KRTLocalization::LanguageWillChange() {
    return Current().languageWillChange;
}
KRTEvent<>& KRTLocalization::LanguageChanged() {
    return Current().languageChanged;
}

// --- Numbers and dates ---

const Culture& KRTLocalization::CurrentCulture() {
    const State& state = Current();
    return state.currentCulture ? *state.currentCulture : Culture::Invariant();
}

std::string KRTLocalization::ToPercent(double argFraction, int argDecimals) {
    return CurrentCulture().Percent(argFraction, argDecimals);
}

std::string KRTLocalization::FormatDateToMoreFriendlyDisplay(DateTime argDate) {
    return CurrentCulture().ShortDate(argDate);
}

std::string KRTLocalization::GetWrittenOutFormForInt(int argNumber, bool argLowerCase) {
    const bool hasWord = argNumber >= 0 && argNumber < static_cast<int>(std::size(kNumbers));
    const std::string text =
        hasWord ? GetTranslatedValue(kNumbers[argNumber]) : CurrentCulture().Format("{0}", argNumber);
    return argLowerCase ? CurrentCulture().ToLower(text) : text;
}

std::string KRTLocalization::GetMonthName(int argMonth, bool argTitleCase) {
    const std::string& name = GetTranslatedValue(GetMonthLocKey(argMonth));
    return argTitleCase ? CurrentCulture().ToTitle(name) : name;
}

const std::string& KRTLocalization::GetMonthAbbreviation(int argMonth) {
    return GetTranslatedValue(GetMonthAbbrevLocKey(argMonth));
}

LocKey KRTLocalization::GetMonthLocKey(int argMonth) {
    return OfMonth(kMonths, argMonth);
}
LocKey KRTLocalization::GetMonthAbbrevLocKey(int argMonth) {
    return OfMonth(kMonthAbbreviations, argMonth);
}

// --- Running clocks ---

std::string KRTLocalization::ToTimeString(int argSeconds) {
    return LocStringExtentions::Format(LocKey::QDZ_TIME_VALUE_MINUTES, argSeconds / 60, argSeconds % 60);
}

void KRTLocalization::ToTimeString(int argSeconds, std::string& argOut) {
    argOut.clear();
    NonAllocNumberString(argSeconds / 60, argOut);
    argOut += ':';
    AppendTwoDigits(argSeconds % 60, argOut);
}

void KRTLocalization::AppendTimeStringHours(int argSeconds, std::string& argOut) {
    AppendTwoDigits(argSeconds / 3600, argOut);
    argOut += ':';
    AppendTwoDigits(argSeconds % 3600 / 60, argOut);
    argOut += ':';
    AppendTwoDigits(argSeconds % 60, argOut);
}

void KRTLocalization::NonAllocNumberString(int argNumber, std::string& argOut) {
    std::array<char, 12> digits;
    const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), std::max(argNumber, 0));
    argOut.append(digits.data(), end.ptr);
}

}  // namespace KRT
