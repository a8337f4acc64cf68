#pragma once

#include "app/dictionary_storage.h"

#include <string>
#include <string_view>
#include <vector>

namespace KRT {

// The text form of saved state: records joined by " ; ", each a key, a value and the name of the value's type joined by
// " : ". Keys and values are escaped, so these separators never occur inside one. Older saves depend on all of this.
namespace save_text {

inline constexpr std::string_view PARAMETERS_SEPERATOR = " ; ";
inline constexpr std::string_view KEY_VALUE_SEPERATOR = " : ";

void AppendRecord(std::string& argOut, std::string_view argKey, const StoredValue& argValue);

std::string EscapeNonSeperators(std::string_view argText);
std::string DeEscapeNonSeperators(std::string_view argText);

// The pieces between separators. What follows the last separator counts only if there is something.
std::vector<std::string_view> SafeSplit(std::string_view argText, std::string_view argSeparator, bool argDropEmpty);

// Throws std::invalid_argument for a text that is no value of its type. An unknown type is logged and gives no value.
StoredValue GetTypeValue(std::string_view argTypeTag, std::string argText);

}  // namespace save_text

}  // namespace KRT
