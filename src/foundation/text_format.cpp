#include "foundation/text_format.h"

#include <cstdio>

namespace KRT::text {

namespace {

template <typename Real>
std::string Shortest(Real argNumber) {
    if (std::isnan(argNumber)) return "NaN";
    if (std::isinf(argNumber)) return argNumber > 0 ? "Infinity" : "-Infinity";
    char buffer[64];
    const auto end = std::to_chars(buffer, buffer + sizeof(buffer), argNumber);
    return std::string(buffer, end.ptr);
}

// Returns the absolute value with this many decimals. Halves are rounded up.
std::string Digits(double argNumber, int argDecimals) {
    char buffer[64];
    std::snprintf(buffer, sizeof(buffer), "%.*f", argDecimals, std::nextafter(std::abs(argNumber), HUGE_VAL));
    return buffer;
}

}  // namespace

Value::Value(float argNumber) : text(Shortest(argNumber)), number(argNumber) {}
Value::Value(double argNumber) : text(Shortest(argNumber)), number(argNumber) {}

std::string Value::Text(std::string_view argPattern, const NumberStyle& argStyle) const {
    constexpr std::size_t kMaxPatternLength = 15;
    if (!std::isfinite(number) || std::abs(number) > 1e15) return text;

    // There are up to three patterns: for positive numbers, for negative numbers and for zero.
    std::string_view pattern = argPattern.substr(0, argPattern.find(';'));
    bool isNegative = number < 0;
    if (pattern.size() < argPattern.size()) {
        const std::string_view rest = argPattern.substr(pattern.size() + 1);
        const std::size_t second = std::min(rest.find(';'), rest.size());
        if (number < 0) {
            pattern = rest.substr(0, second);
            isNegative = false;  // the pattern has its own sign
        } else if (number == 0 && second < rest.size()) {
            pattern = rest.substr(second + 1);
        }
    }
    std::string sign;
    while (!pattern.empty() && (pattern.front() == '+' || pattern.front() == '-')) {
        sign += pattern.front() == '-' ? argStyle.minus : "+";
        pattern.remove_prefix(1);
    }

    std::string shaped;
    if (pattern.size() == 2 && pattern[0] == 'N' && pattern[1] >= '0' && pattern[1] <= '9') {
        shaped = Digits(number, pattern[1] - '0');
        std::size_t place = std::min(shaped.find('.'), shaped.size());
        if (place < shaped.size()) shaped.replace(place, 1, argStyle.point);
        for (auto size = static_cast<std::size_t>(argStyle.groupSize); size > 0 && place > size;
             size = static_cast<std::size_t>(argStyle.higherGroupSize)) {
            place -= size;
            shaped.insert(place, argStyle.group);
        }
    } else if (!pattern.empty() && pattern.size() <= kMaxPatternLength &&
               pattern.find_first_not_of("0#.") == std::string_view::npos) {
        const std::size_t point = std::min(pattern.find('.'), pattern.size());
        const std::string_view whole = pattern.substr(0, point);
        const std::string_view fraction = pattern.substr(std::min(point + 1, pattern.size()));
        const auto least = static_cast<std::size_t>(fraction.rfind('0') + 1);  // 0 if there is no "0"

        shaped = Digits(number, static_cast<int>(fraction.size()));
        for (std::size_t decimals = fraction.size(); decimals > least && shaped.back() == '0'; --decimals) {
            shaped.pop_back();
        }
        if (shaped.back() == '.') shaped.pop_back();
        const std::size_t wholeDigits = std::min(shaped.find('.'), shaped.size());
        const std::size_t wanted = whole.size() - std::min(whole.find('0'), whole.size());
        if (wholeDigits < wanted) shaped.insert(0, wanted - wholeDigits, '0');
        if (const std::size_t place = shaped.find('.'); place < shaped.size()) shaped.replace(place, 1, argStyle.point);
    } else {
        shaped = text;
        if (const std::size_t place = shaped.find('.'); place < shaped.size()) shaped.replace(place, 1, argStyle.point);
        if (number < 0) shaped.replace(0, 1, argStyle.minus);
        return shaped;
    }
    if (isNegative && shaped.find_first_of("123456789") != std::string::npos) sign = argStyle.minus;
    return sign + shaped;
}

std::string FormatValues(std::string_view argFormat, std::span<const Value> argValues, const NumberStyle& argStyle,
                         bool* argIsValid) {
    if (argIsValid) *argIsValid = true;
    std::string out;
    out.reserve(argFormat.size() + 16 * argValues.size());
    for (std::size_t i = 0; i < argFormat.size(); ++i) {
        const char letter = argFormat[i];
        const bool doubled = i + 1 < argFormat.size() && argFormat[i + 1] == letter;
        if ((letter == '{' || letter == '}') && doubled) {
            out += letter;
            ++i;
            continue;
        }
        if (letter == '{') {
            const std::size_t close = argFormat.find('}', i);
            if (close != std::string_view::npos) {
                const std::string_view inside = argFormat.substr(i + 1, close - i - 1);
                std::size_t index = 0;
                const auto read = std::from_chars(inside.data(), inside.data() + inside.size(), index);
                const std::string_view rest = inside.substr(static_cast<std::size_t>(read.ptr - inside.data()));
                if (read.ec == std::errc() && index < argValues.size() && (rest.empty() || rest.front() == ':')) {
                    out += argValues[index].Text(rest.empty() ? rest : rest.substr(1), argStyle);
                    i = close;
                    continue;
                }
            }
        }
        if (argIsValid && (letter == '{' || letter == '}')) *argIsValid = false;
        out += letter;
    }
    return out;
}

}  // namespace KRT::text
