#include "foundation/list_text.h"

#include "foundation/text_functions.h"
#include "platform/base/plain_text.h"

#include <algorithm>

namespace KRT::KRTUtil {

namespace {

std::vector<std::string_view> Parts(std::string_view argText, char argDelimiter) {
    std::vector<std::string_view> parts = plain_text::Split(argText, {&argDelimiter, 1});
    std::erase(parts, "");
    return parts;
}

}  // namespace

std::string SerializeBoolArrayToString(const std::vector<bool>& argDataArray) {
    std::string text;
    for (const bool flag : argDataArray) text += flag ? '1' : '0';
    return text;
}

std::vector<bool> DeserializeStringToBoolArray(std::string_view argData) {
    std::vector<bool> flags;
    for (const char letter : argData) flags.push_back(letter == '1');
    return flags;
}

std::string SerializeIntArrayToString(std::span<const int> argDataArray) {
    std::string text;
    for (const int number : argDataArray) text += std::to_string(number) + ' ';
    return text;
}

std::vector<int> DeserializeStringToIntArray(std::string_view argData) {
    std::vector<int> numbers;
    for (const std::string_view part : Parts(argData, ' ')) numbers.push_back(StringExtensions::ToInt32(part, 0));
    return numbers;
}

std::vector<std::vector<int>> ParseListOfIntArraysFromString(std::string_view argData, int argExpectedArraySize,
                                                             char argDelimiter) {
    const std::vector<std::string_view> parts = Parts(argData, argDelimiter);
    const auto size = static_cast<std::size_t>(std::max(argExpectedArraySize, 0));
    std::vector<std::vector<int>> arrays;
    if (size == 0 || parts.size() % size != 0) return arrays;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        if (i % size == 0) arrays.emplace_back();
        arrays.back().push_back(StringExtensions::ToInt32(parts[i], 0));
    }
    return arrays;
}

std::vector<std::int64_t> ParseListOfLongsFromString(std::string_view argData, char argDelimiter) {
    std::vector<std::int64_t> numbers;
    for (const std::string_view part : Parts(argData, argDelimiter)) {
        numbers.push_back(StringExtensions::ToLong(part, 0));
    }
    return numbers;
}

}  // namespace KRT::KRTUtil
