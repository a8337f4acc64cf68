#pragma once

#include "foundation/text_format.h"
#include "platform/base/families.h"

#include <array>
#include <cstdint>
#include <set>
#include <span>
#include <string>
#include <string_view>

namespace KRT {

// Sources that name a key include localization/loc_key.h. Headers need only this declaration, so that a new text does
// not cause everything to be compiled again.
enum class LocKey : std::int32_t;

// A reference to one text, for data and for screens that are given their texts by the caller.
class LocString {
public:
    LocString() = default;
    LocString(LocKey argKey) : locKey(argKey) {}
    // Both return INVALID_KEY for an unknown number or name, such as that of a removed key.
    static LocString FromStored(int argNumber) { return IntToLocKey(argNumber); }
    static LocString FromName(std::string_view argName);

    bool IsValid() const { return locKey != LocKey{}; }
    bool operator==(const LocString&) const = default;

    static std::string GetKeyName(LocKey argKey) { return GetKeyName(static_cast<int>(argKey)); }
    static std::string GetKeyName(int argNumber);  // the number itself if it is not a key
    static LocKey IntToLocKey(int argNumber);
    static bool AreKRTEnumsDifferent(const std::set<int>& argNumbers);  // compares with the numbers of all keys

    LocKey locKey{};  // LocKey::INVALID_KEY
};

// Functions that return the texts of screens. If a key has no text, they return its name between "$$$".
//
// Constant texts are set in a screen's template, variable ones in its code. Screens need not handle a change of
// language, because the language is chosen before the first one is built.
//
//   panel.Text("title", Flowing(), {.text = LocStringExtentions::Get(LocKey::QDZ_SETTINGS)});
//   parts.condition->SetText(LocStringExtentions::Format(LocKey::TESSARON_RESULTS_WIN_CONDITION, 150));
namespace LocStringExtentions {

// Valid until the language changes.
const std::string& Get(const LocString& argKey);
const std::string& GetEnglish(const LocString& argKey);

// By default, numbers are written the same way in every language. Placeholders that don't match the values are shown as
// they are, and an error is logged.
std::string FormatValues(const LocString& argKey, std::span<const text::Value> argValues,
                         const text::NumberStyle& argStyle = text::NumberStyle::kPlain);

template <typename... Args>
std::string Format(const LocString& argKey, const Args&... argValues) {
    const std::array<text::Value, sizeof...(Args)> values{text::Value(argValues)...};
    return FormatValues(argKey, values);
}

}  // namespace LocStringExtentions

}  // namespace KRT
