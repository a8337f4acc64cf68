#pragma once

#include "foundation/text_format.h"
#include "localization/loc_key.h"

#include <array>
#include <set>
#include <span>
#include <string>
#include <string_view>

namespace KRT {

// A reference to one text, for data and for screens that are told what to show.
class LocString {
public:
    LocString() = default;
    LocString(LocKey argKey) : locKey(argKey) {}
    // A number or name that is no key any more reads as INVALID_KEY.
    static LocString FromStored(int argNumber) { return IntToLocKey(argNumber); }
    static LocString FromName(std::string_view argName);

    bool IsValid() const { return locKey != LocKey::INVALID_KEY; }
    bool operator==(const LocString&) const = default;

    static std::string GetKeyName(LocKey argKey) { return GetKeyName(static_cast<int>(argKey)); }
    static std::string GetKeyName(int argNumber);  // the number itself where it is no key
    static LocKey IntToLocKey(int argNumber);
    static bool AreKRTEnumsDifferent(const std::set<int>& argNumbers);  // from those of all keys

    LocKey locKey = LocKey::INVALID_KEY;
};

// What screens ask for their texts. A key without a text gives its name between "$$$".
//
// A word that always stands on a screen is written by its template, one that depends on the game by its code. Nobody
// has to follow the language: it is settled before the first screen is built.
//
//   panel.Text("title", Flowing(), {.text = LocStringExtentions::Get(LocKey::QDZ_SETTINGS)});
//   parts.condition->SetText(LocStringExtentions::Format(LocKey::TESSARON_RESULTS_WIN_CONDITION, 150));
namespace LocStringExtentions {

// Good until the language changes.
const std::string& Get(const LocString& argKey);
const std::string& GetEnglish(const LocString& argKey);

// Numbers look the same in every language. A text whose placeholders do not fit the values shows them as they stand and
// is reported.
std::string FormatValues(const LocString& argKey, std::span<const text::Value> argValues,
                         const text::NumberStyle& argStyle = text::NumberStyle::kPlain);

template <typename... Args>
std::string Format(const LocString& argKey, const Args&... argValues) {
    const std::array<text::Value, sizeof...(Args)> values{text::Value(argValues)...};
    return FormatValues(argKey, values);
}

}  // namespace LocStringExtentions

}  // namespace KRT
