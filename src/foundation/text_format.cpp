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

}  // namespace

Value::Value(float argNumber) : text(Shortest(argNumber)), number(argNumber) {}
Value::Value(double argNumber) : text(Shortest(argNumber)), number(argNumber) {}

std::string Value::Text(std::string_view argPattern) const {
    constexpr std::size_t kMostDigits = 15;
    if (argPattern.empty() || !std::isfinite(number) || std::abs(number) > 1e15) return text;
    if (argPattern.find_first_not_of("0#.") != std::string_view::npos || argPattern.size() > kMostDigits) return text;
    const std::size_t point = std::min(argPattern.find('.'), argPattern.size());
    const std::string_view whole = argPattern.substr(0, point);
    const std::string_view fraction = argPattern.substr(std::min(point + 1, argPattern.size()));
    const auto digits = static_cast<int>(fraction.size());
    const auto least = static_cast<std::size_t>(fraction.rfind('0') + 1);  // no "0" gives 0

    char buffer[64];
    std::snprintf(buffer, sizeof(buffer), "%.*f", digits, std::abs(number));
    std::string shaped = buffer;
    std::size_t decimals = fraction.size();
    while (decimals > least && shaped.back() == '0') {
        shaped.pop_back();
        --decimals;
    }
    if (!shaped.empty() && shaped.back() == '.') shaped.pop_back();
    const std::size_t wholeDigits = std::min(shaped.find('.'), shaped.size());
    const auto wanted = static_cast<std::size_t>(whole.size() - std::min(whole.find('0'), whole.size()));
    if (wholeDigits < wanted) shaped.insert(0, wanted - wholeDigits, '0');
    if (number < 0 && shaped.find_first_not_of("0.") != std::string::npos) shaped.insert(0, 1, '-');
    return shaped;
}

std::string FormatValues(std::string_view argFormat, std::span<const Value> argValues) {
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
                    out += rest.empty() ? argValues[index].Text() : argValues[index].Text(rest.substr(1));
                    i = close;
                    continue;
                }
            }
        }
        out += letter;
    }
    return out;
}

}  // namespace KRT::text
