#pragma once

#include "platform/base/vectors.h"

#include <algorithm>
#include <charconv>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

// Functions for texts that are read by programs: settings, links, files. They change the case of the letters A to Z
// only, which is not enough for texts for players.
namespace plain_text {

constexpr char ToLower(char argLetter) {
    return argLetter >= 'A' && argLetter <= 'Z' ? static_cast<char>(argLetter - 'A' + 'a') : argLetter;
}

inline std::string LowerCase(std::string argText) {
    for (char& letter : argText) letter = ToLower(letter);
    return argText;
}

constexpr bool EqualsIgnoreCase(std::string_view argLeft, std::string_view argRight) {
    return std::ranges::equal(argLeft, argRight, {}, ToLower, ToLower);
}

// Removes blanks and line breaks at the beginning and end.
constexpr std::string_view Trim(std::string_view argText) {
    constexpr std::string_view kBlanks = " \t\r\n\f\v";
    const std::size_t first = argText.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) return {};
    return argText.substr(first, argText.find_last_not_of(kBlanks) - first + 1);
}

// Splits a text at each separator. The pieces refer to argText, which must outlive them. An empty piece at the end is
// left out.
inline std::vector<std::string_view> Split(std::string_view argText, std::string_view argSeparator) {
    std::vector<std::string_view> pieces;
    while (!argText.empty()) {
        const std::size_t end = argText.find(argSeparator);
        pieces.push_back(argText.substr(0, end));
        if (end == std::string_view::npos) break;
        argText.remove_prefix(end + argSeparator.size());
    }
    return pieces;
}

// Returns false and leaves argNumber unchanged, unless the whole text is a number. Integers may have a base other than
// ten.
template <typename Number, typename... Base>
bool ReadNumber(std::string_view argText, Number& argNumber, Base... argBase) {
    Number number{};
    const char* end = argText.data() + argText.size();
    const auto read = std::from_chars(argText.data(), end, number, argBase...);
    if (read.ec != std::errc() || read.ptr != end) return false;
    argNumber = number;
    return true;
}

// The same for a colour: "#FFD36B", or with alpha "#FFD36B80".
inline bool ReadColor(std::string_view argText, Color& argColor) {
    const bool hasAlpha = argText.size() == 9;
    unsigned digits = 0;
    if (!(hasAlpha || argText.size() == 7) || argText[0] != '#' || !ReadNumber(argText.substr(1), digits, 16)) {
        return false;
    }
    argColor = hasAlpha ? Color::Hex(digits >> 8, static_cast<float>(digits & 255u) / 255.0f) : Color::Hex(digits);
    return true;
}

}  // namespace plain_text

}  // namespace engine
