#pragma once

#include "foundation/ordered_map.h"
#include "foundation/text_format.h"

#include <optional>
#include <string>
#include <vector>

namespace KRT::DictionaryExtensions {

template <typename Key, typename Value>
void RemoveNullValues(OrderedMap<Key, std::optional<Value>>& argDictionary) {
    std::vector<Key> keys;
    for (const auto& entry : argDictionary) {
        if (!entry.value) keys.push_back(entry.key);
    }
    for (const Key& key : keys) argDictionary.Remove(key);
}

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
