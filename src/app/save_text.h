#pragma once

#include "app/dictionary_storage.h"

#include <string>
#include <string_view>
#include <vector>

namespace KRT {

// The text format of saved state. Records are separated by " ; ". A record consists of a key, a value and the name of
// its type, separated by " : ". Keys and values are escaped, so they never contain these separators. The format must
// not change, because of older saves.
namespace save_text {

inline constexpr std::string_view PARAMETERS_SEPERATOR = " ; ";
inline constexpr std::string_view KEY_VALUE_SEPERATOR = " : ";

void AppendRecord(std::string& argOut, std::string_view argKey, const StoredValue& argValue);

std::string EscapeNonSeperators(std::string_view argText);
std::string DeEscapeNonSeperators(std::string_view argText);

// Returns the parts between separators. An empty part after the last separator is dropped, and with argDropEmpty all
// other empty parts, too.
std::vector<std::string_view> SafeSplit(std::string_view argText, std::string_view argSeparator, bool argDropEmpty);

// Throws std::invalid_argument if the text is not a value of this type. Logs an error and returns std::monostate if the
// type is unknown.
StoredValue GetTypeValue(std::string_view argTypeTag, std::string argText);

}  // namespace save_text

}  // namespace KRT
