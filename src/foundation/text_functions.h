#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace KRT {

// Texts are UTF-8; lengths count characters.
namespace StringExtensions {

// The default for anything that is not wholly a number.
int ToInt32(std::string_view argText, int argDefault);
std::int64_t ToLong(std::string_view argText, std::int64_t argDefault);
float ToFloat(std::string_view argText, float argDefault);
double ToDouble(std::string_view argText, double argDefault);

bool MatchesAny(std::string_view argText, const std::vector<std::string>& argTexts);
std::string RemoveEmojis(std::string_view argText);
std::string Reverse(std::string_view argText);
// At most this many characters, the last ones being the suffix where something was cut.
std::string Truncate(std::string_view argText, int argMaxLength, std::string_view argSuffix);
// Where the value begins, each time behind the one before.
std::vector<int> AllIndicesOf(std::string_view argText, std::string_view argValue);
void ReplaceAll(std::string& argText, std::string_view argWhat, std::string_view argWith);

// From the start on; -1 where there is none. Case is that of plain letters.
int IndexOf(std::string_view argText, std::string_view argToFind, int argStart, bool argIgnoreCase);

}  // namespace StringExtensions

namespace IntExtensions {

std::string ToRomanNumeral(int argNumber);  // nothing for 0, "-XIV" for -14

}  // namespace IntExtensions

}  // namespace KRT
