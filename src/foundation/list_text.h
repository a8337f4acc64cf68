#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace KRT::KRTUtil {

// Lists as short texts. A part that is no number reads as 0.

std::string SerializeBoolArrayToString(const std::vector<bool>& argDataArray);  // "101"
std::vector<bool> DeserializeStringToBoolArray(std::string_view argData);

std::string SerializeIntArrayToString(std::span<const int> argDataArray);  // "1 -2 30 ", each with a blank behind it
std::vector<int> DeserializeStringToIntArray(std::string_view argData);

// Arrays of one size, one after another; none where the parts don't come out even.
std::vector<std::vector<int>> ParseListOfIntArraysFromString(std::string_view argData, int argExpectedArraySize,
                                                             char argDelimiter);
std::vector<std::int64_t> ParseListOfLongsFromString(std::string_view argData, char argDelimiter);

}  // namespace KRT::KRTUtil
