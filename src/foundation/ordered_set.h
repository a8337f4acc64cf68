#pragma once

#include "foundation/linked_table.h"

#include <stdexcept>
#include <variant>

namespace KRT {

// A set that is iterated in the order in which elements were added. Adding an existing element does not move it.
template <typename T>
class KRTOrderedSet {
    using Table = LinkedTable<T, std::monostate>;

public:
    class Iterator {
    public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        using pointer = const T*;
        using reference = const T&;

        Iterator() = default;
        explicit Iterator(typename Table::ConstIterator argAt) : at(argAt) {}
        const T& operator*() const { return at->key; }
        const T* operator->() const { return &at->key; }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        Iterator operator++(int) { return Iterator(at++); }
        bool operator==(const Iterator&) const = default;

    private:
        typename Table::ConstIterator at;
    };

    KRTOrderedSet() = default;
    explicit KRTOrderedSet(int argStartingCapacity) { table.Reserve(argStartingCapacity); }
    template <typename Range>
    requires requires(const Range& argRange) { argRange.begin(); }
    explicit KRTOrderedSet(const Range& argElements) { AddRange(argElements); }

    bool Add(const T& argElement) { return table.Add(argElement).second; }  // false if it was there already
    template <typename Range>
    void AddRange(const Range& argElements) {
        for (const T& element : argElements) Add(element);
    }
    bool Remove(const T& argElement) { return table.Remove(argElement); }
    void Clear() { table.Clear(); }

    bool Contains(const T& argElement) const { return table.Find(argElement) != nullptr; }
    int Count() const { return table.Count(); }
    const T& GetFirstItem() const {
        if (table.Count() == 0) throw std::out_of_range("An empty set has no first item");
        return table.First()->key;
    }

    Iterator begin() const { return Iterator(table.begin()); }
    Iterator end() const { return Iterator(table.end()); }

private:
    Table table;
};

}  // namespace KRT
