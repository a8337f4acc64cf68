#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace KRT::KRTUtil {

// Convert lists to short texts and back. A part that is not a number is read as 0.

std::string SerializeBoolArrayToString(const std::vector<bool>& argDataArray);  // "101"
std::vector<bool> DeserializeStringToBoolArray(std::string_view argData);

std::string SerializeIntArrayToString(std::span<const int> argDataArray);  // "1 -2 30 ", with a space after each
std::vector<int> DeserializeStringToIntArray(std::string_view argData);

// Reads consecutive arrays of argExpectedArraySize numbers. Returns an empty list if the last one is incomplete.
std::vector<std::vector<int>> ParseListOfIntArraysFromString(std::string_view argData, int argExpectedArraySize,
                                                             char argDelimiter);
std::vector<std::int64_t> ParseListOfLongsFromString(std::string_view argData, char argDelimiter);

}  // namespace KRT::KRTUtil
