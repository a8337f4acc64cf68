#include "foundation/text_functions.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cstdlib>

namespace KRT {

namespace {

template <typename Number>
Number Parse(std::string_view argText, Number argDefault) {
    constexpr std::string_view kBlanks = " \t\r\n";
    const std::size_t first = argText.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) return argDefault;
    argText = argText.substr(first, argText.find_last_not_of(kBlanks) - first + 1);
    if (argText.size() > 1 && argText[0] == '+' && argText[1] != '-') argText.remove_prefix(1);
    Number number{};
    const auto read = std::from_chars(argText.data(), argText.data() + argText.size(), number);
    return read.ec == std::errc() && read.ptr == argText.data() + argText.size() ? number : argDefault;
}

struct Character {
    UChar32 code;
    std::string_view bytes;
};

// A byte that begins no character counts as one.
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

char Lower(char argLetter) {
    return argLetter >= 'A' && argLetter <= 'Z' ? static_cast<char>(argLetter - 'A' + 'a') : argLetter;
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
        // Digits, "#" and "*" count as emojis only with a sign behind them.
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

int IndexOf(std::string_view argText, std::string_view argToFind, int argStart, bool argIgnoreCase) {
    if (argToFind.empty() || argStart < 0 || static_cast<std::size_t>(argStart) >= argText.size()) return -1;
    const auto found = std::search(argText.begin() + argStart, argText.end(), argToFind.begin(), argToFind.end(),
                                   [&](char argLeft, char argRight) {
                                       return argIgnoreCase ? Lower(argLeft) == Lower(argRight) : argLeft == argRight;
                                   });
    return found == argText.end() ? -1 : static_cast<int>(found - argText.begin());
}

}  // namespace StringExtensions

namespace IntExtensions {

std::string ToRomanNumeral(int argNumber) {
    using Digits = std::array<const char*, 10>;
    constexpr Digits kHundreds{"", "C", "CC", "CCC", "CD", "D", "DC", "DCC", "DCCC", "CM"};
    constexpr Digits kTens{"", "X", "XX", "XXX", "XL", "L", "LX", "LXX", "LXXX", "XC"};
    constexpr Digits kOnes{"", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"};
    const auto magnitude = static_cast<std::uint64_t>(std::abs(std::int64_t{argNumber}));
    std::string numeral = argNumber < 0 ? "-" : "";
    numeral.append(magnitude / 1000, 'M');
    return numeral + kHundreds[magnitude / 100 % 10] + kTens[magnitude / 10 % 10] + kOnes[magnitude % 10];
}

}  // namespace IntExtensions

}  // namespace KRT
