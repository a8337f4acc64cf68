#pragma once

#include "foundation/ordered_map.h"
#include "foundation/tuple.h"

#include <algorithm>
#include <cstddef>
#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

namespace KRT {

// A dictionary with the values of an enumeration as keys. It is built from serializedKeyValuePairList on first use.
// Changing the dictionary does not change that list.
template <typename EnumType, typename ListItemType>
class KRTEnumDictionary {
public:
    using Row = KRTTuple<EnumType, ListItemType>;

    std::vector<Row> serializedKeyValuePairList;

    // Makes the keys unique before the rows are stored. Duplicate keys are replaced by unused ones; rows for which no
    // key is left are removed. argAllValues contains all values of the enumeration in their order.
    void ValidateRows(std::span<const EnumType> argAllValues);

    const ListItemType& At(EnumType argKey) const {
        const ListItemType* value = Find(argKey);
        if (!value) throw std::out_of_range("The dictionary has no such key");
        return *value;
    }
    const ListItemType* Find(EnumType argKey) const { return Dictionary().Find(argKey); }  // null if the key is missing
    bool ContainsKey(EnumType argKey) const { return Find(argKey) != nullptr; }
    void Set(EnumType argKey, ListItemType argValue) { Dictionary().Set(argKey, std::move(argValue)); }
    void Add(EnumType argKey, ListItemType argValue) {
        if (!Dictionary().Add(argKey, std::move(argValue))) {
            throw std::invalid_argument("The key is in the dictionary already");
        }
    }
    bool Remove(EnumType argKey) { return Dictionary().Remove(argKey); }
    // Both also require that the key has this value.
    bool Contains(EnumType argKey, const ListItemType& argValue) const {
        const ListItemType* value = Find(argKey);
        return value && *value == argValue;
    }
    bool Remove(EnumType argKey, const ListItemType& argValue) { return Contains(argKey, argValue) && Remove(argKey); }
    void Clear() { Dictionary().Clear(); }
    int Count() const { return Dictionary().Count(); }

    auto begin() const { return std::as_const(Dictionary()).begin(); }
    auto end() const { return std::as_const(Dictionary()).end(); }

private:
    OrderedMap<EnumType, ListItemType>& Dictionary() const {
        if (!isBuilt) {
            isBuilt = true;
            for (const Row& row : serializedKeyValuePairList) {
                if (!dictionary.Add(row.item1, row.item2)) throw std::invalid_argument("Two rows have the same key");
            }
        }
        return dictionary;
    }

    mutable OrderedMap<EnumType, ListItemType> dictionary;
    mutable bool isBuilt = false;
};

template <typename EnumType, typename ListItemType>
void KRTEnumDictionary<EnumType, ListItemType>::ValidateRows(std::span<const EnumType> argAllValues) {
    std::vector<EnumType> free(argAllValues.begin(), argAllValues.end());
    std::vector<EnumType> taken;
    std::vector<Row> kept;
    for (std::size_t i = 0; i < serializedKeyValuePairList.size(); ++i) {
        Row row = serializedKeyValuePairList[i];
        if (std::ranges::find(taken, row.item1) != taken.end()) {
            if (free.empty()) continue;
            EnumType key = free.front();
            if (i + 1 == serializedKeyValuePairList.size()) {
                // The last row is the newest. It gets the next unused key after its own, as the person who added it
                // expects.
                const auto own = std::ranges::find(argAllValues, row.item1);
                const auto next = std::find_if(own, argAllValues.end(), [&](EnumType argValue) {
                    return std::ranges::find(free, argValue) != free.end();
                });
                if (next != argAllValues.end()) key = *next;
            }
            row.item1 = key;
        }
        taken.push_back(row.item1);
        std::erase(free, row.item1);
        kept.push_back(std::move(row));
    }
    serializedKeyValuePairList = std::move(kept);
}

}  // namespace KRT
