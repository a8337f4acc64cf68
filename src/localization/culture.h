#pragma once

#include "foundation/date_time.h"
#include "foundation/text_format.h"

#include <array>
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace KRT {

// Formats numbers, dates and letter case for one language and country.
class Culture {
public:
    // Independent of language: for stored data and the game's own calculations.
    static const Culture& Invariant();
    // Finds a culture by a name such as "de-AT", in any letter case. Null if that language is not used in that country.
    static std::shared_ptr<const Culture> Find(std::string_view argName);
    // The culture of a language's main country: "de" gives de-DE. Null for an unknown language.
    static std::shared_ptr<const Culture> OfLanguage(std::string_view argLanguage);

    const std::string& Name() const { return name; }  // "de-AT"; empty for the invariant one

    std::string Number(double argNumber, int argDecimals = 0) const;     // with group separators: 1,234.50
    std::string Percent(double argFraction, int argDecimals = 0) const;  // 0.256 is 25.6%, without a space
    std::string ShortDate(DateTime argDate) const;

    std::string ToUpper(std::string_view argText) const;
    std::string ToLower(std::string_view argText) const;
    std::string ToTitle(std::string_view argText) const;  // Every Word

    const text::NumberStyle& Numbers() const { return numbers; }

    template <typename... Args>
    std::string Format(std::string_view argFormat, const Args&... argValues) const {
        const std::array<text::Value, sizeof...(Args)> values{text::Value(argValues)...};
        return text::FormatValues(argFormat, values, numbers);
    }

private:
    Culture() = default;

    std::string name;
    std::string locale = "root";  // the name that ICU uses
    std::string percentSign = "%";
    text::NumberStyle numbers;
};

}  // namespace KRT
