#pragma once

#include "platform/base/families.h"

#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KRT {

// A std::string key can be looked up by a std::string_view, without creating a string.
template <typename Key>
struct LookupHash {
    std::size_t operator()(const Key& argKey) const { return std::hash<Key>()(argKey); }
};
template <>
struct LookupHash<std::string> {
    std::size_t operator()(std::string_view argKey) const { return std::hash<std::string_view>()(argKey); }
};

// The hash table behind KRTOrderedSet and OrderedMap. Entries stay in the order in which they were added. Memory is
// reused and only allocated to grow. Keys and values must be default-constructible.
template <typename Key, typename Value>
class LinkedTable {
public:
    struct Entry {
        Key key{};
        [[no_unique_address]] Value value{};

    private:
        friend class LinkedTable;
        std::size_t hash = 0;
        int before = kNone;
        int after = kNone;
    };

    // Changing the table invalidates its iterators: incrementing one then throws std::logic_error.
    template <typename Table, typename Item>
    class BasicIterator {
    public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = std::remove_const_t<Item>;
        using difference_type = std::ptrdiff_t;
        using pointer = Item*;
        using reference = Item&;

        BasicIterator() = default;
        BasicIterator(Table* argTable, int argPlace) : table(argTable), place(argPlace), changes(argTable->changes) {}

        Item& operator*() const { return table->entries[static_cast<std::size_t>(place)]; }
        Item* operator->() const { return &**this; }
        BasicIterator& operator++() {
            if (changes != table->changes) throw std::logic_error("The collection was changed during an iteration");
            place = (**this).after;
            return *this;
        }
        BasicIterator operator++(int) {
            BasicIterator old = *this;
            ++*this;
            return old;
        }
        bool operator==(const BasicIterator& argOther) const { return place == argOther.place; }

    private:
        Table* table = nullptr;
        int place = kNone;
        unsigned changes = 0;
    };
    using Iterator = BasicIterator<LinkedTable, Entry>;
    using ConstIterator = BasicIterator<const LinkedTable, const Entry>;

    LinkedTable() = default;
    LinkedTable(const LinkedTable&) = default;
    LinkedTable(LinkedTable&& argOther) noexcept { Swap(argOther); }  // leaves argOther empty
    LinkedTable& operator=(LinkedTable argOther) noexcept {
        Swap(argOther);
        return *this;
    }

    Iterator begin() { return {this, first}; }
    Iterator end() { return {this, kNone}; }
    ConstIterator begin() const { return {this, first}; }
    ConstIterator end() const { return {this, kNone}; }

    int Count() const { return count; }
    Entry* First() { return At(first); }
    const Entry* First() const { return const_cast<LinkedTable*>(this)->First(); }

    template <typename LookupKey>
    Entry* Find(const LookupKey& argKey) {
        if (count == 0) return nullptr;
        return At(places[SlotOf(argKey, LookupHash<Key>()(argKey))]);
    }
    template <typename LookupKey>
    const Entry* Find(const LookupKey& argKey) const {
        return const_cast<LinkedTable*>(this)->Find(argKey);
    }

    // Returns the entry with this key and whether it is new. A new entry has a default value.
    template <typename NewKey>
    std::pair<Entry*, bool> Add(NewKey&& argKey) {
        if (static_cast<std::size_t>(count + 1) * 2 > places.size()) Resize(places.empty() ? 8 : places.size() * 2);
        const std::size_t hash = LookupHash<Key>()(argKey);
        const std::size_t slot = SlotOf(argKey, hash);
        if (places[slot] != kNone) return {At(places[slot]), false};

        int place = unused;
        if (place == kNone) {
            place = static_cast<int>(entries.size());
            entries.emplace_back();
        } else {
            unused = At(place)->after;
        }
        Entry& entry = *At(place);
        entry.key = std::forward<NewKey>(argKey);
        entry.hash = hash;
        entry.before = last;
        entry.after = kNone;
        (last == kNone ? first : At(last)->after) = place;
        last = place;
        places[slot] = place;
        ++count;
        ++changes;
        return {&entry, true};
    }

    template <typename LookupKey>
    bool Remove(const LookupKey& argKey) {
        if (count == 0) return false;
        const std::size_t slot = SlotOf(argKey, LookupHash<Key>()(argKey));
        const int place = places[slot];
        if (place == kNone) return false;
        CloseGap(slot);
        Entry& entry = *At(place);
        (entry.before == kNone ? first : At(entry.before)->after) = entry.after;
        (entry.after == kNone ? last : At(entry.after)->before) = entry.before;
        --count;
        ++changes;
        // The old key and value are destroyed last, since their destructors may use this table.
        [[maybe_unused]] const Key oldKey = std::exchange(entry.key, Key());
        [[maybe_unused]] const Value oldValue = std::exchange(entry.value, Value());
        entry.after = std::exchange(unused, place);
        return true;
    }

    void Clear() {
        std::vector<Entry> old = std::exchange(entries, {});
        for (int& place : places) place = kNone;
        first = last = unused = kNone;
        count = 0;
        ++changes;
        // Keeps the allocated memory, unless a destructor has added entries again.
        old.clear();
        if (entries.empty()) entries.swap(old);
    }

    void Reserve(int argCount) {
        if (argCount <= 0) return;
        entries.reserve(static_cast<std::size_t>(argCount));
        std::size_t size = 8;
        while (size < static_cast<std::size_t>(argCount) * 2) size *= 2;
        if (size > places.size()) Resize(size);
    }

private:
    static constexpr int kNone = -1;

    void Swap(LinkedTable& argOther) noexcept {
        std::swap(entries, argOther.entries);
        std::swap(places, argOther.places);
        std::swap(first, argOther.first);
        std::swap(last, argOther.last);
        std::swap(unused, argOther.unused);
        std::swap(count, argOther.count);
        ++changes;
        ++argOther.changes;
    }

    Entry* At(int argPlace) { return argPlace == kNone ? nullptr : &entries[static_cast<std::size_t>(argPlace)]; }

    // Returns the slot of the key, or the free slot for it if it is missing.
    template <typename LookupKey>
    std::size_t SlotOf(const LookupKey& argKey, std::size_t argHash) {
        const std::size_t mask = places.size() - 1;
        std::size_t slot = Spread(argHash) & mask;
        while (places[slot] != kNone && !(At(places[slot])->hash == argHash && At(places[slot])->key == argKey)) {
            slot = (slot + 1) & mask;
        }
        return slot;
    }

    // std::hash returns numbers and addresses unchanged, and their low bits alone would fill only a few slots.
    static std::size_t Spread(std::size_t argHash) {
        return static_cast<std::size_t>((static_cast<std::uint64_t>(argHash) * 0x9E3779B97F4A7C15ull) >> 32);
    }

    // Moves later keys into the emptied slot, so that no search ends there too early.
    void CloseGap(std::size_t argSlot) {
        const std::size_t mask = places.size() - 1;
        std::size_t gap = argSlot;
        for (std::size_t slot = (gap + 1) & mask; places[slot] != kNone; slot = (slot + 1) & mask) {
            const std::size_t home = Spread(At(places[slot])->hash) & mask;
            if (((slot - home) & mask) < ((slot - gap) & mask)) continue;
            places[gap] = places[slot];
            gap = slot;
        }
        places[gap] = kNone;
    }

    void Resize(std::size_t argSize) {
        places.assign(argSize, kNone);
        const std::size_t mask = argSize - 1;
        for (int place = first; place != kNone; place = At(place)->after) {
            std::size_t slot = Spread(At(place)->hash) & mask;
            while (places[slot] != kNone) slot = (slot + 1) & mask;
            places[slot] = place;
        }
    }

    std::vector<Entry> entries;  // linked in the order of addition; removed entries are linked through `after`
    std::vector<int> places;     // hash slots with the index of an entry or kNone; the size is a power of two
    int first = kNone;
    int last = kNone;
    int unused = kNone;
    int count = 0;
    unsigned changes = 0;
};

}  // namespace KRT
