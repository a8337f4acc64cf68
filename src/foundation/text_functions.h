#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace KRT {

// Texts are UTF-8. Lengths are counted in characters, indices in bytes.
namespace StringExtensions {

// Blanks around the number are ignored. These return argDefault for any other text.
int ToInt32(std::string_view argText, int argDefault);
std::int64_t ToLong(std::string_view argText, std::int64_t argDefault);
float ToFloat(std::string_view argText, float argDefault);
double ToDouble(std::string_view argText, double argDefault);

bool MatchesAny(std::string_view argText, const std::vector<std::string>& argTexts);
inline bool Contains(const std::vector<std::string>& argTexts, std::string_view argText) {
    return MatchesAny(argText, argTexts);
}
std::string RemoveEmojis(std::string_view argText);
std::string Reverse(std::string_view argText);
// Cuts a text to argMaxLength characters, including argSuffix, which is appended if something was cut.
std::string Truncate(std::string_view argText, int argMaxLength, std::string_view argSuffix);
// Returns the indices of all occurrences that do not overlap.
std::vector<int> AllIndicesOf(std::string_view argText, std::string_view argValue);
void ReplaceAll(std::string& argText, std::string_view argWhat, std::string_view argWith);

// Searches from argStart on. Returns -1 if there is no match. argIgnoreCase affects only ASCII letters.
int IndexOf(std::string_view argText, std::string_view argToFind, int argStart, bool argIgnoreCase);

}  // namespace StringExtensions

namespace IntExtensions {

std::string ToRomanNumeral(int argNumber);  // empty for 0, "-XIV" for -14

}  // namespace IntExtensions

}  // namespace KRT
