#pragma once

#include "foundation/linked_table.h"

namespace KRT {

// A map that is iterated in the order in which keys were added. Entries have the fields `key` and `value`. Replacing a
// value does not move its key.
template <typename Key, typename Value>
class OrderedMap {
    using Table = LinkedTable<Key, Value>;

public:
    using Entry = typename Table::Entry;

    // Adds a default value if the key is missing.
    Value& operator[](const Key& argKey) { return table.Add(argKey).first->value; }
    template <typename LookupKey>
    void Set(const LookupKey& argKey, Value argValue) {
        table.Add(argKey).first->value = std::move(argValue);
    }
    // Returns false and changes nothing if the key exists.
    template <typename LookupKey>
    bool Add(const LookupKey& argKey, Value argValue) {
        const auto [entry, isNew] = table.Add(argKey);
        if (isNew) entry->value = std::move(argValue);
        return isNew;
    }

    // Returns null if the key is missing. The pointer is valid until the map changes.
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
