#pragma once

#include "foundation/ordered_map.h"
#include "foundation/text_format.h"

#include <string>

namespace KRT::DictionaryExtensions {

// Returns all entries as text: "dictionary: (wins=3) (losses=null)". An empty std::optional is written as null.
template <typename Key, typename Value>
std::string ToDetailedString(const OrderedMap<Key, Value>& argDictionary) {
    std::string result = "dictionary:";
    for (const auto& entry : argDictionary) {
        text::Value value = "null";
        if constexpr (requires { entry.value.has_value(); }) {
            if (entry.value) value = *entry.value;
        } else {
            value = entry.value;
        }
        result += text::Format(" ({0}={1})", entry.key, value);
    }
    return result;
}

}  // namespace KRT::DictionaryExtensions
