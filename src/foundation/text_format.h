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

// Replaces "{0}" by the first value, "{1}" by the second and so on; "{{" and "}}" stand for single braces. Formatting
// never fails: placeholders without a value and unpaired braces are left as they are. Without values, the text is
// returned unchanged. Numbers look the same in every language; Culture::Format uses the number format of the player's
// language.
//
// A placeholder for a number may contain a pattern: digits as in "{0:00}" and "{0:0.##}", digit groups and two decimals
// as in "{0:N2}", or one pattern for each sign as in "{0:+#;-#;0}".
//
//   text::Format("{0} of {1}", 3, "seven")
namespace text {

// The number format of a language. The lowest group of digits may have another size than the others: 12,34,567.
struct NumberStyle {
    std::string point = ".";
    std::string group = ",";
    std::string minus = "-";
    int groupSize = 3, higherGroupSize = 3;

    static const NumberStyle kPlain;
};
inline const NumberStyle NumberStyle::kPlain;

// A value as text. Real numbers have as few digits as are needed to read back the same value. true is "True".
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
    requires(std::is_integral_v<T> || std::is_enum_v<T>) Value(T argNumber) {
        if constexpr (std::is_enum_v<T>) {
            text = std::to_string(static_cast<std::underlying_type_t<T>>(argNumber));
        } else {
            text = std::to_string(argNumber);
        }
        number = static_cast<double>(argNumber);
    }

    const std::string& Text() const { return text; }
    // Formats a number by a pattern. Without a valid pattern, only the decimal point and minus sign are adapted to
    // argStyle. Other values, and numbers beyond 1e15, are returned as they are.
    std::string Text(std::string_view argPattern, const NumberStyle& argStyle = NumberStyle::kPlain) const;

private:
    std::string text;
    double number = std::nan("");
};

// The function behind Format. Sets argIsValid, if given, to whether all placeholders and braces were valid.
std::string FormatValues(std::string_view argFormat, std::span<const Value> argValues,
                         const NumberStyle& argStyle = NumberStyle::kPlain, bool* argIsValid = nullptr);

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
