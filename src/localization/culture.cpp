#include "localization/culture.h"

#include <unicode/datefmt.h>
#include <unicode/decimfmt.h>
#include <unicode/locid.h>
#include <unicode/uloc.h>
#include <unicode/unistr.h>

#include <algorithm>

namespace KRT {

namespace {

std::string Utf8(const icu::UnicodeString& argText) {
    std::string text;
    argText.toUTF8String(text);
    return text;
}

icu::UnicodeString Unicode(std::string_view argText) {
    return icu::UnicodeString::fromUTF8(icu::StringPiece(argText.data(), static_cast<int32_t>(argText.size())));
}

// ICU accepts any name for a locale, so this checks whether the locale exists.
bool IsKnown(const std::string& argLocale) {
    UErrorCode status = U_ZERO_ERROR;
    UEnumeration* all = uloc_openAvailableByType(ULOC_AVAILABLE_WITH_LEGACY_ALIASES, &status);
    bool found = false;
    while (const char* name = U_SUCCESS(status) ? uenum_next(all, nullptr, &status) : nullptr) {
        if ((found = argLocale == name)) break;
    }
    uenum_close(all);
    return found;
}

}  // namespace

const Culture& Culture::Invariant() {
    static const Culture invariant;
    return invariant;
}

std::shared_ptr<const Culture> Culture::Find(std::string_view argName) {
    char canonical[ULOC_FULLNAME_CAPACITY];
    UErrorCode status = U_ZERO_ERROR;
    uloc_getName(std::string(argName).c_str(), canonical, sizeof(canonical), &status);
    if (U_FAILURE(status) || !IsKnown(canonical)) return nullptr;

    const icu::Locale language(canonical);
    std::shared_ptr<Culture> culture(new Culture);
    culture->locale = canonical;
    culture->name = std::string(language.getLanguage()) + "-" + language.getCountry();

    const std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createInstance(language, status));
    if (const auto* decimal = dynamic_cast<const icu::DecimalFormat*>(format.get()); decimal && U_SUCCESS(status)) {
        const icu::DecimalFormatSymbols& symbols = *decimal->getDecimalFormatSymbols();
        using Symbols = icu::DecimalFormatSymbols;
        culture->numbers.point = Utf8(symbols.getConstSymbol(Symbols::kDecimalSeparatorSymbol));
        culture->numbers.group = Utf8(symbols.getConstSymbol(Symbols::kGroupingSeparatorSymbol));
        culture->numbers.minus = Utf8(symbols.getConstSymbol(Symbols::kMinusSignSymbol));
        culture->percentSign = Utf8(symbols.getConstSymbol(Symbols::kPercentSymbol));
        culture->numbers.groupSize = decimal->getGroupingSize();
        const int higher = decimal->getSecondaryGroupingSize();
        culture->numbers.higherGroupSize = higher > 0 ? higher : culture->numbers.groupSize;
    }
    return culture;
}

std::shared_ptr<const Culture> Culture::OfLanguage(std::string_view argLanguage) {
    char full[ULOC_FULLNAME_CAPACITY];
    UErrorCode status = U_ZERO_ERROR;
    uloc_addLikelySubtags(std::string(argLanguage).c_str(), full, sizeof(full), &status);
    const icu::Locale likely(full);
    return U_SUCCESS(status) ? Find(std::string(likely.getLanguage()) + "_" + likely.getCountry()) : nullptr;
}

std::string Culture::Number(double argNumber, int argDecimals) const {
    const char pattern[] = {'N', static_cast<char>('0' + std::clamp(argDecimals, 0, 9))};
    return text::Value(argNumber).Text({pattern, 2}, numbers);
}

std::string Culture::Percent(double argFraction, int argDecimals) const {
    return Number(argFraction * 100.0, argDecimals) + percentSign;
}

std::string Culture::ShortDate(DateTime argDate) const {
    static const DateTime kEpoch(1970, 1, 1);
    const std::unique_ptr<icu::DateFormat> format(
        icu::DateFormat::createDateInstance(icu::DateFormat::kShort, icu::Locale(locale.c_str())));
    if (!format) return {};
    format->setTimeZone(*icu::TimeZone::getGMT());  // no conversion to the local time zone
    icu::UnicodeString text;
    return Utf8(format->format((argDate - kEpoch).TotalMilliseconds(), text));
}

std::string Culture::ToUpper(std::string_view argText) const {
    return Utf8(Unicode(argText).toUpper(icu::Locale(locale.c_str())));
}

std::string Culture::ToLower(std::string_view argText) const {
    return Utf8(Unicode(argText).toLower(icu::Locale(locale.c_str())));
}

std::string Culture::ToTitle(std::string_view argText) const {
    return Utf8(Unicode(argText).toTitle(nullptr, icu::Locale(locale.c_str())));
}

}  // namespace KRT
