#include "foundation/text_functions.h"

#include "platform/base/plain_text.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <array>
#include <cstdlib>

namespace KRT {

namespace {

template <typename Number>
Number Parse(std::string_view argText, Number argDefault) {
    argText = plain_text::Trim(argText);
    if (argText.size() > 1 && argText[0] == '+' && argText[1] != '-') argText.remove_prefix(1);
    plain_text::ReadNumber(argText, argDefault);
    return argDefault;
}

struct Character {
    UChar32 code;
    std::string_view bytes;
};

// Splits a text into characters. Invalid bytes are kept as characters.
std::vector<Character> Characters(std::string_view argText) {
    std::vector<Character> characters;
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(argText.data());
    const auto length = static_cast<std::int64_t>(argText.size());
    for (std::int64_t i = 0; i < length;) {
        const std::int64_t start = i;
        UChar32 code = 0;
        U8_NEXT(bytes, i, length, code);
        characters.push_back(
            {code, argText.substr(static_cast<std::size_t>(start), static_cast<std::size_t>(i - start))});
    }
    return characters;
}

}  // namespace

namespace StringExtensions {

int ToInt32(std::string_view argText, int argDefault) {
    return Parse(argText, argDefault);
}
std::int64_t ToLong(std::string_view argText, std::int64_t argDefault) {
    return Parse(argText, argDefault);
}
float ToFloat(std::string_view argText, float argDefault) {
    return Parse(argText, argDefault);
}
double ToDouble(std::string_view argText, double argDefault) {
    return Parse(argText, argDefault);
}

bool MatchesAny(std::string_view argText, const std::vector<std::string>& argTexts) {
    return std::ranges::find(argTexts, argText) != argTexts.end();
}

std::string RemoveEmojis(std::string_view argText) {
    std::string rest;
    for (const Character& character : Characters(argText)) {
        // Unicode lists digits, "#" and "*" as emojis, too, but they are shown as such only with a modifier.
        const bool isEmoji = character.code > 0x7F && u_hasBinaryProperty(character.code, UCHAR_EMOJI);
        if (!isEmoji) rest += character.bytes;
    }
    return rest;
}

std::string Reverse(std::string_view argText) {
    std::string reversed;
    reversed.reserve(argText.size());
    const std::vector<Character> characters = Characters(argText);
    for (auto character = characters.rbegin(); character != characters.rend(); ++character) {
        reversed += character->bytes;
    }
    return reversed;
}

std::string Truncate(std::string_view argText, int argMaxLength, std::string_view argSuffix) {
    const std::vector<Character> characters = Characters(argText);
    if (static_cast<int>(characters.size()) <= argMaxLength) return std::string(argText);
    std::string cut;
    const int kept = std::max(argMaxLength - static_cast<int>(Characters(argSuffix).size()), 0);
    for (int i = 0; i < kept; ++i) cut += characters[static_cast<std::size_t>(i)].bytes;
    return cut.append(argSuffix);
}

std::vector<int> AllIndicesOf(std::string_view argText, std::string_view argValue) {
    std::vector<int> indices;
    if (argValue.empty()) return indices;
    for (std::size_t at = argText.find(argValue); at != std::string_view::npos;
         at = argText.find(argValue, at + argValue.size())) {
        indices.push_back(static_cast<int>(at));
    }
    return indices;
}

void ReplaceAll(std::string& argText, std::string_view argWhat, std::string_view argWith) {
    for (std::size_t at = argText.find(argWhat); at != std::string::npos; at = argText.find(argWhat, at)) {
        argText.replace(at, argWhat.size(), argWith);
        at += argWith.size();
    }
}

int IndexOf(std::string_view argText, std::string_view argToFind, int argStart, bool argIgnoreCase) {
    if (argToFind.empty() || argStart < 0 || static_cast<std::size_t>(argStart) >= argText.size()) return -1;
    const auto same = [&](char argLeft, char argRight) {
        return argLeft == argRight || (argIgnoreCase && plain_text::ToLower(argLeft) == plain_text::ToLower(argRight));
    };
    const auto found = std::search(argText.begin() + argStart, argText.end(), argToFind.begin(), argToFind.end(), same);
    return found == argText.end() ? -1 : static_cast<int>(found - argText.begin());
}

}  // namespace StringExtensions

namespace IntExtensions {

std::string ToRomanNumeral(int argNumber) {
    using Digits = std::array<const char*, 10>;
    constexpr Digits ROMAN_NUMERALS_HUNDREDS{"", "C", "CC", "CCC", "CD", "D", "DC", "DCC", "DCCC", "CM"};
    constexpr Digits ROMAN_NUMERALS_TENS{"", "X", "XX", "XXX", "XL", "L", "LX", "LXX", "LXXX", "XC"};
    constexpr Digits ROMAN_NUMERALS_ONES{"", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"};
    const auto magnitude = static_cast<std::uint64_t>(std::abs(std::int64_t{argNumber}));
    std::string numeral = argNumber < 0 ? "-" : "";
    numeral.append(magnitude / 1000, 'M');
    return numeral + ROMAN_NUMERALS_HUNDREDS[magnitude / 100 % 10] + ROMAN_NUMERALS_TENS[magnitude / 10 % 10] +
           ROMAN_NUMERALS_ONES[magnitude % 10];
}

}  // namespace IntExtensions

}  // namespace KRT
