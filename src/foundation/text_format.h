#pragma once

#include "platform/base/families.h"

#include <array>
#include <charconv>
#include <cmath>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

namespace KRT {

// Fills "{0}" with the first value, "{1}" with the second and so on; "{{" and "}}" stand for single braces. It cannot
// fail: a placeholder without a value and a stray brace stay as they are, and without values the text is returned as it
// is. Numbers look the same in every language. "{0:0.##}" and "{0:00}" shape a number by a pattern of digits.
//
//   text::Format("{0} of {1}", 3, "seven")
namespace text {

// One value as text. Reals take the fewest digits that read back to the same value; true is "True".
class Value {
public:
    Value(std::string_view argText) : text(argText) {}
    Value(const std::string& argText) : text(argText) {}
    Value(const char* argText) : text(argText ? argText : "") {}
    Value(char argLetter) : text(1, argLetter) {}
    Value(bool argFlag) : text(argFlag ? "True" : "False") {}
    Value(float argNumber);
    Value(double argNumber);
    template <typename T>
        requires(std::is_integral_v<T> || std::is_enum_v<T>)
    Value(T argNumber) {
        if constexpr (std::is_enum_v<T>) {
            text = std::to_string(static_cast<std::underlying_type_t<T>>(argNumber));
        } else {
            text = std::to_string(argNumber);
        }
        number = static_cast<double>(argNumber);
    }

    const std::string& Text() const { return text; }
    std::string Text(std::string_view argPattern) const;  // as it is where the pattern or the value is no number

private:
    std::string text;
    double number = std::nan("");
};

std::string FormatValues(std::string_view argFormat, std::span<const Value> argValues);

template <typename... Args>
std::string Format(std::string_view argFormat, const Args&... argValues) {
    if constexpr (sizeof...(Args) == 0) {
        return std::string(argFormat);
    } else {
        const std::array<Value, sizeof...(Args)> values{Value(argValues)...};
        return FormatValues(argFormat, values);
    }
}

}  // namespace text

}  // namespace KRT
