#pragma once

#include "foundation/linked_table.h"

namespace KRT {

// A map that is walked over in the order in which its keys were added; entries have `key` and `value`. Setting a value
// again keeps the key's place.
template <typename Key, typename Value>
class OrderedMap {
    using Table = LinkedTable<Key, Value>;

public:
    using Entry = typename Table::Entry;

    // Adds an empty value where there is none.
    Value& operator[](const Key& argKey) { return table.Add(argKey).first->value; }
    template <typename LookupKey>
    void Set(const LookupKey& argKey, Value argValue) {
        table.Add(argKey).first->value = std::move(argValue);
    }
    // False, with nothing changed, where the key is there already.
    template <typename LookupKey>
    bool Add(const LookupKey& argKey, Value argValue) {
        const auto [entry, isNew] = table.Add(argKey);
        if (isNew) entry->value = std::move(argValue);
        return isNew;
    }

    // Null where there is none. Stays good until the map changes.
    template <typename LookupKey>
    Value* Find(const LookupKey& argKey) {
        Entry* entry = table.Find(argKey);
        return entry ? &entry->value : nullptr;
    }
    template <typename LookupKey>
    const Value* Find(const LookupKey& argKey) const {
        const Entry* entry = table.Find(argKey);
        return entry ? &entry->value : nullptr;
    }
    template <typename LookupKey>
    bool Contains(const LookupKey& argKey) const {
        return table.Find(argKey) != nullptr;
    }
    template <typename LookupKey>
    bool Remove(const LookupKey& argKey) {
        return table.Remove(argKey);
    }
    void Clear() { table.Clear(); }
    int Count() const { return table.Count(); }

    auto begin() { return table.begin(); }
    auto end() { return table.end(); }
    auto begin() const { return table.begin(); }
    auto end() const { return table.end(); }

private:
    Table table;
};

}  // namespace KRT
