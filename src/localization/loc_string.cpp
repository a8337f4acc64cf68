#include "localization/loc_string.h"

#include "foundation/logger.h"
#include "localization/loc_key.h"
#include "localization/localization.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace KRT {

namespace {

struct NamedKey {
    int number;
    std::string_view name;
};

constexpr NamedKey kKeys[] = {
#define LOC_KEY(name, number) {number, #name},
#include "localization/loc_keys.inc"
#undef LOC_KEY
};

const NamedKey* FindKey(int argNumber) {
    const auto* found =
        std::lower_bound(std::begin(kKeys), std::end(kKeys), argNumber,
                         [](const NamedKey& argKey, int argWanted) { return argKey.number < argWanted; });
    return found != std::end(kKeys) && found->number == argNumber ? found : nullptr;
}

}  // namespace

LocString LocString::FromName(std::string_view argName) {
    static const auto numbers = [] {
        std::unordered_map<std::string_view, int> all;
        all.reserve(std::size(kKeys));
        for (const NamedKey& key : kKeys) all.emplace(key.name, key.number);
        return all;
    }();
    const auto found = numbers.find(argName);
    return found == numbers.end() ? LocKey::INVALID_KEY : static_cast<LocKey>(found->second);
}

std::string LocString::GetKeyName(int argNumber) {
    if (argNumber == 0) return "INVALID_KEY";
    const NamedKey* key = FindKey(argNumber);
    return key ? std::string(key->name) : std::to_string(argNumber);
}

LocKey LocString::IntToLocKey(int argNumber) {
    return FindKey(argNumber) ? static_cast<LocKey>(argNumber) : LocKey::INVALID_KEY;
}

bool LocString::AreKRTEnumsDifferent(const std::set<int>& argNumbers) {
    const auto isKey = [](int argNumber) { return argNumber == 0 || FindKey(argNumber); };
    return argNumbers.size() != std::size(kKeys) + 1 || !std::all_of(argNumbers.begin(), argNumbers.end(), isKey);
}

const std::string& LocStringExtentions::Get(const LocString& argKey) {
    return KRTLocalization::GetTranslatedValue(argKey.locKey);
}

const std::string& LocStringExtentions::GetEnglish(const LocString& argKey) {
    return KRTLocalization::GetEnglishString(argKey.locKey);
}

std::string LocStringExtentions::FormatValues(const LocString& argKey, std::span<const text::Value> argValues,
                                              const text::NumberStyle& argStyle) {
    bool isValid = true;
    std::string shown = text::FormatValues(Get(argKey), argValues, argStyle, &isValid);
    if (!isValid) {
        static std::unordered_set<int> reported;  // logs each key only once: screens may format every frame
        if (reported.insert(static_cast<int>(argKey.locKey)).second) {
            KRTLogger::LogErrorFormat("The text of {0} does not fit its {1} values, showing \"{2}\"",
                                      LocString::GetKeyName(argKey.locKey), argValues.size(), shown);
        }
    }
    return shown;
}

}  // namespace KRT
