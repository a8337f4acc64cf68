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
// is. Numbers look the same in every language; Culture::Format writes them as the player's language does. A number may
// have a pattern: "{0:00}" and "{0:0.##}" of digits, "{0:N2}" with groups and two decimals, "{0:+#;-#;0}" one for each
// sign.
//
//   text::Format("{0} of {1}", 3, "seven")
namespace text {

// How a language writes numbers. Groups may differ above the lowest one: 12,34,567.
struct NumberStyle {
    std::string point = ".";
    std::string group = ",";
    std::string minus = "-";
    int groupSize = 3, higherGroupSize = 3;

    static const NumberStyle kPlain;
};
inline const NumberStyle NumberStyle::kPlain;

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
    // As it is where the pattern or the value is no number.
    std::string Text(std::string_view argPattern, const NumberStyle& argStyle = NumberStyle::kPlain) const;

private:
    std::string text;
    double number = std::nan("");
};

// Says as well whether every placeholder and brace was in order, where asked.
std::string FormatValues(std::string_view argFormat, std::span<const Value> argValues,
                         const NumberStyle& argStyle = NumberStyle::kPlain, bool* argIsSound = nullptr);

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
